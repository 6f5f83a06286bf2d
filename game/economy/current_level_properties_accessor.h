// Answers every question about the economy of the current stage.
#pragma once

#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/event.h"
#include "engine/base/ref.h"
#include "game/economy/data/data_globals.h"
#include "game/economy/data/stage_rows.h"

namespace engine {
class Object;
class Sprite;
}  // namespace engine

namespace Data {
class DataAssetEnvironmentTheme;
class DataAssetFormulaicStagesUnlock;
class DataAssetGlobals;
class DataAssetMineCostScaling;
class DataAssetStageConfigurations;
class DataAssetStageLevelRewards;
class DataAssetStageProducts;
class DataAssetStageUnlocks;
class DataAssetUpgradeCostFormula;
class DataAssetUpgradeValueFormula;
struct DataEnvironmentTheme;
struct DataStageDataVariantIds;
}  // namespace Data

namespace Gameplay::Economy {

// It is ready before the game's other start-up hooks, and follows a change of stage before their handlers do.
// An `id` is a product's place in the stage, from 0; level 0 is a generator that isn't built.
class CurrentLevelPropertiesAccessor {
 public:
  using Products = std::vector<const ::Data::DataStageProduct*>;
  using LevelRewards = std::vector<const ::Data::DataStageLevelReward*>;
  using Unlocks = std::vector<::Data::DataStageUnlock>;
  using Rewards = std::vector<Castle::CastleReward>;

  static constexpr bool MultiplicativeMultipliersEnabled = true;

  static void Initialise();
  static bool IsInitialized();
  static inline engine::StaticEvent<> InitializedAction;
  // The stage by which the economy works: the player's, unless a challenge or the level editor has put another there.
  static const std::string& CurrentStageId();
  // Until none gives the player's own back. Call it once the old floor is saved, and before purse, levels and timers
  // are set or loaded.
  static void WorkByStage(std::optional<std::string> stageId);
  static void Refresh();
  static inline engine::StaticEvent<> OnStageDataRefreshed;
  // For a level from the editor, whose rows serve as given, in place of the tables', until the player leaves the stage.
  // One without products has those of the tables, and their rewards. What the player owns is fitted to the rows when
  // the game or a stage begins, so a level with other products than the tables' comes before that.
  static void OverrideData(std::vector<::Data::DataStageProduct> products,
                           std::vector<::Data::DataStageLevelReward> rewards, Unlocks unlocks);

  // What holds in every stage.
  static const ::Data::DataGlobals& Globals();
  static double DefaultOrderTime() { return Globals().orderTime; }
  static double DefaultProcessTime() { return Globals().processTime; }
  static double DefaultHc() { return Globals().defaultHC; }
  static double SecondsPerHCConversionRate() { return Globals().hcToSecondsConversionRate; }
  static double NotificationCooldown() { return Globals().notificationCooldown; }
  static double BusierMineBonus() { return Globals().busierMineBonus; }
  static float BaseCustomerSpawnRate() { return Globals().baseCustomerSpawnRate; }
  static float DefaultEarningsPerSec() { return Globals().defaultEarningsPerSec; }
  static float MinOfflineSeconds() { return Globals().minOfflineSeconds; }
  static float MaxOfflineSeconds() { return Globals().maxOfflineSeconds; }
  static float OfflineTiltMultiplier() { return Globals().offlineTiltMultiplier; }
  static float OfflineAdMultiplier() { return Globals().offlineAdMultiplier; }
  static float OfflineHcMultiplier() { return Globals().offlineHCMultiplier; }
  static float OfflineHcCost() { return Globals().offlineHCCost; }
  static float PerfectValueMultiplier() { return Globals().perfectMultiplier; }
  static float BaseStaffSpeed() { return Globals().baseStaffSpeed; }
  static float BaseCustomerSpeed() { return Globals().baseCustomerSpeed; }
  static int MineCount() { return Globals().minesMax; }

  // Stages.
  static double GetStageStartingSoftCurrency();
  static int GetStageDefaultWorkers();
  static int GetStageDefaultCustomers();
  static int GetStageDefaultCounters();
  static int GetCurrentStageProductCount() { return static_cast<int>(productData().size()); }
  static int GetStageProductCount(std::string_view stageId);
  static int GetStageUnlockCount(std::string_view stageId);
  // Level rewards and unlocks; the star for building each product isn't among them.
  static int GetStageStarCount(std::string_view stageId);
  static Rewards GetStageRewardData() { return GetStageRewardData(CurrentStageId()); }
  static Rewards GetStageRewardData(std::string_view stageId);
  static Rewards GetStageRewardData(int mineIndex, int levelIndex);

  // What a product is. Every mine after the first deals out the twelve visuals anew, and names follow them.
  static const std::string& GetProductForId(int id);
  static const std::string& GetProductForId(std::string_view stageId, int id);
  static std::string GetProductVisualId(int id) { return GetProductVisualId(GetProductForId(id)); }
  static std::string GetProductVisualId(std::string_view productId);
  static std::string GetProductName(int id);
  static bool GetProductDefaultBuilt(int id) { return productData().at(id)->defaultBuilt; }
  static bool GetProductIsActive(int id) { return productData().at(id)->isActive; }
  static engine::Ref<engine::Object> GetProductModel(int id);
  static engine::Ref<engine::Object> GetProductSpawnerModel(int id);
  static engine::Ref<engine::Object> GetProductSignModel(int id);
  static bool GetProductSpawnerShouldFaceInteractPoint(int id);
  static std::shared_ptr<engine::Sprite> GetProductSprite(int id) { return GetProductSprite(GetProductForId(id)); }
  static std::shared_ptr<engine::Sprite> GetProductSprite(std::string_view productId);
  // What a stage of any mine begins with.
  static std::shared_ptr<engine::Sprite> GetFirstProductSprite(int mineIndex, int levelIndex);

