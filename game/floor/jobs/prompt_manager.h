// Points the player at what waits for a tap on the floor.
#pragma once

#include "engine/scene/component.h"

namespace Gameplay {

// TODO(floor): it shows no prompts.
class PromptManager : public engine::Component {
 public:
  void PausePrompts() {}
  void ResumePrompts() {}
};

}  // namespace Gameplay
