/*
 * Gives the type system a name for each global number, so that code working from the description
 * can reach the fields without knowing the struct. It holds no values and does no checks of its
 * own.
 */
#include "game/economy/data/data_globals.h"

#include "engine/types/describe.h"

namespace Data {

void DataGlobals::Describe(engine::TypeOf<DataGlobals>& type) {
  // Each line ties a text name to a member pointer, and the pointer brings the field's type with
  // it, so int, float and double can be mixed freely. The names are plain strings: renaming a
  // member makes the compiler complain about the pointer but not about the text beside it. The
  // sequence need not follow the struct; busierMineBonus comes before cosmeticFeedMultiplier here
  // and after it there.
  type.Field("defaultHC", &DataGlobals::defaultHC)
      .Field("processTime", &DataGlobals::processTime)
      .Field("orderTime", &DataGlobals::orderTime)
      .Field("baseCustomerSpawnRate", &DataGlobals::baseCustomerSpawnRate)
      .Field("hcToSecondsConversionRate", &DataGlobals::hcToSecondsConversionRate)
      .Field("hcToSecondsConversionChallenge", &DataGlobals::hcToSecondsConversionChallenge)
      .Field("notificationCooldown", &DataGlobals::notificationCooldown)
      .Field("baseTipValue", &DataGlobals::baseTipValue)
      .Field("tipChance", &DataGlobals::tipChance)
      .Field("bigTipSecPerProbTick", &DataGlobals::bigTipSecPerProbTick)
      .Field("challengeFailResetCost", &DataGlobals::challengeFailResetCost)
      .Field("challengeResetCost", &DataGlobals::challengeResetCost)
      .Field("challengeResetTimer", &DataGlobals::challengeResetTimer)
      .Field("challengeBoosterCost", &DataGlobals::challengeBoosterCost)
      .Field("challengeBoosterScaling", &DataGlobals::challengeBoosterScaling)
      .Field("challengeTimeExtend", &DataGlobals::challengeTimeExtend)
      .Field("defaultEarningsPerSec", &DataGlobals::defaultEarningsPerSec)
      .Field("minOfflineSeconds", &DataGlobals::minOfflineSeconds)
      .Field("maxOfflineSeconds", &DataGlobals::maxOfflineSeconds)
      .Field("offlineTiltMultiplier", &DataGlobals::offlineTiltMultiplier)
      .Field("offlineAdMultiplier", &DataGlobals::offlineAdMultiplier)
      .Field("offlineHCMultiplier", &DataGlobals::offlineHCMultiplier)
      .Field("offlineHCCost", &DataGlobals::offlineHCCost)
      .Field("perfectMultiplier", &DataGlobals::perfectMultiplier)
      .Field("busierMineBonus", &DataGlobals::busierMineBonus)
      .Field("cosmeticFeedMultiplier", &DataGlobals::cosmeticFeedMultiplier)
      .Field("baseStaffSpeed", &DataGlobals::baseStaffSpeed)
      .Field("baseCustomerSpeed", &DataGlobals::baseCustomerSpeed)
      .Field("minesMax", &DataGlobals::minesMax)
      .Field("stageRewardPackCap", &DataGlobals::stageRewardPackCap);
}

}  // namespace Data
