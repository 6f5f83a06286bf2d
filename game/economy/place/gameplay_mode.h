// Whether the floor shows the mine or a challenge. Challenges lie above the mine, and say so here.
#pragma once

#include <optional>

#include "engine/base/event.h"

namespace Gameplay::Stages {

class GameplayMode {
 public:
  static bool IsChallenge() { return ChallengeStars().has_value(); }
  // The stars that complete the challenge; none in the mine.
  static std::optional<int> ChallengeStars() { return *challengeStars; }
  static void SetChallengeStars(std::optional<int> stars) { *challengeStars = stars; }

  // After a challenge was entered or left, and the save variants were switched. Raised by whoever switches.
  static inline engine::StaticEvent<> OnSwitched;

 private:
  static inline constinit engine::Static<std::optional<int>> challengeStars;
};

}  // namespace Gameplay::Stages
