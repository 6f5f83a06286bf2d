// Tests of the hit test, of where pointer events go, and of finding where to tap.
#include "engine/ui/ui_pointer.h"

#include "engine/ui/button.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/stick.h"
#include "engine/ui/ui_hits.h"
#include "testing/ui_fixture.h"

namespace engine {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::Not;

// Writes each event down as one word with a space after it, so a test can compare both the kinds
// and the order of events as a single string.
struct Listener : Component, PressHandler, HoverHandler, ClickHandler {
  void WhenPointerDown(const PointerEvent&) override { heard += "down "; }
  void WhenPointerUp(const PointerEvent&) override { heard += "up "; }
  void WhenPointerEntered(const PointerEvent&) override { heard += "enter "; }
  void WhenPointerExited(const PointerEvent&) override { heard += "exit "; }
  void WhenClicked(const PointerEvent&) override { heard += "click "; }
  // Empties the log as it reads it, so the next expectation sees only what came since.
  std::string Take() { return std::exchange(heard, ""); }
  std::string heard;
};

// Counts the beginnings and ends of drags and keeps a copy of the last event, since the pointer's
// own event changes with later input.
struct Dragger : Component, DragHandler {
  void WhenDragBegan(const PointerEvent&) override { ++began; }
  void WhenDragged(const PointerEvent& event) override { last = event; }
  void WhenDragEnded(const PointerEvent&) override { ++ended; }
  int began = 0;
  int ended = 0;
  PointerEvent last;
};

class UiPointerTest : public UiFixture {
 protected:
  static constexpr Vec2 kMiddle{270, 480};

  static std::vector<std::string> Names(const std::vector<Object*>& objects) {
    std::vector<std::string> names;
    for (const Object* object : objects) names.push_back(object->Name());
    return names;
  }

  // Turns the error of a tap that can't be made into its text, or into an empty string if a point
  // was found.
  static std::string Refusal(std::string_view name) {
    try {
      FindTapPoint(name);
      return "";
    } catch (const Error& error) {
      return error.what();
    }
  }

  // Icon has an image but no handler. It is what a tap in the middle hits, and events must climb
  // from it to Inner and, if that doesn't listen, to Outer.
  Object& outer = Add(R"({ name: "Outer", UiRect: { size: [300, 300] }, children: [
    { name: "Inner", UiRect: { size: [100, 100] }, children: [{ name: "Icon", Image: {} }] }] })");
  Listener& outerEar = outer.Add<Listener>();
  Listener& innerEar = Named("Inner").Add<Listener>();
};

TEST_F(UiPointerTest, EventsClimbFromTheHitToTheFirstHandlerOnly) {
  TapAt(kMiddle);
  EXPECT_EQ(innerEar.Take(), "enter down up click ");
  EXPECT_EQ(outerEar.Take(), "");

  // A disabled component doesn't count as a handler, so the climb goes on past Inner. It doesn't
  // hear an exit either, although the pointer was over it.
  innerEar.SetEnabled(false);
  TapAt(kMiddle);
  EXPECT_EQ(outerEar.Take(), "enter down up click ");
}

TEST_F(UiPointerTest, APressThatEndsElsewhereOrInTheBackgroundIsNoClick) {
  // The finger lifts outside Outer, where nothing is hit. Inner still gets its up, to match the
  // down, but the click needs the same handler under the finger at both ends.
  Drag(kMiddle, {10, 10});
  Lift();
  EXPECT_EQ(innerEar.Take(), "enter down exit up ");

  InputFeed::Press(kMiddle);
  Step();
  // Here the finger never moved off Inner. The touch is over without having ended normally, so
  // Release gets no object, which rules out the click but not the up.
  Leave(5);
  Step();
  EXPECT_EQ(innerEar.Take(), "enter down up ");
}

