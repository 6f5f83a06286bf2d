/*
 * Checks blending, sharp edges and the colours beyond or without keys.
 */
#include "engine/math/gradient.h"

#include <gtest/gtest.h>

#include "testing/is_near.h"

namespace engine {
namespace {

TEST(Gradient, BlendsBetweenKeysAndHoldsBeyondThem) {
  const Gradient gradient{{{0.2f, {1, 0, 0, 1}}, {0.6f, {0, 1, 0, 0}}, {0.6f, Color::Black()}}};
  EXPECT_TRUE(IsNear(gradient.Evaluate(0), {1, 0, 0, 1}));
  // 0.3 is a quarter of the way from 0.2 to 0.6, and alpha blends along.
  EXPECT_TRUE(IsNear(gradient.Evaluate(0.3f), {0.75f, 0.25f, 0, 0.75f}));
  EXPECT_EQ(gradient.Evaluate(0.6f), Color::Black());
  EXPECT_EQ(gradient.Evaluate(7), Color::Black());
  EXPECT_EQ(Gradient{}.Evaluate(0.5f), Color::White());
}

}  // namespace
}  // namespace engine
