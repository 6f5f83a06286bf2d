/*
 * Describes and checks the two tables behind a run, one row of globals and a list of rocks, and
 * answers questions about them. The Describe methods tie column names to fields, and the Check
 * methods hold the ranges that the rows must keep. The getters of CCMinigameDataAccessor go
 * through GlobalsData or ResourceData on each call and keep no copy here. Both of those
 * dereference what the store returns, so the tables have to be there before a getter is called.
 */
#include "game/cavern/data/cc_minigame_data_accessor.h"

#include "engine/types/describe.h"
#include "game/data/store/data_accessor.h"
#include "game/data/store/data_rules.h"

namespace Data::Events::CrystalCavern {

using Zorv::Data::Require;

void DataCCMiniGameGlobals::Describe(engine::TypeOf<DataCCMiniGameGlobals>& type) {
  type.Field("trapBombValue", &DataCCMiniGameGlobals::trapBombValue)
      .Field("powerupFuelValue", &DataCCMiniGameGlobals::powerupFuelValue)
      .Field("obstacleHCCost", &DataCCMiniGameGlobals::obstacleHCCost)
      .Field("hcRockValue", &DataCCMiniGameGlobals::hcRockValue)
      .Field("satRockValue", &DataCCMiniGameGlobals::satRockValue)
      .Field("satsAWeek", &DataCCMiniGameGlobals::satsAWeek);
}

void DataAssetCCMiniGameGlobals::CheckRow(const DataCCMiniGameGlobals& globals) const {
  Require(globals.trapBombValue >= 0 && globals.powerupFuelValue >= 0, "a bomb takes time, and fuel gives some");
  // Fractions below 1 are refused as well, though the field is a double.
  Require(globals.obstacleHCCost >= 1, "opening a gate costs at least a gem");
  Require(globals.hcRockValue >= 0 && globals.satRockValue >= 0, "a find is worth no less than nothing");
}
static const engine::Registered<DataAssetCCMiniGameGlobals> registeredGlobals;

void DataCCMiniGameResources::Describe(engine::TypeOf<DataCCMiniGameResources>& type) {
  type.Field("eSCGemID", &DataCCMiniGameResources::eSCGemID)
      .Field("rockHP", &DataCCMiniGameResources::rockHP)
      .Field("eSCValue", &DataCCMiniGameResources::eSCValue)
      .Field("eXPValue", &DataCCMiniGameResources::eXPValue)
      .Field("mapPercent", &DataCCMiniGameResources::mapPercent);
}

void DataAssetCCMiniGameResources::CheckRow(const DataCCMiniGameResources& rock) const {
  // Zero is refused here, while the payouts below may be zero: a rock may be worth nothing, but it
  // must have something to wear down.
  Require(rock.rockHP > 0, "a rock has hit points");
  Require(rock.eSCValue >= 0 && rock.eXPValue >= 0, "a rock pays no less than nothing");
  // A fraction, not a percentage: 0.25 is a quarter of the cells, and 25 would be refused.
  Require(rock.mapPercent >= 0 && rock.mapPercent <= 1, "mapPercent is a share of the cave");
}

// Level 0 takes the cells that the shares leave over, so at least its row has to exist.
void DataAssetCCMiniGameResources::CheckTable() const { Require(!OriginalData().empty(), "the cave has some rock"); }
static const engine::Registered<DataAssetCCMiniGameResources> registeredResources;

}  // namespace Data::Events::CrystalCavern

namespace Events::CrystalCavern {

using namespace ::Data::Events::CrystalCavern;
using Zorv::Data::DataAccessor;

// Level 0 is the first row. A negative level becomes a huge index in the cast, so at() rejects it
// just as it does one past the end.
static const DataCCMiniGameResources& Rock(int level) {
  return CCMinigameDataAccessor::ResourceData().Data().at(static_cast<std::size_t>(level));
}

const DataAssetCCMiniGameGlobals& CCMinigameDataAccessor::GlobalsData() {
  return *DataAccessor::GetData<DataAssetCCMiniGameGlobals>();
}
const DataAssetCCMiniGameResources& CCMinigameDataAccessor::ResourceData() {
  return *DataAccessor::GetData<DataAssetCCMiniGameResources>();
}

int CCMinigameDataAccessor::GetHcRockValue() { return GlobalsData().Data().hcRockValue; }
int CCMinigameDataAccessor::GetSatRockValue() { return GlobalsData().Data().satRockValue; }
int CCMinigameDataAccessor::SatsAWeek() { return GlobalsData().Data().satsAWeek; }
double CCMinigameDataAccessor::GetTrapBombValue() { return GlobalsData().Data().trapBombValue; }
double CCMinigameDataAccessor::GetPowerupFuelValue() { return GlobalsData().Data().powerupFuelValue; }
double CCMinigameDataAccessor::GetObstacleHcCost() { return GlobalsData().Data().obstacleHCCost; }

// Valid levels run from 0 to one less than this: with 4 rows, 0 to 3.
int CCMinigameDataAccessor::GetRockLevelCount() { return static_cast<int>(ResourceData().Data().size()); }
double CCMinigameDataAccessor::GetRockScForLevel(int level) { return Rock(level).eSCValue; }
double CCMinigameDataAccessor::GetRockXpForLevel(int level) { return Rock(level).eXPValue; }
double CCMinigameDataAccessor::GetRockHpForLevel(int level) { return Rock(level).rockHP; }
// A share between 0 and 1, as CheckRow demands.
float CCMinigameDataAccessor::GetRockMapPercent(int level) { return Rock(level).mapPercent; }

}  // namespace Events::CrystalCavern
