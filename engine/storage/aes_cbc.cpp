/*
 * Encrypts in one go through OpenSSL, whose context is freed on every way out, also when an error
 * is thrown.
 */
#include "engine/storage/aes_cbc.h"

#include <openssl/evp.h>

#include <memory>

#include "engine/base/errors.h"

namespace engine {

Bytes EncryptAesCbc(ByteView plain, ByteView key, ByteView iv) {
  if (key.size() != kAesKeySize || iv.size() != kAesBlockSize)
    throw Error("AES needs a key of 32 bytes and a vector of 16.");
  const std::unique_ptr<EVP_CIPHER_CTX, decltype(&EVP_CIPHER_CTX_free)> cipher(EVP_CIPHER_CTX_new(),
                                                                               EVP_CIPHER_CTX_free);
  // Padding adds 1 to 16 bytes, so one spare block is enough. For 20 bytes the buffer has 36; the
  // update writes 16, the final step another 16, and the result is cut to 32.
  Bytes encrypted(plain.size() + kAesBlockSize);
  int whole = 0;
  int last = 0;
  if (!cipher || EVP_EncryptInit(cipher.get(), EVP_aes_256_cbc(), key.data(), iv.data()) != 1 ||
      EVP_EncryptUpdate(cipher.get(), encrypted.data(), &whole, plain.data(), static_cast<int>(plain.size())) != 1 ||
      EVP_EncryptFinal(cipher.get(), encrypted.data() + whole, &last) != 1) {
    throw Error("The system can't encrypt.");
  }
  encrypted.resize(whole + last);
  return encrypted;
}

}  // namespace engine
