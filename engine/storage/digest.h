// Digests of a text's (or a file's) bytes; in text they are lower-case hexadecimal digits.
#pragma once

#include <string>
#include <string_view>

#include "engine/storage/bytes.h"

namespace engine {

std::string Md5Hex(std::string_view bytes);
std::string Sha256Hex(std::string_view bytes);
Bytes Sha256Digest(std::string_view bytes);

}  // namespace engine
