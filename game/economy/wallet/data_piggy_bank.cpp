/*
 * Names the piggy bank's numbers for the data store, and has each row checked before the bank
 * computes with it.
 */
#include "game/economy/wallet/data_piggy_bank.h"

#include "engine/types/describe.h"

namespace Data {

void DataPiggyBank::Describe(engine::TypeOf<DataPiggyBank>& type) {
  type.Field("startCap", &DataPiggyBank::startCap)
      .Field("capGrowthMultiplier", &DataPiggyBank::capGrowthMultiplier)
      .Field("firstPrefillValue", &DataPiggyBank::firstPrefillValue)
      .Field("otherPrefillValue", &DataPiggyBank::otherPrefillValue)
      .Field("adFillValue", &DataPiggyBank::adFillValue);
}

void DataAssetPiggyBank::CheckRow(const DataPiggyBank& bank) const {
  // A multiplier of -1.5 would make the capacity negative after every odd purchase. NaN fails both
  // comparisons as well.
  Zorv::Data::Require(bank.startCap >= 0 && bank.capGrowthMultiplier >= 0, "the capacity is never negative");
}
static const engine::Registered<DataAssetPiggyBank> registered;

}  // namespace Data
