// What the player sees, in words: for scripts and tests, which have no eyes.
#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/math/color.h"
#include "engine/math/rect.h"
#include "engine/math/vector.h"

namespace engine {
class Object;
}

namespace app {

//   EXPECT_THAT(app::Look().texts, Contains("Settings"));
//   EXPECT_THAT(app::Look().misfits, IsEmpty());
struct Sight {
  // From back to front and without their tags. What is faded out, scrolled away or behind a panel or veil isn't seen.
  std::vector<std::string> texts;
  // What takes a tap, by the shortest name that `tap` understands.
  std::vector<std::string> tappable;
  // Controls that are in reach, but switched off.
  std::vector<std::string> disabled;
  // Texts that don't fit their room even at their smallest size, those that are scrolled away too: Shop/Title: "Laden".
  std::vector<std::string> misfits;

  // A line for each.
  std::string ToString() const;
};

// A text in sight, and how it stands out from what lies behind it.
struct SeenText {
  std::string words;
  engine::Rect pixels;
  engine::Color color;
  std::optional<engine::Color> outline;
};
std::vector<SeenText> TextsInSight();

// Between frames. While an overlay covers the game, that is all there is to see.
Sight Look();
// Whether that is among what takes a tap. Far cheaper than to look at everything.
bool CanTap(std::string_view name);

// The objects that are on and listen for taps, whether in reach or not.
std::vector<engine::Object*> TapTargets();
// In pixels from the bottom left.
std::optional<engine::Vec2> TapPointIfInReach(engine::Object& target);

}  // namespace app
