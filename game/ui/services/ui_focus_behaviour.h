// A screen's part in the focus stack.
#pragma once

#include <string>

#include "engine/base/event.h"
#include "engine/base/static.h"
#include "engine/scene/component.h"

namespace Game::UI {

// It doesn't follow its screen's opening and closing yet.
class UIFocusBehaviour : public engine::Component {
 public:
  // Its object's name, unless the screen has an id of its own.
  const std::string& ScreenId() const;

  static engine::Event<UIFocusBehaviour&>& OnHandleOpen() { return state->onHandleOpen; }

  static void Describe(engine::TypeOf<UIFocusBehaviour>& type);

 private:
  bool useOverrideScreenId = false;
  std::string screenIdOverride;

  struct State {
    engine::Event<UIFocusBehaviour&> onHandleOpen;
  };
  static inline constinit engine::Static<State> state;
};

}  // namespace Game::UI
