// Random numbers for play, never for secrets. A seed gives the same draws on every device.
#pragma once

#include <cstddef>
#include <cstdint>

#include "engine/base/static.h"

namespace engine {

// A stream of draws of its own. It is a plain value: a copy goes on with the same draws.
// The algorithm (SplitMix64) must stay as it is, since what players see of a stage follows from seeds.
class RandomGenerator {
 public:
  // Seeded by the system, differently each time.
  RandomGenerator();
  explicit RandomGenerator(std::int64_t seed) : state(static_cast<std::uint64_t>(seed)) {}

  std::uint64_t NextBits();

  // 0 to 1, both included.
  float Value();
  // Both ends included, in either order.
  float Range(float min, float max);
  // `max` is left out. An empty range gives `min` and draws nothing.
  int Range(int min, int max);
  // From 0 to below `count`.
  int Next(int count) { return Range(0, count); }
  // Never at 0, always at 1; one draw either way.
  bool Chance(double probability);

  bool operator==(const RandomGenerator&) const = default;

 private:
  std::uint64_t state;
};

// The generator that the whole game shares. A run that doesn't seed it gets a seed from the system.
class Random {
 public:
  static void Seed(std::int64_t seed) { *shared = RandomGenerator(seed); }

  // For picks that must repeat without fixing everyone else's: save, seed, pick, restore.
  static RandomGenerator SaveState() { return *shared; }
  static void RestoreState(const RandomGenerator& saved) { *shared = saved; }

  static float Value() { return shared->Value(); }
  static float Range(float min, float max) { return shared->Range(min, max); }
  static int Range(int min, int max) { return shared->Range(min, max); }
  static bool Chance(double probability) { return shared->Chance(probability); }
  // A place in a list of that size; 0 for an empty one.
  static std::size_t Index(std::size_t size) { return static_cast<std::size_t>(shared->Next(static_cast<int>(size))); }

 private:
  static inline constinit Static<RandomGenerator> shared;
};

}  // namespace engine
