#include "engine/random/random.h"

#include <cmath>
#include <random>

namespace engine {
namespace {

std::uint64_t SystemSeed() {
  std::random_device device;
  return std::uniform_int_distribution<std::uint64_t>()(device);
}

}  // namespace

RandomGenerator::RandomGenerator() : state(SystemSeed()) {}

std::uint64_t RandomGenerator::NextBits() {
  state += 0x9E3779B97F4A7C15;
  std::uint64_t bits = state;
  bits = (bits ^ (bits >> 30)) * 0xBF58476D1CE4E5B9;
  bits = (bits ^ (bits >> 27)) * 0x94D049BB133111EB;
  return bits ^ (bits >> 31);
}

// The standard distributions differ from one library to the next, so the ranges are worked out here.
float RandomGenerator::Value() {
  constexpr float kLargest24Bits = 0xFFFFFF;
  return static_cast<float>(NextBits() >> 40) / kLargest24Bits;
}

float RandomGenerator::Range(float min, float max) {
  // Fused by name, since a compiler would fuse it on some processors only. As doubles, the span can't overflow.
  const double t = Value();
  return static_cast<float>(std::fma(t, double{max}, (1 - t) * min));
}

int RandomGenerator::Range(int min, int max) {
  if (max <= min) return min;
  const auto count = static_cast<std::uint64_t>(std::int64_t{max} - min);
  // Against 64 bits, the remainder's bias is below one in four billion.
  return static_cast<int>(min + static_cast<std::int64_t>(NextBits() % count));
}

bool RandomGenerator::Chance(double probability) {
  return static_cast<double>(NextBits() >> 11) * 0x1p-53 < probability;
}

}  // namespace engine
