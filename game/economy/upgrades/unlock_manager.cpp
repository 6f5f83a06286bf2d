/*
 * Keeps two saved lists of unlock indexes, pending and collected, and works out from the collected
 * ones what each kind of upgrade is worth. A bought unlock goes straight to Collect, or waits in
 * the pending list until its process timer calls ApplyUnlock. The worth itself isn't saved: it is
 * a table in State, rebuilt from the collected list at each load and kept in step by ApplyValue.
 * Whoever changes the collected list must therefore change the table too. Loading has to wait for
 * the process timers, because a pending unlock without a timer counts as finished.
 */
#include "game/economy/upgrades/unlock_manager.h"

#include <algorithm>
#include <array>
#include <cmath>

#include "engine/assets/resources.h"
#include "engine/base/log.h"
#include "engine/base/ordered_map.h"
#include "engine/loop/hooks.h"
#include "game/analytics/analytics_manager.h"
#include "game/analytics/events/progression_events.h"
#include "game/economy/current_level_properties_accessor.h"
#include "game/economy/looks/global_unlock_icon_data.h"
#include "game/economy/place/stage_manager.h"
#include "game/economy/upgrades/process_timer_manager.h"
#include "game/save/saved.h"
#include "ids/data_ids_global_upgrade_id.h"

namespace Gameplay::Economy {
namespace {

using namespace Zorv::Save;
using Stage = CurrentLevelPropertiesAccessor;
using Stages::StageManager;
using UpgradeIds = ::Data::DataIdsGlobalUpgradeID;

// The order time divides by 1 plus "serveSpeed", so that adds up too.
constexpr std::array<std::string_view, 5> AdditiveOnlyIds{"customerAdd", "counterAdd", "staffAdd", "staffSpeed",
                                                          "serveSpeed"};

// What the collected unlocks of one kind come to.
class GlobalUpgradeValue {
 public:
  void Setup(bool isAdditive) {
    additive = isAdditive;
    globalValue = Neutral();
    productValues.clear();
  }

  // An empty productId means the whole stage. A product's own total starts from the neutral value
  // when its first unlock arrives.
  void Apply(const std::string& productId, double value) {
    double& total = productId.empty() ? globalValue : productValues.try_emplace(productId, Neutral()).first->second;
    total = Combine(total, value);
  }

  // Stage-wide and product totals are joined only here, so the order in which unlocks arrive
  // doesn't matter. If a multiplying kind holds 2 for the stage and 3 for a product, that product
  // gets 6 and the others 2.
  double For(std::string_view productId) const {
    if (productId.empty()) return globalValue;
    const auto found = productValues.find(productId);
    return found == productValues.end() ? globalValue : Combine(found->second, globalValue);
  }

 private:
  double Neutral() const { return additive ? 0 : 1; }
  double Combine(double first, double second) const { return additive ? first + second : first * second; }

  bool additive = false;
  double globalValue = 1;
  engine::OrderedMap<std::string, double> productValues;
};

// Only indexes are saved, per variant of the GameplayType group, so a challenge and the normal
// stage don't mix their unlocks.
StaticSaved<UnlockManager, MultiSaveValueOf<SaveValueListInt>> savedGlobalUpgrades("Global Upgrade Levels",
                                                                                   MultiSaveGroup::GameplayType);
StaticSaved<UnlockManager, MultiSaveValueOf<SaveValueListInt>> savedPendingUpgrades("Pending Upgrades",
                                                                                    MultiSaveGroup::GameplayType);

struct State {
  State() { RefreshGlobalValueLookup(); }

  // Puts every kind back to its neutral value and the count to 0, so that applying the collected
  // unlocks again doesn't count them twice.
  void RefreshGlobalValueLookup() {
    busierMineUnlocks = 0;
    for (std::size_t kind = 0; kind < globalUpgradeValueLookup.size(); ++kind) {
      globalUpgradeValueLookup[kind].Setup(std::ranges::count(AdditiveOnlyIds, UpgradeIds::AllValues[kind]) > 0);
    }
  }

