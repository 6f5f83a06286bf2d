/*
 * Both algorithms go through one helper, which throws if OpenSSL fails; the text forms are the raw
 * digest written in hexadecimal.
 */
#include "engine/storage/digest.h"

#include <openssl/evp.h>

#include <array>

#include "engine/base/errors.h"
#include "engine/storage/encoding.h"

namespace engine {
namespace {

Bytes Digest(const EVP_MD* algorithm, std::string_view bytes) {
  // Room for the longest digest there is; the size reported back cuts it to 16 bytes for MD5 or 32
  // for SHA-256.
  std::array<std::uint8_t, EVP_MAX_MD_SIZE> digest{};
  unsigned size = 0;
  if (EVP_Digest(bytes.data(), bytes.size(), digest.data(), &size, algorithm, nullptr) != 1) {
    throw Error("The system can't compute a digest.");
  }
  return {digest.begin(), digest.begin() + size};
}

}  // namespace

std::string Md5Hex(std::string_view bytes) { return ToHex(Digest(EVP_md5(), bytes)); }

std::string Sha256Hex(std::string_view bytes) { return ToHex(Sha256Digest(bytes)); }

Bytes Sha256Digest(std::string_view bytes) { return Digest(EVP_sha256(), bytes); }

}  // namespace engine
