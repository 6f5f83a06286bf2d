/*
 * Loads and serves the cavern event's starting numbers. The table's fields are described by name,
 * its single row is held to the bounds in CheckRow, and EventGlobals hands out a reference which
 * the header's small getters read from on each call.
 */
#include "game/cavern/cc_event_data_accessor.h"

#include "engine/types/describe.h"
#include "game/data/store/data_accessor.h"
#include "game/data/store/data_rules.h"

namespace Data::Events::CrystalCavern {

void DataCCEventGlobals::Describe(engine::TypeOf<DataCCEventGlobals>& type) {
  type.Field("fuelDefault", &DataCCEventGlobals::fuelDefault)
      .Field("fuelSoftCap", &DataCCEventGlobals::fuelSoftCap)
      .Field("fuelHCCost", &DataCCEventGlobals::fuelHCCost)
      .Field("fuelRegenSeconds", &DataCCEventGlobals::fuelRegenSeconds)
      .Field("eSCDefault", &DataCCEventGlobals::eSCDefault)
      .Field("eXPDefault", &DataCCEventGlobals::eXPDefault);
}

void DataAssetCCEventGlobals::CheckRow(const DataCCEventGlobals& globals) const {
  using Zorv::Data::Require;
  // A default of 0 passes, but a cap of 0 doesn't: the tank counts as full at current >= cap, so
  // it would never regenerate.
  Require(globals.fuelDefault >= 0 && globals.fuelSoftCap >= 1, "the tank holds some fuel");
  Require(globals.fuelRegenSeconds >= 1, "fuel takes time to come back");
  Require(globals.fuelHCCost >= 1, "going on has a price");
  Require(globals.eSCDefault >= 0 && globals.eXPDefault >= 0, "a wallet starts with no less than nothing");
}
static const engine::Registered<DataAssetCCEventGlobals> registered;

}  // namespace Data::Events::CrystalCavern

namespace Events::CrystalCavern {

const ::Data::Events::CrystalCavern::DataCCEventGlobals& CCEventDataAccessor::EventGlobals() {
  using namespace ::Data::Events::CrystalCavern;
  // A game without the event's table has a tank for nothing.
  static const DataCCEventGlobals none;
  const auto* table = Zorv::Data::DataAccessor::GetData<DataAssetCCEventGlobals>();
  // Both sides outlive the call, which returning a reference needs. The fallback is all zeros.
  return table ? table->Data() : none;
}

}  // namespace Events::CrystalCavern
