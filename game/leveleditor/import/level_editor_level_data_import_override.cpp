#include "game/leveleditor/import/level_editor_level_data_import_override.h"

#include "engine/types/describe.h"
#include "game/economy/current_level_properties_accessor.h"
#include "game/leveleditor/export/numbered_objects.h"
#include "ids/data_ids_global_upgrade_id.h"
#include "ids/data_ids_level_reward_id.h"

namespace LevelEditor {

using Unlock = Data::DataIdsGlobalUpgradeID;
using Reward = Data::DataIdsLevelRewardID;

void LevelEditorLevelDataImportOverride::Setup(const LevelEditorLevelData& level, const std::string& stageId) {
  productData.clear();
  levelRewards.clear();
  unlockData.clear();
  ForEachNumbered(level, [&](const LevelEditorPlaceableData& object, int number) {
    if (object.objectType == ObjectTypes::kStaffSpawn && number > 1) AddUnlock(Unlock::StaffAdd, number, stageId);
    if (object.objectType == ObjectTypes::kStation) AddStation(object, number, stageId);
    if (object.objectType == ObjectTypes::kCounter && IsBuiltFromTheStart(object) == false) {
      AddUnlock(Unlock::CounterAdd, number, stageId);
    }
  });
}

void LevelEditorLevelDataImportOverride::AddStation(const LevelEditorPlaceableData& station, int number,
                                                    const std::string& stageId) {
  const std::optional<std::string> productId = TextOf(station, Tags::kProductId);
  if (!productId) return;
  const int place = static_cast<int>(productData.size());
  Data::DataStageProduct& product = productData.emplace_back();
  product.stageID = stageId;
  product.productID = *productId;
  product.processTimeModifier = TimeModifierOfProduct(place);
  product.unlockTime = UnlockTimeOfProduct(place);

  if (!station.GetHasMetaData(Tags::kProcessors)) return;
  AddUnlock(Unlock::ProductSpeed, number, stageId, *productId);
  AddUnlock(Unlock::ValueBoost, number, stageId, *productId);
  AddLevelRewards(*productId, static_cast<int>(ProcessorsOf(station).size()), stageId);
}

// The last star makes all of them quicker; each before it brings the next.
void LevelEditorLevelDataImportOverride::AddLevelRewards(const std::string& productId, int processors,
                                                         const std::string& stageId) {
  for (int star = 1; star <= processors; ++star) {
    Data::DataStageLevelReward& reward = levelRewards.emplace_back();
    reward.stageID = stageId;
    reward.productID = productId;
    reward.starNumber = star;
    reward.unlockLevel = star * kLevelsBetweenStars;
    if (star < processors) {
      reward.SetLevelRewardInfos({{Reward::ProcessorAdd, 1}, {Reward::ValueBoost, 1}});
    } else {
      reward.SetLevelRewardInfos({{Reward::SpeedBoost, 0.5}});
    }
  }
}

void LevelEditorLevelDataImportOverride::AddUnlock(std::string_view upgradeId, int number, const std::string& stageId,
                                                   const std::string& productId) {
  Data::DataStageUnlock& unlock = unlockData.emplace_back();
  unlock.stageID = stageId;
  unlock.order = static_cast<int>(unlockData.size());
  unlock.name = NameOfUnlock(stageId, upgradeId, number);
  unlock.globalUpgradeID = upgradeId;
  unlock.unlockValue = 1;
  unlock.productID = productId;
}

void LevelEditorLevelDataImportOverride::WhenCreated() {
  Gameplay::Economy::CurrentLevelPropertiesAccessor::OverrideData(productData, levelRewards, unlockData);
}

void LevelEditorLevelDataImportOverride::Describe(engine::TypeOf<LevelEditorLevelDataImportOverride>& type) {
  type.Base<engine::Component>()
      .Field("productData", &LevelEditorLevelDataImportOverride::productData)
      .Field("levelRewards", &LevelEditorLevelDataImportOverride::levelRewards)
      .Field("unlockData", &LevelEditorLevelDataImportOverride::unlockData);
}
static const engine::Registered<LevelEditorLevelDataImportOverride> registered;

}  // namespace LevelEditor
