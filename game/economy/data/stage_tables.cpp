/*
 * Holds the rules of the stages' economy tables and registers those tables. Each CheckRow takes
 * one row and passes every rule to Require, together with the rule in words. Many rules reach into
 * other tables: a stage needs products and a row of unlock prices, a product needs a level reward
 * and is measured against the stage's formulas, and rewards and unlocks must name a product that
 * the stage sells. A change to one table can therefore fail the check of another.
 */
#include "game/economy/data/stage_tables.h"

#include <cmath>

#include "engine/types/describe.h"
#include "game/data/store/data_accessor.h"
#include "ids/data_ids_global_upgrade_id.h"
#include "ids/data_ids_level_reward_id.h"
#include "ids/data_ids_product_id.h"
#include "ids/data_ids_stage_id.h"

namespace Data {

using Zorv::Data::DataAccessor;
using Zorv::Data::Require;

// Callers must name the table's type, as there is no argument to deduce it from. The result is a
// reference, so a check reads the other table in place.
template <class Table>
static const Table& TheTable() {
  return DataAccessor::GetData<Table>("");
}

// The small tolerance takes up the rounding of a division: 1 / 0.333333333333 is about
// 3.000000000003 and counts as whole, while 1 / 0.33 is about 3.03 and doesn't.
static bool IsWhole(double value) { return std::abs(value - std::round(value)) < 1e-9; }
// Exact, unlike IsWhole: 1 and 2 pass, 0 and 2.5 fail.
static bool IsCount(double value) { return value >= 1 && value == std::trunc(value); }

static void RequireStage(std::string_view stageId) {
  Require(DataIdsStageID::IndexOf(stageId) >= 0, "the stage id is one of DataIdsStageID");
}

// Works for any row type with a productID, so products and level rewards share it.
template <class Row>
static auto CountOfProduct(const std::vector<const Row*>& rows, const std::string& productId) {
  return std::ranges::count(rows, productId, &Row::productID);
}

// Asks the products table, whichever table the checked row is from.
static void RequireProductOfStage(const std::string& productId, std::string_view stageId) {
  Require(CountOfProduct(TheTable<DataAssetStageProducts>().RowsOfStage(stageId), productId) > 0,
          "the stage sells that product");
}

void DataAssetGlobals::CheckRow(const DataGlobals& globals) const {
  Require(globals.processTime > 0 && globals.orderTime > 0 && globals.baseCustomerSpawnRate > 0, "work takes time");
  Require(globals.baseStaffSpeed > 0 && globals.baseCustomerSpeed > 0, "people walk");
  Require(globals.hcToSecondsConversionRate > 0, "a gem buys some seconds");
  // The upper bound is strict, so equal limits fail too.
  Require(globals.minOfflineSeconds >= 0 && globals.minOfflineSeconds < globals.maxOfflineSeconds,
          "minOfflineSeconds lies between 0 and maxOfflineSeconds");
  Require(globals.minesMax > 0, "there is a mine");
  Require(globals.stageRewardPackCap >= 0, "the cap on packs isn't negative");
}

void DataAssetStageConfigurations::CheckRow(const DataStageConfiguration& stage) const {
  RequireStage(stage.stageID);
  // The checked row is among the rows counted, so 1 means that there is no other. With two rows
  // for a stage, both fail.
  Require(RowsOfStage(stage.stageID).size() == 1, "a stage has one row");
  Require(stage.stageIndex >= 0, "the stage index isn't negative");
  Require(stage.defaultWorker > 0 && stage.defaultCustomer > 0 && stage.defaultCounter > 0,
          "a stage opens with a worker, a customer and a counter");
  Require(!TheTable<DataAssetStageProducts>().RowsOfStage(stage.stageID).empty(), "a stage has products");
  // The price rows know a stage by its number, not its id, and that number is one above the id's
  // index: the id at index 0 needs exactly one row with stage 1.
  Require(std::ranges::count(TheTable<DataAssetFormulaicStagesUnlock>().Data(),
                             DataIdsStageID::IndexOf(stage.stageID) + 1, &DataFormulaicStagesUnlock::stage) == 1,
          "a stage has one row of unlock prices");
}

void DataAssetStageProducts::CheckRow(const DataStageProduct& product) const {
  RequireStage(product.stageID);
  Require(DataIdsProductID::IndexOf(product.productID) >= 0, "the product id is one of DataIdsProductID");
  // The count includes the product itself, hence 1 and not 0.
  Require(CountOfProduct(RowsOfStage(product.stageID), product.productID) == 1, "a stage lists a product once");
  Require(product.costModifier > 0 && product.valueModifier > 0 && product.processTimeModifier > 0,
          "a product's modifiers are above 0");
  Require(CountOfProduct(TheTable<DataAssetStageLevelRewards>().RowsOfStage(product.stageID), product.productID) > 0,
          "a product has a level reward, which is its highest level");

  // The limits on the offsets depend on the curves that this stage uses, so a new curve type for a
  // stage can make its unchanged products fail. An offset of 0 fails for the value on a pow curve
  // and passes on the others; an offset of -1 passes for the cost on an exp curve only.
  const auto& value = TheTable<DataAssetUpgradeValueFormula>().Data().GetFormulaForStage(product.stageID);
  const auto& cost = TheTable<DataAssetUpgradeCostFormula>().Data().GetFormulaForStage(product.stageID);
  Require(value.curveType != UpgradeFormula::kPow || product.productValueOffset >= 1,
          "on a pow curve productValueOffset is at least 1, or the first level is worth nothing");
  Require(cost.curveType == UpgradeFormula::kExp || product.productCostOffset >= 0,
          "only an exp curve takes a negative productCostOffset");
}

// Builds the reward list of each row once the base class has done its own step. The rows are const
// here; CreateRewardLookup can still fill the list because it is mutable.
void DataAssetStageLevelRewards::OnPostDataDownloadedAndProcessed() {
  DataAssetByStage::OnPostDataDownloadedAndProcessed();
  for (const DataStageLevelReward& row : Data()) row.CreateRewardLookup();
}

static void CheckLevelReward(const Gameplay::Stages::LevelRewardInfo& reward) {
  using Id = DataIdsLevelRewardID;
  const double amount = reward.rewardAmount;
  Require(Id::IndexOf(reward.rewardId) >= 0, "a reward id is one of DataIdsLevelRewardID");
  Require(reward.rewardId != Id::ValueBoost || amount == 1, "a valueBoost is 1: the player is told that it doubles");
  // With 0.25 the player is shown 4; 0.4 would give 2.5 and fails. The test for above 0 comes
  // before the division, so that 0 never becomes a divisor.
  Require(reward.rewardId != Id::SpeedBoost || (amount < 1 && amount > 0 && IsWhole(1 / amount)),
          "a speedBoost is 1/n: the player is shown n");
  Require(reward.rewardId != Id::ProcessorAdd || IsCount(amount), "a processorAdd is a whole number of spawners");
}

// Compares a reward with the one before it for the same product, in the order of the stage's rows.
// Levels 10, 25, 25 fail at the third row, which finds 25 before it. Rows of other products may
// lie in between.
void DataAssetStageLevelRewards::CheckRow(const DataStageLevelReward& row) const {
  RequireProductOfStage(row.productID, row.stageID);
  // A product's first reward is compared with 0, so it must come at level 1 or later.
  int levelBefore = 0;
  for (const DataStageLevelReward* earlier : RowsOfStage(row.stageID)) {
    // The row is recognised by its address, so it must be the table's own and not a copy. A copy
    // would never match, and would be compared with the product's last reward.
    if (earlier == &row) break;
    if (earlier->productID == row.productID) levelBefore = earlier->unlockLevel;
  }
  Require(row.unlockLevel > levelBefore, "a product's rewards come at rising levels");
  for (const auto& reward : row.LevelRewardInfos()) CheckLevelReward(reward);
}

void DataAssetStageUnlocks::CheckRow(const DataStageUnlock& unlock) const {
  using Id = DataIdsGlobalUpgradeID;
  const std::string& id = unlock.globalUpgradeID;
  const double value = unlock.unlockValue;
  RequireStage(unlock.stageID);
  Require(Id::IndexOf(id) >= 0, "the upgrade id is one of DataIdsGlobalUpgradeID");
  Require(std::ranges::count(RowsOfStage(unlock.stageID), unlock.name, &DataStageUnlock::name) == 1,
          "an unlock's name is its own within the stage");
  Require(value > 0, "an unlock has a value");
  // The rule goes by the ending of the id, so a new upgrade whose id ends in "Add" falls under it
  // without a change here.
  Require(!id.ends_with("Add") || IsCount(value), "staff, customers and counters come whole");
  Require(id != Id::ProductSpeed || value < 1, "a productSpeed is a share of the time, and so below 1");

  // A productSpeed is for one product in every case, a valueBoost unless it affects all products,
  // and every other upgrade is for the stage.
  const bool isForOneProduct = id == Id::ProductSpeed || (id == Id::ValueBoost && !unlock.affectsAllProducts);
  Require(!unlock.affectsAllProducts || id == Id::ValueBoost, "only a valueBoost affects all products");
  // Fails both ways: for a productSpeed without a product, and for a stage-wide upgrade that names
  // one.
  Require(isForOneProduct != unlock.productID.empty(), "a product is named just when the unlock is for one product");
  if (isForOneProduct) RequireProductOfStage(unlock.productID, unlock.stageID);
}

void DataAssetFormulaicStagesUnlock::CheckRow(const DataFormulaicStagesUnlock& prices) const {
  // Growth of 0 is allowed, which leaves the price level.
  Require(prices.b >= 1 && prices.r >= 0, "the first unlock costs something, and no later one less");
  Require(!prices.hasTop || prices.topValue > 0, "a top price is above 0");
}

static void CheckFormula(const UpgradeFormula& formula) {
  Require(formula.baseCost > 0 && formula.r > 0, "a formula starts above 0 and rises");
  // The range holds only while kLinear is the lowest curve type and kExp the highest. A curve
  // added after kExp needs a new upper bound.
  Require(formula.curveType >= UpgradeFormula::kLinear && formula.curveType <= UpgradeFormula::kExp,
          "the curve type is 0 (linear), 1 (pow) or 2 (exp)");
}

// Serves both the cost and the value formulas, with Formula deduced from the argument. The default
// is checked as well as the overrides, since it applies to stages without one.
template <class Formula>
static void CheckFormulas(const FormulasByStage<Formula>& formulas) {
  CheckFormula(formulas.defaultFormula);
  for (const auto& [stageId, formula] : formulas.stageFormulaOverrides) {
    RequireStage(stageId);
    CheckFormula(formula);
  }
}

void DataAssetUpgradeCostFormula::CheckRow(const DataUpgradeCostFormula& formulas) const { CheckFormulas(formulas); }
void DataAssetUpgradeValueFormula::CheckRow(const DataUpgradeValueFormula& formulas) const { CheckFormulas(formulas); }

void DataAssetMineCostScaling::CheckRow(const DataMineCostScaling& scaling) const {
  Require(scaling.growthThreshold >= 1 && scaling.power >= 0 && scaling.scalingFactor >= 0,
          "the threshold is at least 1, and no mine is cheaper than the one above it");
  // Only the stages listed are checked; a stage may be left out.
  for (const auto& [stageId, factor] : scaling.stageFactors) {
    RequireStage(stageId);
    Require(factor > 0, "no stage is free");
  }
}

// A new member needs its own Field call here to be part of the type's description.
void DataStageDataVariantIds::Describe(engine::TypeOf<DataStageDataVariantIds>& type) {
  type.Field("RemoteStageConfigurationDataVariantID", &DataStageDataVariantIds::RemoteStageConfigurationDataVariantID)
      .Field("RemoteProductsDataVariantID", &DataStageDataVariantIds::RemoteProductsDataVariantID)
      .Field("RemoteLevelRewardsDataVariantID", &DataStageDataVariantIds::RemoteLevelRewardsDataVariantID)
      .Field("RemoteUnlocksDataVariantID", &DataStageDataVariantIds::RemoteUnlocksDataVariantID);
}

// These objects are never read. They exist for what their construction does as the program starts,
// so a new table needs a line here as well.
static const engine::Registered<DataAssetGlobals> registeredGlobals;
static const engine::Registered<DataAssetStageConfigurations> registeredStageConfigurations;
static const engine::Registered<DataAssetStageProducts> registeredStageProducts;
static const engine::Registered<DataAssetStageLevelRewards> registeredStageLevelRewards;
static const engine::Registered<DataAssetStageUnlocks> registeredStageUnlocks;
static const engine::Registered<DataAssetFormulaicStagesUnlock> registeredFormulaicStagesUnlock;
static const engine::Registered<DataAssetUpgradeCostFormula> registeredUpgradeCostFormula;
static const engine::Registered<DataAssetUpgradeValueFormula> registeredUpgradeValueFormula;
static const engine::Registered<DataAssetMineCostScaling> registeredMineCostScaling;
static const engine::Registered<DataAssetStageDataVariantIds> registeredStageDataVariantIds;

}  // namespace Data
