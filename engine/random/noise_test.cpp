/*
 * Walks along both axes and a diagonal in steps of 0.01, and checks that neighbouring values
 * differ by no more than 0.03 while each walk gets down to 0.3 and up to 0.7.
 */
#include "engine/random/noise.h"

#include <gtest/gtest.h>

#include "engine/math/vector.h"

namespace engine {
namespace {

TEST(PerlinNoise, IsSmoothAndLivelyAlongAxesAndDiagonals) {
  // Each walk is almost 40 units long: the first crosses zero, the second the repeat at 65,536,
  // and the third lies beyond what an int holds.
  for (const double start : {-20.0, 65520.0, 1e10}) {
    for (const Vec2 way : {Vec2{1, 0}, Vec2{0, 1}, Vec2{1, 1}}) {
      float previous = PerlinNoise(start * way.x, start * way.y);
      float lowest = 1;
      float highest = 0;
      for (int step = 1; step < 4000; ++step) {
        const double along = start + step * 0.01;
        const float value = PerlinNoise(along * way.x, along * way.y);
        ASSERT_NEAR(value, previous, 0.03) << along;
        lowest = Min(lowest, value);
        highest = Max(highest, value);
        previous = value;
      }
      EXPECT_NEAR(lowest, 0.15, 0.15);
      EXPECT_NEAR(highest, 0.85, 0.15);
    }
  }
}

}  // namespace
}  // namespace engine
