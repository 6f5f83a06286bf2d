// Tells the game that a screen has finished closing.
#pragma once

#include <string>

#include "engine/base/event.h"
#include "engine/base/static.h"
#include "engine/scene/component.h"

namespace Game::UI {

// No screen carries it yet.
class NotifyScreenCloseBehaviour : public engine::Component {
 public:
  // With the screen's id.
  static engine::Event<std::string>& OnScreenClosed() { return state->onScreenClosed; }

 private:
  struct State {
    engine::Event<std::string> onScreenClosed;
  };
  static inline constinit engine::Static<State> state;
};

}  // namespace Game::UI
