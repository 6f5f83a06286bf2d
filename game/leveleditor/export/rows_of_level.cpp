/*
 * Turns the objects of a drawn level into the product, reward and unlock rows of one stage, in a
 * single pass. The constructor appends to the struct's three vectors as it meets each object. The
 * sizes of those vectors supply the product's place and the unlock's order, so the sequence in
 * which objects are visited decides both numbers.
 */
#include "game/leveleditor/export/rows_of_level.h"

#include "game/leveleditor/export/row_rules.h"
#include "ids/data_ids_global_upgrade_id.h"

namespace LevelEditor {
namespace {

using Unlock = Data::DataIdsGlobalUpgradeID;

void AddProduct(RowsOfLevel& rows, const std::string& stageId, const std::string& productId) {
  // Read before the new row is added, so the first product asks for its modifier and unlock time
  // at level 0.
  const int place = static_cast<int>(rows.products.size());
  Data::DataStageProduct& product = rows.products.emplace_back();
  product.stageID = stageId;
  product.productID = productId;
  product.processTimeModifier = GetTimeModifierAtLevel(place);
  product.unlockTime = GetUnlockTimeAtLevel(place);
}

void AddLevelRewards(RowsOfLevel& rows, const std::string& stageId, const std::string& productId, int processors) {
  // Stars count from 1 up to and including `processors`; with none, no reward row is made.
  for (int star = 1; star <= processors; ++star) {
    Data::DataStageLevelReward& reward = rows.rewards.emplace_back();
    reward.stageID = stageId;
    reward.productID = productId;
    reward.starNumber = star;
    reward.unlockLevel = star * kRecurringUnlockLevel;
    reward.SetLevelRewardInfos(RewardsOfStar(star, processors));
  }
}

}  // namespace

RowsOfLevel::RowsOfLevel(const LevelEditorLevelData& level, const std::string& stageId) {
  ForEachNumbered(level, [&](const LevelEditorPlaceableData& object, int number) {
    const auto addUnlock = [&](std::string_view upgradeId, const std::string& productId = "") {
      Data::DataStageUnlock& unlock = unlocks.emplace_back();
      unlock.stageID = stageId;
      // Read after the row is added, so orders start at 1, across all kinds of unlock.
      unlock.order = static_cast<int>(unlocks.size());
      unlock.name = NameOfUnlock(stageId, upgradeId, number);
      unlock.globalUpgradeID = upgradeId;
      unlock.unlockValue = 1;
      unlock.productID = productId;
    };
    // The staff spawn numbered 1 gets no row.
    if (object.objectType == ObjectTypes::kStaffSpawn && number > 1) addUnlock(Unlock::StaffAdd);
    if (object.objectType == ObjectTypes::kCounter && IsBuiltFromTheStart(object) == false) {
      addUnlock(Unlock::CounterAdd);
    }
    const std::optional<std::string> productId = TextOf(object, Tags::kProductId);
    if (object.objectType != ObjectTypes::kStation || !productId) return;
    AddProduct(*this, stageId, *productId);
    // A station without this tag keeps its product row, but gets no speed, value or reward rows.
    if (!TextOf(object, Tags::kProcessors)) return;
    addUnlock(Unlock::ProductSpeed, *productId);
    addUnlock(Unlock::ValueBoost, *productId);
    AddLevelRewards(*this, stageId, *productId, static_cast<int>(ProcessorsOf(object).size()));
  });
}

}  // namespace LevelEditor
