/*
 * Builds small screens from text and compares all that Look reports about them. One screen brings
 * together the reasons for which a text or control drops out; the other puts a system dialog over
 * a label. The lists are compared in full and in order, so an extra entry fails as well as a
 * missing one.
 */
#include "app/look.h"

#include "engine/platform/alert_dialog.h"
#include "testing/game_fixture.h"

namespace app {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using LookTest = GameFixture;

TEST_F(LookTest, TellsWhatCanBeReadAndTapped) {
  Build(R"({ name: "Screen", Canvas: {}, children: [
    { name: "Behind", UiRect: { size: [200, 60] }, Button: {}, Label: { text: "Behind the veil" } },
    { name: "Veil", Image: { color: "#00000099" } },
    { name: "Title", Label: { text: "<color=#FF0000>Red</color> ore" } },
    { name: "Faded", CanvasGroup: { opacity: 0 }, Label: { text: "Faded" } },
    { name: "Off", active: false, Label: { text: "Off" } },
    { name: "List", UiRect: { size: [200, 100], offset: [0, 300] }, RectMask: {}, children: [
      { name: "Buy", UiRect: { size: [200, 50] }, Button: {}, Label: { text: "Buy" } },
      { name: "Far", UiRect: { size: [40, 20], offset: [0, -200] }, Label: { text: "Grubenlampe" } }] },
    { name: "Bar", UiRect: { size: [200, 100], offset: [0, -300] }, children: [
      { name: "Buy", Button: { interactable: false } }] }] })");
  // Look reads the built screen between frames, after this one has run.
  Step();

  const Sight sight = Look();
  // The veil hides the text behind it, but "Title" is drawn later and stays. "Far" lies 200 below
  // the middle of a list 100 high and is clipped.
  EXPECT_THAT(sight.texts, ElementsAre("Red ore", "Buy"));
  // Two controls are called "Buy", so both names need their parent.
  EXPECT_THAT(sight.tappable, ElementsAre("List/Buy"));
  EXPECT_THAT(sight.disabled, ElementsAre("Bar/Buy"));
  // Clipped, yet still reported: its room of 40 by 20 is too small.
  EXPECT_THAT(sight.misfits, ElementsAre("Far: \"Grubenlampe\""));
}

TEST_F(LookTest, AnOverlayHidesTheGame) {
  Build(R"({ name: "Screen", Canvas: {}, Label: { text: "Mine" } })");
  engine::Platform::Get<engine::AlertDialog>().Show("Reset", "Really?", {{"Go on", [] {}}});
  Step(2);
  EXPECT_THAT(Look().texts, ElementsAre("Reset", "Really?", "Go on"));
  EXPECT_THAT(Look().tappable, ElementsAre("Go on"));
  EXPECT_THAT(Look().misfits, IsEmpty());
}

}  // namespace
}  // namespace app
