/*
 * Tests the grid through its public methods on a small scene, and the queue of cells by itself.
 * The walking tests first block two opposite corners, because the extent limits where a walk may
 * go. A plain step-by-step search serves as the yardstick for the region-based answers on random
 * layouts.
 */
#include "engine/random/random.h"
#include "engine/scene/object.h"
#include "game/leveleditor/grid/level_editor_grid_manager.h"
#include "game/leveleditor/grid/traversal_queue.h"
#include "testing/game_fixture.h"

namespace LevelEditor {
namespace {

using Cell = LevelEditorCoordinate;
using testing::ElementsAre;
using enum LevelEditorGridState;

class LevelEditorGrid : public GameFixture {
 protected:
  void SetUp() override {
    // The cell size and anchor keep their defaults, 1 and (-50, 0, -50). The object manager is
    // needed as well, since measuring the extent asks it for its cells.
    Start(R"([{ name: "Grid", LevelEditorGridManager: { totalColumns: 12, totalRows: 10 },
                LevelEditorPlaceableObjectManager: {} }])");
  }

  static LevelEditorGridManager& Grid() { return LevelEditorGridManager::Instance(); }
  static void Wall(std::initializer_list<Cell> cells) {
    // One flag for each entry, so a cell that is listed twice is blocked twice.
    for (const Cell cell : cells) Grid().RegisterStateFlag(cell, Blocked);
  }
  // People walk within the extent of what was drawn, so this opens the whole grid to them.
  static void WallTwoCorners() { Wall({{0, 0}, {11, 9}}); }
};

TEST_F(LevelEditorGrid, FindsTheCellUnderAPosition) {
  EXPECT_EQ(Grid().GetPositionForCoordinate(0, 0), (engine::Vec3{-49.5f, 0, -49.5f}));
  const std::pair<engine::Vec3, Cell> cases[] = {
      {{-49, 7, -48.5f}, {0, 1}},  // Halfway between two cells lies the even one.
      {{-48, 0, -49.5f}, {2, 0}},
      {{-1000, 0, -1000}, {0, 0}},  // Beyond the grid lies its border.
      {{1000, 0, 1000}, {11, 9}},
  };
  for (const auto& [position, cell] : cases) EXPECT_EQ(Grid().GetNearestCoordinate(position), cell);
}

TEST_F(LevelEditorGrid, CountsWhoBlocksACell) {
  Wall({{2, 2}, {2, 2}});
  Grid().RegisterStateFlag({3, 3}, Validation);
  Grid().UnregisterStateFlag({2, 2}, Blocked);
  EXPECT_FALSE(Grid().GetGridSlotClear({2, 2}, false));
  Grid().UnregisterStateFlag({2, 2}, Blocked);
  EXPECT_TRUE(Grid().GetGridSlotClear({2, 2}, true));

  EXPECT_TRUE(Grid().GetGridSlotClear({3, 3}, false));
  EXPECT_FALSE(Grid().GetGridSlotClear({3, 3}, true)) << "It is reserved.";
}

TEST_F(LevelEditorGrid, MeasuresWhatWasDrawn) {
  // With nothing drawn the extent is cell (0,0) alone, without the margin.
  EXPECT_EQ(Grid().GetMinBound(), (engine::Vec3{0, -0.5f, 0.5f}));
  EXPECT_EQ(Grid().GetMaxBound(), (engine::Vec3{1, 0.5f, 0.5f}));
  Wall({{2, 3}, {5, 7}});
  EXPECT_EQ(Grid().GetMinBound(), (engine::Vec3{1, -0.5f, 2.5f}));
  EXPECT_EQ(Grid().GetMaxBound(), (engine::Vec3{7, 0.5f, 8.5f}));
}

TEST_F(LevelEditorGrid, WalksRoundWallsAndThroughLinksButNotBetweenCorners) {
  WallTwoCorners();
  // Row 4 is left open at (5,4) and (11,4), but (5,5) closes the first gap from the other side.
  // The only way through is therefore at (11,4), until that is walled too.
  Wall({{0, 4}, {1, 4}, {2, 4}, {3, 4}, {4, 4}, {5, 5}, {6, 4}, {7, 4}, {8, 4}, {9, 4}, {10, 4}});
  EXPECT_TRUE(Grid().GetTraversable({3, 2}, {3, 7})) << "Round the end.";
  Wall({{11, 4}});
  EXPECT_FALSE(Grid().GetTraversable({3, 2}, {3, 7})) << "The gap beside (5, 5) leads on only across corners.";
  // The start (4,4) is blocked, yet its neighbour (4,5) is free and lies on the target's side.
  EXPECT_TRUE(Grid().GetTraversable({4, 4}, {3, 7})) << "Who stands in a wall gets out of it.";

  // The ends lie on either side of the wall, so the link replaces the closed gap.
  Grid().LinkCoordinates({3, 3}, {9, 7});
  EXPECT_TRUE(Grid().GetTraversable({3, 2}, {3, 7}));
  Grid().RemoveLink({3, 3}, {9, 7});
  EXPECT_FALSE(Grid().GetTraversable({3, 2}, {3, 7}));
}