  std::array<GlobalUpgradeValue, std::size(UpgradeIds::AllValues)> globalUpgradeValueLookup;
  int busierMineUnlocks = 0;
  std::shared_ptr<engine::Sprite> (*workerPictures)(int unlockIndex) = nullptr;
};
constinit engine::Static<State> state;

const GlobalUnlockIconData& IconLookup() {
  const auto icons = engine::Resources::Load<GlobalUnlockIconData>("Runtime/GlobalUnlockIconData");
  if (!icons) throw engine::Error("Runtime/GlobalUnlockIconData is missing.");
  return *icons;
}

bool IsOfThisStage(int index) { return index >= 0 && index < Stage::GetUnlockCount(); }

std::vector<int> ThoseOfThisStage(std::vector<int> unlocks) {
  std::erase_if(unlocks, [](int index) { return !IsOfThisStage(index); });
  return unlocks;
}

// Must run once for each collected unlock, as it adds to the totals and can't tell a repeat. A
// kind that IndexOf doesn't know makes at() throw.
void ApplyValue(int index) {
  // Alone, each of the others helps only while nothing else holds the mine up.
  if (Stage::GetUnlockGlobalId(index) != UpgradeIds::ValueBoost) ++state->busierMineUnlocks;
  state->globalUpgradeValueLookup.at(UpgradeIds::IndexOf(Stage::GetUnlockGlobalId(index)))
      .Apply(Stage::GetUnlockProduct(index), Stage::GetUnlockValue(index));
}

// The value and the saved list come before the events, so a listener already finds the unlock
// collected and its effect in force. PostUnlockAdded is for what must follow the listeners of
// UnlockAdded.
void Collect(int index) {
  ApplyValue(index);
  savedGlobalUpgrades->Value().push_back(index);
  UnlockManager::UnlockAdded().RaiseGuarded(index);
  UnlockManager::PostUnlockAdded().RaiseGuarded(index);
}

void ApplyUnlock(int index) {
  // Being on the pending list is what entitles an unlock to be collected. A second call, or one
  // after ClearUnlocks, erases nothing and so does nothing.
  if (std::erase(savedPendingUpgrades->Value(), index) > 0 && IsOfThisStage(index)) Collect(index);
}

void InitializeSaves() {
  state->RefreshGlobalValueLookup();
  for (const int index : UnlockManager::AllCollectedUnlocks()) ApplyValue(index);
  savedGlobalUpgrades->SetUnpopulatedValues({});
  savedPendingUpgrades->SetUnpopulatedValues({});
}

void OnProcessTimersLoaded() {
  // Must come first: ApplyUnlock below adds to the totals, which this resets.
  InitializeSaves();
  // The loop runs over a copy, so ApplyUnlock may erase from the saved list meanwhile.
  for (const int index : UnlockManager::PendingGlobalUpgrades()) {
    const std::string timerId = UnlockManager::GetUnlockTimerId(index);
    if (ProcessTimerManager::CheckTimerExists(timerId)) {
      // A callback can't be saved with its timer, so after a restart the timer is given a new one.
      ProcessTimerManager::AddTimerCompleteAction(timerId, [index] { ApplyUnlock(index); });
      UnlockManager::PendingUnlockAdded().RaiseGuarded(index);
      engine::Log::Info("Adding timer listener");
    } else {
      ApplyUnlock(index);
      engine::Log::Info("Timer completed while offline, applying upgrade");
    }
  }
}

void Initialise() {
  ProcessTimerManager::OnTimersLoaded() += &OnProcessTimersLoaded;
  StageManager::OnReloadGame() += &InitializeSaves;
  StageManager::OnStageChanged() += &UnlockManager::ClearUnlocks;
}
const engine::StartupHook hook(&Initialise);

}  // namespace

// With an unlock time above 0 the index waits on the pending list, otherwise it is collected at
// once. The analytics event goes out at the purchase in both cases, not when the timer ends.
void UnlockManager::AddUnlock(int index) {
  if (const float seconds = Stage::GetUnlockTime(index); seconds > 0) {
    // Listed before the timer is made, because ApplyUnlock collects only what it finds on this
    // list.
    savedPendingUpgrades->Value().push_back(index);
    ProcessTimerManager::CreateTimer(GetUnlockTimerId(index), seconds, [index] { ApplyUnlock(index); });
    PendingUnlockAdded().RaiseGuarded(index);
  } else {
    Collect(index);
  }
  Zorv::Analytics::AnalyticsManager::SendAnalyticEvent(
      AnalyticsEventProgressionGlobalUpgrade(StageManager::CurrentStage(), index));
}

double UnlockManager::GetUpgradeValue(std::string_view id, std::string_view productId) {
  const int kind = UpgradeIds::IndexOf(id);
  return kind < 0 ? -1 : state->globalUpgradeValueLookup[kind].For(productId);
}

// Compounds with each unlock counted: a bonus of 0.1 and two unlocks give 1.1 * 1.1 = 1.21. With
// none the factor is 1.
double UnlockManager::BusierMineFactor() { return std::pow(1 + Stage::BusierMineBonus(), state->busierMineUnlocks); }

// Adds the values up even for a kind that multiplies, and counts those tied to a product along
// with the rest.
double UnlockManager::GetValueOfPendingUnlocks(std::string_view id) {
  double sum = 0;
  for (const int index : PendingGlobalUpgrades()) {
    if (Stage::GetUnlockGlobalId(index) == id) sum += Stage::GetUnlockValue(index);
  }
  return sum;
}

std::vector<int> UnlockManager::AllCollectedUnlocks() { return ThoseOfThisStage(savedGlobalUpgrades->Value()); }
std::vector<int> UnlockManager::PendingGlobalUpgrades() { return ThoseOfThisStage(savedPendingUpgrades->Value()); }
bool UnlockManager::IsUnlockUnlocked(int index) { return std::ranges::count(savedGlobalUpgrades->Value(), index) > 0; }
bool UnlockManager::IsUnlockPending(int index) { return std::ranges::count(savedPendingUpgrades->Value(), index) > 0; }
bool UnlockManager::HasAllUnlocks() { return TotalUnlocks() >= Stage::GetUnlockCount(); }

// Pending unlocks are passed over like collected ones, so nothing is offered twice.
// CriterionUnlockForSale passes infinity, to leave the price out of the question.
bool UnlockManager::GetHasAffordableUnlock(double availableCurrency) {
  for (int index = 0; index < Stage::GetUnlockCount(); ++index) {
    if (IsUnlockUnlocked(index) || IsUnlockPending(index)) continue;
    if (Stage::GetCanAffordUnlock(index, availableCurrency)) return true;
  }
  return false;
}

std::optional<int> UnlockManager::GetIndexOfNextUnlockForType(std::string_view id) {
  for (int index = 0; index < Stage::GetUnlockCount(); ++index) {
    if (Stage::GetUnlockGlobalId(index) == id && !IsUnlockUnlocked(index)) return index;
  }
  return std::nullopt;
}

std::shared_ptr<engine::Sprite> UnlockManager::GetIcon(std::string_view id) {
  return IconLookup().GetIconForUnlock(id);
}

std::shared_ptr<engine::Sprite> UnlockManager::GetPicture(int index) {
  const std::string& product = Stage::GetUnlockProduct(index);
  if (!product.empty()) return Stage::GetProductSprite(product);
  // The function pointer is null until SetWorkerPictures is called, and the function may return
  // null too; both cases end at the icon of the kind.
  const auto worker = state->workerPictures ? state->workerPictures(index) : nullptr;
  return worker ? worker : GetIcon(Stage::GetUnlockGlobalId(index));
}

void UnlockManager::SetWorkerPictures(std::shared_ptr<engine::Sprite> (*pictureFor)(int unlockIndex)) {
  state->workerPictures = pictureFor;
}

std::shared_ptr<engine::Sprite> UnlockManager::GetOverlayIcon(std::string_view id, bool hasProduct) {
  return IconLookup().GetOverlayIconForUnlock(id, hasProduct);
}

// The pending ones too: their timers are gone, and their indexes mean other unlocks now.
void UnlockManager::ClearUnlocks() {
  savedGlobalUpgrades->SetValue({});
  savedPendingUpgrades->SetValue({});
  // The totals come from the list just emptied, so without this the old stage's boosts would go on
  // working.
  state->RefreshGlobalValueLookup();
}

}  // namespace Gameplay::Economy
