// Digests of a text's (or a file's) bytes, as lower-case hexadecimal digits.
#pragma once

#include <string>
#include <string_view>

namespace engine {

std::string Md5Hex(std::string_view bytes);
std::string Sha256Hex(std::string_view bytes);

}  // namespace engine