TEST_F(LevelEditorGrid, KeepsTheFirstLinkOfACell) {
  WallTwoCorners();
  // Walls in the corner around (1,1), so that only links lead in or out.
  Wall({{0, 3}, {1, 3}, {2, 3}, {3, 3}, {3, 2}, {3, 1}, {3, 0}});
  Grid().LinkCoordinates({1, 1}, {8, 8});
  Grid().LinkCoordinates({1, 1}, {5, 1});
  EXPECT_TRUE(Grid().GetTraversable({1, 1}, {7, 7}));
  // Takes away just the way from (8,8) to (1,1). What is left into the corner is the way from
  // (5,1), stored by the second call.
  Grid().RemoveLink({8, 8}, {8, 8});
  EXPECT_TRUE(Grid().GetTraversable({5, 1}, {1, 1})) << "The way back was stored all the same.";
}

TEST_F(LevelEditorGrid, FindsTheNearestFreeCell) {
  EXPECT_EQ(Grid().GetNearestFreeCoordinate(Cell{4, 4}), (Cell{4, 4}));
  Wall({{4, 4}, {5, 4}, {3, 4}});
  // Of the eight neighbours (5,4) and (3,4) are tried first and are blocked; (5,5) is the third.
  EXPECT_EQ(Grid().GetNearestFreeCoordinate(Cell{4, 4}), (Cell{5, 5}));
  // Numbers the cells row by row: 25 becomes column 1, row 2.
  for (int cell = 0; cell < Grid().TotalTiles(); ++cell) Wall({{cell % 12, cell / 12}});
  EXPECT_EQ(Grid().GetNearestFreeCoordinate(Cell{4, 4}), std::nullopt);
}

// The walk as one would take it step by step, nearest to the target first.
bool WalksByHand(const LevelEditorGridManager& grid, Cell from, Cell to, Cell linkStart, Cell linkEnd) {
  TraversalQueue queue;
  std::vector<Cell> visited{from};
  const auto visit = [&](Cell cell) {
    if (std::ranges::find(visited, cell) != visited.end()) return;
    visited.push_back(cell);
    queue.Enqueue({cell, LevelEditorGridManager::Distance(cell, to)});
  };
  // Queued directly, because `visit` would skip the start as already visited.
  queue.Enqueue({from, LevelEditorGridManager::Distance(from, to)});
  while (!queue.IsEmpty()) {
    const Cell cell = queue.DequeueLowest().coordinate;
    if (cell == to) return true;
    for (const Cell next : grid.GetSurroundingCoordinates(cell, false)) {
      if (grid.GetGridSlotClear(next, false)) visit(next);
    }
    // Link ends are visited without asking whether they are free, just as the regions treat them.
    if (cell == linkStart) visit(linkEnd);
    if (cell == linkEnd) visit(linkStart);
  }
  return false;
}

TEST_F(LevelEditorGrid, AgreesWithAWalkByHand) {
  // A fixed seed gives the same layouts on each run.
  engine::RandomGenerator random(7);
  const auto anyCell = [&] { return Cell{random.Next(12), random.Next(10)}; };
  int reached = 0;
  for (int layout = 0; layout < 200; ++layout) {
    Grid().ClearGrid();
    // `ClearGrid` has also removed the corner flags, which keep the extent at the full grid.
    WallTwoCorners();
    // Draws may repeat, so a layout has at most 55 walls besides the corners.
    for (int wall = 0; wall < 55; ++wall) Wall({anyCell()});
    const Cell linkStart = anyCell();
    const Cell linkEnd = anyCell();
    Grid().LinkCoordinates(linkStart, linkEnd);
    for (int question = 0; question < 10; ++question) {
      const Cell from = anyCell();
      const Cell to = anyCell();
      const bool answer = Grid().GetTraversable(from, to);
      EXPECT_EQ(answer, WalksByHand(Grid(), from, to, linkStart, linkEnd));
      reached += answer;
    }
  }
  // Of 2000 questions, both answers must occur more than 100 times; otherwise the comparison would
  // prove little.
  EXPECT_GT(reached, 100);
  EXPECT_LT(reached, 1900);
}

TEST(TraversalQueue, HoldsEachCellOnce) {
  TraversalQueue queue;
  // The repeats raise (2,2) from 1 to 3 and leave (1,1) at 5, as the greater power stays.
  queue.Enqueue({{{1, 1}, 5}, {{2, 2}, 1}, {{3, 3}, 9}, {{2, 2}, 3}, {{1, 1}, 2}});
  EXPECT_EQ(queue.DequeueHighest().coordinate, (Cell{3, 3}));
  EXPECT_EQ(queue.DequeueLowest(), (LevelEditorTraversalCoordinate{{2, 2}, 3}));
  EXPECT_EQ(queue.Dequeue(), (LevelEditorTraversalCoordinate{{1, 1}, 5}));
  EXPECT_TRUE(queue.IsEmpty());
}

}  // namespace
}  // namespace LevelEditor
