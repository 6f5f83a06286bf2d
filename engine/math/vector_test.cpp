/*
 * Pins down the edge cases of the vector helpers with results that can be checked by hand.
 */
#include "engine/math/vector.h"

#include <gtest/gtest.h>

#include "testing/is_near.h"

namespace engine {
namespace {

TEST(Vector, ATinyVectorHasNoDirection) {
  EXPECT_EQ(Normalized(Vec2{1e-6f, 0}), Vec2{});
  EXPECT_TRUE(IsNear(Normalized(Vec3{0, 3e-4f, 4e-4f}), {0, 0.6f, 0.8f}));
}

TEST(Vector, MoveTowardsLandsOnTheTarget) {
  EXPECT_TRUE(IsNear(MoveTowards(Vec3{}, Vec3{6, 0, 8}, 5), {3, 0, 4}));
  EXPECT_EQ(MoveTowards(Vec3{}, Vec3::One(), 5), Vec3::One());
  EXPECT_EQ(MoveTowards(Vec3::One(), Vec3::One(), 0), Vec3::One());
}

TEST(Vector, SlerpTurnsAndGrowsEvenly) {
  // A third of the 90 degrees is 30, and a third of the way from length 1 to 4 is 2: twice the
  // cosine and sine of 30 degrees.
  EXPECT_TRUE(IsNear(Slerp(Vec3{1, 0, 0}, {0, 4, 0}, 1.0f / 3), {std::sqrt(3.0f), 1, 0}));
  EXPECT_TRUE(IsNear(Slerp(Vec3::One(), Vec3::One() * 3, 0.5f), {2, 2, 2}));
  EXPECT_TRUE(IsNear(Slerp({}, Vec3::One(), 0.5f), {0.5f, 0.5f, 0.5f}));

  // Opposites have no one plane to turn in, so only the length and the right angle are checked.
  const Vec3 betweenOpposites = Slerp(Vec3{0, 2, 0}, {0, -2, 0}, 0.5f);
  EXPECT_NEAR(Length(betweenOpposites), 2, 1e-5);
  EXPECT_NEAR(betweenOpposites.y, 0, 1e-5);
}

}  // namespace
}  // namespace engine
