// Tests of the list that makes objects only for the items in view.
#include "engine/ui/recycling_grid.h"

#include "engine/animation/tween.h"
#include "engine/ui/label.h"
#include "engine/ui/scroll_view.h"
#include "testing/ui_fixture.h"

namespace engine {
namespace {

// 400 units high, with rows of three cells 100 high: four rows fit, and a fifth shows in parts.
class RecyclingGridTest : public UiFixture {
 protected:
  // The texts in reading order, as they lie on the screen.
  std::string Seen() const {
    std::map<std::pair<float, float>, std::string> byPlace;
    for (const Label* label : grid.Owner().AllBelow<Label>()) {
      const Vec3 corner = label->GetRect().WorldCorners()[0];
      // A cell 100 high shows at least in part while its lower edge lies between -100 and 400. The
      // negated height sorts upper rows first.
      if (corner.y > -100 && corner.y < 400) byPlace[{-corner.y, corner.x}] = label->Text();
    }
    std::string seen;
    for (const auto& [place, text] : byPlace) seen += text + " ";
    return seen;
  }

  ScrollView& view = Add(R"({ name: "View", UiRect: { anchor: "Bottom", height: 400 },
    ScrollView: { content: "Content", inertia: false }, children: [
      { name: "Content", UiRect: { anchor: "Top", height: "fit" },
        RecyclingGrid: { cell: "Cell", cellSize: [100, 100], columns: 3 },
        children: [{ name: "Cell", active: false, Label: "" }] }] })")
                         .Require<ScrollView>();
  RecyclingGrid& grid = Named("Content").Require<RecyclingGrid>();
  int fills = 0;
  const Action<Object&, int> fill = [this](Object& cell, int index) {
    ++fills;
    cell.Require<Label>().SetText(std::to_string(index));
  };
};

TEST_F(RecyclingGridTest, AFewCellsShowThousandsOfItemsWhereverTheListStands) {
  grid.SetSource({.fill = fill});
  grid.SetCount(5000);
  Step();
  EXPECT_EQ(Seen(), "0 1 2 3 4 5 6 7 8 9 10 11 ");
  // 5000 items in threes need 1667 rows of 100.
  EXPECT_EQ(PixelsOf("Content").height, 166700);

  // Moving up by 150 leaves halves of rows 1 and 5 in view, so five rows show, from item 3 to 17.
  Drag({100, 100}, {100, 250});
  Lift();
  EXPECT_EQ(Seen(), "3 4 5 6 7 8 9 10 11 12 13 14 15 16 17 ");
  view.SetPosition(grid.PositionOf(3000));
  Step();
  EXPECT_EQ(Seen(), "3000 3001 3002 3003 3004 3005 3006 3007 3008 3009 3010 3011 ");
  // Position 0 is the end of the list. Its last row holds just 4998 and 4999, so four rows make
  // eleven items.
  view.SetPosition({0, 0});
  Step();
  EXPECT_EQ(Seen(), "4989 4990 4991 4992 4993 4994 4995 4996 4997 4998 4999 ");
  // The inactive cell that is copied, and at most five rows of three.
  EXPECT_LE(grid.Owner().Children().size(), 1 + 15);

  Tween(view).Then(Tweens::Scroll(view, grid.PositionOf(0), 0.3f)).Play();
  Play(0.5);
  EXPECT_EQ(Seen(), "0 1 2 3 4 5 6 7 8 9 10 11 ");
}

TEST_F(RecyclingGridTest, CellsAreFilledWhenTheyComeIntoViewAndOnARefresh) {
  grid.SetSource({.fill = fill});
  grid.SetCount(100);
  Play(1);
  // A second of frames fills each of the twelve cells once; the refresh below adds twelve more.
  EXPECT_EQ(fills, 12);
  grid.Refresh();
  Play(1);
  EXPECT_EQ(fills, 24);

  EXPECT_EQ(grid.CellOf(4)->Require<Label>().Text(), "4");
  EXPECT_EQ(grid.CellOf(50), nullptr);
  // The destroyed cell must be replaced in the same pass that follows the change of columns. Four
  // rows of two then show eight items.
  grid.CellOf(4)->Destroy();
  grid.SetColumns(2);
  Step(2);
  EXPECT_EQ(Seen(), "0 1 2 3 4 5 6 7 ");
  grid.SetCount(3);
  Step();
  EXPECT_EQ(Seen(), "0 1 2 ");
  grid.SetCount(0);
  Step();
  EXPECT_EQ(Seen(), "");
}

TEST_F(RecyclingGridTest, AScreenCanKeepTheCellsItself) {
  std::vector<Object*> out;
  std::vector<Object*> pool;
  const auto take = [&](int index) -> Object& {
    // The scene's cell is inactive, so a copy has to be switched on before it shows.
    if (pool.empty()) pool.push_back(&Named("Cell").Copy(&grid.Owner()));
    out.push_back(pool.back());
    pool.pop_back();
    out.back()->SetActive(true);
    out.back()->SetName("Taken for " + std::to_string(index));
    return *out.back();
  };
  const auto putBack = [&](Object& cell) {
    std::erase(out, &cell);
    pool.push_back(&cell);
    cell.SetActive(false);
  };
  grid.SetSource({fill, take, putBack});
  grid.SetCount(300);
  Step();
  EXPECT_EQ(out.size(), 12);
  EXPECT_EQ(grid.CellOf(7)->Name(), "Taken for 7");
  // All twelve cells leave at once. They are given back before others are taken, so the same
  // twelve serve again and the pool ends empty.
  view.SetPosition(grid.PositionOf(150));
  Step();
  EXPECT_EQ(out.size(), 12);
  EXPECT_EQ(pool.size(), 0);
  // With no items nothing is wanted in view, and each cell goes back to the pool.
  grid.SetCount(0);
  Step();
  EXPECT_EQ(pool.size(), 12);
}

}  // namespace
}  // namespace engine
