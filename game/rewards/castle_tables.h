// The tables of the castle and of rewards.
#pragma once

#include "game/data/store/data_asset.h"
#include "game/rewards/castle_rows.h"
#include "game/rewards/reward_aliases.h"

namespace Gameplay::Castle {

// A table needs a type of its own even if it adds nothing, since RowsOf picks the table by type.
struct DataAssetCastleConfiguration : Zorv::Data::DataAsset<DataCastleConfiguration> {};
class DataAssetCastleConstructionOrder : public Zorv::Data::DataAsset<DataCastleConstructionOrder> {
  void CheckRow(const DataCastleConstructionOrder& row) const override;
};
struct DataAssetGatedContentDisplayIds : Zorv::Data::DataAsset<DataGatedContentDisplayIds> {};

// Assets state this name as their $type, as the dispatcher's test does, so renaming the struct
// means changing them too.
struct DataAssetCastleRewardControllerInitializer : Zorv::Data::DataAsset<DataCastleRewardControllerInitializer> {};
struct DataAssetCastleRewardAlias : Zorv::Data::DataAsset<DataCastleRewardAlias> {};

}  // namespace Gameplay::Castle
