// The challenge that the player has chosen, and the switch into and out of it.
#pragma once

#include <string>
#include <string_view>

#include "engine/base/event.h"
#include "game/economy/place/gameplay_mode.h"

namespace Gameplay::Challenges {

struct ChallengeInfo {
  int starsRequired = 0;
};

// TODO(challenges): none can be played. It tells GameplayMode what the floor shows, gives its debuffs of walking speeds
// to GlobalBuffManager::ApplyDebuff, and its stage to CurrentLevelPropertiesAccessor::WorkByStage.
class ChallengeManager {
 public:
  // Whether the floor shows a challenge's stage.
  static bool ModeEnabled() { return Stages::GameplayMode::IsChallenge(); }
  static std::string CurrentChallengeId() { return {}; }
  static ChallengeInfo GetChallengeInfo(std::string_view /*challengeId*/) { return {}; }

  // Whether a booster that the player chose is at work.
  static bool GetChallengeBoosterActive(std::string_view /*boosterId*/, int /*target*/) { return false; }

  // With the challenge's id.
  static inline engine::StaticEvent<std::string> SelectedChallengeAction;
};

}  // namespace Gameplay::Challenges
