/*
 * Checks what planes and boxes answer to rays, and how a box treats its surface, outside points
 * and growth. Most coordinates are chosen so that the distances come out exactly.
 */
#include "engine/math/geometry.h"

#include <gtest/gtest.h>

namespace engine {
namespace {

TEST(Plane, ARayHitsOnlyWhatIsAhead) {
  // The normal of length 5 is brought to length 1, so from y = 5 down to this floor at y = 2 is 3,
  // not 15.
  const Plane floor = Plane::Through({7, 2, 7}, {0, 5, 0});
  EXPECT_EQ(floor.Raycast({{0, 5, 0}, {0, -1, 0}}), 3.0f);
  EXPECT_FALSE(floor.Raycast({{0, 5, 0}, {0, 1, 0}}));
  EXPECT_EQ(floor.DistanceAlong({{0, 5, 0}, {0, 1, 0}}), -3.0f);
  EXPECT_FALSE(floor.DistanceAlong({{0, 5, 0}, {1, 0, 0}}));
}

TEST(Box, HoldsItsSurfaceAndFindsTheClosestPoint) {
  Box box = Box::FromMinMax({0, 0, 0}, {2, 4, 6});
  for (const Vec3 corner : box.Corners()) EXPECT_TRUE(box.Contains(corner));
  EXPECT_FALSE(box.Contains({1, 1, 6.01f}));
  EXPECT_EQ(box.ClosestPoint({-3, 1, 9}), (Vec3{0, 1, 6}));
  box.Encapsulate({-2, 1, 8});
  EXPECT_EQ(box, Box::FromMinMax({-2, 0, 0}, {2, 4, 8}));
}

TEST(Box, TellsWhereARayEnters) {
  const struct {
    const char* what;
    Ray ray;
    std::optional<float> entry;
  } cases[] = {
      {"head on", {{5, 0, 0}, {-1, 0, 0}}, 4},
      {"along a face", {{1, 0, -5}, {0, 0, 1}}, 4},
      {"slanted", {{-2, -3, 0}, {0.5f, 0.5f, 0}}, 4},
      {"from inside", {{0.5f, 0, 0}, {1, 0, 0}}, -1.5f},
      {"away", {{5, 0, 0}, {1, 0, 0}}, {}},
      {"beside", {{5, 2, 0}, {-1, 0, 0}}, {}},
      {"past a corner", {{-3, 0, 0}, {0.6f, 0.8f, 0}}, {}},
      {"without direction", {{}, {}}, {}},
  };
  // The box reaches from -1 to 1 on each axis. The slanted ray enters the x faces at 2 and the y
  // faces at 4, and the later one counts.
  for (const auto& [what, ray, entry] : cases) EXPECT_EQ((Box{{}, Vec3::One()}.Raycast(ray)), entry) << what;
}

}  // namespace
}  // namespace engine
