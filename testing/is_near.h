// Compares vectors and colours but forgives rounding errors: EXPECT_TRUE(IsNear(place, {1, 2, 3})).
#pragma once

#include <gtest/gtest.h>

#include "engine/math/color.h"
#include "engine/math/vector.h"

inline testing::AssertionResult IsNear(engine::Vec3 actual, engine::Vec3 expected, float tolerance = 1e-4f) {
  // The tolerance bounds the length of the whole difference, not each component: being off by
  // 0.00008 in both x and y makes about 0.000113, which fails by default. A NaN fails too, since
  // its comparison is false.
  if (Distance(actual, expected) <= tolerance) return testing::AssertionSuccess();
  return testing::AssertionFailure() << "it is " << actual.x << ", " << actual.y << ", " << actual.z;
}

inline testing::AssertionResult IsNear(engine::Color actual, engine::Color expected, float tolerance = 1e-4f) {
  const engine::Color off = actual - expected;
  // Alpha counts as much as red, green or blue.
  if (Length(engine::Vec4{off.r, off.g, off.b, off.a}) <= tolerance) return testing::AssertionSuccess();
  return testing::AssertionFailure() << "it is " << actual.r << ", " << actual.g << ", " << actual.b << ", "
                                     << actual.a;
}