  // What it sells for.
  static double GetBaseProductValue(int id, int level);
  static double GetProductValue(int id, int level);
  static double GetProductValueMultiplier(int id, int level);
  // Infinite for a product that the stage lacks. The upgrade panel asks with the level that is to be reached.
  static double GetProductUpgradeCost(int id, int level);
  // Stops at the highest level.
  static double GetProductUpgradesCost(int id, int startLevel, int numberOfLevels);
  static int GetMaxLevel(int id);
  static bool GetIsMaxLevel(int id, int level) { return level >= GetMaxLevel(id); }

  // Seconds for one item. The multiplier is one of time: below 1 is faster.
  static double GetBaseProductProcessTime(int id);
  static double GetProductProcessTime(int id, int level);
  static double GetProductSpeedMultiplier(int id, int level);
  static int GetProductSpawnerCount(int id, int level);
  static int GetProductMaxSpawnerCount(int id);
  static double GetProductSpawnerUnlockTime(int id, int spawnerIndex);

  // The levels at which it gains a reward. 0 for an index that names none; the highest when there is no next.
  static int GetLevelRewardThreshold(int id, int index);
  static int GetProductNextRewardThreshold(int id, int level);
  static int GetLevelRewardCount(int id);
  static int GetUnlockedLevelRewardCount(int id, int level);
  // The row of exactly that level, or none.
  static const ::Data::DataStageLevelReward* GetLevelReward(int id, int level);

  static double ApplyMineCostScaling(double inputValue, int mineLevel);
  // As if one worker made one of each built product in turn, without a step.
  static double GetOneWorkersEarningsPerSecond(bool useMultipliedValue);
  // With all hands at work, but without timed boosts: the measure of rewards and offers, and of the time away.
  static double GetAverageEarningsPerSecond(bool useMultipliedValue);
  // In hard currency, and not rounded.
  static double GetSoftCurrencyPurchaseCost(double scValue);

  // The stage's active unlocks, cheapest first. Saves and timers know an unlock by its index here.
  static const Unlocks& GetAllUnlocks();
  static int GetUnlockCount() { return static_cast<int>(GetAllUnlocks().size()); }
  static const ::Data::DataStageUnlock& GetUnlockData(int index) { return GetAllUnlocks().at(index); }
  static const std::string& GetUnlockName(int index) { return GetUnlockData(index).name; }
  static const std::string& GetUnlockGlobalId(int index) { return GetUnlockData(index).globalUpgradeID; }
  static const std::string& GetUnlockProduct(int index) { return GetUnlockData(index).productID; }
  static float GetUnlockTime(int index) { return GetUnlockData(index).unlockTime; }
  // What it adds or multiplies in, and what the player is shown.
  static double GetUnlockValue(int index);
  static double GetUnlockReadableValue(int index);
  static double GetUnlockCost(int index);
  static bool GetCanAffordUnlock(int index, double amount) { return amount >= GetUnlockCost(index); }
  // 0 stands for none, too.
  static int GetIdOfFirstUnlockForType(std::string_view globalId);

  // Mines take the themes in turn.
  static int ThemeCount();
  static const ::Data::DataEnvironmentTheme& GetThemeData(int mineId);
  static const std::string& GetThemeId(int mineId);
  static std::string GetMineName(int mineId);

  // The tables themselves (data/stage_tables.h), and the current stage's rows of two of them.
  static const ::Data::DataAssetGlobals& GlobalsDataAsset();
  static const ::Data::DataStageDataVariantIds& StageDataVariantIds();
  static const ::Data::DataAssetStageConfigurations& StageConfigurationsDataAsset();
  static const ::Data::DataAssetStageProducts& StageProductsDataAsset();
  static const ::Data::DataAssetStageLevelRewards& StageLevelRewardsDataAsset();
  static const ::Data::DataAssetStageUnlocks& StageUnlocksDataAsset();
  static const ::Data::DataAssetFormulaicStagesUnlock& StageUnlockFormulaic();
  static const ::Data::DataAssetUpgradeCostFormula& UpgradeCostFormulaDataAsset();
  static const ::Data::DataAssetUpgradeValueFormula& UpgradeValueFormulaDataAsset();
  static const ::Data::DataAssetMineCostScaling& MineCostScalingDataAsset();
  static const ::Data::DataAssetEnvironmentTheme& EnvironmentThemeDataAsset();
  static const Products& productData();
  static const LevelRewards& levelRewards();

 private:
  static const LevelRewards& RewardsOfProduct(int id);
  static bool UsesMineCostScaling();
  static double ScaledToMine(double inputValue);
  // Whether a challenge's stage stands in for the player's.
  static bool IsVisiting();
};

}  // namespace Gameplay::Economy
