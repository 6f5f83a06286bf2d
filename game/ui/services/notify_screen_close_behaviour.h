// Tells the game that a screen has finished closing.
#pragma once

#include <string>

#include "engine/base/event.h"
#include "engine/scene/component.h"

namespace Game::UI {

// It stands beside its UiScreen.
class NotifyScreenCloseBehaviour : public engine::Component {
 public:
  void OnScreenClose() { OnScreenClosed().Raise(screenId); }

  // With the screen's id.
  static inline engine::StaticEvent<std::string> OnScreenClosed;

  static void Describe(engine::TypeOf<NotifyScreenCloseBehaviour>& type);

 private:
  void WhenStarted() override;

  std::string screenId;
};

}  // namespace Game::UI
