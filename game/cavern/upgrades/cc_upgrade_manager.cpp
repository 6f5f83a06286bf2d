/*
 * Keeps a level for each upgrade in one saved dictionary and works out costs and values from that
 * level and the upgrade's data row. The data is checked row by row first, so the formulas can rely
 * on its ranges. Reads go through StoredLevel, which fills an empty save with zeros when changes
 * aren't blocked. Writes go through SetUpgradeLevel, which saves before it raises the level event,
 * so listeners read the new level. Startup hooks OnLoad to the first scene and to resets of the
 * event's data.
 */
#include "game/cavern/upgrades/cc_upgrade_manager.h"

#include <algorithm>

#include "engine/loop/hooks.h"
#include "engine/types/describe.h"
#include "game/analytics/analytics_manager.h"
#include "game/analytics/events/progression_events.h"
#include "game/cavern/cc_event_manager.h"
#include "game/cavern/log_categories.h"
#include "game/data/store/data_accessor.h"
#include "game/data/store/data_rules.h"
#include "game/economy/wallet/currency_wallet.h"
#include "game/framework/lifecycle/scene_loader.h"
#include "game/framework/logging/category_log.h"
#include "game/save/saved.h"
#include "ids/data_ids_digger_upgrade_id.h"

namespace Data::Events::CrystalCavern {

using Zorv::Data::Require;

void DataCCMachineUpgrades::Describe(engine::TypeOf<DataCCMachineUpgrades>& type) {
  type.Field("upgradeID", &DataCCMachineUpgrades::upgradeID)
      .Field("order", &DataCCMachineUpgrades::order)
      .Field("defaultBuilt", &DataCCMachineUpgrades::defaultBuilt)
      .Field("isActive", &DataCCMachineUpgrades::isActive)
      .Field("unlockFirstLevelCost", &DataCCMachineUpgrades::unlockFirstLevelCost)
      .Field("firstESCUpgradeCost", &DataCCMachineUpgrades::firstESCUpgradeCost)
      .Field("upgradeESCIncrement", &DataCCMachineUpgrades::upgradeESCIncrement)
      .Field("totalUpgradeLevels", &DataCCMachineUpgrades::totalUpgradeLevels)
      .Field("firstModifierValue", &DataCCMachineUpgrades::firstModifierValue)
      .Field("modifierUpgradeIncrement", &DataCCMachineUpgrades::modifierUpgradeIncrement);
}

// Checks one row by itself. The runtime formulas don't test their results again, so a range they
// count on has to be secured here.
void DataAssetCCMachineUpgrades::CheckRow(const DataCCMachineUpgrades& upgrade) const {
  Require(DataIdsDiggerUpgradeId::IndexOf(upgrade.upgradeID) >= 0, "upgradeID is one of DataIdsDiggerUpgradeId");
  Require(upgrade.totalUpgradeLevels >= 1, "an upgrade has at least one level");
  // The first price is at least 1 and the step isn't negative, so no later price can fall below
  // the first.
  Require(upgrade.firstESCUpgradeCost >= 1 && upgrade.upgradeESCIncrement >= 0, "every level has a price");
  // The value at the highest level, by the same formula as GetUpgradeValueForLevel. A first value
  // of 1 with a step of 0.5 and 4 levels ends at 3.
  const double last = upgrade.firstModifierValue + upgrade.modifierUpgradeIncrement * upgrade.totalUpgradeLevels;
  // The value moves in a straight line, so its extremes are at the two ends and no level between
  // needs checking. The step may be negative, hence the sorting.
  const auto [least, most] = std::minmax(upgrade.firstModifierValue, last);
  Require(least >= 0, "an upgrade's value is never below nothing");
  const bool isTank = upgrade.upgradeID == DataIdsDiggerUpgradeId::FuelTankSize;
  Require(!isTank || least > 0, "a tank of no seconds would never be empty");
  const bool isSize = upgrade.upgradeID == DataIdsDiggerUpgradeId::GrinderSize;
  // Sizes count from 0, so with 4 heads the largest value must stay below 4: a first value of 0
  // and a step of 1 allow 3 levels, not 4.
  Require(!isSize || most < GrinderHeads, "there is a head for each size of the grinder");
}
static const engine::Registered<DataAssetCCMachineUpgrades> registered;

}  // namespace Data::Events::CrystalCavern

