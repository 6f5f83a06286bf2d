// The numbers of the crystal cavern event: its fuel, and what its wallets start with.
#pragma once

#include "game/data/store/data_asset_single_data.h"

namespace Data::Events::CrystalCavern {

struct DataCCEventGlobals {
  int fuelDefault = 0;
  int fuelSoftCap = 0;  // Regeneration stops there; gifts and purchases may go beyond.
  int fuelHCCost = 0;   // Of going on with a run whose time is up.
  int fuelRegenSeconds = 0;
  int eSCDefault = 0;
  double eXPDefault = 0;

  static void Describe(engine::TypeOf<DataCCEventGlobals>& type);
};

class DataAssetCCEventGlobals : public Zorv::Data::DataAssetSingleData<DataCCEventGlobals> {
  void CheckRow(const DataCCEventGlobals& globals) const override;
};

}  // namespace Data::Events::CrystalCavern

namespace Events::CrystalCavern {

class CCEventDataAccessor {
 public:
  static const ::Data::Events::CrystalCavern::DataCCEventGlobals& EventGlobals();

  static int DefaultFuel() { return EventGlobals().fuelDefault; }
  static int FuelSoftCap() { return EventGlobals().fuelSoftCap; }
  static int FuelHCCost() { return EventGlobals().fuelHCCost; }
  static int FuelRecoverySeconds() { return EventGlobals().fuelRegenSeconds; }
  static double DefaultEventCurrency() { return EventGlobals().eSCDefault; }
  static double DefaultEventXp() { return EventGlobals().eXPDefault; }
};

}  // namespace Events::CrystalCavern
