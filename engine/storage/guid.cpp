#include "engine/storage/guid.h"

#include <cinttypes>
#include <cstdio>
#include <cstring>

#include "engine/base/static.h"
#include "engine/storage/secure_random.h"

namespace engine {
namespace {

constexpr std::size_t kGuidBytes = 16;
// Each request to the system is slow, and there are guids for things as short-lived as a delay of a second.
constexpr std::size_t kBytesAtOnce = 256 * kGuidBytes;

struct State {
  Bytes random;  // Taken from its end.
};
constinit Static<State> state;

}  // namespace

Guid Guid::New() {
  Bytes& random = state->random;
  if (random.empty()) random = SecureRandomBytes(kBytesAtOnce);
  Guid guid;
  std::memcpy(&guid.high, &random.back() - 15, 8);
  std::memcpy(&guid.low, &random.back() - 7, 8);
  random.resize(random.size() - kGuidBytes);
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
