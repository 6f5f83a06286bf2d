// A short hint that anybody can ask for by its id.
#pragma once

#include <string>

#include "engine/base/event.h"
#include "engine/scene/component.h"
#include "engine/scene/scene_event.h"

namespace Game::UI {

class QuickPromptBehaviour : public engine::Component {
 public:
  void RequestPrompt(const std::string& promptId) { OnRequestPrompt().Raise(promptId); }

  static inline engine::StaticEvent<std::string> OnRequestPrompt;

  static void Describe(engine::TypeOf<QuickPromptBehaviour>& type);
};

// Shows its prompt until some seconds of game time after the last request.
class QuickPromptListener : public engine::Component {
 public:
  void OnPrompt(const std::string& promptId);

  engine::SceneEvent<bool> onSetActive;

  static void Describe(engine::TypeOf<QuickPromptListener>& type);

 private:
  void WhenStarted() override;
  void EachFrame() override;

  std::string id;
  float deactivateDelay = 4;
  float lastActivate = 0;
  bool isActive = false;
};

}  // namespace Game::UI
