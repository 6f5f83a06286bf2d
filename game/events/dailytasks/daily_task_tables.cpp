/*
 * Checks, describes and registers the tables of the daily tasks, and turns a task row into the
 * goal it asks for and the rewards it grants. A row names its goal and rewards only by alias, so
 * each lookup goes through the goal or castle accessor and can come back empty. The CheckRow
 * methods state what the rest of the daily tasks relies on, such as amounts and intervals above
 * zero.
 */
#include "game/events/dailytasks/daily_task_tables.h"

#include "engine/types/describe.h"
#include "game/goals/goal_data_accessor.h"
#include "game/rewards/castle_data_accessor.h"

namespace Gameplay::DailyTasks {

using Zorv::Data::Require;

std::optional<Goals::DataGoal> DataDailyTask::TryGenerateGoal() const {
  // An inactive row yields no goal even if its alias exists. DailyTasksManager::GetGoal then falls
  // back to a goal of type None.
  if (!isActive) return std::nullopt;
  return Goals::GoalDataAccessor::TryGenerateGoal(taskID, static_cast<float>(taskAmount));
}

std::optional<Castle::CastleReward> DataDailyTask::TryGetReward(bool premium) const {
  return Castle::CastleDataAccessor::TryGenerateCastleReward(
      premium ? premiumRewardType : freeRewardType,
      static_cast<float>(premium ? premiumRewardAmount : freeRewardAmount));
}

void DataDailyTask::Describe(engine::TypeOf<DataDailyTask>& type) {
  type.Field("order", &DataDailyTask::order)
      .Field("taskID", &DataDailyTask::taskID)
      .Field("isActive", &DataDailyTask::isActive)
      .Field("eachDay", &DataDailyTask::eachDay)
      .Field("taskAmount", &DataDailyTask::taskAmount)
      .Field("freeRewardType", &DataDailyTask::freeRewardType)
      .Field("freeRewardAmount", &DataDailyTask::freeRewardAmount)
      .Field("premiumRewardType", &DataDailyTask::premiumRewardType)
      .Field("premiumRewardAmount", &DataDailyTask::premiumRewardAmount)
      .Field("cachedTaskIndex", &DataDailyTask::cachedTaskIndex);
}

void DataAssetDailyTasks::CheckRow(const DataDailyTask& task) const {
  // The task display divides progress by this amount, so zero would leave it without a usable
  // fraction.
  Require(task.taskAmount > 0, "a task asks for something");
  // Looks the alias up directly, because TryGenerateGoal would also come back empty for a row that
  // is merely inactive.
  Require(Goals::GoalDataAccessor::TryGetGoalByAlias(task.taskID) != nullptr, "a task is the alias of a goal");
  Require(task.TryGetFreeReward() && task.TryGetPremiumReward(), "a task's rewards are aliases of rewards");
}
static const engine::Registered<DataAssetDailyTasks> dailyTasks;

void DataDailyTaskLocalisation::Describe(engine::TypeOf<DataDailyTaskLocalisation>& type) {
  type.Field("goalAlias", &DataDailyTaskLocalisation::goalAlias).Field("locId", &DataDailyTaskLocalisation::locId);
}

void DataAssetDailyTaskLocalisation::CheckRow(const DataDailyTaskLocalisation& row) const {
  Zorv::Data::RequireText(row.locId);
}
static const engine::Registered<DataAssetDailyTaskLocalisation> dailyTaskTexts;

void DataDailyTasksAvoidOverlap::Describe(engine::TypeOf<DataDailyTasksAvoidOverlap>& type) {
  type.Field("avoidedOverlaps", &DataDailyTasksAvoidOverlap::avoidedOverlaps);
}
static const engine::Registered<DataAssetDailyTasksAvoidOverlap> dailyTaskOverlaps;

void DataDailyTasksConfig::Describe(engine::TypeOf<DataDailyTasksConfig>& type) {
  type.Field("dailyTasksEnabled", &DataDailyTasksConfig::dailyTasksEnabled)
      .Field("taskCount", &DataDailyTasksConfig::taskCount)
      .Field("resetInterval", &DataDailyTasksConfig::resetInterval);
}

void DataAssetDailyTasksConfig::CheckRow(const DataDailyTasksConfig& config) const {
  // The start of a day is found with a remainder by this length, and a floating-point remainder by
  // zero is not a number.
  Require(config.resetInterval > 0, "a day has a length");
}
static const engine::Registered<DataAssetDailyTasksConfig> dailyTasksConfig;

}  // namespace Gameplay::DailyTasks
