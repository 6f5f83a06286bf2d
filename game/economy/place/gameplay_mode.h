// Whether the floor shows the mine or a challenge. Challenges lie above the mine, and say so here.
#pragma once

#include <optional>
#include <string>

#include "engine/base/event.h"

namespace Gameplay::Stages {

struct RunningChallenge {
  int starsRequired = 0;
  std::string uniqueId;  // Tells it from all that the player was offered before and after it.
};

class GameplayMode {
 public:
  // None in the mine.
  static const std::optional<RunningChallenge>& Challenge() { return *challenge; }
  static void SetChallenge(std::optional<RunningChallenge> entered) { *challenge = std::move(entered); }
  static bool IsChallenge() { return challenge->has_value(); }

  // After a challenge was entered or left, and the save variants were switched. Raised by whoever switches.
  static inline engine::StaticEvent<> OnSwitched;

 private:
  static inline constinit engine::Static<std::optional<RunningChallenge>> challenge;
};

}  // namespace Gameplay::Stages
