/*
 * Turns a row of the task table into what a task can use: an amount scaled by the event's
 * multiplier and a list of generated rewards. Both are worked out anew at each call, so a changed
 * multiplier shows at the next one. Describe binds the columns by name, and CheckRow ties each
 * task to an existing goal.
 */
#include "game/events/checklist/checklist_tasks_table.h"

#include <cmath>

#include "engine/types/enums.h"
#include "game/events/checklist/checklist_event_task_manager.h"
#include "game/goals/goal_data_accessor.h"
#include "game/rewards/castle_data_accessor.h"
#include "game/sats/wallet/satoshi_source_type.h"

namespace Gameplay::Events {

int DataMiniEventTask::TaskAmount() const {
  const float multiplier = ChecklistEvent::ChecklistEventTaskManager::TaskRequirementMultiplier();
  // Rounding up keeps a fraction from making the task easier: an amount of 3 with a multiplier of
  // 1.5 gives 4.5, and so 5.
  return static_cast<int>(std::ceil(static_cast<float>(taskAmount) * multiplier));
}

std::vector<Castle::CastleReward> DataMiniEventTask::CompileRewards() const {
  std::vector<Castle::CastleReward> rewards;
  for (const auto& [alias, amount] : {std::pair(reward1Type, reward1Amount), std::pair(reward2Type, reward2Amount)}) {
    auto reward = Castle::CastleDataAccessor::TryGenerateCastleReward(alias, static_cast<float>(amount));
    // An alias that yields no reward is skipped, so the list can hold two, one or none.
    if (!reward) continue;
    // Only sats carry the name of their source, which has to be added before the reward is copied
    // into the list.
    if (reward->RewardType() == Castle::CastleRewardType::reward_sats)
      reward->AddMetaData({"satSource", engine::EnumName(Game::Vuz::SatoshiSourceType::EventMedium)});
    rewards.push_back(*reward);
  }
  return rewards;
}

void DataMiniEventTask::Describe(engine::TypeOf<DataMiniEventTask>& type) {
  type.Field("order", &DataMiniEventTask::order)
      .Field("isActive", &DataMiniEventTask::isActive)
      .Field("taskID", &DataMiniEventTask::taskID)
      .Field("taskAmount", &DataMiniEventTask::taskAmount)
      .Field("reward1Type", &DataMiniEventTask::reward1Type)
      .Field("reward1Amount", &DataMiniEventTask::reward1Amount)
      .Field("reward2Type", &DataMiniEventTask::reward2Type)
      .Field("reward2Amount", &DataMiniEventTask::reward2Amount);
}

void DataAssetMiniEventTasks::CheckRow(const DataMiniEventTask& task) const {
  Zorv::Data::Require(Goals::GoalDataAccessor::TryGetGoalByAlias(task.taskID) != nullptr,
                      "a task is the alias of a goal");
}
static const engine::Registered<DataAssetMiniEventTasks> checklistTasks;

}  // namespace Gameplay::Events
