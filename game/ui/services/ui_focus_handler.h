// Which screens hold the player's attention.
#pragma once

#include <string>

#include "engine/base/event.h"

namespace engine {
class Scene;
}

namespace Game::UI {

class UIFocusBehaviour;

// A stack of the open screens, whose top has the focus. It finds the screens by itself.
class UIFocusHandler {
 public:
  static bool IsScreenClear();

  // After a screen took or gave up the focus, with whether any screen holds it now.
  static inline engine::StaticEvent<bool> OnSetHasFocus;
  // After OnSetHasFocus, with the id of the screen whose closing left the view clear.
  static inline engine::StaticEvent<std::string> OnNotifyScreenCleared;

  static void Initialise();
  static void ConfigureSceneUi(const engine::Scene& scene);
  static void RegisterScreen(UIFocusBehaviour& behaviour);
  static void UnregisterScreen(UIFocusBehaviour& behaviour);
};

}  // namespace Game::UI
