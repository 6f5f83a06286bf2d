// Following the stage, and reading its tables. The formulas are in current_level_formulas.cpp.
#include "game/economy/current_level_properties_accessor.h"

#include <algorithm>
#include <map>

#include "engine/assets/resources.h"
#include "engine/base/log.h"
#include "engine/loop/foundations.h"
#include "game/data/remote_config/remote_values.h"
#include "game/data/store/data_accessor.h"
#include "game/economy/data/stage_sats_table.h"
#include "game/economy/data/stage_tables.h"
#include "game/economy/looks/data_environment_theme.h"
#include "game/economy/looks/runtime_item_data.h"
#include "game/economy/place/stage_manager.h"
#include "game/framework/lifecycle/scene_loader.h"
#include "game/framework/sequences/shuffle_linq_extension.h"
#include "game/localisation/localization_manager.h"
#include "ids/data_ids_product_id.h"
#include "loc_ids/loc_category.h"

namespace Gameplay::Economy {
namespace {

using namespace ::Data;
using Accessor = CurrentLevelPropertiesAccessor;
using Stages::StageManager;
using Zorv::Data::DataAccessor;
using Zorv::Localization::LocalizationManager;

// Name numbers within a theme run from 1 to 40. With T themes the names repeat after 40 * T mines,
// so the theme table needs enough rows for the number of mines.
constexpr int kNamesOfATheme = 40;

// The rows of a level from the editor, and the stage in whose place it is played.
struct DrawnLevel {
  std::optional<int> stage;  // None until the player's place is known.
  std::vector<DataStageProduct> products;
  std::vector<DataStageLevelReward> rewards;
  Accessor::Unlocks unlocks;
  // These point into `products`, and `rewardRows` into `rewards`. Neither vector may grow, shrink
  // or be reassigned once the pointers are taken.
  Accessor::Products productRows;
  Accessor::LevelRewards rewardRows;
};

struct State {
  bool isInitialized = false;
  // A copy taken by Refresh. A change of stage shows here only after Refresh has run.
  std::string currentStageId;
  std::unique_ptr<DrawnLevel> drawnLevel;
  std::optional<std::string> visitedStageId;
  // Copies instead of pointers, because RefreshUnlocks renumbers them and the table's rows must
  // stay as they are.
  Accessor::Unlocks unlockData;
  // The pointers lead to table rows or into `drawnLevel`, so the map has to be rebuilt whenever
  // `drawnLevel` is replaced or dropped.
  std::map<std::string, Accessor::LevelRewards> productLevelRewards;
  std::vector<std::string_view> productVisualOrder;  // By a product id's place in its vocabulary.
  std::shared_ptr<RuntimeItemData> itemData;
  Zorv::RemoteConfig::RemoteBool remoteUseMinePowerCostScaling{"use_mine_cost_power_scaling", true};
};
constinit engine::Static<State> state;

template <class Table>
const Table& TheTable() {
  // A missing table ends in an exception that names its type, so callers get a reference and need
  // no null check.
  const Table* table = DataAccessor::GetData<Table>();
  if (!table) throw engine::Error("The table " + engine::TypeFor<Table>().name + " is missing.");
  return *table;
}

// Its templates and sprites are read when the first is wanted.
const RuntimeItemData& Visuals() {
  if (!state->itemData) state->itemData = engine::Resources::Load<RuntimeItemData>("Runtime/RuntimeItemData");
  if (!state->itemData) throw engine::Error("The asset Runtime/RuntimeItemData is missing.");
  return *state->itemData;
}

const DataStageConfiguration& ConfigurationOf(std::string_view stageId) {
  return Accessor::StageConfigurationsDataAsset().GetFirstDataForItem(stageId);
}

// Groups the rows by product and keeps their source order within a product. levelRewards() picks
// the source from `currentStageId`, `visitedStageId` and `drawnLevel`, so all three must be
// settled first.
void RefreshLevelRewards() {
  state->productLevelRewards.clear();
  for (const DataStageLevelReward* row : Accessor::levelRewards()) {
    state->productLevelRewards[row->productID].push_back(row);
  }
}

// A challenge that is played meanwhile has its own stage.
const DrawnLevel* TheDrawnLevel() { return state->visitedStageId ? nullptr : state->drawnLevel.get(); }

void RefreshUnlocks() {
  Accessor::Unlocks& unlocks = state->unlockData;
  if (const DrawnLevel* level = TheDrawnLevel()) {
    // The editor's unlocks are taken as given: inactive ones stay in, and nothing is sorted or
    // renumbered. Unlike the products, an empty list doesn't fall back to the table.
    unlocks = level->unlocks;
    return;
  }
  unlocks.clear();
  for (const DataStageUnlock* row : Accessor::StageUnlocksDataAsset().RowsOfStage(state->currentStageId)) {
    if (row->isActive) unlocks.push_back(*row);
  }
  // Rows of equal order keep their table order. An unstable sort could swap them, and with them
  // the indices by which saves know an unlock.
  std::ranges::stable_sort(unlocks, {}, &DataStageUnlock::order);
  // Closes gaps and splits ties, so that order is index + 1. Active rows with orders 5, 2 and 2
  // become 1, 2 and 3, with the former 5 last.
  for (int index = 0; index < std::ssize(unlocks); ++index) unlocks[index].order = index + 1;
}

// Gives the visuals so that place n holds the look of the n-th product in the vocabulary. Mine 0
// and anything below it keep the vocabulary's own order, so there each product looks like itself.
std::vector<std::string_view> VisualOrderOf(int mine) {
  const auto& products = DataIdsProductID::AllValues;
  if (mine < 1) return {products.begin(), products.end()};
  // The seed depends on nothing but the mine, mine 3 giving 30, so a restart deals the same
  // visuals again. Another seed would change the look of products in mines already being played.
  engine::RandomGenerator generator(mine * 10LL);
  std::vector<std::string_view> visuals;
  for (const std::string_view visual : ShuffleLinqExtension::Shuffle(products, generator)) visuals.push_back(visual);
  return visuals;
}

}  // namespace

// The first Refresh fills the state before anyone is told that it is ready. The flag is set before
// the event is raised, so a handler that asks IsInitialized() gets true.
void Accessor::Initialise() {
  Refresh();
  StageManager::OnStageChanged() += &Refresh;
  StageManager::OnReloadGame() += &Refresh;
  // What another save has ordered may arrive before its stage is loaded.
  Zorv::Lifecycle::SceneLoader::EarlyLoadedFirstValidSceneOrResetGameCompleteAction() += &Refresh;
  state->isInitialized = true;
  InitializedAction().Raise();
}
static const engine::FoundationHook hook(engine::Foundation::CurrentStage, &Accessor::Initialise,
                                         &Accessor::IsInitialized);

bool Accessor::IsInitialized() { return state->isInitialized; }

// Recomputes everything that depends on the stage, then tells the listeners. The event comes last
// so that handlers don't read a mixture of old and new stage.
void Accessor::Refresh() {
  state->currentStageId = state->visitedStageId.value_or(StageManager::CurrentStageId());
  const int stage = StageManager::RawCurrentStage();
  // A level from the editor is dropped once the raw stage differs from the one it was given for.
  // One set before start-up has no stage yet, passes this test and is stamped below: stamped with
  // 5, it goes at the first Refresh on 6. A challenge doesn't drop it, because the comparison uses
  // the player's own stage.
  if (state->drawnLevel && state->drawnLevel->stage.value_or(stage) != stage) state->drawnLevel = nullptr;
  if (state->drawnLevel) state->drawnLevel->stage = stage;
  RefreshLevelRewards();
  RefreshUnlocks();
  // The visuals follow the player's mine even while a challenge's stage is being played.
  state->productVisualOrder = VisualOrderOf(StageManager::ClampedCurrentMine());
  OnStageDataRefreshed().Raise();
}

const std::string& Accessor::CurrentStageId() { return state->currentStageId; }

void Accessor::WorkByStage(std::optional<std::string> stageId) {
  state->visitedStageId = std::move(stageId);
  Refresh();
}

void Accessor::OverrideData(std::vector<DataStageProduct> products, std::vector<DataStageLevelReward> rewards,
                            Unlocks unlocks) {
  // Before Initialise has run, the StageManager isn't asked for the stage. The field stays empty
  // and the first Refresh fills it.
  const std::optional<int> stage = state->isInitialized ? std::optional(StageManager::RawCurrentStage()) : std::nullopt;
  auto level = std::make_unique<DrawnLevel>(stage, std::move(products), std::move(rewards), std::move(unlocks));
  // The pointers are taken once the vectors lie in the heap object. Moving the unique_ptr
  // afterwards leaves that object where it is, so they stay valid.
  for (const DataStageProduct& product : level->products) level->productRows.push_back(&product);
  for (const DataStageLevelReward& reward : level->rewards) level->rewardRows.push_back(&reward);
  // This destroys the previous editor level, to whose rows `productLevelRewards` may still point.
  // The refresh of the rewards has to follow at once, before anything reads the map.
  state->drawnLevel = std::move(level);
  RefreshLevelRewards();
  RefreshUnlocks();
  OnStageDataRefreshed().Raise();
}

bool Accessor::IsVisiting() { return state->visitedStageId.has_value(); }
bool Accessor::UsesMineCostScaling() { return state->remoteUseMinePowerCostScaling.Value(); }

const DataGlobals& Accessor::Globals() { return GlobalsDataAsset().Data(); }

int Accessor::GetStageDefaultWorkers() { return ConfigurationOf(CurrentStageId()).defaultWorker; }
int Accessor::GetStageDefaultCustomers() { return ConfigurationOf(CurrentStageId()).defaultCustomer; }
int Accessor::GetStageDefaultCounters() { return ConfigurationOf(CurrentStageId()).defaultCounter; }

// Counts the table's rows even for the current stage, so it can differ from
// GetCurrentStageProductCount() while a level from the editor is in use.
int Accessor::GetStageProductCount(std::string_view stageId) {
  return static_cast<int>(StageProductsDataAsset().RowsOfStage(stageId).size());
}

int Accessor::GetStageUnlockCount(std::string_view stageId) {
  const auto& unlocks = StageUnlocksDataAsset().RowsOfStage(stageId);
  return static_cast<int>(std::ranges::count(unlocks, true, &DataStageUnlock::isActive));
}

int Accessor::GetStageStarCount(std::string_view stageId) {
  const LevelRewards& rewards = StageLevelRewardsDataAsset().RowsOfStage(stageId);
  int stars = GetStageUnlockCount(stageId);
  for (const DataStageProduct* product : StageProductsDataAsset().RowsOfStage(stageId)) {
    // Rewards are counted per product of the stage, so a reward row for a product that the stage
    // doesn't list adds no star. Two products with 3 and 1 rewards and 3 active unlocks make 7.
    stars += static_cast<int>(std::ranges::count(rewards, product->productID, &DataStageLevelReward::productID));
  }
  return stars;
}

Accessor::Rewards Accessor::GetStageRewardData(std::string_view stageId) {
  const DataStageConfiguration& stage = ConfigurationOf(stageId);
  const auto packCap = static_cast<float>(Globals().stageRewardPackCap);
  Rewards rewards = stage.GetStageRewardData();
  for (Castle::CastleReward& reward : rewards) {
    if (!reward.IsCosmeticPack()) continue;
    // Limits packs to the range from 0 to the cap: with a cap of 3, 9 packs become 3. A negative
    // cap gives 0, where std::clamp would be undefined because its bounds would be reversed.
    reward = {reward.RewardType(), std::max(0.0f, std::min(reward.RewardMagnitude(), packCap))};
  }
  Castle::CastleReward sats;
  // The table is fetched before its switch is read, so it must exist even where these rewards are
  // turned off.
  const DataLevelSatsRewards& satsTable = TheTable<DataAssetLevelSatsRewards>().Data();
  if (satsTable.EnableLevelSatsRewards() && satsTable.GetHasSatsReward(stage.stageIndex, sats)) rewards.push_back(sats);
  return rewards;
}

Accessor::Rewards Accessor::GetStageRewardData(int mineIndex, int levelIndex) {
  return GetStageRewardData(StageManager::GetIdForStage(mineIndex, levelIndex));
}

const std::string& Accessor::GetProductForId(int id) {
  // Static because the function returns a reference, which must outlive the call when the stage
  // has no products.
  static const std::string noProduct;
  const Products& products = productData();
  // An id past the end is logged and answered with the first product: in a stage of two products,
  // id 2 gives the product at 0.
  if (id < std::ssize(products)) return products.at(id)->productID;
  engine::Log::Warning("Product ID is out of range in this level.");
  return products.empty() ? noProduct : products.front()->productID;
}

const std::string& Accessor::GetProductForId(std::string_view stageId, int id) {
  // Reads the tables only, and throws when the id is out of range instead of falling back to the
  // first product.
  return StageProductsDataAsset().RowsOfStage(stageId).at(id)->productID;
}

std::string Accessor::GetProductVisualId(std::string_view productId) {
  return std::string(state->productVisualOrder.at(DataIdsProductID::IndexOf(productId)));
}

std::string Accessor::GetProductName(int id) {
  return LocalizationManager::GetFirstItemEntryText(LocCategory::ProductUpgradesMenu, GetProductVisualId(id))
      .value_or("");
}

engine::Ref<engine::Object> Accessor::GetProductModel(int id) {
  return Visuals().GetItemModelTemplate(GetProductVisualId(id));
}

engine::Ref<engine::Object> Accessor::GetProductSpawnerModel(int id) {
  return Visuals().GetItemSpawnerTemplate(GetProductVisualId(id));
}

engine::Ref<engine::Object> Accessor::GetProductSignModel(int id) {
  return Visuals().GetItemSignTemplate(GetProductVisualId(id));
}

bool Accessor::GetProductSpawnerShouldFaceInteractPoint(int id) {
  return Visuals().GetItemSpawnerShouldRotate(GetProductVisualId(id));
}

std::shared_ptr<engine::Sprite> Accessor::GetProductSprite(std::string_view productId) {
  return Visuals().GetItemSprite(GetProductVisualId(productId));
}

std::shared_ptr<engine::Sprite> Accessor::GetFirstProductSprite(int mineIndex, int levelIndex) {
  const std::string& product = GetProductForId(StageManager::GetIdForStage(mineIndex, levelIndex), 0);
  // The stage asked for may lie in another mine, so the order is worked out here instead of read
  // from the state. Mines wrap round: with 240 of them, mine 240 looks like mine 0. The max avoids
  // a division by zero.
  const auto visuals = VisualOrderOf(mineIndex % std::max(MineCount(), 1));
  return Visuals().GetItemSprite(std::string(visuals.at(DataIdsProductID::IndexOf(product))));
}

const Accessor::LevelRewards& Accessor::RewardsOfProduct(int id) {
  // The index operator adds an empty list for a product without rewards, so there is something to
  // refer to. The reference holds until the next refresh clears the map.
  return state->productLevelRewards[GetProductForId(id)];
}

const Accessor::Unlocks& Accessor::GetAllUnlocks() { return state->unlockData; }

int Accessor::GetIdOfFirstUnlockForType(std::string_view globalId) {
  const Unlocks& unlocks = GetAllUnlocks();
  const auto first = std::ranges::find(unlocks, globalId, &DataStageUnlock::globalUpgradeID);
  return first == unlocks.end() ? 0 : static_cast<int>(first - unlocks.begin());
}

int Accessor::ThemeCount() { return static_cast<int>(EnvironmentThemeDataAsset().Data().size()); }

const DataEnvironmentTheme& Accessor::GetThemeData(int mineId) {
  // With an empty theme table the max turns a division by zero into a lookup of row 0, which
  // throws.
  return EnvironmentThemeDataAsset().Data().at(mineId % std::max(ThemeCount(), 1));
}

const std::string& Accessor::GetThemeId(int mineId) { return GetThemeData(mineId).themeId; }

std::string Accessor::GetMineName(int mineId) {
  const std::string& theme = GetThemeId(mineId);
  // GetThemeId has already thrown if there are no themes, so the divisor isn't zero here. With 6
  // themes, mine 13 takes theme 1, and 13 / 6 = 2 makes it that theme's name number 3.
  const int number = mineId / ThemeCount() % kNamesOfATheme + 1;
  return LocalizationManager::GetText("mine_" + theme + "_" + std::to_string(number));
}

const DataAssetGlobals& Accessor::GlobalsDataAsset() { return TheTable<DataAssetGlobals>(); }
const DataStageDataVariantIds& Accessor::StageDataVariantIds() {
  return TheTable<DataAssetStageDataVariantIds>().Data();
}
const DataAssetStageConfigurations& Accessor::StageConfigurationsDataAsset() {
  return TheTable<DataAssetStageConfigurations>();
}
const DataAssetStageProducts& Accessor::StageProductsDataAsset() { return TheTable<DataAssetStageProducts>(); }
const DataAssetStageLevelRewards& Accessor::StageLevelRewardsDataAsset() {
  return TheTable<DataAssetStageLevelRewards>();
}
const DataAssetStageUnlocks& Accessor::StageUnlocksDataAsset() { return TheTable<DataAssetStageUnlocks>(); }
const DataAssetFormulaicStagesUnlock& Accessor::StageUnlockFormulaic() {
  return TheTable<DataAssetFormulaicStagesUnlock>();
}
const DataAssetUpgradeCostFormula& Accessor::UpgradeCostFormulaDataAsset() {
  return TheTable<DataAssetUpgradeCostFormula>();
}
const DataAssetUpgradeValueFormula& Accessor::UpgradeValueFormulaDataAsset() {
  return TheTable<DataAssetUpgradeValueFormula>();
}
const DataAssetMineCostScaling& Accessor::MineCostScalingDataAsset() { return TheTable<DataAssetMineCostScaling>(); }
const DataAssetEnvironmentTheme& Accessor::EnvironmentThemeDataAsset() { return TheTable<DataAssetEnvironmentTheme>(); }

const Accessor::Products& Accessor::productData() {
  const DrawnLevel* level = TheDrawnLevel();
  // An editor level without products is passed over here, and the rows of the current stage serve
  // instead.
  if (level && !level->products.empty()) return level->productRows;
  return StageProductsDataAsset().RowsOfStage(CurrentStageId());
}

const Accessor::LevelRewards& Accessor::levelRewards() {
  const DrawnLevel* level = TheDrawnLevel();
  // The test is on the products, not the rewards, so that both come from the same source. An
  // editor level with products but no rewards therefore has none, and doesn't borrow the table's.
  if (level && !level->products.empty()) return level->rewardRows;
  return StageLevelRewardsDataAsset().RowsOfStage(CurrentStageId());
}

}  // namespace Gameplay::Economy
