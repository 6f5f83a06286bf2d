// The tables of goals and their rewards.
#pragma once

#include "game/data/store/data_asset.h"
#include "game/data/store/data_asset_single_data.h"
#include "game/goals/goal_rows.h"

namespace Gameplay::Goals {

// CheckRow sees one row at a time, so its rules can't compare rows with each other.
class DataAssetGoalSelectionOption : public Zorv::Data::DataAsset<DataGoalSelectionOption> {
  void CheckRow(const DataGoalSelectionOption& option) const override;
};
// The two sequences derive from DataAssetSingleData, unlike the option, alias and display tables,
// and add no check of their own here.
struct DataAssetGoalSequence : Zorv::Data::DataAssetSingleData<DataGoalSequence> {};
struct DataAssetGoalAlias : Zorv::Data::DataAsset<DataGoalAlias> {};
struct DataAssetGoalDisplayInfo : Zorv::Data::DataAsset<DataGoalDisplayInfo> {};
struct DataAssetGoalRewardSelectionOption : Zorv::Data::DataAsset<DataGoalRewardSelectionOption> {};
struct DataAssetGoalRewardSequence : Zorv::Data::DataAssetSingleData<DataGoalRewardSequence> {};

}  // namespace Gameplay::Goals