TEST_F(UiPointerTest, ASmallButtonAnswersAWholeFingerWhereNothingElseDoes) {
  outerEar.SetEnabled(false);
  Add(R"({ name: "Panel", UiRect: { size: [300, 300] }, Image: {}, children: [
    { name: "Arrow", UiRect: { size: [30, 30] }, Image: {} },
    { name: "Wide", UiRect: { size: [200, 80], offset: [0, 70] }, Image: {} }] })");
  Listener& arrow = Named("Arrow").Add<Listener>();
  Listener& wide = Named("Wide").Add<Listener>();
  // Arrow reaches 15 pixels to each side of the middle, so this tap misses it and hits Panel,
  // which has no handler. It is still within half a finger's width of Arrow's center on both axes,
  // while 40 pixels is not.
  TapAt(kMiddle + Vec2{-33, -20});
  // There is no enter, because hovering goes by what is really hit. Only the press and the release
  // look for a small widget nearby.
  EXPECT_EQ(arrow.Take(), "down up click ");
  TapAt(kMiddle + Vec2{-40, 0});
  EXPECT_EQ(arrow.Take(), "") << "further away than a finger is wide";
  // Wide spans 30 to 110 above the middle, so 31 is just inside it, though near enough to Arrow as
  // well.
  TapAt(kMiddle + Vec2{0, 31});
  EXPECT_EQ(arrow.Take(), "") << "What is hit comes first.";
  EXPECT_THAT(wide.Take(), HasSubstr("click"));
  // This is 5 pixels above Wide's upper edge. Wide is 80 high, and half of that is more than half
  // a finger, so its reach ends at its own edge: 115 - 70 = 45 is more than 40.
  TapAt(kMiddle + Vec2{0, 115});
  EXPECT_THAT(wide.Take(), Not(HasSubstr("click"))) << "It is large enough as it is.";
}

TEST_F(UiPointerTest, ADragTakesThePressAwayButAWobbleDoesNot) {
  const Dragger& dragger = outer.Add<Dragger>();
  // The way is about 5.7 pixels long, which stays below the drag threshold, so the press remains a
  // tap.
  Drag(kMiddle, kMiddle + Vec2{4, 4});
  Lift();
  EXPECT_EQ(innerEar.Take(), "enter down up click ");
  EXPECT_EQ(dragger.began, 0);

  Drag(kMiddle, kMiddle + Vec2{0, 40});
  // The up comes when the drag begins, as the drag goes to Outer and not to the pressed Inner.
  // Beginning it also drops the click, so lifting the finger adds nothing.
  EXPECT_EQ(innerEar.Take(), "down up ");
  Lift();
  EXPECT_EQ(innerEar.Take(), "");
  EXPECT_EQ(std::pair(dragger.began, dragger.ended), std::pair(1, 1));
  EXPECT_EQ(dragger.last.pressPosition, kMiddle);
  // The way of 40 is fed in equal steps, so the last event tells only of the last 4 pixels, while
  // the press position stays where the finger came down.
  EXPECT_EQ(dragger.last.movement, (Vec2{0, 4}));
}

