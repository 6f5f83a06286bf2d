// The numbers of a run through the crystal cavern: what rocks are made of, and what bombs, fuel and finds count for.
#pragma once

#include <string>

#include "game/data/store/data_asset_game_entity.h"
#include "game/data/store/data_asset_single_data.h"

namespace Data::Events::CrystalCavern {

struct DataCCMiniGameGlobals {
  float trapBombValue = 0;     // Seconds that a bomb costs whom it hits.
  float powerupFuelValue = 0;  // Seconds that a canister adds.
  double obstacleHCCost = 0;   // Of opening a gate.
  int hcRockValue = 0;
  int satRockValue = 0;
  int satsAWeek = 0;  // Found ones. Then there are gems in their place.

  static void Describe(engine::TypeOf<DataCCMiniGameGlobals>& type);
};

class DataAssetCCMiniGameGlobals : public Zorv::Data::DataAssetSingleData<DataCCMiniGameGlobals> {
  void CheckRow(const DataCCMiniGameGlobals& globals) const override;
};

// The row's place in the table is the rock's level.
struct DataCCMiniGameResources : Zorv::Data::DataGameEntity {
  std::string GetItemId() const override { return eSCGemID; }

  std::string eSCGemID;
  double rockHP = 0;
  double eSCValue = 0;
  double eXPValue = 0;
  float mapPercent = 0;  // The share of all cells that get this level; what is left over gets level 0.

  static void Describe(engine::TypeOf<DataCCMiniGameResources>& type);
};

class DataAssetCCMiniGameResources : public Zorv::Data::DataAssetGameEntity<DataCCMiniGameResources> {
  void CheckRow(const DataCCMiniGameResources& rock) const override;
  void CheckTable() const override;
};

}  // namespace Data::Events::CrystalCavern

namespace Events::CrystalCavern {

// A level beyond the table is an error.
class CCMinigameDataAccessor {
 public:
  static const ::Data::Events::CrystalCavern::DataAssetCCMiniGameGlobals& GlobalsData();
  static const ::Data::Events::CrystalCavern::DataAssetCCMiniGameResources& ResourceData();

  static int GetHcRockValue();
  static int GetSatRockValue();
  static int SatsAWeek();
  static double GetTrapBombValue();
  static double GetPowerupFuelValue();
  static double GetObstacleHcCost();

  static int GetRockLevelCount();
  static double GetRockScForLevel(int level);
  static double GetRockXpForLevel(int level);
  static double GetRockHpForLevel(int level);
  static float GetRockMapPercent(int level);
};

}  // namespace Events::CrystalCavern
