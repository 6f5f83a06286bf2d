/*
 * Turns bytes into text and back. Hexadecimal is written by hand; Base64 goes through OpenSSL,
 * with the checks and the trimming of lengths done around it.
 */
#include "engine/storage/encoding.h"

#include <openssl/evp.h>

#include <algorithm>
#include <cctype>

namespace engine {

std::string ToHex(ByteView bytes) {
  constexpr std::string_view kHexDigits = "0123456789abcdef";
  std::string text;
  text.reserve(bytes.size() * 2);
  for (const std::uint8_t byte : bytes) {
    text += kHexDigits[byte >> 4];
    text += kHexDigits[byte & 15];
  }
  return text;
}

std::string ToBase64(ByteView bytes) {
  std::string text((bytes.size() + 2) / 3 * 4 + 1, '\0');  // It ends what it writes with a zero.
  text.resize(
      EVP_EncodeBlock(reinterpret_cast<std::uint8_t*>(text.data()), bytes.data(), static_cast<int>(bytes.size())));
  return text;
}

std::optional<Bytes> FromBase64(std::string_view text) {
  // The library would pass over spaces around the text, and over an "=" within it.
  const std::size_t digits = text.find_last_not_of('=') + 1;
  const auto isDigit = [](char c) { return std::isalnum(static_cast<unsigned char>(c)) || c == '+' || c == '/'; };
  // At most two "=" may end the text, so "====" is refused. An empty text passes and gives no
  // bytes.
  if (text.size() % 4 != 0 || text.size() - digits > 2 || !std::ranges::all_of(text.substr(0, digits), isDigit)) {
    return std::nullopt;
  }
  Bytes bytes(text.size() / 4 * 3);
  EVP_DecodeBlock(bytes.data(), reinterpret_cast<const std::uint8_t*>(text.data()), static_cast<int>(text.size()));
  // The decoder writes three bytes for every four characters and counts padding as zeros. "QUI="
  // has three digits, so two bytes are kept.
  bytes.resize(digits * 3 / 4);
  return bytes;
}

}  // namespace engine
