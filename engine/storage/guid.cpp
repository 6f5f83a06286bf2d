#include "engine/storage/guid.h"

#include <cinttypes>
#include <cstdio>
#include <cstring>

#include "engine/storage/secure_random.h"

namespace engine {

Guid Guid::New() {
  const Bytes random = SecureRandomBytes(16);
  Guid guid;
  std::memcpy(&guid.high, random.data(), 8);
  std::memcpy(&guid.low, random.data() + 8, 8);
  // The bits by which RFC 4122 knows a random identifier: version 4, variant 2.
  guid.high = (guid.high & ~0xF000ULL) | 0x4000;
  guid.low = guid.low >> 2 | 1ULL << 63;
  return guid;
}

std::string Guid::ToString() const {
  char digits[33];
  std::snprintf(digits, sizeof digits, "%016" PRIx64 "%016" PRIx64, high, low);
  std::string text = digits;
  for (const std::size_t place : {8, 13, 18, 23}) text.insert(place, 1, '-');
  return text;
}

}  // namespace engine
