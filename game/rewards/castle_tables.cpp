/*
 * Makes the table types of the castle and of rewards known to the engine, and holds the
 * construction order against the configurations. A row of the order passes if its building id
 * occurs there.
 */
#include "game/rewards/castle_tables.h"

#include <algorithm>

#include "game/data/store/data_rules.h"
#include "game/data/store/rows_of.h"

namespace Gameplay::Castle {

void DataAssetCastleConstructionOrder::CheckRow(const DataCastleConstructionOrder& row) const {
  const auto buildings = Zorv::Data::RowsOf<DataAssetCastleConfiguration>();
  // The ids are compared exactly. One match is enough, and several configurations of the same id
  // pass as well.
  Zorv::Data::Require(std::ranges::count(buildings, row.BuildingId(), &DataCastleConfiguration::buildingID) > 0,
                      "a building in the order has a configuration");
}

// The constructors of these objects do the registering as the program starts, so nothing needs to
// refer to them by name.
static const engine::Registered<DataAssetCastleConfiguration> configurations;
static const engine::Registered<DataAssetCastleConstructionOrder> constructionOrder;
static const engine::Registered<DataAssetGatedContentDisplayIds> gatedContentTexts;
static const engine::Registered<DataAssetCastleRewardControllerInitializer> controllerTemplates;
static const engine::Registered<DataAssetCastleRewardAlias> aliases;

}  // namespace Gameplay::Castle
