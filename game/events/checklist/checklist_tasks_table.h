// The table that the weekly checklist takes its tasks from.
#pragma once

#include <string>
#include <vector>

#include "game/data/store/data_asset.h"
#include "game/economy/data/castle_reward.h"
#include "game/goals/data_goal.h"

namespace Gameplay::Events {

struct DataMiniEventTask {
  // With the event's multiplier, rounded up.
  int TaskAmount() const;
  // Up to two, in their order. One whose alias names nothing is left out.
  std::vector<Castle::CastleReward> CompileRewards() const;

  int order = 0;
  bool isActive = true;
  std::string taskID;  // The alias of a goal.
  int taskAmount = 1;
  std::string reward1Type;
  int reward1Amount = 0;
  std::string reward2Type;
  int reward2Amount = 0;

  static void Describe(engine::TypeOf<DataMiniEventTask>& type);
};

class DataAssetMiniEventTasks : public Zorv::Data::DataAsset<DataMiniEventTask> {
  void CheckRow(const DataMiniEventTask& task) const override;
};

// A task of the running event.
struct DataMiniEventActiveTask {
  std::string alias;
  Goals::DataGoal goal;
  std::vector<Castle::CastleReward> rewards;
  int order = 0;
};

}  // namespace Gameplay::Events
