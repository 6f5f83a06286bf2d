/*
 * Checks evaluation between, at and beyond the keys, then jumps, empty curves, smoothing and
 * blending, mostly on numbers that can be worked out by hand.
 */
#include "engine/math/curve.h"

#include <gtest/gtest.h>

#include "engine/base/errors.h"

namespace engine {
namespace {

TEST(Curve, FollowsItsTangentsAndHoldsAtTheEnds) {
  // The keys lie on x cubed, whose slopes 3x² are 3, 27 and 48. The outermost tangents, 99, must
  // have no effect.
  const Curve cube{{{1, 1, 99, 3}, {3, 27, 27, 27}, {4, 64, 48, 99}}};
  for (const float x : {1.0f, 1.5f, 2.0f, 3.0f, 3.25f, 4.0f}) EXPECT_FLOAT_EQ(cube.Evaluate(x), x * x * x);
  EXPECT_EQ(cube.Evaluate(-5), 1);
  EXPECT_EQ(cube.Evaluate(50), 64);
  EXPECT_EQ(cube.StartTime(), 1);
  EXPECT_EQ(cube.EndTime(), 4);
}

TEST(Curve, TwoKeysAtOneTimeJump) {
  const Curve jump = Curve::Linear(1, 5, 1, 9);
  EXPECT_EQ(jump.Evaluate(0.99f), 5);
  EXPECT_EQ(jump.Evaluate(1), 9);
  EXPECT_EQ(jump.keys[0].outTangent, 0);
}

TEST(Curve, WithoutKeysReadsZeroAndHasNoEnd) {
  EXPECT_EQ(Curve{}.Evaluate(1), 0);
  EXPECT_THROW(Curve{}.EndTime(), Error);
}

TEST(Curve, SmoothingWeighsTheLinesToTheNeighbours) {
  Curve curve{{{0, 0}, {1, 2}, {3, 14}}};
  for (std::size_t i = 0; i < 3; ++i) curve.SmoothTangents(i);
  // The lines have slopes 2 and 6, so the middle key gets their mean, 4.
  EXPECT_EQ(curve, (Curve{{{0, 0, 2, 2}, {1, 2, 4, 4}, {3, 14, 6, 6}}}));
  curve.SmoothTangents(1, -1);
  EXPECT_EQ(curve.keys[1].outTangent, 2);
}

TEST(MinMaxCurve, BlendsItsTwoCurvesOrReadsTheOnlyOne) {
  const Curve rising = Curve::Linear(0, 0, 1, 8);
  // At 0.25 the rising curve is at 2, and 2 + (10 - 2) * 0.75 = 8.
  EXPECT_FLOAT_EQ((MinMaxCurve{rising, Curve::Constant(10)}.Evaluate(0.25f, 0.75f)), 8);
  EXPECT_FLOAT_EQ((MinMaxCurve{rising, {}}.Evaluate(0.25f, 0.75f)), 2);
}

}  // namespace
}  // namespace engine