TEST_F(UiPointerTest, AStickComesUpUnderTheThumbWhileAnotherFingerTaps) {
  Add(R"({ name: "Steering", UiRect: { anchor: "Bottom", width: "fill", height: 300 }, children: [
      { name: "Base", UiRect: { size: [140, 140] }, children: [{ name: "Knob", UiRect: { size: [60, 60] } }] }],
    Stick: { base: "Base", knob: "Knob", radius: 50, restZone: 0 } })");
  const Stick& stick = Named("Steering").Require<Stick>();
  EXPECT_FALSE(Named("Base").IsActiveSelf());

  InputFeed::Press({100, 100});
  // The thumb moves 25 pixels up from where it came down, half of the radius of 50, hence a
  // direction of 0.5.
  InputFeed::Move({100, 125});
  Step(2);
  EXPECT_EQ(stick.Direction(), (Vec2{0, 0.5f}));
  EXPECT_EQ(PixelsOf("Base").Center(), (Vec2{100, 100}));

  // Finger 0 is taken by the stick, so finger 1 stands in as the pointer from its press to its
  // release, and Inner hears an ordinary tap.
  InputFeed::Press(kMiddle, 1);
  InputFeed::Release(1);
  Step(2);
  EXPECT_EQ(innerEar.Take(), "enter down up click ");
  EXPECT_EQ(stick.Direction(), (Vec2{0, 0.5f}));

  // At 300 the thumb is 200 to the right of the base, which follows until it is one radius behind,
  // at 250. Back at 275 the thumb is 25 from it, again half the radius.
  InputFeed::Move({300, 100});
  Step();
  InputFeed::Move({275, 100});
  Step();
  EXPECT_EQ(stick.Direction(), (Vec2{0.5f, 0})) << "It was pulled along, so the way back is short.";

  InputFeed::Release();
  Step(5);
  // Cover is sorted above the stick and has no handler, so the press is neither taken by a
  // FingerHandler nor answered by anything. That leaves the held finger free to be handed over
  // once Cover is gone.
  Object& cover = Build(R"({ name: "Cover", Canvas: { sortingOrder: 9 }, Image: {} })");
  InputFeed::Press({200, 100});
  Step(2);
  EXPECT_FALSE(stick.IsHeld());
  cover.SetActive(false);
  Step(2);
  EXPECT_TRUE(stick.IsHeld()) << "It was pressed too early, but is still held.";

  InputFeed::Release();
  Step(5);
  EXPECT_EQ(stick.Direction(), Vec2{});
  EXPECT_FALSE(Named("Base").IsActiveSelf());
  TapAt(kMiddle);
  // The exit comes from the pointer having left Inner since its last tap. The rest belongs to this
  // tap, which shows that finger 0 is the pointer again.
  EXPECT_EQ(innerEar.Take(), "exit enter down up click ");
}

TEST_F(UiPointerTest, EitherFlagOfAGroupShutsThePointerOutButOnlyOneLetsItThrough) {
  CanvasGroup& group = outer.Add<CanvasGroup>();
  // The objects are still hit and so keep the pointer from the world, but no handler at or below
  // the group is found.
  group.SetInteractable(false);
  TapAt(kMiddle);
  EXPECT_TRUE(UiPointer::IsOverUi());

  group.SetInteractable(true);
  // Now the hit test skips the whole group, so nothing of it is hit at all. The log is read once
  // at the end and covers both taps.
  group.SetBlocksInput(false);
  TapAt(kMiddle);
  EXPECT_FALSE(UiPointer::IsOverUi());
  EXPECT_EQ(innerEar.Take() + outerEar.Take(), "");
}

TEST_F(UiPointerTest, HitsFollowSortingSiblingsMasksAndTurns) {
  Object& front = Build(R"({ name: "Front", Canvas: { sortingOrder: 1 }, Image: {} })");
  // The mask is only 10 high, so the middle lies outside it. Cut is lost there despite its huge
  // negative margin, while Lifted has a layer of its own and isn't cut.
  Add(R"({ name: "Mask", UiRect: { anchor: "Top", height: 10 }, RectMask: {}, children: [
    { name: "Cut", UiRect: { margin: -999 }, Image: {} },
    { name: "Lifted", UiRect: { margin: -999 }, Image: {}, Canvas: { overrideSorting: true, sortingOrder: 2 } }] })");
  Add(R"({ name: "Turned", rotation: [0, 0, 90], UiRect: { size: [400, 10] }, Image: {} })");
  Add(R"({ name: "Words", Label: "Labels let it through" })");

  // Layers come by sorting order, then the later siblings of the main canvas before the earlier
  // ones, and children before their parents.
  EXPECT_THAT(Names(UiHitsAt(kMiddle)), ElementsAre("Lifted", "Front", "Turned", "Icon", "Inner", "Outer"));
  // Lifted disappears as well, since its layer is nested in the canvas that is now disabled. Front
  // is a root of its own.
  canvas.Require<Canvas>().SetEnabled(false);
  EXPECT_THAT(UiHitsAt(kMiddle), ElementsAre(&front));
}

