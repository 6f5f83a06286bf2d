/*
 * Pairs column names with the members of three plain row structs, so that the engine's type
 * description knows them. The functions share no state and can run in any order.
 */
#include "game/leveleditor/export/sheet_rows.h"

#include "engine/types/describe.h"

namespace LevelEditor {

using engine::TypeOf;

// A member that is added to the struct stays unknown to the description until it gets a `Field`
// here.
void LevelEditorProductStageData::Describe(TypeOf<LevelEditorProductStageData>& type) {
  using Self = LevelEditorProductStageData;
  // The names are plain strings: renaming a member breaks the pointer at compile time, but leaves
  // the column's name as it was.
  type.Field("stageID", &Self::stageID)
      .Field("productID", &Self::productID)
      .Field("defaultBuilt", &Self::defaultBuilt)
      .Field("isActive", &Self::isActive)
      .Field("productLevelOffset", &Self::productLevelOffset)
      .Field("costModifier", &Self::costModifier)
      .Field("processTimeModifier", &Self::processTimeModifier)
      .Field("unlockTime", &Self::unlockTime);
}

void LevelEditorRewardStageData::Describe(TypeOf<LevelEditorRewardStageData>& type) {
  using Self = LevelEditorRewardStageData;
  // Rewards are flat groups of three fields, not a list, so one more reward takes three more
  // members and three more lines here.
  type.Field("stageID", &Self::stageID)
      .Field("productID", &Self::productID)
      .Field("starNumber", &Self::starNumber)
      .Field("unlockLevel", &Self::unlockLevel)
      .Field("reward1", &Self::reward1)
      .Field("reward1Amount", &Self::reward1Amount)
      .Field("reward1UnlockTime", &Self::reward1UnlockTime)
      .Field("reward2", &Self::reward2)
      .Field("reward2Amount", &Self::reward2Amount)
      .Field("reward2UnlockTime", &Self::reward2UnlockTime)
      .Field("reward3", &Self::reward3)
      .Field("reward3Amount", &Self::reward3Amount)
      .Field("reward3UnlockTime", &Self::reward3UnlockTime);
}

void LevelEditorUnlockStageData::Describe(TypeOf<LevelEditorUnlockStageData>& type) {
  using Self = LevelEditorUnlockStageData;
  // `stage` is a number and `stageID` a string; they are separate columns.
  type.Field("stage", &Self::stage)
      .Field("order", &Self::order)
      .Field("name", &Self::name)
      .Field("defaultBuilt", &Self::defaultBuilt)
      .Field("isActive", &Self::isActive)
      .Field("stageID", &Self::stageID)
      .Field("globalUpgradeID", &Self::globalUpgradeID)
      .Field("productID", &Self::productID)
      .Field("affectsAllProducts", &Self::affectsAllProducts)
      .Field("unlockValue", &Self::unlockValue)
      .Field("unlockCost", &Self::unlockCost);
}

}  // namespace LevelEditor
