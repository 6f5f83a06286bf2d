// Tests of layouts, and of when they run.
#include "engine/ui/layout.h"

#include "engine/ui/label.h"
#include "testing/ui_fixture.h"

namespace engine {
namespace {

class LayoutTest : public UiFixture {
 protected:
  // A rectangle at the bottom left with that layout, and children "0", "1", ... of 40 by 20.
  void AddGroup(const std::string& rectAndLayout, int count) {
    std::string children;
    for (int i = 0; i < count; ++i) children += "{ name: \"" + std::to_string(i) + "\", UiRect: { size: [40, 20] } },";
    // The text passed in starts inside the braces of UiRect, so it has to close them itself before
    // it names the layout.
    Add(R"({ name: "Group", UiRect: { anchor: "BottomLeft", )" + rectAndLayout + ", children: [" + children + "] }");
  }
};

TEST_F(LayoutTest, AColumnStacksItsActiveChildrenInSiblingOrderAndFitsThem) {
  AddGroup(R"(width: 100, height: "fit" }, VerticalLayout: { padding: 5, spacing: 10, align: "TopRight" })", 3);
  // Three children of 20, two gaps of 10 and padding of 5 at both ends make 90. The first is at
  // the top right: 100 - 5 - 40 = 55 and 90 - 5 - 20 = 65.
  EXPECT_EQ(PixelsOf("Group"), (Rect{0, 0, 100, 90}));
  EXPECT_EQ(PixelsOf("0"), (Rect{55, 65, 40, 20}));

  Named("0").SetAsLastSibling();
  Step();
  // Now last, it stands on the bottom padding.
  EXPECT_EQ(PixelsOf("0").y, 5);
  Named("1").SetActive(false);
  // Lays out at once, without a frame going by. Two children remain: 20 + 10 + 20 + 10 = 60.
  UiRect::LayOutNow();
  EXPECT_EQ(PixelsOf("Group").height, 60);
  UiRect::Of(Named("2")).SetHeight(50);
  Step();
  // 50 + 10 + 20 and the padding of 10.
  EXPECT_EQ(PixelsOf("Group").height, 90);
  Named("2").Destroy();
  Step();
  EXPECT_EQ(PixelsOf("Group").height, 30);
  Named("0").SetParent(&canvas);
  Step();
  // With no children left only the padding remains, and no gap is counted.
  EXPECT_EQ(PixelsOf("Group").height, 10);
}

TEST_F(LayoutTest, InARowFillersShareWhatIsLeftAndTextsGiveWay) {
  Add(R"({ name: "Row", UiRect: { anchor: "Bottom", height: 50 }, HorizontalLayout: { spacing: 10 }, children: [
    { name: "Fixed", UiRect: { size: [120, 10] } },
    { name: "A", UiRect: { width: "fill" } },
    { name: "Badge", UiRect: { anchor: "TopRight", size: [8, 8], ignoreLayout: true } },
    { name: "B", UiRect: { width: "fill" } },
    { name: "Text", active: false, Label: "A text that is a good deal too long for what is left of this row" }] })");
  EXPECT_EQ(PixelsOf("Fixed"), (Rect{0, 20, 120, 10}));
  // The row is 540 wide: less 120 and two gaps of 10, that leaves 400 for two fillers. The badge
  // takes neither room nor a gap.
  EXPECT_EQ(PixelsOf("B"), (Rect{340, 0, 200, 50}));
  EXPECT_EQ(PixelsOf("Badge"), (Rect{532, 42, 8, 8}));

  Named("Text").SetActive(true);
  Step();
  // The fillers shrink to nothing but keep their gaps, so the text starts at 120 + 3 * 10 = 150
  // and is squeezed into the remaining 390.
  EXPECT_EQ(PixelsOf("Text"), (Rect{150, 0, 390, 50}));
}

TEST_F(LayoutTest, ALongerTextPushesThroughNestedLayouts) {
  Add(R"({ name: "List", UiRect: { anchor: "TopLeft", width: 200, height: "fit" }, VerticalLayout: {}, children: [
    { name: "Row", HorizontalLayout: {}, children: [
      { name: "Icon", UiRect: { size: [100, 10] } },
      { name: "Text", UiRect: { width: "fill" }, Label: { text: "copper", size: 20, lineSpacing: 1 } }] },
    { name: "Next", UiRect: { height: 30 } }] })");
  // The canvas is 960 high: one line of 20 and then 30 for this child leave 910 below.
  EXPECT_EQ(PixelsOf("Next"), (Rect{0, 910, 200, 30}));

  Named("Text").Require<Label>().SetText("copper copper copper");
  Step();
  // Beside the icon there are 100 left, where each word takes a line of its own: 960 - 3 * 20 - 30
  // = 870.
  EXPECT_EQ(PixelsOf("Next"), (Rect{0, 870, 200, 30}));
  EXPECT_EQ(PixelsOf("List").height, 90);
}

