/*
 * Turns the numbered reward columns of stage rows into lists, and names the columns of four kinds
 * of row. A stage's rewards are built anew on each call, while those of a level are built on first
 * use, kept in the row and announced by an event.
 */
#include "game/economy/data/stage_rows.h"

#include "engine/types/describe.h"

namespace Data {

using Gameplay::Castle::CastleReward;

std::vector<CastleReward> DataStageConfiguration::GetStageRewardData() const {
  // Gathers the numbered fields in slot order so that one loop can treat them alike.
  const std::pair<RewardType, int> slots[] = {
      {reward1, reward1Amount}, {reward2, reward2Amount}, {reward3, reward3Amount}, {reward4, reward4Amount}};
  std::vector<CastleReward> rewards;
  for (const auto& [type, amount] : slots) {
    // Only the type decides whether a slot counts; an amount of 0 is kept. With slots 1 and 3
    // filled the list has two entries, so an index in it is not a slot number. A float holds whole
    // numbers exactly up to 16,777,216.
    if (type != RewardType::none) rewards.emplace_back(type, static_cast<float>(amount));
  }
  return rewards;
}

const DataStageLevelReward::Infos& DataStageLevelReward::LevelRewardInfos() const {
  // Empty stands for not built yet, so a row with no rewards goes through the build, event
  // included, on each call. A filled list is returned as it is, and later changes to the reward
  // fields show only after CreateRewardLookup runs again.
  if (levelRewardInfos.empty()) CreateRewardLookup();
  return levelRewardInfos;
}

void DataStageLevelReward::CreateRewardLookup() const {
  // Assigning replaces the old contents, so running this twice doesn't double the list.
  levelRewardInfos = {{reward1, reward1Amount, reward1UnlockTime},
                      {reward2, reward2Amount, reward2UnlockTime},
                      {reward3, reward3Amount, reward3UnlockTime}};
  // A slot without an id is unused, whatever its amount and time say.
  std::erase_if(levelRewardInfos, [](const auto& info) { return info.rewardId.empty(); });
  // Raised last, so that listeners who ask for the list get it complete and without blank slots.
  OnRewardLookupRefresh.Raise();
}

// The files write rows as lists, so the order of the fields below is that of their columns.

void DataStageConfiguration::Describe(engine::TypeOf<DataStageConfiguration>& type) {
  // Moving a line shifts what gets read: with stageIndex and defaultSC swapped, each would take
  // the other's column. Type and amount alternate from the seventh column on, so reward N is
  // column 2N + 5, and reward4 is the 13th.
  type.Field("stageID", &DataStageConfiguration::stageID)
      .Field("stageIndex", &DataStageConfiguration::stageIndex)
      .Field("defaultSC", &DataStageConfiguration::defaultSC)
      .Field("defaultWorker", &DataStageConfiguration::defaultWorker)
      .Field("defaultCustomer", &DataStageConfiguration::defaultCustomer)
      .Field("defaultCounter", &DataStageConfiguration::defaultCounter)
      .Field("reward1", &DataStageConfiguration::reward1)
      .Field("reward1Amount", &DataStageConfiguration::reward1Amount)
      .Field("reward2", &DataStageConfiguration::reward2)
      .Field("reward2Amount", &DataStageConfiguration::reward2Amount)
      .Field("reward3", &DataStageConfiguration::reward3)
      .Field("reward3Amount", &DataStageConfiguration::reward3Amount)
      .Field("reward4", &DataStageConfiguration::reward4)
      .Field("reward4Amount", &DataStageConfiguration::reward4Amount)
      .Field("genValueType", &DataStageConfiguration::genValueType)
      .Field("genValueBase", &DataStageConfiguration::genValueBase)
      .Field("genValueR", &DataStageConfiguration::genValueR)
      .Field("genCostType", &DataStageConfiguration::genCostType)
      .Field("genCostBase", &DataStageConfiguration::genCostBase)
      .Field("genCostR", &DataStageConfiguration::genCostR);
}

// defaultBuilt is the seventh column and isActive the last, with the three offsets between them.
void DataStageProduct::Describe(engine::TypeOf<DataStageProduct>& type) {
  type.Field("stageID", &DataStageProduct::stageID)
      .Field("productID", &DataStageProduct::productID)
      .Field("costModifier", &DataStageProduct::costModifier)
      .Field("valueModifier", &DataStageProduct::valueModifier)
      .Field("processTimeModifier", &DataStageProduct::processTimeModifier)
      .Field("unlockTime", &DataStageProduct::unlockTime)
      .Field("defaultBuilt", &DataStageProduct::defaultBuilt)
      .Field("productCostOffset", &DataStageProduct::productCostOffset)
      .Field("productValueOffset", &DataStageProduct::productValueOffset)
      .Field("productLevelOffset", &DataStageProduct::productLevelOffset)
      .Field("isActive", &DataStageProduct::isActive);
}

// Every reward takes three columns, id, amount and unlock time, after four leading ones. Reward N
// thus starts at column 3N + 2: 5, 8 and 11, which leaves valueOffset as the 14th.
void DataStageLevelReward::Describe(engine::TypeOf<DataStageLevelReward>& type) {
  type.Field("stageID", &DataStageLevelReward::stageID)
      .Field("productID", &DataStageLevelReward::productID)
      .Field("starNumber", &DataStageLevelReward::starNumber)
      .Field("unlockLevel", &DataStageLevelReward::unlockLevel)
      .Field("reward1", &DataStageLevelReward::reward1)
      .Field("reward1Amount", &DataStageLevelReward::reward1Amount)
      .Field("reward1UnlockTime", &DataStageLevelReward::reward1UnlockTime)
      .Field("reward2", &DataStageLevelReward::reward2)
      .Field("reward2Amount", &DataStageLevelReward::reward2Amount)
      .Field("reward2UnlockTime", &DataStageLevelReward::reward2UnlockTime)
      .Field("reward3", &DataStageLevelReward::reward3)
      .Field("reward3Amount", &DataStageLevelReward::reward3Amount)
      .Field("reward3UnlockTime", &DataStageLevelReward::reward3UnlockTime)
      .Field("valueOffset", &DataStageLevelReward::valueOffset);
}

// Here isActive comes right before defaultBuilt, the reverse of their order in the product rows,
// so columns can't be copied across from one to the other.
void DataStageUnlock::Describe(engine::TypeOf<DataStageUnlock>& type) {
  type.Field("stageID", &DataStageUnlock::stageID)
      .Field("order", &DataStageUnlock::order)
      .Field("name", &DataStageUnlock::name)
      .Field("globalUpgradeID", &DataStageUnlock::globalUpgradeID)
      .Field("unlockValue", &DataStageUnlock::unlockValue)
      .Field("unlockTime", &DataStageUnlock::unlockTime)
      .Field("productID", &DataStageUnlock::productID)
      .Field("affectsAllProducts", &DataStageUnlock::affectsAllProducts)
      .Field("isActive", &DataStageUnlock::isActive)
      .Field("defaultBuilt", &DataStageUnlock::defaultBuilt)
      .Field("unlockCost", &DataStageUnlock::unlockCost);
}

}  // namespace Data
