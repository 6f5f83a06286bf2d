// Tests of scrolling: by finger, by wheel and by code.
#include "engine/ui/scroll_view.h"

#include "engine/ui/button.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/slider.h"
#include "testing/ui_fixture.h"

namespace engine {
namespace {

// A view 400 high at the bottom of the screen, onto a button 2400 high.
class ScrollViewTest : public UiFixture {
 protected:
  ScrollViewTest() {
    // Member initializers run before this body, so the row already exists.
    Named("Row").Require<Button>().OnClick() += [this] { ++clicks; };
  }
  // 0 with the list at its top and 2000 at its end, the 2400 of the row less the 400 of the view.
  float Scrolled() const { return PixelsOf("Content").YMax() - 400; }

  ScrollView& view =
      Add(R"({ name: "View", UiRect: { anchor: "Bottom", height: 400 }, ScrollView: "Content", children: [
    { name: "Content", UiRect: { anchor: "Top", height: "fit" }, VerticalLayout: {}, children: [
      { name: "Row", UiRect: { height: 2400 }, Button: {} }] }] })")
          .Require<ScrollView>();
  int clicks = 0;
};

TEST_F(ScrollViewTest, TheContentFollowsTheFingerAndADragClicksNothing) {
  Drag({100, 100}, {130, 300});
  EXPECT_EQ(Scrolled(), 200);
  EXPECT_EQ(PixelsOf("Content").x, 0);
  // Long enough for Move to blend the finger's speed down to almost nothing.
  Play(0.5);
  Lift();
  Play(1);
  EXPECT_EQ(Scrolled(), 200) << "a finger that rested flings nothing";
  EXPECT_EQ(clicks, 0);

  // The list's top stands at 600 now, so the row does reach this point, but the view ends at 400.
  TapAt({100, 500});
  EXPECT_EQ(clicks, 0) << "what is clipped can't be hit";
  TapAt({100, 100});
  EXPECT_EQ(clicks, 1);
}

TEST_F(ScrollViewTest, AFlingGlidesToRestUnlessAFingerCatchesIt) {
  Drag({100, 100}, {100, 300});
  Lift();
  // Four seconds of friction leave e^-10 of the speed, low enough for Glide to set it to 0, so the
  // exact comparison below can hold.
  Play(4);
  const float rest = Scrolled();
  EXPECT_GT(rest, 500);
  Play(1);
  EXPECT_EQ(Scrolled(), rest);

  Drag({100, 100}, {100, 300});
  Lift();
  const float caught = Scrolled();
  // The glide is still faster than the speed from which a press is caught, so this tap stops the
  // list instead of clicking the row.
  TapAt({100, 100});
  Play(1);
  EXPECT_EQ(Scrolled(), caught);
  EXPECT_EQ(clicks, 0);

  view.SetInertia(false);
  Drag({100, 100}, {100, 300});
  Lift();
  Play(1);
  EXPECT_NEAR(Scrolled(), caught + 200, 1);
}

TEST_F(ScrollViewTest, PastAnEndItResistsAndSpringsBack) {
  Drag({100, 300}, {100, 100});
  // A pull of 200 past the end shows as 200 * 0.55 * 400 / (110 + 400), about 86.
  EXPECT_THAT(Scrolled(), testing::AllOf(testing::Lt(-40), testing::Gt(-120)));
  Lift();
  Play(1.5);
  EXPECT_EQ(Scrolled(), 0);
}

TEST_F(ScrollViewTest, TheWheelScrollsNoFurtherThanTheEnds) {
  InputFeed::Move({100, 100});
  InputFeed::TurnWheel(-2);
  Play(1);
  EXPECT_EQ(Scrolled(), 180);

  // Asks for 4500 units with 180 to go: the clamp in Glide has to hold in each frame, not just
  // once the list rests.
  InputFeed::TurnWheel(50);
  for (int frame = 0; frame < 30; ++frame) {
    Step();
    EXPECT_GE(Scrolled(), 0);
  }
  EXPECT_EQ(Scrolled(), 0);
}