TEST_F(LayoutTest, AGridBreaksItsRowsByWidthOrByCount) {
  // Three columns fit, as 3 * 50 + 2 * 10 = 170, so seven cells take three rows: 3 * 20 + 2 * 10 =
  // 80. Two rows need four columns, which stick out of the group, and the last cell is the third
  // of its row, at 2 * 60 = 120.
  const std::tuple<std::string, float, Vec2> cases[] = {
      // The constraint, the height that seven cells then need, and where the last lies.
      {"", 80, {0, 0}},
      {"columns: 2", 110, {0, 0}},
      {"centerLastRow: true", 80, {60, 0}},
      {"rows: 2", 50, {120, 0}},
  };
  for (const auto& [constraint, height, last] : cases) {
    AddGroup(R"(width: 170, height: "fit" },
      GridLayout: { cellSize: [50, 20], spacing: [10, 10], align: "TopLeft", )" +
                 constraint + "}",
             7);
    EXPECT_EQ(PixelsOf("Group").height, height) << constraint;
    EXPECT_EQ(PixelsOf("6"), (Rect{last.x, last.y, 50, 20})) << constraint;
    // The next case adds a group and children of the same names, so these have to be gone first.
    Named("Group").Destroy();
    Step();
  }
}

TEST_F(LayoutTest, AnArcReachesBothEndsAndCentresASingleChild) {
  AddGroup("size: [200, 200] }, RadialLayout: { radius: 50, fromAngle: -90, toAngle: 90 }", 3);
  // The centre is at 100, 100. Angles run clockwise from the top, so -90 is on the left and 90 on
  // the right.
  EXPECT_EQ(PixelsOf("0").Center(), (Vec2{50, 100}));
  EXPECT_EQ(PixelsOf("2").Center(), (Vec2{150, 100}));

  Named("1").SetActive(false);
  Named("2").SetActive(false);
  Step();
  // A single child takes the middle of the arc, angle 0, rather than one of its ends.
  EXPECT_EQ(PixelsOf("0").Center(), (Vec2{100, 150}));
}

TEST_F(LayoutTest, AFullCircleLeavesAGapBeforeItsFirstChild) {
  AddGroup("size: [200, 200] }, RadialLayout: { radius: 50 }", 4);
  // Four children stand 90 degrees apart, which puts the last on the left. If both ends were used,
  // as on an arc, it would lie on top of the first.
  EXPECT_EQ(PixelsOf("3").Center(), (Vec2{50, 100}));
}

// Counts its runs and places nothing. The count is mutable because Arrange is const.
struct CountingLayout : Layout {
  void Arrange() const override { ++runs; }
  mutable int runs = 0;
};

TEST_F(LayoutTest, ALayoutRunsOnceForAFramesChangesAndNotForThoseThatCannotMoveIt) {
  Object& group = Add(R"({ name: "Group", children: [
    { name: "Free", Label: "" }, { name: "Boxed", UiRect: { size: [50, 20] }, Label: "" }] })");
  const CountingLayout& layout = group.Add<CountingLayout>();
  Step(5);
  EXPECT_EQ(layout.runs, 1);

  // This one has a fixed size, so its text can't change what the layout sees.
  Named("Boxed").Require<Label>().SetText("1");
  Step();
  EXPECT_EQ(layout.runs, 1);
  // Two changes that do matter, made in the same frame, add a single run.
  Named("Free").Require<Label>().SetText("1");
  Named("Boxed").SetActive(false);
  Step(5);
  EXPECT_EQ(layout.runs, 2);
}

TEST_F(LayoutTest, ALabelThatIsDisabledGivesUpItsRoom) {
  Label& label = Add(R"({ name: "Note", UiRect: { height: "fit" }, Label: { text: "a", size: 25 } })").Require<Label>();
  for (const bool shows : {false, true}) {
    label.SetEnabled(shows);
    Step();
    // One line is 25 * 1.2 = 30 high, with the default line spacing. Going from off to on also
    // shows that the room comes back.
    EXPECT_EQ(PixelsOf("Note").height, shows ? 30 : 0);
  }
}

struct OwnLayout : Layout {
  // The action is taken out before it is called, so a later run doesn't repeat the changes.
  void Arrange() const override { std::exchange(once, {})(); }
  mutable Action<> once;
};

TEST_F(LayoutTest, WhatALayoutOfTheGamesOwnChangesAroundItSettlesInTheSameFrame) {
  AddGroup(R"(width: 100, height: "fit" }, VerticalLayout: {})", 4);
  Named("0").Add<OwnLayout>().once = [&] {
    for (int i = 0; i < 10; ++i) Named("1").Copy(&Named("Group"));
    Named("1").Destroy();
    Named("2").SetActive(false);
    Named("3").SetParent(&canvas);
  };
  Step();
  // Ten copies, "0" and "1" make twelve: the destroyed child still counts in this frame and is
  // gone after the next. The hidden and the moved one are left out already.
  EXPECT_EQ(PixelsOf("Group").height, 12 * 20);
  Step();
  EXPECT_EQ(PixelsOf("Group").height, 11 * 20);
}

}  // namespace
}  // namespace engine
