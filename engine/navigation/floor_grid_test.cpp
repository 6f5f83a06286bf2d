/*
 * Checks the grid through its public calls on one small floor, ten by ten around the origin with
 * cells of 0.1. Tests add boxes to the data for walls and areas before building the grid, or block
 * footprints on it afterwards. The first half covers which cells are open and which lines are
 * clear. The rest covers searches for open points, moves that are held back, and data that the
 * constructor refuses.
 */
#include "engine/navigation/floor_grid.h"

#include <gtest/gtest.h>

#include "engine/base/errors.h"

namespace engine {
namespace {

// Ten by ten around the origin, with its top at height 1.
FloorData Square() { return {.boxes = {{{0, 0.5f, 0}, {10, 1, 10}}}, .cellSize = 0.1f, .clearance = 0.2f}; }

TEST(FloorGrid, KeepsClearOfEdgesAndWalls) {
  FloorData data = Square();
  data.boxes.push_back({{0, 1, 0}, {2, 1, 2}, kNotWalkableArea});
  const FloorGrid grid(data);

  EXPECT_EQ(grid.Height(), 1);
  for (const float x : {1.25f, 4.75f, -4.75f}) EXPECT_TRUE(grid.IsOpen(Vec2{x, 0})) << x;
  // 1e30 and NAN must not become a wild cell number: both are clamped into the rim, which is
  // closed.
  for (const float x : {0.0f, 1.15f, 4.85f, -4.85f, 1e30f, NAN}) EXPECT_FALSE(grid.IsOpen(Vec2{x, 0})) << x;
}

TEST(FloorGrid, ACellOpensWhenItsLastObstacleHasGone) {
  FloorGrid grid(Square());
  const Footprint left{.center = {-0.5f, 0}, .halfSize = {1, 1}};
  const Footprint right{.center = {0.5f, 0}, .halfSize = {1, 1}};
  grid.Block(left);
  grid.Block(right);

  // The two squares overlap between -0.5 and 0.5. Removing the left one opens -1.2, which it alone
  // covered, while 0 is still held by the right one.
  grid.Unblock(left);
  EXPECT_TRUE(grid.IsOpen(Vec2{-1.2f, 0}));
  EXPECT_FALSE(grid.IsOpen(Vec2{0, 0}));

  grid.Unblock(right);
  EXPECT_TRUE(grid.IsOpen(Vec2{0, 0}));
}

TEST(FloorGrid, NoLineSlipsThroughAThinSlantedObstacle) {
  FloorData data = Square();
  data.clearance = 0;
  FloorGrid grid(data);
  // With half a size of 0 across and no clearance, this is a mere diagonal line, the hardest thing
  // for cells to catch.
  grid.Block({.halfSize = {3, 0}, .axis = Normalized(Vec2{1, 1})});

  // A step of 0.013 is no divisor of the cell size, so the crossings fall at many different places
  // within a cell.
  for (float along = -2; along < 2; along += 0.013f) {
    EXPECT_FALSE(grid.IsClear({along - 1, along + 1}, {along + 1, along - 1})) << along;
  }
  EXPECT_TRUE(grid.IsClear({-2, -1}, {1, 2}));
}

TEST(FloorGrid, FindsTheNearestPointOfTheAskedAreas) {
  FloorData data = Square();
  data.boxes.push_back({{3, 0.5f, 0}, {2, 1, 2}, 3});
  const FloorGrid grid(data);

  EXPECT_EQ(grid.NearestOpen({0.33f, 0}, 1), (Vec2{0.33f, 0}));
  EXPECT_LT(Distance(grid.NearestOpen({0, 0.33f}, 3, 1 << 3).value(), Vec2{2, 0.33f}), 0.01f);
  EXPECT_LT(Distance(grid.NearestOpen({3.7f, 0}, 1, 1 << kWalkableArea).value(), Vec2{4, 0}), 0.01f);
  EXPECT_LT(Distance(grid.NearestOpen({-7, 1}, 3).value(), Vec2{-4.8f, 1}), 0.01f);
  // The area begins at 2, just out of reach of 1.9. In the next check the mask is empty, so even a
  // radius of 100 finds nothing.
  EXPECT_EQ(grid.NearestOpen({0, 0}, 1.9f, 1 << 3), std::nullopt);
  EXPECT_EQ(grid.NearestOpen({0, 0}, 100, 0), std::nullopt);
}

TEST(FloorGrid, ARockFindsItsOwnPlaceButNoneInAWall) {
  FloorData data = Square();
  data.boxes.push_back({{3, 1, 0}, {2, 1, 2}, kNotWalkableArea});
  FloorGrid grid(data);
  grid.Block({.halfSize = {0.4f, 0.4f}});

  EXPECT_EQ(grid.NearestOpen({0, 0}, 0.5f), std::nullopt);
  EXPECT_EQ(grid.NearestOpen({0, 0}, 0.5f, kAllAreas, Obstacles::Ignore), (Vec2{0, 0}));
  EXPECT_EQ(grid.NearestOpen({3, 0}, 0.5f, kAllAreas, Obstacles::Ignore), std::nullopt);
}

TEST(FloorGrid, AMoveGlidesAlongWhatHoldsIt) {
  FloorGrid grid(Square());
  grid.Block({.center = {1.5f, 0}, .halfSize = {0.3f, 5}});

  // The obstacle's near side is at 1.2. Less the clearance of 0.2 the move is held at x = 1, while
  // its y runs on to 2.
  EXPECT_LT(Distance(grid.Slide({0, 0}, {3, 2}), Vec2{1, 2}), 0.05f);
}

TEST(FloorGrid, AMoveFindsItsWayIntoAGapThatItNearlyMeets) {
  FloorData data = Square();
  data.clearance = 0.4f;
  FloorGrid grid(data);
  // The blocks leave a gap from -0.6 to 0.6, and the clearance of 0.4 narrows it to -0.2 to 0.2.
  // Starts at -0.35 and 0.3 would just miss it and must be led round the corner.
  for (const float x : {-1.0f, 1.0f}) grid.Block({.center = {x, 2}, .halfSize = {0.4f, 0.4f}});
  const auto driveUp = [&](float x) {
    Vec2 place{x, 0};
    for (int frame = 0; frame < 80; ++frame) place = grid.Slide(place, place + Vec2{0, 0.075f});
    return place.y;
  };

  for (const float x : {-0.35f, -0.1f, 0.0f, 0.3f}) EXPECT_GT(driveUp(x), 3) << x;
  EXPECT_LT(driveUp(1.1f), 1.3f) << "What stands right before a wall stays there.";
}

TEST(FloorGrid, RefusesDataThatMakesNoGrid) {
  const FloorBox box{{}, {10, 1, 10}};
  EXPECT_THROW(FloorGrid({.boxes = {box}, .cellSize = 0}), Error);
  // Cells of 1e-5 would make a million along each side, 1e12 in all, which is more than an int can
  // number.
  EXPECT_THROW(FloorGrid({.boxes = {box}, .cellSize = 1e-5f}), Error);
  EXPECT_THROW(FloorGrid({.boxes = {{{}, {1, 1, 1}, 32}}}), Error);
}

}  // namespace
}  // namespace engine
