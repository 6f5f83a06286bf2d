// The tables of the daily tasks.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "game/data/store/data_asset.h"
#include "game/data/store/data_asset_single_data.h"
#include "game/economy/data/castle_reward.h"
#include "game/goals/data_goal.h"

namespace Gameplay::DailyTasks {

// Rows with one task id are the steps of one task: all of them enter the day, and show one after the other.
struct DataDailyTask {
  int Order() const { return order; }
  const std::string& TaskId() const { return taskID; }
  bool IsActive() const { return isActive; }
  int TaskAmount() const { return taskAmount; }

  // None for a row that isn't active, and for an id that no goal has.
  std::optional<Goals::DataGoal> TryGenerateGoal() const;
  std::optional<Castle::CastleReward> TryGetFreeReward() const { return TryGetReward(/*premium=*/false); }
  std::optional<Castle::CastleReward> TryGetPremiumReward() const { return TryGetReward(/*premium=*/true); }
  std::optional<Castle::CastleReward> TryGetReward(bool premium) const;

  int order = 0;
  std::string taskID;  // The alias of a goal. "cashout" is only drawn while sats are on.
  bool isActive = true;
  bool eachDay = false;
  int taskAmount = 1;
  std::string freeRewardType;  // These two are aliases of rewards.
  int freeRewardAmount = 0;
  std::string premiumRewardType;
  int premiumRewardAmount = 0;
  int cachedTaskIndex = 0;  // Its place in the table, for a day that outlasts an update of that.

  static void Describe(engine::TypeOf<DataDailyTask>& type);
};

class DataAssetDailyTasks : public Zorv::Data::DataAsset<DataDailyTask> {
  void CheckRow(const DataDailyTask& task) const override;
};

struct DataDailyTaskLocalisation {
  std::string goalAlias;
  std::string locId;

  static void Describe(engine::TypeOf<DataDailyTaskLocalisation>& type);
};

class DataAssetDailyTaskLocalisation : public Zorv::Data::DataAsset<DataDailyTaskLocalisation> {
  void CheckRow(const DataDailyTaskLocalisation& row) const override;
};

// Kinds of goals of which a day has one at most.
struct DataDailyTasksAvoidOverlap {
  std::vector<Goals::GoalType> avoidedOverlaps;

  static void Describe(engine::TypeOf<DataDailyTasksAvoidOverlap>& type);
};

struct DataAssetDailyTasksAvoidOverlap : Zorv::Data::DataAsset<DataDailyTasksAvoidOverlap> {};

struct DataDailyTasksConfig {
  bool dailyTasksEnabled = true;
  int taskCount = 4;            // Of a day; the steps of one task count as one.
  float resetInterval = 86400;  // Seconds from one day to the next.

  static void Describe(engine::TypeOf<DataDailyTasksConfig>& type);
};

class DataAssetDailyTasksConfig : public Zorv::Data::DataAssetSingleData<DataDailyTasksConfig> {
  void CheckRow(const DataDailyTasksConfig& config) const override;
};

}  // namespace Gameplay::DailyTasks
