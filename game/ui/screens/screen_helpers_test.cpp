// Tests of the text widgets, the safe area and the helpers that measure and point.
#include "engine/draw/camera.h"
#include "engine/ui/label.h"
#include "engine/ui/scroll_view.h"
#include "game/ui/parts/placing/scroll_to_child_controller.h"
#include "game/ui/parts/placing/target_indicator.h"
#include "game/ui/parts/placing/visible_child_finder.h"
#include "game/ui/parts/text/input_field_handler.h"
#include "game/ui/parts/text/ui_text_count_up.h"
#include "game/ui/screens/ui_visibility_util.h"
#include "testing/ui_fixture.h"

namespace Zorv::General {
namespace {

using engine::InputFeed;
using engine::Rect;
using engine::UiRect;

using ScreenHelpersTest = engine::UiFixture;

TEST_F(ScreenHelpersTest, WhatIsTypedIsCleanedAndRemembered) {
  // The expression names what is taken out, not what is allowed: "ab-c 1" loses the hyphen and the
  // space and becomes "abc1", then "ABC1".
  constexpr std::string_view field = R"({ template: "ui/TextInput", name: "Code",
      TextInput: { onChanged: { call: "InputFieldHandler.OnInputUpdated" } },
      InputFieldHandler: { inputField: ".", applyRegexToInput: true, regexString: "[^A-Za-z0-9]", toUpper: true,
                           saveValue: true, saveKey: "Code" } })";
  const auto& first = Add(field).Require<UI::InputFieldHandler>();
  Tap("Code");
  InputFeed::Type("ab-c 1");
  Step(2);
  EXPECT_EQ(first.CurrentValue(), "ABC1");
  // Nothing is typed into this second field, so its value can only come from what the first saved
  // under the same key.
  EXPECT_EQ(Add(field).Require<UI::InputFieldHandler>().CurrentValue(), "ABC1");
}

TEST_F(ScreenHelpersTest, ACountArrivesFromBelowAndFromAbove) {
  engine::Object& score =
      Add(R"({ name: "Score", Label: {}, UiTextCountUp: { textComponent: ".", maxDeltaForInstant: 20 } })");
  auto& count = score.Require<UI::UiTextCountUp>();
  const auto& label = score.Require<engine::Label>();
  // A change of 10 is within maxDeltaForInstant, so the text is there without a single frame in
  // between.
  count.SetTargetValue(10, false);
  EXPECT_EQ(label.Text(), "10");
  // Both changes are far above 20, one upwards and one downwards. A 32-bit float can't hold
  // 100,000,001, so a count that ended on a rounded float would miss it.
  for (const int target : {100'000'001, 40}) {
    count.SetTargetValue(target, false);
    Step();
    // One frame on, the count must still be under way, or it would have jumped.
    EXPECT_NE(label.Text(), std::to_string(target));
    Play(4);
    EXPECT_EQ(label.Text(), std::to_string(target));
  }
}

TEST_F(ScreenHelpersTest, TheSafeAreaHoldsFromTheStartAndFollowsThePhone) {
  Add(R"({ name: "Guessed", ScreenSafeArea: {} })");
  Add(R"({ template: "ui/SafeArea" })");
  // The phone reports nothing in the way, so the portrait defaults apply: 0.0419 and 0.9458 of 960
  // are about 40 and 908. A Rect holds position and size, hence the height of 868.
  EXPECT_EQ(PixelsOf("Guessed"), (Rect{0, 40, 540, 868}));
  EXPECT_EQ(PixelsOf("Inside"), (Rect{0, 0, 540, 960}));
  // The phone now lies on its side, with 50 pixels taken at the left. That axis follows the
  // report, and the other keeps the landscape default, which is the full height.
  InputFeed::Resize(1000, 500, Rect{50, 0, 950, 500});
  Step(2);
  EXPECT_EQ(PixelsOf("Guessed"), (Rect{50, 0, 950, 500}));
  EXPECT_EQ(PixelsOf("Inside"), (Rect{50, 0, 950, 500}));
}

