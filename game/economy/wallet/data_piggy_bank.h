// The numbers of the piggy bank, in gems.
#pragma once

#include "game/data/store/data_asset_single_data.h"

namespace Data {

struct DataPiggyBank {
  double startCap = 0;
  double capGrowthMultiplier = 1;  // With each purchase.
  double firstPrefillValue = 0;
  double otherPrefillValue = 0;
  double adFillValue = 0;

  static void Describe(engine::TypeOf<DataPiggyBank>& type);
};

class DataAssetPiggyBank : public Zorv::Data::DataAssetSingleData<DataPiggyBank> {
  void CheckRow(const DataPiggyBank& bank) const override;
};

}  // namespace Data
