// Bytes written as text: hexadecimal and Base64.
#pragma once

#include <optional>
#include <string>

#include "engine/storage/bytes.h"

namespace engine {

// Two lower-case digits a byte.
std::string ToHex(ByteView bytes);

// The standard alphabet, padded with "=".
std::string ToBase64(ByteView bytes);
// None when the text is not Base64.
std::optional<Bytes> FromBase64(std::string_view text);

}  // namespace engine
