// Tests of rectangles: how scenes write them, and how code moves them.
#include "engine/ui/ui_rect.h"

#include "testing/ui_fixture.h"

namespace engine {
namespace {

using UiRectTest = UiFixture;

// The expected rectangles are x, y, width and height in pixels from the lower left of a 540 by 960
// screen, on which one canvas unit is one pixel.
TEST_F(UiRectTest, WhatASceneWritesLandsWhereItSays) {
  // Margins go left, top, right, bottom: [10, 20, 30, 40] leaves 540 - 10 - 30 = 500 by 960 - 20 -
  // 40 = 900. At the bottom right, x = 540 - 12 - 50 - 1 = 477 and y = 12 + 2 = 14, so the offset
  // comes on top of the margin. With pivot [0.5, 0] the middle of the lower edge lies on the left
  // anchor (0, 480), hence x = -25.
  const std::pair<std::string, Rect> cases[] = {
      {"{}", {0, 0, 540, 960}},
      {"{ margin: [10, 20, 30, 40] }", {10, 40, 500, 900}},
      {"{ size: [200, 100] }", {170, 430, 200, 100}},
      {R"({ anchor: "Top", height: 80, margin: [10, 5] })", {10, 875, 520, 80}},
      {R"({ anchor: "BottomRight", size: [50, 60], margin: 12, offset: [-1, 2] })", {477, 14, 50, 60}},
      {R"({ anchor: "Left", size: [50, 60], pivot: [0.5, 0] })", {-25, 480, 50, 60}},
      {"{ anchorMin: [0.5, 0.25], anchorMax: [1, 0.25], height: 40 }", {270, 220, 270, 40}},
  };
  for (const auto& [written, pixels] : cases) {
    Object& object = Add(R"({ name: "A", UiRect: )" + written + "}");
    EXPECT_EQ(PixelsOf("A"), pixels) << written;
    object.Destroy();
    Step();
  }
  EXPECT_THROW(Add(R"({ name: "A", UiRect: { width: "wide" } })"), Error);
  // One, two or four numbers make a margin; three are refused.
  EXPECT_THROW(Add(R"({ name: "A", UiRect: { margin: [1, 2, 3] } })"), Error);
}

TEST_F(UiRectTest, AResizeScalesTheCanvasAndGivesTheLongerSideMoreUnits) {
  Add(R"({ name: "Group", children: [
    { name: "Hidden", active: false, UiRect: { anchor: "TopRight", size: [100, 50] } }] })");
  InputFeed::Resize(1080, 2400);

  // The scale is 1080 / 540 = 2, not 2400 / 960 = 2.5, so the height comes to 2400 / 2 = 1200
  // units.
  EXPECT_EQ(UiRect::Of(canvas).Size(), (Vec2{540, 1200}));
  EXPECT_EQ(PixelsOf("Hidden"), (Rect{880, 2300, 200, 100}));
  EXPECT_EQ(UiRect::Of(Named("Hidden")).WorldCorners()[1], (Vec3{880, 2400, 0}));

  canvas.Require<Canvas>().SetReferenceResolution({1080, 1920});
  EXPECT_EQ(PixelsOf("Hidden"), (Rect{980, 2350, 100, 50}));
}

TEST_F(UiRectTest, APlaceWrittenInScreenPixelsHoldsThroughCopiesAndResizes) {
  Object& coin = Add(R"({ name: "Coin", UiRect: { anchor: "BottomLeft", size: [20, 20] } })");
  coin.SetPosition({100, 200, 0});
  EXPECT_EQ(UiRect::Of(coin).AnchoredPosition(), (Vec2{100, 200}));
  EXPECT_EQ(coin.Copy(&canvas).Position(), (Vec3{100, 200, 0}));
  EXPECT_EQ(coin.Copy(&canvas, {7, 8, 0}).Position(), (Vec3{7, 8, 0}));

  InputFeed::Resize(540, 1200);
  // The width is unchanged, so the scale stays 1 and the lower left anchor stays at the origin.
  EXPECT_EQ(coin.Position(), (Vec3{100, 200, 0}));
}

TEST_F(UiRectTest, ANewParentKeepsEitherThePlaceOnScreenOrTheAnchoredOne) {
  Object& box = Add(R"({ name: "Box", UiRect: { anchor: "TopRight", size: [100, 100] } })");
  Object& badge = Add(R"({ name: "Badge", UiRect: { anchor: "BottomLeft", size: [20, 20] } })");

  badge.SetParent(&box, Keep::LocalPlacement);
  EXPECT_EQ(PixelsOf("Badge"), (Rect{440, 860, 20, 20}));
  badge.SetParent(&canvas, Keep::WorldPlacement);
  EXPECT_EQ(PixelsOf("Badge"), (Rect{440, 860, 20, 20}));
}

TEST_F(UiRectTest, OffsetsMoveOneEdgeEachAndChildrenFollowAtOnce) {
  UiRect& menu = UiRect::Of(Add(R"({ name: "Menu", UiRect: {}, children: [{ name: "Back", Image: {} }] })"));
  menu.SetOffsetMin({30, 0});
  menu.SetOffsetMax({0, -100});
  EXPECT_EQ(PixelsOf("Back"), (Rect{30, 0, 510, 860}));

  menu.SetAnchors({0, 0.5f}, {1, 1});
  // The offsets are kept: the bottom rises to 480 + 0 and the top stays at 960 - 100 = 860.
  EXPECT_EQ(PixelsOf("Back"), (Rect{30, 480, 510, 380}));
  menu.SetWidth(110);
  // The pivot in the middle stays put: 30 + 510 / 2 = 285, and 285 - 110 / 2 = 230.
  EXPECT_EQ(PixelsOf("Back"), (Rect{230, 480, 110, 380}));
  EXPECT_EQ(Named("Back").Layer(), Object::kUiLayer);
}

TEST_F(UiRectTest, InAParentOfAnotherSizeItKeepsWhatItWasAskedToEvenBelowAGroup) {
  Object& small = Add(R"({ name: "Small", UiRect: { size: [200, 200] } })");
  Object& group =
      Add(R"({ name: "Group", children: [{ name: "Badge", UiRect: { anchor: "Left", size: [20, 20] } }] })");
  group.SetParent(&small, Keep::WorldPlacement);
  EXPECT_EQ(PixelsOf("Badge"), (Rect{0, 470, 20, 20}));
  group.SetParent(&canvas, Keep::LocalPlacement);
  // Small begins at x = (540 - 200) / 2 = 170, so Badge hung 170 to the left of it. That -170 is
  // kept and now counts from the canvas's edge at 0.
  EXPECT_EQ(PixelsOf("Badge"), (Rect{-170, 470, 20, 20}));
}

TEST_F(UiRectTest, ACanvasThatIsPutIntoAnotherFillsIt) {
  Build(R"({ name: "Shop", Canvas: {} })").SetParent(&canvas);
  EXPECT_EQ(PixelsOf("Shop"), Screen::Bounds());
  InputFeed::Resize(1080, 2400);
  EXPECT_EQ(PixelsOf("Shop"), Screen::Bounds());
}

}  // namespace
}  // namespace engine