TEST_F(ScreenHelpersTest, AnItemIsSeenByTheShareInsideItsViewport) {
  using namespace UIVisibilityUtil;
  const auto* window = Add(R"({ name: "Window", UiRect: { size: [100, 100] } })").Get<UiRect>();
  // The window reaches 50 up from its middle. This item covers 40 to 60, so half of it is inside,
  // and the next covers 50 to 70 and shares only the edge.
  const auto* half = Add(R"({ name: "Half", UiRect: { size: [20, 20], offset: [0, 50] } })").Get<UiRect>();
  const auto* touching = Add(R"({ name: "Touching", UiRect: { size: [20, 20], offset: [0, 60] } })").Get<UiRect>();
  EXPECT_FLOAT_EQ(VisibleArea01(half, window), 0.5);
  EXPECT_TRUE(IsVisibleInViewport(half, window));
  EXPECT_FALSE(IsVisibleInViewport(half, window, 10));
  EXPECT_FALSE(IsVisibleInViewport(touching, window));
  // The vertical test counts a shared edge as visible, unlike the one above, which wants some area
  // inside.
  EXPECT_TRUE(IsVerticallyVisible(touching, window));
  EXPECT_FALSE(IsVerticallyVisible(touching, window, 2));
  // A missing item counts as unseen.
  EXPECT_EQ(VisibleArea01(nullptr, window), 0);
}

TEST_F(ScreenHelpersTest, AListScrollsARowToItsMiddleAndTellsOnlyTheLastCaller) {
  auto& scroller = Add(R"({ template: "ui/ScrollView", UiRect: { size: [300, 300] },
      ScrollToChildController: { scrollRect: ".", speed: 10 } })")
                       .Require<ScrollToChildController>();
  std::vector<UiRect*> rows;
  // Twenty rows of 60 make 1200 in a window of 300, so rows 5, 8 and 15 can all be brought to the
  // middle.
  for (int i = 0; i < 20; ++i) {
    rows.push_back(Build(R"({ name: "Row", UiRect: { height: 60 } })", &Named("Content")).Get<UiRect>());
  }
  std::string told;
  scroller.ScrollToChild(*rows[5], true, [&] { told += "instant "; });
  // 480 is half the screen's height, where the middle of the list lies.
  EXPECT_NEAR(rows[5]->Owner().Position().y, 480, 4);
  scroller.ScrollToChild(*rows[8], false, [&] { told += "replaced "; });
  Step();
  // Comes one frame after the previous request, which is still scrolling, so that one's callback
  // is dropped and must not be heard later.
  scroller.ScrollToChild(*rows[15], false, [&] { told += "smooth"; });
  Play(1);
  EXPECT_EQ(told, "instant smooth");
  EXPECT_NEAR(rows[15]->Owner().Position().y, 480, 25);
}

TEST_F(ScreenHelpersTest, AnArrowSitsOnItsTargetOrAtTheEdgeTowardsIt) {
  engine::Object& world =
      Build(R"({ name: "World", VisibleChildFinder: { targetCamera: "Eye", parent: "Things" }, children: [
      { name: "Eye", position: [0, 0, -10], Camera: { orthographicSize: 4.8 } },
      { name: "Things", children: [{ name: "Cart", position: [1, 1, 0] }] } ] })");
  engine::Object& cart = *world.FindBelow("Cart");
  const auto& finder = world.Require<Game::UI::VisibleChildFinder>();
  auto& indicator = Add(R"({ name: "Pointer", Canvas: {},
      TargetIndicator: { canvas: ".", indicatorViewport: "Window", from: "Window", indicator: "Arrow" }, children: [
      { name: "Window", UiRect: { size: [400, 400] } }, { name: "Arrow", UiRect: { size: [20, 20] } } ] })")
                        .Require<TargetIndicator>();
  std::string heard;
  indicator.events.targetEnterViewportEvent += [&] { heard += "in "; };
  indicator.events.targetLeaveViewportEvent += [&] { heard += "out "; };
  indicator.SetWorldCamera(world.GetBelow<engine::Camera>());
  indicator.SetTarget(cart);
  Step();
  // An orthographicSize of 4.8 is half the view's height, so 9.6 units fill 960 pixels, 100 for
  // each. The cart at (1, 1) is thus 100 right of and above the middle, (270, 480).
  EXPECT_LT(Distance(Named("Arrow").Position(), engine::Vec3{370, 580, 0}), 0.1);
  EXPECT_THAT(finder.GetVisibleChildren(), testing::ElementsAre(&cart));

  // 30 units are 3000 pixels to the right, far outside both the window and the camera's view.
  cart.SetPosition({30, 0, 0});
  Play(2);
  // The window is 400 wide around 270, so its right edge is at 470. The arrow stops there and
  // turns its upper side towards the cart.
  EXPECT_NEAR(Named("Arrow").Position().x, 470, 0.1);
  EXPECT_NEAR(Named("Arrow").Up().x, 1, 0.01);
  // Each event comes once per crossing, not once for each frame spent inside or outside.
  EXPECT_EQ(heard, "in out ");
  EXPECT_THAT(finder.GetVisibleChildren(), testing::IsEmpty());
}

}  // namespace
}  // namespace Zorv::General
