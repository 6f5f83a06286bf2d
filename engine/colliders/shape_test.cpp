/*
 * Checks rays, closest points and overlaps on balls and turned boxes, with places chosen just to
 * either side of touching.
 */
#include "engine/colliders/shape.h"

#include <gtest/gtest.h>

namespace engine {
namespace {

// Half the diagonal of a square of side 2, which is how far the diamond's corner reaches from its
// centre.
const float kRoot2 = std::sqrt(2.0f);

// A cube of side 2 that points a corner along x.
TurnedBox Diamond(Vec3 center) { return {center, Vec3::One(), Quat::FromEuler({0, 45, 0})}; }

TEST(Shape, ARayHitsWhereItEntersAndOnlyFromOutside) {
  const Ray ray{{}, Vec3::Right()};
  // The ray passes 0.6 from the centre, so it enters sqrt(1 - 0.36) = 0.8 before x 5.
  EXPECT_NEAR(Raycast(Sphere{{5, 0.6f, 0}, 1}, ray).value(), 4.2f, 1e-4f);
  EXPECT_NEAR(Raycast(Diamond({5, 0, 0}), ray).value(), 5 - kRoot2, 1e-4f);

  // One passes 0.1 above the ray, one lies behind it, and one holds its origin.
  for (const Vec3 center : {Vec3{5, 1.1f, 0}, Vec3{-5, 0, 0}, Vec3{0.5f, 0, 0}}) {
    EXPECT_FALSE(Raycast(Sphere{center, 1}, ray));
    EXPECT_FALSE(Raycast(Diamond(center), ray));
  }
}

TEST(Shape, TheClosestPointIsOnTheSurfaceOrThePointItself) {
  const Vec3 center{100, 0, 7};
  EXPECT_LT(Distance(ClosestPoint(Sphere{center, 2}, {100, 9, 7}), Vec3{100, 2, 7}), 1e-4f);
  EXPECT_LT(Distance(ClosestPoint(Diamond(center), {109, 3, 7}), Vec3{100 + kRoot2, 1, 7}), 1e-4f);

  const Vec3 inside{100.3f, 0.1f, 7.7f};
  // Compared exactly, since an inside point must come back without rounding.
  EXPECT_EQ(ClosestPoint(Sphere{center, 2}, inside), inside);
  EXPECT_EQ(ClosestPoint(Diamond(center), inside), inside);
}

TEST(Shape, OverlapFollowsTheTrueOutline) {
  // Two edges that cross: no face separates these.
  const auto ridge = [](float x) { return TurnedBox{{x, 0, 0}, Vec3::One(), Quat::FromEuler({0, 0, 45})}; };
  // The diamond's corner is at x 1.414. The box at 2.3 begins at 1.3 and touches it; the one at
  // 1.8 on both x and z has its corner at (0.8, 0.8), whose sum of 1.6 is beyond the diamond's
  // side, although their reaches along x and z overlap.
  const struct {
    Shape other;
    bool overlaps;
  } cases[] = {
      {Sphere{{1.8f, 0, 0}, 0.5f}, true},
      {Sphere{{1.2f, 0, 1.2f}, 0.5f}, false},
      {TurnedBox{{2.3f, 0, 0}, Vec3::One()}, true},
      {TurnedBox{{1.8f, 0, 1.8f}, Vec3::One()}, false},
      {ridge(2 * kRoot2 - 0.05f), true},
      {ridge(2 * kRoot2 + 0.05f), false},
  };
  for (const auto& each : cases) {
    EXPECT_EQ(Overlap(Diamond({}), each.other), each.overlaps) << &each - cases;
    // Asked the other way round too, as the answer mustn't depend on the order.
    EXPECT_EQ(Overlap(each.other, Diamond({})), each.overlaps) << &each - cases;
  }
}

}  // namespace
}  // namespace engine
