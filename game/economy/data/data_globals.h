// The numbers that hold in every stage. assets/data/floor/Globals.asset tells what each one does.
#pragma once

#include "engine/types/type_of.h"

namespace Data {

// Every number starts at zero, so a default-made object has definite contents instead of
// leftovers. A new field needs its initialiser here and a line of its own in Describe, or the type
// description will not include it.
struct DataGlobals {
  int defaultHC = 0;
  double processTime = 0;
  double orderTime = 0;
  float baseCustomerSpawnRate = 0;
  double hcToSecondsConversionRate = 0;
  double hcToSecondsConversionChallenge = 0;
  double notificationCooldown = 0;
  float baseTipValue = 0;
  float tipChance = 0;
  float bigTipSecPerProbTick = 0;
  int challengeFailResetCost = 0;
  int challengeResetCost = 0;
  float challengeResetTimer = 0;
  int challengeBoosterCost = 0;
  float challengeBoosterScaling = 0;
  int challengeTimeExtend = 0;
  float defaultEarningsPerSec = 0;
  float minOfflineSeconds = 0;
  float maxOfflineSeconds = 0;
  float offlineTiltMultiplier = 0;
  float offlineAdMultiplier = 0;
  float offlineHCMultiplier = 0;
  float offlineHCCost = 0;
  float perfectMultiplier = 0;
  float cosmeticFeedMultiplier = 0;
  double busierMineBonus = 0;
  float baseStaffSpeed = 0;
  float baseCustomerSpeed = 0;
  int minesMax = 0;
  int stageRewardPackCap = 0;

  // Static, because it describes the type and needs no object; the fields are handed over as
  // member pointers.
  static void Describe(engine::TypeOf<DataGlobals>& type);
};

}  // namespace Data
