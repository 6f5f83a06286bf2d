/*
 * Keeps the level of each product and, for each of its spawners, whether it works; both are saved.
 * A level-up goes through AddProductLevels, which raises the level, lets ActivateNewSlots start
 * the spawners that this level brings, and then tells the listeners. A spawner with an unlock time
 * has no saved waiting state: it waits as long as its slot is false and its process timer exists.
 * Loading therefore has to follow the loading of the timers, or waiting spawners would be taken
 * for finished. A change of stage puts both saves back to the new stage's defaults.
 */
#include "game/economy/upgrades/upgrade_manager.h"

#include <algorithm>
#include <ranges>

#include "engine/base/log.h"
#include "engine/loop/hooks.h"
#include "game/analytics/analytics_manager.h"
#include "game/analytics/events/progression_events.h"
#include "game/economy/current_level_properties_accessor.h"
#include "game/economy/place/gameplay_mode.h"
#include "game/economy/place/stage_manager.h"
#include "game/economy/upgrades/process_timer_manager.h"
#include "game/save/saved.h"

namespace Gameplay::Economy {
namespace {

using namespace Zorv::Save;
using Stage = CurrentLevelPropertiesAccessor;
using Stages::StageManager;

// For each spawner of a product, whether it works.
using Slots = std::vector<bool>;
using SaveValueDictionaryIntBoolArray = SaveValueDictionary<int, Slots>;

StaticSaved<UpgradeManager, MultiSaveValueOf<SaveValueListInt>> savedProductLevels("Product Levels",
                                                                                   MultiSaveGroup::GameplayType);
StaticSaved<UpgradeManager, MultiSaveValueOf<SaveValueDictionaryIntBoolArray>> savedUnlockedGenerators(
    "Unlocked Spawners", MultiSaveGroup::GameplayType);

int DefaultLevel(int product) { return Stage::GetProductDefaultBuilt(product) ? 1 : 0; }

// The round brackets matter: they make that many slots, all false, where braces would make a list
// of one element.
Slots NoSlotsOf(int product) { return Slots(Stage::GetProductMaxSpawnerCount(product)); }

// Makes an empty entry for a product that has none, which RebuildSlots and ClearUpgrades use to
// fill the emptied dictionary.
Slots& SlotsOf(int product) { return savedUnlockedGenerators->Value()[product]; }

// Never more than the slots that are there, so at() can't throw in the loops that use this. If the
// table gives 4 spawners and 3 slots are saved, the result is 3.
int SlotsAtItsLevel(int product) {
  const int count = Stage::GetProductSpawnerCount(product, UpgradeManager::GetProductUpgradeLevel(product));
  return std::min(count, static_cast<int>(SlotsOf(product).size()));
}

// The action looks the slot up when it runs and holds no reference to it, since SetValue may have
// replaced the slots while the timer ran.
engine::Action<> UnlockOf(int product, int slot, bool skipped) {
  return [=] {
    SlotsOf(product).at(slot) = true;
    UpgradeManager::SpawnerUnlocked().Raise(product, slot, skipped);
  };
}

void ActivateWorking(int product, int slot) {
  SlotsOf(product).at(slot) = true;
  UpgradeManager::SpawnerActivated().Raise(product, slot);
  UpgradeManager::SpawnerUnlocked().Raise(product, slot, false);
}

// For a timer that outlived a restart: it needs new callbacks for its end and for a skip. The slot
// stays false, and SpawnerUnlocked isn't raised until one of them runs.
void ActivateWaiting(int product, int slot, const std::string& timerId) {
  ProcessTimerManager::AddTimerCompleteAction(timerId, UnlockOf(product, slot, false));
  ProcessTimerManager::AddTimerSkipAction(timerId, UnlockOf(product, slot, true));
  UpgradeManager::SpawnerActivated().Raise(product, slot);
}

void ActivateNewSlots(int product) {
  for (int slot = 0; slot < SlotsAtItsLevel(product); ++slot) {
    const std::string timerId = UpgradeManager::GetProductSpawnerUnlockTimerId(product, slot);
    // Slots that work and slots that already wait are left alone, so a further level-up neither
    // restarts a timer nor raises their events again.
    if (SlotsOf(product).at(slot) || ProcessTimerManager::CheckTimerExists(timerId)) continue;
    const auto seconds = static_cast<float>(Stage::GetProductSpawnerUnlockTime(product, slot));
    if (seconds <= 0) {
      ActivateWorking(product, slot);
      continue;
    }
    ProcessTimerManager::CreateTimer(timerId, seconds, UnlockOf(product, slot, false), UnlockOf(product, slot, true));
    UpgradeManager::SpawnerActivated().Raise(product, slot);
  }
}

void RebuildSlots(int products) {
  savedUnlockedGenerators->SetValue({});
  for (int product = 0; product < products; ++product) {
    SlotsOf(product) = NoSlotsOf(product);
    engine::Log::Info("Get max spawner count = " + std::to_string(SlotsOf(product).size()));
    // Needs the levels in place and the slots at full size, as SlotsAtItsLevel reads both. With 3
    // slots and a level that gives 2, the result is true, true, false.
    std::fill_n(SlotsOf(product).begin(), SlotsAtItsLevel(product), true);
  }
}

// Fits what was saved to the stage's tables. A spawner waits only while its timer runs.
void InitializeSaves() {
  const int products = Stage::GetCurrentStageProductCount();
  // Levels already saved are kept and only the products after them get defaults. With 2 saved
  // levels on a stage of 4 products, products 2 and 3 are filled in.
  std::vector<int> levels = savedProductLevels->Value();
  while (std::ssize(levels) < products) levels.push_back(DefaultLevel(static_cast<int>(levels.size())));
  savedProductLevels->SetValue(std::move(levels));
  if (std::ssize(savedUnlockedGenerators->Value()) != products) RebuildSlots(products);

  for (int product = 0; product < products; ++product) {
    // When the tables now give a product more slots than were saved, all start again as false. The
    // loop below then makes those of its level work, except where a timer still runs.
    if (SlotsOf(product).size() < NoSlotsOf(product).size()) SlotsOf(product) = NoSlotsOf(product);
    for (int slot = 0; slot < SlotsAtItsLevel(product); ++slot) {
      const std::string timerId = UpgradeManager::GetProductSpawnerUnlockTimerId(product, slot);
      if (!SlotsOf(product).at(slot) && ProcessTimerManager::CheckTimerExists(timerId)) {
        ActivateWaiting(product, slot, timerId);
      } else {
        // Also taken for a slot that already works, because listeners need its events at each
        // load.
        ActivateWorking(product, slot);
      }
    }
  }
  // Raised last, when every level and slot can be read.
  UpgradeManager::UpgradesInitialised().Raise();
}

// No load of the saves follows, so the spawner of a product that comes built is made to work here.
void ClearUpgrades() {
  savedProductLevels->SetValue({});
  savedUnlockedGenerators->SetValue({});
  for (int product = 0; product < Stage::GetCurrentStageProductCount(); ++product) {
    // The level goes in before SlotsAtItsLevel asks for it. Without it the product would count as
    // level 0, even if it comes built.
    savedProductLevels->Value().push_back(DefaultLevel(product));
    SlotsOf(product) = NoSlotsOf(product);
    std::fill_n(SlotsOf(product).begin(), SlotsAtItsLevel(product), true);
  }
  UpgradeManager::ProductUpgraded().Raise();
}

void Initialise() {
  ProcessTimerManager::OnTimersLoaded() += &InitializeSaves;
  StageManager::OnReloadGame() += &InitializeSaves;
  StageManager::OnStageChanged() += &ClearUpgrades;
}
const engine::StartupHook hook(&Initialise);

}  // namespace

int UpgradeManager::GetProductUpgradeLevel(int productIndex) {
  const std::vector<int>& levels = savedProductLevels->Value();
  // Before the saves are filled the list is shorter than the stage's products, so an index past
  // its end gives 0 as well.
  return productIndex >= 0 && productIndex < std::ssize(levels) ? levels[productIndex] : 0;
}

bool UpgradeManager::AreProductLevelsPopulated() { return savedProductLevels->IsCurrentValuePopulated(); }

bool UpgradeManager::IsMineEmpty() {
  const auto isMissing = [](int product) { return GetProductUpgradeLevel(product) == 0; };
  // Also true for a stage without products, since all_of holds for an empty range.
  return std::ranges::all_of(std::views::iota(0, Stage::GetCurrentStageProductCount()), isMissing);
}

bool UpgradeManager::AwaitsFirstStation() { return !Stages::GameplayMode::IsChallenge() && IsMineEmpty(); }

bool UpgradeManager::GetAnyGeneratorsUpgradable() {
  for (int product = 0; product < Stage::GetCurrentStageProductCount(); ++product) {
    if (!Stage::GetIsMaxLevel(product, GetProductUpgradeLevel(product))) return true;
  }
  return false;
}

void UpgradeManager::AddProductLevels(int itemId, int amount) {
  // The sum is stored first and then read as the new level: 3 and an amount of 7 give 10.
  // ActivateNewSlots needs the stored level to find the new spawners. An itemId without a saved
  // level makes at() throw.
  const int level = savedProductLevels->Value().at(itemId) += amount;
  ActivateNewSlots(itemId);
  Zorv::Analytics::AnalyticsManager::SendAnalyticEvent(
      AnalyticsEventProgressionGeneratorUpgrade(StageManager::CurrentStage(), itemId, level));

  // A listener that fails must not keep the button from taking its price.
  ProductUpgraded().RaiseGuarded();
  OnSpecificProductUpgraded().RaiseGuarded(itemId, level);
  OnSpecificProductUpgradeDelta().RaiseGuarded(itemId, amount);
  PostProductUpgraded().RaiseGuarded();
}

bool UpgradeManager::GetProductSpawnerUnlocked(int productIndex, int slotIndex) {
  // Uses find, so that asking about an unknown product doesn't add an entry to the save.
  const auto& generators = savedUnlockedGenerators->Value();
  const auto found = generators.find(productIndex);
  return found != generators.end() && slotIndex >= 0 && slotIndex < std::ssize(found->second) &&
         found->second[slotIndex];
}

std::string UpgradeManager::GetProductSpawnerUnlockTimerId(int productIndex, int slotIndex) {
  return "SpawnerUpgrade_" + std::to_string(productIndex) + "_" + std::to_string(slotIndex);
}

std::vector<int> UpgradeManager::GetUnlockedIds() {
  std::vector<int> ids;
  for (const auto& [product, slots] : savedUnlockedGenerators->Value()) {
    if (std::ranges::count(slots, true) > 0) ids.push_back(product);
  }
  return ids.empty() ? std::vector{0} : ids;
}

std::vector<int> UpgradeManager::GetNonMaxedIds() {
  std::vector<int> ids;
  for (int product = 0; product < Stage::GetCurrentStageProductCount(); ++product) {
    if (std::ranges::count(SlotsOf(product), false) == 0) continue;
    // Goes by spawners, not levels, so one that still waits counts too. If all products have an
    // idle slot and the levels are 0, 3, 0, the result is 0 and 1: product 0 finds the list empty,
    // product 1 is built, product 2 is neither.
    if (GetProductUpgradeLevel(product) > 0 || ids.empty()) ids.push_back(product);
  }
  return ids;
}

// Unlike ClearUpgrades, this puts no defaults in and raises no event.
void UpgradeManager::DeleteCurrentUpgrades() {
  savedProductLevels->CurrentSaveValue().ResetValue();
  savedUnlockedGenerators->CurrentSaveValue().ResetValue();
}

}  // namespace Gameplay::Economy
