// Which screens hold the player's attention.
#pragma once

#include <string>

#include "engine/base/event.h"
#include "engine/base/static.h"

namespace Game::UI {

// It keeps no stack of screens yet, so the view is always clear.
class UIFocusHandler {
 public:
  // After a screen took or gave up the focus, with whether any screen holds it now.
  static engine::Event<bool>& OnSetHasFocus() { return state->onSetHasFocus; }
  // After OnSetHasFocus, with the id of the screen whose closing left the view clear.
  static engine::Event<std::string>& OnNotifyScreenCleared() { return state->onNotifyScreenCleared; }

 private:
  struct State {
    engine::Event<bool> onSetHasFocus;
    engine::Event<std::string> onNotifyScreenCleared;
  };
  static inline constinit engine::Static<State> state;
};

}  // namespace Game::UI