TEST_F(UiPointerTest, TheSecondTapOfADoubleTapDoesNothingToWhatLayBehind) {
  // Outer reaches 150 above the middle, so here only the world lies behind the window.
  constexpr Vec2 kOnFloor = kMiddle + Vec2{0, 300};
  // Inside Outer but below Inner, and too far from both places to count as the second tap of a
  // double tap.
  constexpr Vec2 kElsewhere = kMiddle + Vec2{0, -100};
  // Both ways of closing matter: a hidden window's layer still exists, while a destroyed one has
  // ended.
  for (const std::string closing : {R"({ call: "Object.SetActive", value: false })", R"({ call: "Object.Destroy" })"}) {
    for (const Vec2 place : {kMiddle, kOnFloor}) {
      Build(R"({ name: "Window", Canvas: { sortingOrder: 1 }, Image: {}, Button: { onClick: )" + closing + " } }");
      TapAt(place);
      // Shorter than the 0.5 seconds of a double tap, so the next tap at this place counts as the
      // second.
      Play(0.4);
      TapAt(place);
      EXPECT_TRUE(UiPointer::IsStray());
      EXPECT_THAT(innerEar.Take(), Not(HasSubstr("down")));
      TapAt(kElsewhere);
      EXPECT_THAT(outerEar.Take(), HasSubstr("click"));
      Play(0.5);
    }
    TapAt(kMiddle);
    EXPECT_THAT(innerEar.Take(), HasSubstr("click"));
    Play(0.5);
  }
}

// The first tap hits the world 10 pixels above Outer, and the second lands 20 lower. The world is
// still there at the first spot, so nothing has vanished and the second tap isn't stray.
TEST_F(UiPointerTest, WhoMissedAButtonHitsItAtOnce) {
  const float edge = PixelsOf("Outer").YMax();
  TapAt({kMiddle.x, edge + 10});
  Play(0.2);
  TapAt({kMiddle.x, edge - 10});
  EXPECT_THAT(outerEar.Take(), HasSubstr("click"));
}

// Veil has no handler, so a tap on it isn't remembered as the first of a double tap, and the next
// one counts at once.
TEST_F(UiPointerTest, WhoTappedOnAVeilReachesAtOnceWhatItCovered) {
  Object& veil = Build(R"({ name: "Veil", Canvas: { sortingOrder: 1 }, Image: {} })");
  TapAt(kMiddle);
  EXPECT_THAT(innerEar.Take(), Not(HasSubstr("click")));
  veil.Destroy();
  Play(0.2);
  TapAt(kMiddle);
  EXPECT_THAT(innerEar.Take(), HasSubstr("click"));
}

TEST_F(UiPointerTest, QuickTapsAlongTheFloorAllCount) {
  Build(R"({ name: "Eye", position: [0, 0, -10], Camera: { orthographicSize: 4.8 } })");
  // An orthographic size of 4.8 shows 100 pixels per unit, so the tips are 50 pixels apart, less
  // than a finger's width. Each has its own canvas, but those in the world count as no layer, so
  // going from one to the next isn't leaving a layer.
  for (const float x : {-0.5f, 0.0f, 0.5f}) {
    Object& tip = Build(R"({ name: "Tip", UiRect: { size: [0.4, 0.4] }, Canvas: { mode: "World" }, Image: {} })");
    tip.SetPosition({x, 3, 0});
    const Listener& ear = tip.Add<Listener>();
    Step();
    TapAt(kMiddle + Vec2{100 * x, 300});
    EXPECT_THAT(ear.heard, HasSubstr("click")) << x;
  }
}

