// What the player wins on the way through a stage.
#pragma once

#include <optional>

#include "game/data/store/data_asset_game_entity.h"
#include "game/economy/data/castle_reward.h"

namespace Data {

// A reward on the bar of a stage's stars.
struct DataStageMilestone {
  // Packs and cosmetics wait for the player to open them. None for an unknown alias.
  std::optional<Gameplay::Castle::CastleReward> GetReward() const;

  std::string rewardType;  // A reward alias.
  int rewardAmount = 0;

  static void Describe(engine::TypeOf<DataStageMilestone>& type);
};

// One that a single stage has, at a share of its stars.
struct DataCustomStageMilestone : DataStageMilestone, Zorv::Data::DataGameEntity {
  std::string GetItemId() const override { return stageId; }
  float Progress() const { return progress; }

  std::string stageId;
  float progress = 0;

  static void Describe(engine::TypeOf<DataCustomStageMilestone>& type);
};

class DataAssetStageMilestones : public Zorv::Data::DataAsset<DataStageMilestone> {
  void CheckRow(const DataStageMilestone& milestone) const override;
};

class DataAssetCustomStageMilestones : public Zorv::Data::DataAssetGameEntity<DataCustomStageMilestone> {
  void CheckRow(const DataCustomStageMilestone& milestone) const override;
};

}  // namespace Data
