// A curve in a file of its own:  DataAccessor::GetData<DataAssetCurveType>(id).Data().GetValue(level)
#pragma once

#include "game/data/curves/data_curve_type.h"
#include "game/data/store/data_asset_single_data.h"

namespace Zorv::Data::Curves {

class DataAssetCurveType : public DataAssetSingleData<DataCurveType> {
 public:
  std::string Variant() const override { return id; }

  static void Describe(engine::TypeOf<DataAssetCurveType>& type);

 private:
  std::string id;
};

}  // namespace Zorv::Data::Curves
