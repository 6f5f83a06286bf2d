// Tests of the controls, as their templates make them.
#include "engine/time/time.h"
#include "engine/ui/button.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/dropdown.h"
#include "engine/ui/label.h"
#include "engine/ui/slider.h"
#include "engine/ui/text_input.h"
#include "engine/ui/toggle.h"
#include "testing/ui_fixture.h"

namespace engine {
namespace {

using testing::ElementsAre;

class WidgetTest : public UiFixture {
 protected:
  // Collects what an event raises, in order, so that a test can compare the whole sequence and
  // also notice events that should not have come.
  template <class Value>
  static std::shared_ptr<std::vector<Value>> Record(SceneEvent<Value>& event) {
    auto values = std::make_shared<std::vector<Value>>();
    // The handler holds a share of the vector, so the vector lives as long as either the event or
    // the test needs it.
    event += [values](const Value& value) { values->push_back(value); };
    return values;
  }
};

TEST_F(WidgetTest, AButtonThatIsOffDoesNothingAndStillCovers) {
  // Behind destroys itself when clicked. That it is still there at the end proves that no tap went
  // through the button, not even while it was off.
  Add(R"({ name: "Behind", Button: { onClick: { call: "Object.Destroy" } } })");
  Button& button = Add(R"({ template: "ui/Button" })").Require<Button>();
  int clicks = 0;
  button.OnClick() += [&] { ++clicks; };
  Tap("Button");
  EXPECT_EQ(clicks, 1);

  button.SetInteractable(false);
  Tap("Button");
  // On again, so that only the inactive object can be what stops the Click below.
  button.SetInteractable(true);
  button.Owner().SetActive(false);
  button.Click();
  EXPECT_EQ(clicks, 1);
  EXPECT_NE(canvas.FindChild("Behind"), nullptr);
}

TEST_F(WidgetTest, TheSecondTapOfADoubleTapDoesNothingToAButtonThatCameInTheFirstOnesPlace) {
  Object& wear = Add(R"({ template: "ui/Button", name: "Wear" })");
  Object& takeOff = Add(R"({ template: "ui/Button", name: "TakeOff", active: false })");
  int worn = 0;
  int takenOff = 0;
  // The swap happens inside the click, so the second tap finds TakeOff where Wear was.
  wear.Require<Button>().OnClick() += [&] { ++worn, wear.SetActive(false), takeOff.SetActive(true); };
  takeOff.Require<Button>().OnClick() += [&] { ++takenOff; };
  Tap("Wear");
  // 0.2 seconds is still within a double tap, so this tap must not count for TakeOff. After
  // another 0.5 seconds it counts.
  Play(0.2);
  Tap("TakeOff");
  EXPECT_EQ(worn, 1);
  EXPECT_EQ(takenOff, 0);
  Play(0.5);
  Tap("TakeOff");
  // Two quick taps on a button that was there before the first both count, which makes 2.
  Tap("TakeOff");
  EXPECT_EQ(takenOff, 2);
}

TEST_F(WidgetTest, AToggleTellsOfRealChangesAndItsKnobSlidesUnderAPausedClock) {
  Toggle& toggle = Add(R"({ template: "ui/Toggle" })").Require<Toggle>();
  const auto changes = Record(toggle.OnChanged());
  Time::SetScale(0);
  // It is off already, so this raises nothing; the first recorded change is the tap's.
  toggle.SetIsOn(false);
  Tap("Toggle");
  // Right after the tap the knob is still left of the middle at 270. It gets to 286 although the
  // time scale is 0, so the slide can't depend on scaled time.
  EXPECT_LT(PixelsOf("Knob").Center().x, 270);
  Step(20);
  EXPECT_EQ(PixelsOf("Knob").Center().x, 286);

  toggle.SetIsOn(false);
  // Set by code, the knob is at its off place at once, without sliding.
  EXPECT_EQ(PixelsOf("Knob").Center().x, 254);
  toggle.SetInteractable(false);
  Tap("Toggle");
  EXPECT_THAT(*changes, ElementsAre(true, false));
}

TEST_F(WidgetTest, ASliderFollowsTheFingerBetweenItsEnds) {
  Slider& slider = Add(R"({ template: "ui/Slider", UiRect: { anchor: "Left", width: 136 },
    Slider: { min: 10, max: 14, value: 10, wholeNumbers: true } })")
                       .Require<Slider>();
  const auto changes = Record(slider.OnChanged());
  // 45 lies a little beside the place for 11, and with whole numbers the handle snaps to 43.
  TapAt({45, 480});
  EXPECT_EQ(PixelsOf("Handle").Center().x, 43);
  // The finger ends far to the right of the 136 wide slider and 80 below where it began. The drag
  // still passes 12, 13 and 14 one by one and stops at the end.
  Drag({43, 480}, {243, 400});
  Lift();
  // 99 is cut to 14, which it already has, so nothing is raised; -1 is cut to 10, which is a
  // change.
  slider.SetValue(99);
  slider.SetValue(-1);
  slider.SetInteractable(false);
  TapAt({100, 480});
  EXPECT_THAT(*changes, ElementsAre(11, 12, 13, 14, 10));
}

TEST_F(WidgetTest, TypingEditsAtTheCaretByWholeCharacters) {
  TextInput& input = Add(R"({ template: "ui/TextInput", TextInput: { characterLimit: 4 } })").Require<TextInput>();
  const auto changes = Record(input.OnChanged());
  // Nothing is being edited yet, so these letters are lost.
  InputFeed::Type("unheard");
  Step();
  InputFeed::Tap(FindTapPoint("TextInput"));
  InputFeed::PressKey(Key::Backspace);
  // The line break is dropped, and the rest arrives as one change, "aéb". Left and Backspace then
  // remove the whole é, though it takes two bytes in UTF-8.
  InputFeed::Type("aé\nb");
  InputFeed::PressKey(Key::Left);
  InputFeed::PressKey(Key::Backspace);
  // "ab" has room for two more under the limit of 4, so x and y go in at the caret and z is
  // dropped: "axyb". Home and Delete then take the a.
  InputFeed::Type("xyz");
  InputFeed::PressKey(Key::Home);
  InputFeed::PressKey(Key::Delete);
  Step(3);
  // The same text again is no change and raises nothing.
  input.SetText("xyb");
  EXPECT_THAT(*changes, ElementsAre("aéb", "ab", "axyb", "xyb"));
  EXPECT_FALSE(Named("Placeholder").IsActiveSelf());

  TapAt({1, 480});
  InputFeed::Type("!");
  Step();
  EXPECT_EQ(Named("Line").Require<Label>().Text(), "!xyb");
}

TEST_F(WidgetTest, EditingEndsOnceHoweverItEnds) {
  TextInput& input = Add(R"({ template: "ui/TextInput", TextInput: { text: "ore" } })").Require<TextInput>();
  const auto endings = Record(input.OnEditingEnded());
  const auto focus = Record(input.OnFocusChanged());
  // Switching the object off has to come last: the loop taps the field at the start of each round,
  // and nothing switches it on again.
  const Action<> ways[] = {[] { InputFeed::PressKey(Key::Enter); }, [] { InputFeed::PressKey(Key::Escape); },
                           [] { InputFeed::Tap({10, 10}); }, [&] { input.Owner().SetActive(false); }};
  for (const Action<>& end : ways) {
    Tap("TextInput");
    ASSERT_TRUE(input.IsEditing());
    end();
    Step();
    EXPECT_FALSE(input.IsEditing());
    // The field keeps the Escape that ends its editing to itself, so other code does not see the
    // key go down.
    EXPECT_FALSE(Input::KeyWentDown(Key::Escape));
    Step();
  }
  EXPECT_THAT(*endings, ElementsAre("ore", "ore", "ore", "ore"));
  EXPECT_THAT(*focus, ElementsAre(true, false, true, false, true, false, true, false));
}

TEST_F(WidgetTest, TheCaretOfALongTextStaysInView) {
  Add(R"({ template: "ui/TextInput", UiRect: { width: 120 } })");
  Tap("TextInput");
  InputFeed::Type("a text far longer than its field");
  Step();
  // The caret follows the end of the text to the right edge of the window, and after Home it is
  // back near the left edge.
  EXPECT_NEAR(PixelsOf("Caret").XMax(), PixelsOf("Window").XMax() - 1, 1);
  InputFeed::PressKey(Key::Home);
  Step();
  EXPECT_NEAR(PixelsOf("Caret").x, PixelsOf("Window").x + 3, 1);
}

TEST_F(WidgetTest, ADropdownsListEscapesMasksAndLaterSiblingsAndClosesOnAChoice) {
  Add(R"({ name: "Mask", UiRect: { height: 52 }, RectMask: {}, children: [
    { template: "ui/Dropdown", Dropdown: { options: ["Coal", "Iron", "Gold"] } }] })");
  // Later follows Mask among the siblings and covers the lowest 440 pixels, where the list opens.
  // It destroys itself when clicked, so its survival shows that the open list took the taps,
  // including the one at (10, 10) that only closes it.
  Add(R"({ name: "Later", UiRect: { anchor: "Bottom", height: 440 }, Button: { onClick: { call: "Object.Destroy" } } })");
  Dropdown& dropdown = Named("Dropdown").Require<Dropdown>();
  const auto changes = Record(dropdown.OnChanged());

  const Action<> ways[] = {[] { Tap("Gold"); }, [] { Tap("Gold"); }, [] { TapAt({10, 10}); },
                           [] { InputFeed::PressKey(Key::Escape); }};
  for (const Action<>& close : ways) {
    Tap("Dropdown");
    ASSERT_TRUE(dropdown.IsOpen());
    close();
    Step();
    EXPECT_FALSE(dropdown.IsOpen());
  }
  // Gold is chosen twice but changes the value once; closing by a tap outside or by Escape chooses
  // nothing.
  EXPECT_THAT(*changes, ElementsAre(2));
  EXPECT_EQ(Named("Caption").Require<Label>().Text(), "Gold");
  EXPECT_NE(canvas.FindChild("Later"), nullptr);

  dropdown.SetOptions({"Tin"});
  // The old choice, 2, does not exist in a list of one, so the value falls back to 0.
  EXPECT_EQ(dropdown.Value(), 0);
}

