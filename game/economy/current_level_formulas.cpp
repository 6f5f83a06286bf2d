// What products sell for, how long they take, and what everything costs. Nothing is cached.
// A formula's numbers are floats, and so is their product with a level; all else is double.
#include <algorithm>
#include <cmath>
#include <limits>

#include "engine/base/log.h"
#include "engine/math/scalar.h"
#include "game/economy/boosts/profit_boosts.h"
#include "game/economy/boosts/temporary_item_handlers.h"
#include "game/economy/current_level_properties_accessor.h"
#include "game/economy/data/stage_tables.h"
#include "game/economy/global_buff_manager.h"
#include "game/economy/income/sales.h"
#include "game/economy/place/stage_manager.h"
#include "game/economy/place/stage_rules.h"
#include "game/economy/upgrades/unlock_manager.h"
#include "game/economy/upgrades/upgrade_manager.h"
#include "game/framework/numbers/significant_digits.h"
#include "ids/data_ids_global_upgrade_id.h"
#include "ids/data_ids_level_reward_id.h"
#include "ids/data_ids_stage_id.h"

namespace Gameplay::Economy {
namespace {

using namespace ::Data;
using Accessor = CurrentLevelPropertiesAccessor;
using engine::RoundHalfEven;
using Stages::StageManager;

// No row's level lies above it, so every reward counts as reached.
constexpr int kAnyLevel = std::numeric_limits<int>::max();

// The product is made in float and widened afterwards. Made in double, it could differ in the last
// digits, and rounding up can turn that into a whole coin.
double Times(float factor, int level) { return factor * static_cast<float>(level); }

// Calls `take` with the amount of each reward of that kind that the level has reached.
void ForEachReached(const Accessor::LevelRewards& rows, int level, std::string_view rewardId, auto take) {
  for (const DataStageLevelReward* row : rows) {
    if (row->unlockLevel > level) continue;
    for (const Stages::LevelRewardInfo& reward : row->LevelRewardInfos()) {
      if (reward.rewardId == rewardId) take(reward.rewardAmount);
    }
  }
}

// On the first two curves the modifier scales the whole value, on the others only the slope: a
// base of 10, an r of 2, level 5 and a modifier of 3 give 10 + 3 * 10 = 40.
double ValueOnCurve(const UpgradeFormula& curve, int level, double modifier) {
  switch (curve.curveType) {
    case UpgradeFormula::kExp:
      return std::exp(Times(curve.r, level)) * curve.baseCost * modifier;
    case UpgradeFormula::kPow:
      return std::pow(level, curve.r) * curve.baseCost * modifier;
    default:
      return curve.baseCost + modifier * Times(curve.r, level);
  }
}

// The three named curves take the discount before rounding up, so their prices are whole; the
// default takes it afterwards and can leave a fraction. With a base of 7, a modifier of 1 and a
// discount factor of 0.9, level 1 costs 7 on the exponential curve and 6.3 on the default one. The
// exponential curve counts from level - 1, so that level 1 costs just the base.
double CostOnCurve(const UpgradeFormula& curve, int level, double modifier, double discount) {
  switch (curve.curveType) {
    case UpgradeFormula::kLinear:
      return std::ceil(modifier * Times(curve.baseCost, level) * curve.r * discount);
    case UpgradeFormula::kPow:
      return std::ceil(std::pow(level, curve.r) * curve.baseCost * modifier * discount);
    case UpgradeFormula::kExp:
      return std::ceil(std::exp(Times(curve.r, level - 1)) * curve.baseCost * modifier * discount);
    default:
      return std::ceil(std::pow(level, curve.r) * curve.baseCost * modifier) * discount;
  }
}

// Unlike SignificantDigits, it rounds halves to even.
double RoundToTwoDigits(double value) {
  // For 1250 the logarithm is cut to 3, the step is 100, and 12.5 steps become 12, so the result
  // is 1200. The value must be above 0 to have a logarithm.
  const double step = std::pow(10, std::trunc(std::log10(value)) - 1);
  return step * RoundHalfEven(value / step);
}

}  // namespace

double Accessor::ApplyMineCostScaling(double inputValue, int mineLevel) {
  const DataMineCostScaling& scaling = MineCostScalingDataAsset().Data();
  const int threshold = scaling.growthThreshold;
  if (mineLevel + 1 <= threshold) return std::pow(mineLevel + 1, scaling.power) * inputValue;
  const double atThreshold = std::pow(threshold, scaling.power) * inputValue;
  return atThreshold + std::log(mineLevel - threshold + 2) * scaling.scalingFactor * atThreshold;
}

// Prices and first coins go through here alike, so that these still buy the first generator.
double Accessor::ScaledToMine(double inputValue) {
  const int mine = StageManager::CurrentMine();
  const double scaled = ApplyMineCostScaling(inputValue, mine);
  if (mine == 0 || IsVisiting()) return scaled;  // A challenge's stage is none of the mine's.
  // A stage without an entry gives null here and keeps the mine's scaling alone.
  const double* ofStage = MineCostScalingDataAsset().Data().stageFactors.TryGetValue(CurrentStageId());
  return ofStage ? scaled * *ofStage : scaled;
}

double Accessor::GetStageStartingSoftCurrency() {
  const double coins = StageConfigurationsDataAsset().GetFirstDataForItem(CurrentStageId()).defaultSC;
  return std::round(UsesMineCostScaling() ? ScaledToMine(coins) : coins * StageManager::GetMineDepthCostMultiplier());
}

double Accessor::GetBaseProductValue(int id, int level) {
  const Products& products = productData();
  if (products.empty()) {
    engine::Log::Error("No product data available.");
    return 0;
  }
  // An index out of range gets the nearest product. The empty list has to leave first, as the
  // upper bound would be -1, below the lower one.
  id = std::clamp(id, 0, static_cast<int>(products.size()) - 1);
  int valueOffset = 0;
  for (const DataStageLevelReward* row : RewardsOfProduct(id)) {
    // A later row replaces the offset and doesn't add to it, so the rows must be in rising order
    // of level. Offsets of 3 at level 10 and 8 at level 25 give 8 at level 30.
    if (row->unlockLevel <= level) valueOffset = row->valueOffset;
  }
  const DataStageProduct& product = *products[id];
  const UpgradeFormula& curve = UpgradeValueFormulaDataAsset().Data().GetFormulaForStage(product.stageID);
  // Without offsets, level 1 reads the curve at 0.
  return RoundHalfEven(
      ValueOnCurve(curve, level + valueOffset + product.productValueOffset - 1, product.valueModifier));
}

double Accessor::GetProductValue(int id, int level) {
  if (id >= GetCurrentStageProductCount()) return 0;  // The last floor is asked once more while the next one loads.
  // The comparison comes before the multipliers, so the added 1 grows with them: if levels 4 and 5
  // both round to 7, level 5 counts as 8 times the multipliers.
  double value = GetBaseProductValue(id, level);
  // A level that rounding would leave where the one below is.
  if (std::abs(value - GetBaseProductValue(id, level - 1)) < 0.01f) value += 1;
  return RoundHalfEven(value * GetProductValueMultiplier(id, level) * productData().at(id)->valueModifier *
                       StageRules::Of(id, &StageRules::Factors::value));
}

double Accessor::GetProductValueMultiplier(int id, int level) {
  double multiplier = UnlockManager::GetUpgradeValue(DataIdsGlobalUpgradeID::ValueBoost, GetProductForId(id));
  // An amount is a bonus on top of 1, and the sum is cut to a whole factor: 1 doubles the value,
  // 1.5 doubles it too, and 0.5 changes nothing.
  ForEachReached(RewardsOfProduct(id), level, DataIdsLevelRewardID::ValueBoost,
                 [&](double amount) { multiplier *= std::trunc(amount + 1); });
  return multiplier * UnlockManager::BusierMineFactor() * GlobalBuffManager::GetBuff(BuffID::BuffAllProfit, true);
}

double Accessor::GetProductUpgradeCost(int id, int level) {
  const Products& products = productData();
  // A product that doesn't exist costs more than anybody can have, so a comparison with the
  // player's coins fails by itself.
  if (id >= std::ssize(products)) return std::numeric_limits<double>::infinity();
  const DataStageProduct& product = *products.at(id);
  const UpgradeFormula& curve = UpgradeCostFormulaDataAsset().Data().GetFormulaForStage(product.stageID);
  const double cost = CostOnCurve(curve, level + product.productCostOffset, product.costModifier,
                                  TemporaryItemUpgradeDiscountHandler::GetDiscount(id));
  const double costHere =
      UsesMineCostScaling() ? ScaledToMine(cost) : std::ceil(cost * StageManager::GetMineDepthCostMultiplier());
  // Rounding comes after the last factor, which would otherwise bring further digits back: 123456
  // becomes 123000.
  return Zorv::Helper::SignificantDigits::Round(costHere * StageRules::Of(id, &StageRules::Factors::cost), 3);
}

// Each step is priced by the level it starts from. The sum stops at the highest level: asked for
// 10 levels with 3 left, it gives the price of 3, and with none left 0.
double Accessor::GetProductUpgradesCost(int id, int startLevel, int numberOfLevels) {
  double sum = 0;
  for (int step = 0; step < numberOfLevels && !GetIsMaxLevel(id, startLevel + step); ++step) {
    sum += GetProductUpgradeCost(id, startLevel + step);
  }
  return RoundHalfEven(sum);
}

int Accessor::GetMaxLevel(int id) {
  const LevelRewards& rows = RewardsOfProduct(id);
  // The last row is taken for the highest level, which again needs rows in rising order.
  if (!rows.empty()) return rows.back()->unlockLevel;
  engine::Log::Error("The product " + GetProductForId(id) + " has no level rewards in " + CurrentStageId() + ".");
  return 0;
}

double Accessor::GetBaseProductProcessTime(int id) {
  return DefaultProcessTime() * productData().at(id)->processTimeModifier;
}

double Accessor::GetProductProcessTime(int id, int level) {
  const Products& products = productData();
  if (id >= std::ssize(products)) return 1;
  // Each factor is a share of the time, so a smaller one means faster work. If 2 seconds meet 0.5
  // from the rewards and 0.8 from a boost, and the rest are 1, an item takes 0.8 seconds.
  return GetBaseProductProcessTime(id) *
         UnlockManager::GetUpgradeValue(DataIdsGlobalUpgradeID::ProductSpeed, products.at(id)->productID) *
         GetProductSpeedMultiplier(id, level) * TemporaryItemSpeedBoostHandler::GetSpeedBoost(id) *
         StageRules::Of(id, &StageRules::Factors::time);
}

double Accessor::GetProductSpeedMultiplier(int id, int level) {
  double multiplier = 1;
  // These amounts multiply as they are, without the 1 that value rewards add: two of 0.5 leave a
  // quarter of the time.
  ForEachReached(RewardsOfProduct(id), level, DataIdsLevelRewardID::SpeedBoost,
                 [&](double amount) { multiplier *= amount; });
  return multiplier;
}

int Accessor::GetProductSpawnerCount(int id, int level) {
  // The first spawner comes with level 1 and needs no reward; the rewards add to it.
  int count = level > 0 ? 1 : 0;
  ForEachReached(RewardsOfProduct(id), level, DataIdsLevelRewardID::ProcessorAdd,
                 [&](double amount) { count += engine::TruncateToInt(amount); });
  return count;
}

int Accessor::GetProductMaxSpawnerCount(int id) { return GetProductSpawnerCount(id, kAnyLevel); }

double Accessor::GetProductSpawnerUnlockTime(int id, int spawnerIndex) {
  if (spawnerIndex < 1) return productData().at(id)->unlockTime;
  // Counts up until the reward that brings this spawner is found. With rewards of 1 and then 2,
  // the count goes 1, 2, 4: index 1 belongs to the first reward, and 2 and 3 to the second. An
  // index beyond them all gets 0.
  int count = 1;
  for (const DataStageLevelReward* row : RewardsOfProduct(id)) {
    for (const Stages::LevelRewardInfo& reward : row->LevelRewardInfos()) {
      if (reward.rewardId != DataIdsLevelRewardID::ProcessorAdd) continue;
      count += engine::TruncateToInt(reward.rewardAmount);
      if (count > spawnerIndex) return reward.rewardUnlockTime;
    }
  }
  return 0;
}

int Accessor::GetLevelRewardThreshold(int id, int index) {
  const LevelRewards& rows = RewardsOfProduct(id);
  return index >= 0 && index < std::ssize(rows) ? rows[index]->unlockLevel : 0;
}

int Accessor::GetProductNextRewardThreshold(int id, int level) {
  for (const DataStageLevelReward* row : RewardsOfProduct(id)) {
    // A threshold just reached no longer counts as the next: with rows at 10 and 25, level 10
    // gives 25. From the last one on, the answer stays the highest level.
    if (row->unlockLevel > level) return row->unlockLevel;
  }
  return GetMaxLevel(id);
}

int Accessor::GetLevelRewardCount(int id) { return static_cast<int>(RewardsOfProduct(id).size()); }

int Accessor::GetUnlockedLevelRewardCount(int id, int level) {
  const auto isReached = [level](const DataStageLevelReward* row) { return row->unlockLevel <= level; };
  return static_cast<int>(std::ranges::count_if(RewardsOfProduct(id), isReached));
}

const DataStageLevelReward* Accessor::GetLevelReward(int id, int level) {
  const std::string& productId = GetProductForId(id);
  // The list holds rows of several products, so the product is compared as well. Only a row at
  // exactly this level counts; for the levels between, the caller gets null.
  for (const DataStageLevelReward* row : levelRewards()) {
    if (row->unlockLevel == level && row->productID == productId) return row;
  }
  return nullptr;
}

// One worker makes each bought product once in turn, so the values and the times are summed before
// dividing. The time begins at 1, which keeps the divisor above 0 and gives 0 when nothing is
// bought. Values of 10 and 30 in 2 and 5 seconds give 40 / 8 = 5.
double Accessor::GetOneWorkersEarningsPerSecond(bool useMultipliedValue) {
  double value = 0;
  double seconds = 1;
  for (int id = 0, count = GetCurrentStageProductCount(); id < count; ++id) {
    const int level = UpgradeManager::GetProductUpgradeLevel(id);
    if (level < 1) continue;
    value += useMultipliedValue ? GetProductValue(id, level) : GetBaseProductValue(id, level);
    seconds += GetProductProcessTime(id, level);
  }
  return value / seconds;
}

double Accessor::GetAverageEarningsPerSecond(bool useMultipliedValue) {
  // Nobody shall have to begin a boost before he collects, and one may end while a screen shows what it pays.
  const double boost = useMultipliedValue ? ProfitOfTimedBoosts() : 1;
  // The product values already contain the timed boosts, so these are divided out again. With a
  // boost of 2 and 3 hands at work, 20 for one worker becomes 30.
  return GetOneWorkersEarningsPerSecond(useMultipliedValue) / boost * Sales::HandsAtWork();
}

double Accessor::GetSoftCurrencyPurchaseCost(double scValue) {
  // The price is first turned into whole seconds of earning: 100 coins at 8 per second are 12.5
  // and count as 13. Only the seconds are rounded, not the result. While nothing is earned, a
  // price above 0 comes out infinite.
  return std::ceil(scValue / GetAverageEarningsPerSecond(true)) / SecondsPerHCConversionRate();
}

double Accessor::GetUnlockValue(int index) {
  const DataStageUnlock& unlock = GetUnlockData(index);
  // A value boost stands in the table as a bonus, so 0.5 becomes the factor 1.5; other upgrades
  // are given as they stand.
  return unlock.unlockValue + (unlock.globalUpgradeID == DataIdsGlobalUpgradeID::ValueBoost ? 1 : 0);
}

// For product speed, a share of 0.8 is shown as 1.25.
double Accessor::GetUnlockReadableValue(int index) {
  const DataStageUnlock& unlock = GetUnlockData(index);
  // Its value is a share of the time, and the player is told of speed.
  if (unlock.globalUpgradeID == DataIdsGlobalUpgradeID::ProductSpeed) return 1 / unlock.unlockValue;
  const auto oneIf = [&](std::string_view word) {
    return unlock.globalUpgradeID.find(word) != std::string::npos ? 1 : 0;
  };
  return unlock.unlockValue + oneIf("Speed") + oneIf("value");
}

double Accessor::GetUnlockCost(int index) {
  const auto& table = StageUnlockFormulaic().Data();
  const std::string& stageId = GetUnlockData(index).stageID;  // A drawn level's is none of the game's, and counts as 0.
  // The table counts stages from 1. An unknown id therefore needs a row for stage 0, or the search
  // finds nothing and this throws.
  const int stage = DataIdsStageID::IndexOf(stageId) + 1;
  const auto prices = std::ranges::find(table, stage, &DataFormulaicStagesUnlock::stage);
  if (prices == table.end()) throw engine::Error("The stage " + stageId + " has no unlock prices.");
  const double factor = StageRules::CostOfUnlocks(GetUnlockGlobalId(index));
  // The last unlock can have a fixed price, which skips the curve, the scaling to the mine and the
  // rounding, and takes only the rules' factor.
  if (prices->hasTop && index + 1 >= GetUnlockCount()) return prices->topValue * factor;

  // At order 0 the exponential is 1, so the price before scaling is just b.
  double cost = std::exp(Times(prices->r, GetUnlockData(index).OrderZeroIndexed())) * prices->b;
  if (UsesMineCostScaling()) cost = ScaledToMine(cost);
  // Rounded once, after all factors, so that the price shown has two leading digits.
  return RoundToTwoDigits(cost * StageManager::GetMineDepthCostMultiplier() * factor);
}

}  // namespace Gameplay::Economy
