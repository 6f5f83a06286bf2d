/*
 * Draws sample overlays through DrawScreen and judges them by reading pixels back. One test
 * compares the painted colours with the answers of ButtonAt on a tall and a wide screen; the other
 * compares how much ink two messages leave.
 */
#include "app/overlay_view.h"

#include "engine/input/input_feed.h"
#include "engine/input/screen.h"
#include "testing/engine_fixture.h"
#include "testing/pictures.h"

namespace app {
namespace {

using engine::Overlay;
using engine::OverlayKind;

// Calls itself once for each repetition and ends at 0, so times must not be negative.
std::string Repeated(const std::string& text, int times) { return times == 0 ? "" : text + Repeated(text, times - 1); }

// The samples differ in what strains the layout: no picture, a message too long for the panel with
// three buttons, a large picture with a countdown, and an unbroken address.
const std::map<std::string, Overlay> kOverlays = {
    {"dialog",
     {.title = "No connection",
      .message = "The mine can't reach the surface. Check your connection and try again.",
      .buttons = {{"Retry"}, {"Later"}}}},
    {"long_dialog",
     {.title = "Something has gone wrong deep down in the mine",
      .message = Repeated("The lift is stuck between two levels, and nobody knows why. ", 70),
      .buttons = {{"Send a report"}, {"Start again"}, {"Cancel"}}}},
    {"advert", {OverlayKind::Advert, "Advert", "Watch to the end for your reward.", {{"Close"}}, 4.2}},
    {"web_page",
     {OverlayKind::WebPage,
      "Browser",
      "https://example.com/help/privacy?language=en&player=0123456789",
      {{"Back"}},
      3}},
};

using OverlayViewTest = EngineFixture;

// Leaves the pictures overlay_*.png.
TEST_F(OverlayViewTest, EveryButtonIsPaintedWhereItIsHitAtAnySize) {
  Build(R"({ name: "Eye", Camera: { background: "floor" } })");
  for (const auto& [width, height] : {std::pair(540, 960), std::pair(800, 450)}) {
    engine::InputFeed::Resize(width, height);
    for (const auto& [name, overlay] : kOverlays) {
      SCOPED_TRACE(name + " " + std::to_string(width));
      engine::SystemOverlay::Show(overlay);
      const engine::Texture& picture = OverlayView::DrawScreen();
      SavePicture(picture, "overlay_" + name + "_" + std::to_string(width));

      // Buttons are green or blue, on paper that is neither.
      std::map<int, float> redInButton;
      // The grid follows the height: 960 gives steps of 24 down and 53 across, 450 gives 11 and
      // 25.
      for (int y = 0; y < height; y += height / 40) {
        for (int x = 0; x < width; x += height / 18) {
          const auto button = OverlayView::ButtonAt(overlay, {static_cast<float>(x), static_cast<float>(y)});
          // Sums how far red lies from 0.7. Paper under a supposed button would push the sum up,
          // while green or blue keeps it below 0.
          if (button) redInButton[*button] += picture.GetPixel(x, y).r - 0.7F;
        }
      }
      // Every button must have been met by at least one point of the grid.
      EXPECT_EQ(redInButton.size(), overlay.buttons.size());
      EXPECT_THAT(redInButton, testing::Each(testing::Pair(testing::_, testing::Lt(0))));
      engine::SystemOverlay::Press(0);
    }
  }
}

TEST_F(OverlayViewTest, AWordLongerThanALineWrapsAtItsFullSize) {
  // Counts dark pixels in a fixed window around the middle of the screen.
  const auto inkOf = [](const std::string& message) {
    engine::SystemOverlay::Show({.message = message});
    const engine::Texture& picture = OverlayView::DrawScreen();
    int ink = 0;
    for (int y = 430; y < 510; ++y) {
      for (int x = 60; x < 480; ++x) ink += picture.GetPixel(x, y).r < 0.5F ? 1 : 0;
    }
    return ink;
  };
  const int ofWords = inkOf(Repeated("wwwwwwwwww ", 4));
  const int ofOneWord = inkOf(Repeated("wwwwwwwwww", 4));
  // Both messages hold forty letters, so a shrunken word would show as less ink.
  EXPECT_NEAR(ofOneWord, ofWords, ofWords / 8);
}

}  // namespace
}  // namespace app
