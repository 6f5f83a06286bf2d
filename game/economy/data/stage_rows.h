// The rows that make a stage: its start, its products, their level rewards and its timed unlocks.
#pragma once

#include <string>
#include <vector>

#include "engine/base/event.h"
#include "engine/types/type_of.h"
#include "game/data/store/data_game_entity.h"
#include "game/economy/data/castle_reward.h"

namespace Gameplay::Stages {

struct LevelRewardInfo {
  std::string rewardId;  // One of DataIdsLevelRewardID.
  double rewardAmount = 0;
  double rewardUnlockTime = 0;  // The seconds it takes to build the spawners of a "processorAdd".
};

}  // namespace Gameplay::Stages

namespace Data {

struct DataStageRow : Zorv::Data::DataGameEntity {
  std::string GetItemId() const override { return stageID; }

  std::string stageID;
};

struct DataStageConfiguration : DataStageRow {
  using RewardType = Gameplay::Castle::CastleRewardType;

  // As written: CurrentLevelPropertiesAccessor::GetStageRewardData tells what the player gets.
  std::vector<Gameplay::Castle::CastleReward> GetStageRewardData() const;

  int stageIndex = 0;  // Finds the stage's sats reward.
  int defaultSC = 0;
  int defaultWorker = 0;
  int defaultCustomer = 0;
  int defaultCounter = 0;
  RewardType reward1{}, reward2{}, reward3{}, reward4{};
  int reward1Amount = 0, reward2Amount = 0, reward3Amount = 0, reward4Amount = 0;
  // Nothing reads these two curves: values and costs follow the formula tables.
  int genValueType = 0;
  double genValueBase = 0, genValueR = 0;
  int genCostType = 0;
  double genCostBase = 0, genCostR = 0;

  static void Describe(engine::TypeOf<DataStageConfiguration>& type);
};

struct DataStageProduct : DataStageRow {
  std::string productID;
  double costModifier = 1;
  double valueModifier = 1;  // It enters the sale value twice.
  double processTimeModifier = 1;
  double unlockTime = 0;  // The seconds it takes to build the first spawner.
  bool defaultBuilt = false;
  int productCostOffset = 0;  // Added to the level in the formulas.
  int productValueOffset = 0;
  int productLevelOffset = 0;  // For the level editor.
  bool isActive = true;

  static void Describe(engine::TypeOf<DataStageProduct>& type);
};

// What a product gains at one level.
class DataStageLevelReward : public DataStageRow {
 public:
  using Infos = std::vector<Gameplay::Stages::LevelRewardInfo>;

  // Those of its three rewards that have an id; made anew whenever there are none.
  const Infos& LevelRewardInfos() const;
  void SetLevelRewardInfos(Infos infos) { levelRewardInfos = std::move(infos); }
  void CreateRewardLookup() const;
  mutable engine::Event<> OnRewardLookupRefresh;

  std::string productID;
  int starNumber = 0;
  int unlockLevel = 0;
  std::string reward1, reward2, reward3;
  double reward1Amount = 0, reward2Amount = 0, reward3Amount = 0;
  double reward1UnlockTime = 0, reward2UnlockTime = 0, reward3UnlockTime = 0;
  int valueOffset = 0;  // Added to the level in the value formula, from this level on.

  static void Describe(engine::TypeOf<DataStageLevelReward>& type);

 private:
  mutable Infos levelRewardInfos;
};

struct DataStageUnlock : DataStageRow {
  int OrderZeroIndexed() const { return order - 1; }

  int order = 0;
  std::string name;
  std::string globalUpgradeID;
  double unlockValue = 0;
  float unlockTime = 0;
  std::string productID;  // Empty for the whole stage.
  bool affectsAllProducts = false;
  bool isActive = true;
  // For the level editor: the price follows from `order`.
  bool defaultBuilt = false;
  double unlockCost = 0;

  static void Describe(engine::TypeOf<DataStageUnlock>& type);
};

}  // namespace Data
