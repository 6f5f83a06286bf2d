/*
 * Checks planned paths on one flat floor that runs from -5 to 5 both ways. Each test blocks or
 * links parts of the floor and then plans into the shared path, mostly through Walk, which adds up
 * the steps on foot. Later expectations in a test build on the obstacles and links its earlier
 * steps left behind.
 */
#include "engine/navigation/planner.h"

#include <gtest/gtest.h>

#include <random>

namespace engine {
namespace {

class PlannerTest : public testing::Test {
 protected:
  // Plans, checks that every step on foot is clear, and returns their length.
  float Walk(Vec2 from, Vec2 to) {
    planner.Plan(from, to, path);
    float length = 0;
    for (const PathCorner& corner : path) {
      // The crossing of a link adds nothing, so the lengths below hold only what is walked.
      if (!corner.byLink) {
        EXPECT_TRUE(planner.Grid().IsClear(from, corner.point));
        length += Distance(from, corner.point);
      }
      from = corner.point;
    }
    return length;
  }

  Planner planner{{.boxes = {{{}, {10, 0, 10}}}, .cellSize = 0.1f, .clearance = 0.1f}};
  Path path;
  const Footprint shortWall{.halfSize = {0.1f, 2}};
  const Footprint fullWall{.halfSize = {0.1f, 5}};
};

TEST_F(PlannerTest, PullsThePathTightRoundAnObstacleWhileItIsThere) {
  planner.Grid().Block(shortWall);
  // With the clearance, the wall's end has corners 0.2 to either side at y = 2.1. Two slants over
  // 2.8 by 2.1 are 3.5 each, and 0.4 between them makes 7.4.
  EXPECT_NEAR(Walk({-3, 0}, {3, 0}), 2 * std::hypot(2.8f, 2.1f) + 0.4f, 0.15f);
  EXPECT_LE(path.size(), 4u);
  EXPECT_EQ(path.back().point, (Vec2{3, 0}));

  // Closes the upper way up to the floor's edge and lengthens the wall down to -3, so the way
  // round is now 2 * 4.18 + 0.4, about 8.75.
  planner.Grid().Block({.center = {0, 3}, .halfSize = {0.1f, 2}});
  planner.Grid().Block({.center = {0, -2}, .halfSize = {0.1f, 1}});
  EXPECT_GT(Walk({-3, 0}, {3, 0}), 8.5f);

  // The two later obstacles keep what they share with this one, which leaves a gap from -1 to 1 on
  // the straight line.
  planner.Grid().Unblock(shortWall);
  EXPECT_EQ(Walk({-3, 0}, {3, 0}), 6);
}

TEST_F(PlannerTest, EndsAsNearAsItCanGet) {
  planner.Grid().Block(fullWall);
  // One target lies beyond the wall, the other inside it. Both end at x = -0.2: half the wall's
  // thickness plus the clearance.
  for (const Vec2 target : {Vec2{3, 1}, Vec2{-0.05f, 1}}) {
    Walk({-3, -2}, target);
    EXPECT_LT(Distance(path.back().point, Vec2{-0.2f, 1}), 0.06f);
  }
}

TEST_F(PlannerTest, LeadsOutOfAnObstacleFirst) {
  planner.Grid().Block({.halfSize = {1, 1}});
  // Walk won't do here: the first step starts inside the block, so it can't be clear.
  planner.Plan({0.8f, 0}, {-3, 0}, path);

  EXPECT_LT(Distance(path.front().point, Vec2{1.1f, 0}), 0.06f);
  EXPECT_EQ(path.back().point, (Vec2{-3, 0}));
}

TEST_F(PlannerTest, TakesALinkEitherWayWhenItIsWorthItsCost) {
  const FloorLink portal{{-4, 1}, {4, 1}, 0};
  planner.AddLink(portal);
  EXPECT_NEAR(Walk({-4, 0}, {4, 0}), 2, 0.2f);
  EXPECT_NEAR(Walk({4, 0}, {-4, 0}), 2, 0.2f);
  // By the link this would take 1 + 5.1 on foot, against 3 straight on.
  EXPECT_NEAR(Walk({-4, 0}, {-1, 0}), 3, 0.01f);

  planner.RemoveLink(portal);
  // 1 + 7 + 1 = 9 loses to the straight 8, until the wall below leaves only the link.
  planner.AddLink({portal.start, portal.end, 7});
  EXPECT_NEAR(Walk({-4, 0}, {4, 0}), 8, 0.01f);

  planner.Grid().Block(fullWall);
  EXPECT_NEAR(Walk({-4, 0}, {4, 0}), 2, 0.2f);
}

TEST_F(PlannerTest, AKeptSearchAnswersAsWellAsANewOne) {
  std::mt19937 random(1);
  const auto anywhere = [&] { return Vec2{float(random() % 900), float(random() % 900)} / 100 - Vec2{4.5f, 4.5f}; };
  for (int i = 0; i < 30; ++i) planner.Grid().Block({.center = anywhere(), .margin = 0.3f});
  const auto open = [&] { return planner.Grid().NearestOpen(anywhere(), 10).value(); };
  const Vec2 goal = open();

  std::vector<std::pair<Vec2, float>> kept;
  for (int i = 0; i < 25; ++i) {
    const Vec2 start = open();
    kept.emplace_back(start, Walk(start, goal));
    EXPECT_EQ(path.back().point, goal);
  }
  for (const auto& [start, length] : kept) {
    // Changes the grid and changes it back, so the same walks must come out as long as before.
    const Footprint far{.center = {4.8f, 4.8f}};
    planner.Grid().Block(far);
    planner.Grid().Unblock(far);
    EXPECT_NEAR(Walk(start, goal), length, 0.15f);
  }
}

}  // namespace
}  // namespace engine
