// The icon, name and amount of a kind of reward, where there is no dispatcher to ask.
#pragma once

#include "engine/base/event.h"
#include "game/rewards/castle_reward_info.h"

namespace Gameplay::Castle {

class RewardDataAccessor {
 public:
  static void Initialise();
  static bool IsInitialized();
  static inline engine::StaticEvent<> InitializedAction;

  // False, with no sprite or the name "NOT FOUND", for a kind without info.
  static bool TryGetDisplaySprite(CastleRewardType type, std::shared_ptr<engine::Sprite>& sprite);
  static bool TryGetDisplayName(CastleRewardType type, std::string& name);
  static std::string GetFormattedMagnitude(CastleRewardType type, float magnitude);
  static std::string GetMagnitudeString(CastleRewardType type, float magnitude);
};

}  // namespace Gameplay::Castle
