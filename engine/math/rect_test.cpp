/*
 * Checks that edges belong to one neighbour only, and how rectangles intersect and unite.
 */
#include "engine/math/rect.h"

#include <gtest/gtest.h>

namespace engine {
namespace {

TEST(Rect, NeighboursShareNothing) {
  const Rect left{0, 0, 10, 10};
  const Rect right{10, 0, 10, 10};
  EXPECT_FALSE(left.Contains({10, 5}));
  EXPECT_TRUE(right.Contains({10, 5}));
  EXPECT_FALSE(left.Overlaps(right));
  // The negative size reaches back from 12 to 9, into the left rectangle.
  EXPECT_TRUE(left.Overlaps({12, 12, -3, -3}));
}

TEST(Rect, IntersectsAndUnites) {
  EXPECT_EQ(Intersection({0, 0, 10, 10}, {6, -2, 10, 5}), (Rect{6, 0, 4, 3}));
  // Rectangles apart give size 0, not a negative one.
  EXPECT_EQ(Intersection({0, 0, 1, 1}, {5, 5, 1, 1}).Size(), Vec2{});
  EXPECT_EQ(Union({0, 0, 10, 10}, {6, -2, 10, 5}), (Rect{0, -2, 16, 12}));
}

}  // namespace
}  // namespace engine
