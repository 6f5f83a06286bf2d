// Hands out task points: those of the daily tasks, and those of the first days.
#include "game/events/starter/starter_event_manager.h"
#include "game/rewards/castle_reward_manager.h"
#include "game/rewards/requests/reward_handler.h"
#include "ids/reward_type_id.h"

namespace Game::Rewards {

using Gameplay::Castle::CastleRewardManager;
using Gameplay::Castle::CastleRewardType;
using Zorv::RewardSystem::AnalyticsCategories;

// Each name here has its own branch in TryProcessReward. A new one needs a branch there too,
// because the return value only tells whether the reward named a variant.
constexpr std::string_view kTaskPointKinds[] = {"main", "7Day"};

struct RewardHandlerTaskPoints : Zorv::RewardSystem::RewardHandler {
  std::string_view RewardId() const override { return RewardTypeId::reward_taskpoints; }
  std::span<const std::string_view> HandledVariantIds() const override { return kTaskPointKinds; }
  bool TryProcessReward(const Zorv::RewardSystem::RewardInfo& reward, const AnalyticsCategories&) override {
    const double value = reward.RewardAmount();
    const std::string& variant = reward.Variant();
    if (variant == "main") {
      // The castle's reward takes a float, so whole amounts above 16,777,216 may be rounded here,
      // while the ladder below gets the full double.
      CastleRewardManager::Instance()->Reward({CastleRewardType::reward_taskpoints, static_cast<float>(value)}, {});
    }
    if (variant == "7Day") Zorv::StarterEvent::StarterEventManager::RewardsLadder().AddProgress(value);
    // False for a reward without a variant, which neither branch above pays.
    return !variant.empty();
  }
};
static const engine::Registered<RewardHandlerTaskPoints> taskPoints;

}  // namespace Game::Rewards
