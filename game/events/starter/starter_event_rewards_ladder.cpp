/*
 * Builds the rungs of the first week's ladder from the active rows of its table. Each rung pairs a
 * reward with the task points it requires, and the highest requirement becomes the maximum
 * progress. The payload injector is the one that StarterEventManager supplies.
 */
#include "game/events/starter/starter_event_rewards_ladder.h"

#include "game/data/store/data_accessor.h"
#include "game/events/starter/starter_event_manager.h"
#include "game/events/starter/starter_event_tables.h"
#include "game/framework/conditions/condition_id_constants.h"
#include "game/framework/conditions/condition_manager.h"
#include "game/framework/logging/category_log.h"
#include "game/rewards/log_categories.h"
#include "ids/reward_type_id.h"

namespace Zorv::StarterEvent {

constexpr Debugging::CategoryLog<RewardSystemLogs> kLog;

// Whoever may have no sats is promised as many gems, as on every other ladder.
static std::string PayableType(const std::string& rewardType) {
  using Game::Rewards::RewardTypeId;
  using namespace Conditions;
  const bool isRefused = rewardType == RewardTypeId::reward_sats &&
                         !ConditionManager::IsConditionEnabled(ConditionIdConstants::SatsSystemEnabled);
  // The type alone is exchanged: a row of 50 sats becomes 50 gems.
  return isRefused ? RewardTypeId::reward_hc : rewardType;
}

void StarterEventRewardsLadder::SetupRewards() {
  const auto* table = Zorv::Data::DataAccessor::GetData<::Data::DataAssetStarterEventRewardsLadder>();
  // Returns before the list is cleared, so without a table the earlier rungs stay.
  if (!table) {
    kLog.Error("No DataAssetStarterEventRewardsLadder present in the project. This is required for the StarterEvent.");
    return;
  }
  rewards.clear();
  for (const ::Data::DataStarterEventRewardsLadder& row : table->Data()) {
    if (!row.isActive) continue;
    RewardSystem::RewardInfo reward(PayableType(row.rewardType), row.rewardValue, row.rewardVariant);
    reward.SetClaim("firstWeek " + std::to_string(row.level));
    rewards.emplace_back(row.requiredTaskPointTotal, std::move(reward));
  }
  // Takes the highest requirement, whatever the order of rows: 10, 30 and 20 give 30. Starting
  // again from 1 drops the maximum of an earlier setup.
  finalRewardRequirement = 1;
  for (const RewardSystem::LadderReward& rung : rewards) {
    finalRewardRequirement = std::max(finalRewardRequirement, rung.RequiredProgress());
  }
}

RewardSystem::RewardPayloadInjector* StarterEventRewardsLadder::PayloadInjector() {
  return StarterEventManager::GetEventRewardPayloadInjector();
}

}  // namespace Zorv::StarterEvent
