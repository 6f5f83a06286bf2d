// Tell a scene whether the HUD is blocked.
#pragma once

#include "engine/scene/component.h"

namespace engine {
class Canvas;
}

namespace Game::UI {

// Is told the present state at its start, and then of every change.
class UIBlockListener : public engine::Component {
 public:
  static void Describe(engine::TypeOf<UIBlockListener>& type);

 protected:
  void WhenStarted() override;
  virtual void OnSetUIBlocked(bool blocked) = 0;
};

// Hides a canvas while a screen is open.
class UIBlockCanvasToggle : public UIBlockListener {
 public:
  static void Describe(engine::TypeOf<UIBlockCanvasToggle>& type);

 private:
  void OnSetUIBlocked(bool blocked) override;

  engine::Ref<engine::Canvas> canvas;
};

}  // namespace Game::UI
