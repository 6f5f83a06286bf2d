/*
 * Checks the turning direction and order of rotations, their way to Euler angles and back, and the
 * blends between them. Since several sets of angles can describe one rotation, the broad sweep
 * compares rotations by the angle between them instead of comparing numbers.
 */
#include "engine/math/quaternion.h"

#include <gtest/gtest.h>

#include "testing/is_near.h"

namespace engine {
namespace {

TEST(Quat, TurnsLeftHandedAboutZThenXThenY) {
  EXPECT_TRUE(IsNear(Quat::FromEuler({0, 90, 0}) * Vec3::Forward(), Vec3::Right()));
  EXPECT_TRUE(IsNear(Quat::FromEuler({90, 0, 0}) * Vec3::Forward(), -Vec3::Up()));
  EXPECT_TRUE(IsNear(Quat::FromEuler({0, 0, 90}) * Vec3::Right(), Vec3::Up()));

  const Vec3 point{1, 2, 3};
  const Vec3 rolled = Quat::AngleAxis(70, Vec3::Forward()) * point;
  // Turns one axis at a time, about z, x and then y, to compare with FromEuler. The axis of length
  // 3 must act like one of length 1.
  const Vec3 turned = Quat::AngleAxis(50, Vec3::Up() * 3) * (Quat::AngleAxis(20, Vec3::Right()) * rolled);
  EXPECT_TRUE(IsNear(Quat::FromEuler({20, 50, 70}) * point, turned));
  EXPECT_TRUE(IsNear(Quat::FromEuler({20, 50, 70}).Inverse() * turned, point));
}

TEST(Quat, EulerAnglesReadBackWithinOneTurn) {
  const struct {
    Vec3 set, read;
  } cases[] = {
      {{20, 50, 70}, {20, 50, 70}},  {{-30, -90, 400}, {330, 270, 40}}, {{35, 225, 0}, {35, 225, 0}},
      {{0, 360, 0}, {0, 0, 0}},      {{120, 0, 0}, {60, 180, 180}},     {{90, 50, 20}, {90, 30, 0}},
      {{-90, 50, 20}, {270, 70, 0}},
  };
  // A pitch of 120 reads as 60 with heading and roll turned by 180. Straight down only heading -
  // roll counts, 50 - 20 = 30; straight up only their sum, 70.
  for (const auto& [set, read] : cases) EXPECT_TRUE(IsNear(Quat::FromEuler(set).Euler(), read, 1e-3f)) << set.x;
}

TEST(Quat, EulerAnglesAndLookRotationGiveBackAnyRotation) {
  // Several pitches sit at or close to 90 and 270, where heading and roll turn about nearly the
  // same axis.
  for (const float pitch : {0.0f, 33.0f, 89.9f, 89.999f, 90.0f, 180.0f, 269.99f, 270.0f}) {
    for (int heading = 0; heading < 360; heading += 45) {
      for (int roll = 0; roll < 360; roll += 60) {
        const Quat q = Quat::FromEuler({pitch, static_cast<float>(heading), static_cast<float>(roll)});
        ASSERT_LT(Angle(Quat::FromEuler(q.Euler()), q), 0.01f) << pitch << " " << heading << " " << roll;
        ASSERT_LT(Angle(Quat::LookRotation(q * Vec3::Forward(), q * Vec3::Up()), q), 0.01f);
      }
    }
  }
}

TEST(Quat, LookRotationCopesWithAnyDirection) {
  EXPECT_TRUE(IsNear(Quat::LookRotation({-2, -2, 0}).Euler(), {45, 270, 0}, 1e-3f));
  // Straight down is parallel to the default up, so no right side can be derived and the shortest
  // turn from z is used.
  EXPECT_TRUE(IsNear(Quat::LookRotation({0, -5, 0}).Euler(), {90, 0, 0}, 1e-3f));
  EXPECT_TRUE(IsNear(Quat::LookRotation({0, 0, -1}, {0, 0, 1}) * Vec3::Forward(), {0, 0, -1}));
  EXPECT_EQ(Quat::LookRotation({}), Quat{});
}

TEST(Quat, BlendsTakeTheShortWayRound) {
  const Quat from = Quat::FromEuler({0, 300, 0});
  const Quat to = Quat::FromEuler({0, 60, 0});
  // The short way from 300 to 60 is 120 degrees through 0, and a quarter of it is 30.
  EXPECT_NEAR(Slerp(from, to, 0.25f).Euler().y, 330, 1e-3);
  // Lerp follows the chord instead of the arc, so it lags behind Slerp in the first half.
  EXPECT_NEAR(Lerp(from, to, 0.25f).Euler().y, 327.796, 1e-2);
  EXPECT_NEAR(Slerp(from, to, 9).Euler().y, 60, 1e-3);
  EXPECT_NEAR(Slerp(to, to, 0.5f).Euler().y, 60, 1e-3);
}

}  // namespace
}  // namespace engine