TEST_F(WidgetTest, ALongListAtTheBottomOpensUpwardsOnItsChoice) {
  Dropdown& dropdown = Add(R"({ template: "ui/Dropdown", UiRect: { anchor: "Bottom" } })").Require<Dropdown>();
  std::vector<std::string> options;
  for (int level = 0; level < 30; ++level) options.push_back("Level " + std::to_string(level));
  dropdown.SetOptions(options);
  dropdown.SetValue(20);
  Tap("Dropdown");

  EXPECT_EQ(PixelsOf("List"), (Rect{0, 56, 540, 300}));
  // The list opens scrolled to its choice, so Level 20 can be tapped while Level 0 is out of view
  // and has no tap point.
  EXPECT_NO_THROW(FindTapPoint("Level 20"));
  EXPECT_THROW(FindTapPoint("Level 0"), Error);
}

TEST_F(WidgetTest, AHandlerThatTidiesTheTextLeavesTheCaretWhereItIs) {
  TextInput& input = Add(R"({ template: "ui/TextInput", TextInput: { text: "AD" } })").Require<TextInput>();
  // Text that is already tidy passes through unchanged, so the handler settles even if its own
  // SetText raises the event again.
  input.OnChanged() += [&](std::string text) {
    std::erase(text, '-');
    for (char& letter : text) letter = static_cast<char>(std::toupper(letter));
    input.SetText(text);
  };
  Tap("TextInput");
  InputFeed::PressKey(Key::Left);
  // With the caret between A and D, b gives "ABD", the dash is removed again, and c must land
  // after the B. A caret that jumped to the end would give "ABDC".
  for (const char* typed : {"b", "-", "c"}) InputFeed::Type(typed);
  Step();
  EXPECT_EQ(input.Text(), "ABCD");
}

TEST_F(WidgetTest, ADropdownWhoseGroupIsShutGivesTheScreenBack) {
  Add(R"({ name: "Behind", Button: { onClick: { call: "Object.Destroy" } } })");
  Object& box = Add(R"({ template: "ui/Dropdown", CanvasGroup: {}, Dropdown: { options: ["Coal"] } })");
  Tap("Dropdown");
  box.Require<CanvasGroup>().SetInteractable(false);
  // With its group shut the list closes and no longer covers the screen, so this tap reaches
  // Behind, which destroys itself.
  TapAt({10, 10});
  EXPECT_FALSE(box.Require<Dropdown>().IsOpen());
  EXPECT_EQ(canvas.FindChild("Behind"), nullptr);
}

}  // namespace
}  // namespace engine
