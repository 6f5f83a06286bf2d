// Grants rewards that are named by a text id, as the live events name theirs.
//
//   RewardManager::ApplyReward({RewardTypeId::reward_hc, 5}, {"starter_event_offer"});
#pragma once

#include <memory>
#include <string_view>
#include <vector>

#include "engine/base/event.h"
#include "game/rewards/requests/reward_info.h"

namespace engine {
class Sprite;
}

namespace Zorv::RewardSystem {

class RewardManager {
 public:
  // Asks the first handler of its id, and tells whether that granted it. An id that has none is passed over in silence,
  // as is any before the first scene.
  static bool ApplyReward(const RewardInfo& info, const std::vector<std::string>& analyticsCategories);
  // From Zorv/RewardSettings. A variant without an icon has that of its reward.
  static std::shared_ptr<engine::Sprite> GetRewardIcon(std::string_view rewardId, const std::string& variantId);

  static inline engine::StaticEvent<RewardInfo> OnRewardProcessed;
  static inline engine::StaticEvent<RewardInfo> FailedToHandleReward;

  static void Initialize();
};

}  // namespace Zorv::RewardSystem
