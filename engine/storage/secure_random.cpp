/*
 * Fills a buffer from OpenSSL's random generator, and throws rather than return bytes if that
 * fails.
 */
#include "engine/storage/secure_random.h"

#include <openssl/rand.h>

#include "engine/base/errors.h"

namespace engine {

Bytes SecureRandomBytes(std::size_t count) {
  Bytes bytes(count);
  if (RAND_bytes(bytes.data(), static_cast<int>(count)) != 1) throw Error("The system gives no random bytes.");
  return bytes;
}

}  // namespace engine