TEST_F(UiPointerTest, AHandlerThatFailsOrDestroysItsObjectHarmsNoOther) {
  Button& button = Add(R"({ template: "ui/Button" })").Require<Button>();
  // Destroying comes before throwing, so the error must be caught and reported while the object is
  // already on its way out.
  button.OnClick() += [&] {
    button.Owner().Destroy();
    throw Error("broken");
  };
  TapAt(kMiddle);
  EXPECT_THAT(TakeErrors(), ElementsAre(HasSubstr("broken")));
  // The button shared its canvas with Inner, so that layer is still there and this quick second
  // tap isn't stray.
  TapAt(kMiddle);
  EXPECT_EQ(innerEar.Take(), "enter down up click ");
}

TEST_F(UiPointerTest, ATapPointIsFoundBesideWhatCoversTheMiddle) {
  // Inner and Icon cover the middle of Outer, so the point has to be found elsewhere in it.
  Tap("Outer");
  EXPECT_EQ(outerEar.Take(), "enter down up click ");
  // Three objects share the name, but one is inactive and one lets the pointer through, so the
  // name still leads to the first. Its caption takes no taps itself and is tapped by way of the
  // button.
  Add(R"({ template: "ui/Button", name: "Buy", UiRect: { anchor: "Top" }, overrides: { Caption: { Label: "Buy" } } })");
  Add(R"({ template: "ui/Button", name: "Buy", active: false })");
  Add(R"({ template: "ui/Button", name: "Buy", CanvasGroup: { blocksInput: false } })");
  EXPECT_TRUE(PixelsOf("Buy").Contains(FindTapPoint("Buy/Caption")));
}

TEST_F(UiPointerTest, ATapThatCannotBeMadeSaysWhy) {
  // More comes after Outer and so lies in front of it. Cut is moved 50 down, out of a mask 10
  // high, and Lid is 110 wide and high, enough to cover all of Inner's 100.
  Add(R"({ name: "More", children: [
    { name: "Icon", Label: "" },
    { name: "Hidden", active: false, Button: {} },
    { name: "Away", UiRect: { offset: [600, 0] }, Button: {} },
    { name: "Mask", UiRect: { anchor: "Top", height: 10 }, RectMask: {}, children: [
      { name: "Cut", UiRect: { offset: [0, -50] }, Button: {} }] },
    { name: "Shut", UiRect: { anchor: "Bottom", height: 10 }, CanvasGroup: { interactable: false }, Button: {} },
    { name: "Thread", UiRect: { size: [100, 0.4], offset: [0, 200] }, Button: {} },
    { name: "Lid", UiRect: { size: [110, 110] }, Image: {} }] })");
  // The first rows show that a name must match as a whole and that a longer path settles an
  // ambiguous one. Thread reaches from 679.8 to 680.2, while the nearest pixel middles are at
  // 679.5 and 680.5.
  const std::pair<const char*, const char*> cases[] = {
      {"nner", "nner is unknown."},
      {"Icon", "Icon is ambiguous: Canvas/Outer/Inner/Icon or Canvas/More/Icon."},
      {"More/Icon", "Canvas/More/Icon takes no taps."},
      {"Hidden", "Canvas/More/Hidden is off."},
      {"Shut", "Canvas/More/Shut is off: Canvas/More/Shut is not interactable."},
      {"Thread", "Canvas/More/Thread takes no taps."},  // It lies between the middles of two pixels.
      {"Away", "Canvas/More/Away is not on screen."},
      {"Cut", "Canvas/More/Mask/Cut is not on screen."},
      {"Inner", "Canvas/Outer/Inner is covered by Canvas/More/Lid."},
  };
  for (const auto& [name, why] : cases) EXPECT_EQ(Refusal(name), why);
}