TEST_F(ScrollViewTest, ThePositionCountsFromTheBottomAndKnowsOfRowsJustChanged) {
  EXPECT_EQ(view.Position().y, 1);
  UiRect::Of(Named("Row")).SetHeight(1400);
  // The range is 1000 now, so a quarter from the bottom is 750 from the top. No frame is played in
  // between: SetPosition itself has to settle the layout.
  view.SetPosition({0, 0.25f});
  EXPECT_EQ(Scrolled(), 750);
  EXPECT_FLOAT_EQ(view.Position().y, 0.25f);

  UiRect::Of(Named("Row")).SetHeight(100);
  Play(2);
  EXPECT_EQ(Scrolled(), 0) << "a short list hangs from the top";
}

TEST_F(ScrollViewTest, TheDirectionOfADragDecidesBetweenAListAndTheSliderInIt) {
  const Slider& slider =
      Build(R"({ template: "ui/Slider", UiRect: { anchor: "Top", height: 400 } })", &Named("Row")).Require<Slider>();
  // 170 sideways against 30 upwards, so the slider takes this drag; the next one goes mostly
  // upwards and is the list's.
  Drag({100, 100}, {270, 130});
  Lift();
  EXPECT_FLOAT_EQ(slider.Value(), 0.5f);
  EXPECT_EQ(Scrolled(), 0);

  Drag({100, 100}, {130, 300});
  EXPECT_FLOAT_EQ(slider.Value(), 0.5f);
  EXPECT_EQ(Scrolled(), 200);
}

TEST_F(ScrollViewTest, RowsThatComeUnderTheFingerNeitherMoveNorFlingTheList) {
  Drag({100, 100}, {100, 300});
  Play(0.5);
  // The range and the offset both grow by 600 under a resting finger. The small sideways move
  // afterwards makes the drag go on from the new offset.
  UiRect::Of(Named("Row")).SetHeight(3000);
  Step();
  InputFeed::Move({101, 300});
  Step();
  Lift();
  Play(1);
  EXPECT_NEAR(Scrolled(), 200, 1);
}

TEST_F(ScrollViewTest, AListThatIsLockedWhileItGlidesSwallowsNoTap) {
  Drag({100, 100}, {100, 300});
  Lift();
  view.SetVertical(false);
  // One frame lets Move drop the speed of the axis that no longer scrolls.
  Step();
  TapAt({100, 100});
  EXPECT_EQ(clicks, 1);
}

TEST_F(ScrollViewTest, ADragEndsWhenItsGroupIsShutOrItsContentGoes) {
  CanvasGroup& group = canvas.Add<CanvasGroup>();
  view.SetInertia(false);
  Drag({100, 100}, {100, 200});
  const float shutAt = Scrolled();
  group.SetInteractable(false);
  InputFeed::Move({100, 300});
  Lift();
  EXPECT_EQ(Scrolled(), shutAt);

  group.SetInteractable(true);
  Drag({100, 100}, {100, 200});
  Named("Content").Destroy();
  Step();
  InputFeed::Move({100, 300});
  Lift();
  EXPECT_THAT(TakeErrors(), testing::IsEmpty());
}

TEST_F(ScrollViewTest, ASidewaysListInAnUprightOneTakesOnlyWhatGoesSideways) {
  const ScrollView& shelf = Build(R"({ name: "Shelf", UiRect: { anchor: "Top", height: 400 },
    ScrollView: { content: "Goods", horizontal: true, vertical: false, inertia: false }, children: [
      { name: "Goods", UiRect: { anchor: "Left", width: "fit", height: "fill" }, HorizontalLayout: {}, children: [
        { name: "Good", UiRect: { width: 1540 } }] }] })",
                                  &Named("Row"))
                                .Require<ScrollView>();
  EXPECT_EQ(shelf.Position().x, 0);
  Drag({400, 100}, {150, 130});
  Lift();
  // The goods are 1000 wider than the 540 of the shelf, so 250 to the left is a quarter of the
  // way.
  EXPECT_EQ(PixelsOf("Goods"), (Rect{-250, 0, 1540, 400}));
  EXPECT_FLOAT_EQ(shelf.Position().x, 0.25f);

  InputFeed::TurnWheel(-50);
  Play(1);
  // The wheel asked for 4500 and was held at 1000, which leaves the right edge at 1540 - 1000.
  EXPECT_EQ(PixelsOf("Goods").XMax(), 540);
  Drag({100, 100}, {130, 300});
  EXPECT_EQ(PixelsOf("Goods").XMax(), 540);
  EXPECT_EQ(Scrolled(), 200);
}

}  // namespace
}  // namespace engine
