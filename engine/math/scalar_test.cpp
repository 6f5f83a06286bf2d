/*
 * Checks the scalar helpers at their edges: tolerances, clamped blends, wrapped angles and
 * conversions that an int can't hold.
 */
#include "engine/math/scalar.h"

#include <gtest/gtest.h>

namespace engine {
namespace {

TEST(Scalar, ApproximatelyIsRelativeToTheLargerNumber) {
  // A millionth of 1e9 is 1000, so a gap of 512 passes.
  EXPECT_TRUE(Approximately(1e9f, 1e9f + 512));
  EXPECT_FALSE(Approximately(1, 1.000002f));
  EXPECT_TRUE(Approximately(0, 0));
  EXPECT_FALSE(Approximately(1e-30f, 0));
  // Near 0 a fixed floor of 8 smallest steps takes over, and the gap must stay below it.
  EXPECT_TRUE(Approximately(7 * std::numeric_limits<float>::denorm_min(), 0));
  EXPECT_FALSE(Approximately(8 * std::numeric_limits<float>::denorm_min(), 0));
}

TEST(Scalar, BlendsStayBetweenTheirEnds) {
  EXPECT_EQ(Lerp(2, 4, 7), 4);
  EXPECT_EQ(InverseLerp(10, 2, 4), 0.75f);
  EXPECT_EQ(InverseLerp(3, 3, 9), 0);
  EXPECT_EQ(MoveTowards(5, 1, 3), 2);
  EXPECT_EQ(MoveTowards(2, 1, 3), 1);
}

TEST(Scalar, AnglesWrap) {
  EXPECT_EQ(Repeat(-90, 360), 270);
  // Adding 360 to so small a number rounds to 360 itself, which has to wrap to 0.
  EXPECT_EQ(Repeat(-1e-6f, 360), 0);
  EXPECT_EQ(DeltaAngle(10, 350), -20);
}

TEST(Scalar, HalvesRoundToEvenAndHugeNumbersToTheLastInt) {
  EXPECT_EQ(RoundToInt(2.5), 2);
  EXPECT_EQ(RoundToInt(-3.5), -4);
  EXPECT_EQ(CeilToInt(1e30), std::numeric_limits<int>::max());
  EXPECT_EQ(FloorToInt(-1e30), std::numeric_limits<int>::min());
  EXPECT_EQ(RoundToInt(std::nan("")), 0);
}

}  // namespace
}  // namespace engine