TEST_F(UiPointerTest, ThingsOnTheFloorAreTappedThroughTheCamera) {
  Build(R"({ name: "Eye", position: [0, 0, -10], Camera: { orthographicSize: 4.8 } })");
  Object& cart = Build(R"({ name: "Cart", position: [2, 3, 0], BoxCollider: {} })");
  // At 100 pixels per unit the cart is 200 to the right of the middle and 300 above it: 270 + 200
  // and 480 + 300.
  EXPECT_LT(Distance(FindTapPoint("Cart"), Vec2{470, 780}), 1);

  // The cart is now drawn at 780.3 and Lid begins at 780.4, so the exact point is free. The middle
  // of that pixel, 780.5, is covered.
  cart.SetPosition({2, 3.003f, 0});
  Add(R"({ name: "Lid", UiRect: { size: [100, 100], offset: [200, 350.4] }, Image: {} })");
  EXPECT_EQ(Refusal("Cart"), "Cart is covered by Canvas/Lid.") << "The middle of its pixel is.";

  cart.SetPosition({});
  EXPECT_EQ(Refusal("Cart"), "Cart is covered by Canvas/Outer/Inner/Icon.");
  // The camera stands at -10 and looks towards greater z, so -20 is behind it.
  cart.SetPosition({0, 3, -20});
  EXPECT_EQ(Refusal("Cart"), "Cart is not on screen.");
}

// Answers each kind of event with the same action, so a test can strike at the nth event whatever
// that is.
struct Meddler : Component, PressHandler, HoverHandler, ClickHandler, DragHandler {
  void WhenPointerEntered(const PointerEvent&) override { Hear(); }
  void WhenPointerExited(const PointerEvent&) override { Hear(); }
  void WhenPointerDown(const PointerEvent&) override { Hear(); }
  void WhenPointerUp(const PointerEvent&) override { Hear(); }
  void WhenClicked(const PointerEvent&) override { Hear(); }
  void WhenDragBegan(const PointerEvent&) override { Hear(); }
  void WhenDragged(const PointerEvent&) override { Hear(); }
  void WhenDragEnded(const PointerEvent&) override { Hear(); }
  void Hear() { heard(); }
  Action<> heard;
};

TEST_F(UiPointerTest, AHandlerMayDestroyHideOrMoveItsObjectAtAnyEvent) {
  const Action<Object&> deeds[] = {[](Object& it) { it.Destroy(); }, [](Object& it) { it.SetActive(false); },
                                   [](Object& it) { it.SetParent(nullptr); }};
  // Enter, down, up, click; down, drag begin, drag, exit, drag, up, drag end.
  constexpr int kEvents = 11;
  // Each deed gets a fresh button for each of the 11 events and is done at that one only.
  for (const Action<Object&>& deed : deeds) {
    for (int when = 0; when < kEvents; ++when) {
      Object& button = Add(R"({ template: "ui/Button" })");
      int count = 0;
      button.Add<Meddler>().heard = [&] {
        if (count++ == when) deed(button);
      };
      // Becomes empty if the button is destroyed, so the cleanup below knows whether there is
      // still something to remove.
      const Ref<Object> left = button;
      TapAt(kMiddle);
      InputFeed::Press(kMiddle);
      InputFeed::Move(kMiddle + Vec2{20, 0});
      Step(2);
      InputFeed::Move({10, 10});
      Lift();
      // Proves that the deed was done, as the event numbered by when did arrive.
      EXPECT_GT(count, when);
      if (left) left->Destroy();
      // Longer than a double tap may take, so the tap on Inner isn't held to be the second of one.
      Play(0.6);

      innerEar.Take();
      TapAt(kMiddle);
      // Whether an enter or exit comes first depends on the deed and its moment, so only the end
      // is compared.
      EXPECT_THAT(innerEar.Take(), testing::EndsWith("down up click ")) << when;
      Play(0.6);
    }
  }
}

}  // namespace
}  // namespace engine