namespace Events::CrystalCavern {

using namespace ::Data::Events::CrystalCavern;
using Gameplay::Economy::CurrencyType;
using Gameplay::Economy::CurrencyWallet;
using Zorv::Lifecycle::SceneLoader;
using namespace Zorv::Save;

// Maps an upgrade's id to its level. An id without an entry is treated as an upgrade that doesn't
// exist.
static StaticSaved<CCUpgradeManager, SaveValueDictionaryStringInt> savedUpgradeLevels("Upgrade Levels");

static const engine::StartupHook hook(&CCUpgradeManager::Initialize);

namespace {

constexpr Zorv::Debugging::CategoryLog<CrystalCavernLogs> kLog;

// Gives a pointer into the saved dictionary, or null if there is no entry. Read it before the next
// SetValue, which replaces the dictionary. It doesn't log, so callers that expect a missing entry
// can use it quietly.
const int* StoredLevel(std::string_view id) {
  // A cave that is the first scene of its run asks before any scene counts as loaded.
  if (!savedUpgradeLevels->IsPopulated() && !savedUpgradeLevels->BlockChanges()) CCUpgradeManager::OnLoad();
  // Still empty here if changes are blocked: then no upgrade has a level until OnLoad lifts the
  // block.
  if (!savedUpgradeLevels->IsPopulated()) return nullptr;
  const auto& levels = savedUpgradeLevels->Value();
  const auto entry = levels.find(std::string(id));
  return entry == levels.end() ? nullptr : &entry->second;
}

// Complains about one that has none.
const int* KnownLevel(std::string_view id) {
  const int* level = StoredLevel(id);
  if (!level) kLog.Info("Upgrade does not exist.");
  return level;
}

}  // namespace

void CCUpgradeManager::Initialize() {
  SceneLoader::LoadedFirstValidSceneOrResetGameCompleteAction() += &CCUpgradeManager::OnLoad;
  CCEventManager::OnEventDataReset() += &CCUpgradeManager::OnLoad;
}

// Can be called repeatedly: levels that are already there are kept. After a reset it finds the
// save empty and starts everything again at 0.
void CCUpgradeManager::OnLoad() {
  // Has to come before SetValue, so that the fresh levels aren't written while changes are still
  // blocked.
  if (savedUpgradeLevels->BlockChanges()) savedUpgradeLevels->SetBlockChanges(false);
  if (savedUpgradeLevels->IsPopulated()) return;
  engine::OrderedMap<std::string, int> levels;
  // Inactive upgrades get an entry too; whether one is active is asked of the data at each use.
  for (const UpgradeRow& row : MachineUpgradeData().Data()) levels[row.upgradeID] = 0;
  savedUpgradeLevels->SetValue(std::move(levels));
}

const DataAssetCCMachineUpgrades& CCUpgradeManager::MachineUpgradeData() {
  return *Zorv::Data::DataAccessor::GetData<DataAssetCCMachineUpgrades>();
}

const DataCCMachineUpgrades* CCUpgradeManager::GetUpgradeData(std::string_view id) {
  return MachineUpgradeData().GetFirstDataForItemOrNull(id);
}

// True also means that there is a row, which is why the methods below use GetUpgradeData without a
// null check once this has passed.
bool CCUpgradeManager::IsUpgradeActive(std::string_view id) {
  const UpgradeRow* row = GetUpgradeData(id);
  return row && row->isActive;
}

int CCUpgradeManager::GetCurrentUpgradeLevel(std::string_view id) {
  const int* level = KnownLevel(id);
  return level ? *level : 0;
}

int CCUpgradeManager::GetMaxUpgradeLevel(std::string_view id) {
  if (const UpgradeRow* row = GetUpgradeData(id)) return row->totalUpgradeLevels;
  kLog.Info("Upgrade does not exist.");
  // 1 and not 0, because callers divide by it.
  return 1;
}

bool CCUpgradeManager::IsMaxLevel(std::string_view id) {
  const int* level = StoredLevel(id);
  // The order of the tests matters: the row is read only once it is known to exist. A saved level
  // above the total, as after the data was shortened, still counts as the highest.
  return level && IsUpgradeActive(id) && *level >= GetUpgradeData(id)->totalUpgradeLevels;
}

double CCUpgradeManager::GetUpgradeCost(std::string_view id) {
  if (!IsUpgradeActive(id)) return 0;
  const int* level = KnownLevel(id);
  const UpgradeRow& row = *GetUpgradeData(id);
  // With a first cost of 10 and a step of 5, the step from level 0 costs 10 and the one from level
  // 2 costs 20. At the highest level it still gives a number, so ask IsMaxLevel as well.
  return level ? row.firstESCUpgradeCost + row.upgradeESCIncrement * *level : 0;
}

double CCUpgradeManager::GetCurrentUpgradeValue(std::string_view id) {
  const int* level = KnownLevel(id);
  return level ? GetUpgradeValueForLevel(id, *level) : 0;
}

double CCUpgradeManager::GetUpgradeValueForLevel(std::string_view id, int level) {
  if (!IsUpgradeActive(id)) return 0;
  const UpgradeRow& row = *GetUpgradeData(id);
  // Level 0 already has the first value: 3 with a step of 2 gives 3, 5 and 7 for levels 0, 1 and
  // 2.
  return row.firstModifierValue + row.modifierUpgradeIncrement * level;
}

bool CCUpgradeManager::TryLevelUp(std::string_view id) {
  const int* level = StoredLevel(id);
  if (!level || IsMaxLevel(id)) return false;
  SetUpgradeLevel(id, *level + 1);
  // The level is looked up again after the change, so the event reports the one just reached.
  Zorv::Analytics::AnalyticsManager::SendAnalyticEvent(
      AnalyticsEventProgressionDiggerUpgrade(std::string(id), GetCurrentUpgradeLevel(id)));
  return true;
}

// Sets the level as given, without comparing it with the maximum; TryLevelUp does that. An id
// without an entry is ignored, so no new one can be made here.
void CCUpgradeManager::SetUpgradeLevel(std::string_view id, int level) {
  if (!StoredLevel(id)) return;
  // Changes a copy and hands it back whole, so that the change passes through SetValue.
  auto levels = savedUpgradeLevels->Value();
  levels[std::string(id)] = level;
  savedUpgradeLevels->SetValue(std::move(levels));
  OnUpgradeLevelUp().Raise(std::string(id));
}

bool CCUpgradeManager::AnyUpgradesReady() {
  const double held = CurrencyWallet::GetWalletInstance(CurrencyType::EventCurrency)->CurrentAmount();
  return std::ranges::any_of(MachineUpgradeData().Data(), [held](const UpgradeRow& row) {
    // Whether it is active must be asked first: an inactive upgrade costs 0 and would otherwise
    // seem ready to anyone with a coin.
    return row.isActive && !IsMaxLevel(row.upgradeID) && GetUpgradeCost(row.upgradeID) < held;
  });
}

}  // namespace Events::CrystalCavern
