// The challenge that the player has chosen, and the switch into and out of it.
#pragma once

#include <string>
#include <string_view>

#include "engine/base/event.h"

namespace Gameplay::Challenges {

struct ChallengeInfo {
  int starsRequired = 0;
};

// TODO(challenges): none can be played.
class ChallengeManager {
 public:
  // Whether the floor shows a challenge's stage.
  static bool ModeEnabled() { return false; }
  static std::string CurrentChallengeId() { return {}; }
  static ChallengeInfo GetChallengeInfo(std::string_view /*challengeId*/) { return {}; }
  // Whether the challenge being played lays that debuff on the generator `target`; 0 for those of the whole floor.
  static bool GetChallengeDebuffActive(std::string_view /*debuffId*/, int /*target*/) { return false; }

  // With the challenge's id.
  static inline engine::StaticEvent<std::string> SelectedChallengeAction;
  // After the mode was entered or left, and the save variants were switched.
  static inline engine::StaticEvent<> ChallengeModeStateChangeComplete;
};

}  // namespace Gameplay::Challenges
