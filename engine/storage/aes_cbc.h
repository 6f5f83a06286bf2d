// AES-256 in CBC mode with PKCS7 padding, for peers that ask for it. What the game itself stores is sealed instead.
#pragma once

#include "engine/storage/bytes.h"

namespace engine {

inline constexpr std::size_t kAesKeySize = 32;
inline constexpr std::size_t kAesBlockSize = 16;

// The initialisation vector is one block. A key or a vector of another size is an error.
Bytes EncryptAesCbc(ByteView plain, ByteView key, ByteView iv);

}  // namespace engine
