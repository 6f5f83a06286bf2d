// The table of player levels: the experience that each takes, and what it gives.
#pragma once

#include <vector>

#include "game/data/store/data_asset.h"
#include "game/economy/data/castle_reward.h"

namespace Gameplay::Stages {

struct PlayerLevelUpRewardCollection {
  // Grants each in turn.
  void Reward() const;

  std::vector<Castle::CastleReward> rewards;
};

}  // namespace Gameplay::Stages

namespace Data {

// A row's place in the table is its level, from 0.
struct DataPlayerLevelMilestones {
  using RewardType = Gameplay::Castle::CastleRewardType;

  Gameplay::Stages::PlayerLevelUpRewardCollection GetRewards() const;

  int level = 0;      // Only for the table's reader.
  float xpTotal = 0;  // Counted from the very start.
  RewardType reward1Type{}, reward2Type{}, reward3Type{};
  float reward1Value = 0, reward2Value = 0, reward3Value = 0;
  bool isActive = true;
  bool defaultBuilt = false;  // Nothing reads it.

  static void Describe(engine::TypeOf<DataPlayerLevelMilestones>& type);
};

struct DataAssetPlayerLevelMilestones : Zorv::Data::DataAsset<DataPlayerLevelMilestones> {};

}  // namespace Data
