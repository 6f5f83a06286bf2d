// What the player reads without a screen, such as a station's panel or the news of a stage.
#pragma once

#include "engine/scene/component.h"

namespace engine {
class UiRect;
}

namespace Game::UI {

// While it is on and not faded out, bubbles and a lesson's words keep off it, and it leaves no half of a HUD's slot.
class ReadingPlace : public engine::Component {
 public:
  // Whether one is on that the words aren't a part of.
  static bool IsInUse(const engine::Object& besides);
  static bool Covers(const engine::UiRect& thing);

  static void Describe(engine::TypeOf<ReadingPlace>& type);

 private:
  void WhenEnabled() override;
  void WhenDisabled() override;
};

}  // namespace Game::UI
