#include "engine/random/noise.h"

#include <array>

#include "engine/math/vector.h"
#include "engine/random/random.h"

namespace engine {
namespace {

constexpr int kPeriod = 1 << 16;

// Each is of length √2, which lets the noise reach ±1 and no more. None is at a right angle to an axis or to a
// diagonal: callers sample along those lines, and would meet flat stretches.
constexpr float kLong = 1.306563f;
constexpr float kShort = 0.541196f;
constexpr std::array<Vec2, 8> kSlopes{{{kLong, kShort},
                                       {kShort, kLong},
                                       {-kShort, kLong},
                                       {-kLong, kShort},
                                       {-kLong, -kShort},
                                       {-kShort, -kLong},
                                       {kShort, -kLong},
                                       {kLong, -kShort}}};

Vec2 SlopeAt(int column, int row) {
  RandomGenerator corner(std::int64_t{row & (kPeriod - 1)} * kPeriod + (column & (kPeriod - 1)));
  return kSlopes[corner.NextBits() % kSlopes.size()];
}

int Cell(double coordinate) { return TruncateToInt(std::fmod(std::floor(coordinate), kPeriod)); }

float WithinCell(double coordinate) { return static_cast<float>(coordinate - std::floor(coordinate)); }

// Starts and ends with neither speed nor acceleration, so that the borders of cells don't show.
float Fade(float t) { return t * t * t * (t * (t * 6 - 15) + 10); }

}  // namespace

float PerlinNoise(double x, double y) {
  const int column = Cell(x);
  const int row = Cell(y);
  const Vec2 place{WithinCell(x), WithinCell(y)};
  const auto heightFrom = [&](int right, int up) {
    return Dot(SlopeAt(column + right, row + up), place - Vec2{static_cast<float>(right), static_cast<float>(up)});
  };
  const float low = Lerp(heightFrom(0, 0), heightFrom(1, 0), Fade(place.x));
  const float high = Lerp(heightFrom(0, 1), heightFrom(1, 1), Fade(place.x));
  return Clamp01((Lerp(low, high, Fade(place.y)) + 1) / 2);
}

}  // namespace engine
