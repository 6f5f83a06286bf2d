/*
 * Describes and registers the curve asset: the fields of its base first, then the id that serves
 * as its variant.
 */
#include "game/data/curves/data_asset_curve_type.h"

namespace Zorv::Data::Curves {

void DataAssetCurveType::Describe(engine::TypeOf<DataAssetCurveType>& type) {
  DataAssetSingleData::Describe(type);
  type.Field("id", &DataAssetCurveType::id);
}
static const engine::Registered<DataAssetCurveType> registered;

}  // namespace Zorv::Data::Curves
