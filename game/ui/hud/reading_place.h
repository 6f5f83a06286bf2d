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
  // Whether one is on that the words aren't a part of, and reaches above this height, in pixels.
  static bool IsInUse(const engine::Object& besides, float height = 0);
  // What is read once, in a moment. A station's panel may stay open for long.
  static bool HasNews();
  static bool Covers(const engine::UiRect& thing);

  static void Describe(engine::TypeOf<ReadingPlace>& type);

 private:
  void WhenEnabled() override;
  void WhenDisabled() override;

  bool isNews = false;
};

}  // namespace Game::UI
