/*
 * Keeps the conditions by id and passes their events on to those who subscribe by id. A scene
 * loader event triggers Initialize, which fills the lookup, starts each condition and then
 * announces itself. A condition's event walks the subscriber list of its entry, with a counter
 * raised for the duration; a subscription or removal that arrives meanwhile is queued and applied
 * once both counters are back at zero.
 */
#include "game/framework/conditions/condition_manager.h"

#include <deque>
#include <map>

#include "engine/base/static.h"
#include "engine/loop/hooks.h"
#include "engine/loop/loop.h"
#include "game/framework/conditions/condition.h"
#include "game/framework/conditions/conditions_data.h"
#include "game/framework/lifecycle/reset_game_handler.h"
#include "game/framework/lifecycle/scene_loader.h"
#include "game/framework/logging/category_log.h"

namespace Zorv::Conditions {
namespace {

template <class... Args>
using Subscribers = std::vector<engine::Action<Args...>>;

// The subscribers sit beside the condition, so all conditions share one handler for each kind of
// event.
struct Entry {
  std::shared_ptr<Condition> condition;
  Subscribers<bool> enableStateChangeActions;
  Subscribers<> refreshStateActions;
};

// Counters instead of flags, because raises nest: if a subscriber to one condition changes a
// second, the count goes 1, 2, 1, 0, and queued changes wait for the 0.
struct State {
  std::map<std::string, Entry, std::less<>> conditionLookup;
  bool isInitialized = false;
  bool initializationBlocked = false;
  int totalActiveConditionStateTriggerProcesses = 0;
  int totalActiveConditionRefreshStateTriggerProcesses = 0;
  std::deque<engine::Action<>> deferredChanges;
};
constinit engine::Static<State> state;

constexpr Debugging::CategoryLog<Debugging::ConditionLogs> kLog(typeid(ConditionManager));

// For callers that need the id to exist; TryGetCondition returns null instead.
Entry& EntryOf(std::string_view id) {
  const auto found = state->conditionLookup.find(id);
  if (found == state->conditionLookup.end()) throw engine::Error("There is no condition '" + std::string(id) + "'.");
  return found->second;
}

// A change may itself cause a raise, which then applies the rest.
void ApplyDeferredChanges() {
  while (!state->deferredChanges.empty() && ConditionManager::IsSafeToModifyConditionActions()) {
    // Taken off the queue before it runs, since a raise it causes drains the same queue and would
    // otherwise apply it twice.
    const engine::Action<> change = state->deferredChanges.front();
    state->deferredChanges.pop_front();
    engine::Guarded("ConditionManager", change);
  }
}

// So no list of subscribers changes while it is walked.
template <class Change>
void WaitUntilSafeToModifyConditionActionCollections(std::string_view id, Change change) {
  // Before initialisation the change is dropped, not queued, so a subscriber has to wait for the
  // manager.
  if (!state->isInitialized) return;
  if (ConditionManager::IsSafeToModifyConditionActions()) return change(EntryOf(id));
  // The id is copied because the caller's text may be gone by then. An unknown id throws only when
  // the change runs, not at the caller.
  state->deferredChanges.emplace_back([id = std::string(id), change] { change(EntryOf(id)); });
}

template <class... Args>
void Add(Subscribers<Args...>& subscribers, const engine::Action<Args...>& subscriber) {
  // Empty actions are cleared out here, when no walk is under way.
  std::erase_if(subscribers, [](const auto& present) { return !present; });
  subscribers.push_back(subscriber);
}

template <class... Args>
void Remove(Subscribers<Args...>& subscribers, const engine::Action<Args...>& subscriber) {
  // One removal takes away one entry: an action added twice stays until it is removed twice.
  const auto first = std::ranges::find(subscribers, subscriber);
  if (first != subscribers.end()) subscribers.erase(first);
}

void TriggerConditionEnableStateChange(const Condition& condition) {
  kLog.Info("Detected change of state from Condition: " + condition.ID());
  ++state->totalActiveConditionStateTriggerProcesses;
  for (const engine::Action<bool>& subscriber : EntryOf(condition.ID()).enableStateChangeActions) {
    engine::Guarded(subscriber.Owner(), [&] { subscriber(condition.IsEnabled()); });
  }
  // Down again before the queue is tried, or the changes would still count as unsafe.
  --state->totalActiveConditionStateTriggerProcesses;
  ApplyDeferredChanges();
}

// Follows any state change of the same evaluation. A refresh subscriber queued during that walk is
// already in the list here, unless an outer raise is still running.
void TriggerConditionRefreshState(const Condition& condition) {
  ++state->totalActiveConditionRefreshStateTriggerProcesses;
  for (const engine::Action<>& subscriber : EntryOf(condition.ID()).refreshStateActions) {
    engine::Guarded(subscriber.Owner(), subscriber);
  }
  --state->totalActiveConditionRefreshStateTriggerProcesses;
  ApplyDeferredChanges();
}

// A loaded save state replaces what the criteria read, without an event for each value.
void EvaluateAll() {
  for (const std::shared_ptr<Condition>& condition : ConditionManager::DataAsset()->Conditions()) {
    engine::Guarded(condition.get(), [&] { condition->RefreshState(); });
  }
}

}  // namespace

void ConditionManager::RuntimeInitialize() {
  Lifecycle::SceneLoader::EarlyLoadedFirstValidSceneAction() += &Initialize;
}
// Before whoever asks for a condition on the same tier.
static const engine::StartupHook hook(&ConditionManager::RuntimeInitialize, engine::HookPhase::CodeLoaded);

void ConditionManager::Initialize() {
  // Tested first, so a blocked manager throws even when it is already initialised.
  if (state->initializationBlocked) {
    throw engine::Error(
        "Initialization of Conditions has been blocked (only affects Editor). Exiting initialization. "
        "Check Zorv/Conditions");
  }
  if (state->isInitialized) return;
  const std::shared_ptr<ConditionsData> data = DataAsset();
  // Leaves isInitialized false, so a later call can try again.
  if (!data) return kLog.Info("No Conditions Data Asset found. ConditionsManager cannot initialize without it");

  kLog.Info("Initializing ConditionManager");
  kLog.Info("Total Conditions: " + std::to_string(data->Conditions().size()));
  // All entries and handlers are in place before any condition starts, because its first
  // evaluation already raises an event, for which EntryOf must find the id.
  for (const std::shared_ptr<Condition>& condition : data->Conditions()) {
    kLog.Info("Initializing Condition: " + condition->ID());
    state->conditionLookup[condition->ID()].condition = condition;
    condition->ConditionEnabledStateChangeAction() += &TriggerConditionEnableStateChange;
    condition->ConditionRefreshedStateAction() += &TriggerConditionRefreshState;
  }

  // Already now, so that criteria can subscribe to other conditions.
  state->isInitialized = true;
  // Goes in the order of the data, so a condition not yet reached still reads as off.
  for (const std::shared_ptr<Condition>& condition : data->Conditions()) {
    engine::Guarded(condition.get(), [&] { condition->Initialize(); });
  }
  Lifecycle::ResetGameHandler::ResetGameProcessCompleteAction() += &EvaluateAll;
  // Last, so listeners find the conditions already started.
  InitializedAction().RaiseGuarded();
}

void ConditionManager::BlockInitialization(bool block) {
  if (block) kLog.Info("BlockInitialization set to true");
  state->initializationBlocked = block;
}

bool ConditionManager::IsInitialized() { return state->isInitialized; }

std::shared_ptr<ConditionsData> ConditionManager::DataAsset() { return ConditionsData::DataAsset(); }

// The pointer is borrowed from the lookup; null means an unknown id or a lookup not yet filled.
Condition* ConditionManager::TryGetCondition(std::string_view conditionName) {
  const auto found = state->conditionLookup.find(conditionName);
  return found == state->conditionLookup.end() ? nullptr : found->second.condition.get();
}

// False can mean off, unknown or not yet initialised alike.
bool ConditionManager::IsConditionEnabled(std::string_view conditionName) {
  const Condition* condition = TryGetCondition(conditionName);
  return condition && condition->IsEnabled();
}

bool ConditionManager::HaveAllCriteriaRefreshedState(std::string_view conditionName) {
  const Condition* condition = TryGetCondition(conditionName);
  return condition && condition->HaveAllCriteriaRefreshedState();
}

std::vector<std::string> ConditionManager::GetAllConditionNames() {
  std::vector<std::string> names;
  // While no game runs, the names come straight from the asset without initialisation.
  if ((engine::Loop::IsGameRunning() && !state->isInitialized) || !DataAsset()) return names;
  for (const std::shared_ptr<Condition>& condition : DataAsset()->Conditions()) names.push_back(condition->ID());
  return names;
}

void ConditionManager::SubscribeToConditionEnableStateChange(std::string_view conditionName,
                                                             const engine::Action<bool>& onEnableStateChange,
                                                             bool triggerActionOnSubscribe) {
  // Captured by value, since the change may run after the caller's action is gone.
  WaitUntilSafeToModifyConditionActionCollections(conditionName, [=](Entry& entry) {
    Add(entry.enableStateChangeActions, onEnableStateChange);
    // Passes the value at the moment the subscription takes effect, which for a queued one may
    // differ from that at the call.
    if (triggerActionOnSubscribe) onEnableStateChange(entry.condition->IsEnabled());
  });
}

void ConditionManager::UnsubscribeToConditionEnableStateChange(std::string_view conditionName,
                                                               const engine::Action<bool>& onEnableStateChange) {
  // A removal made during a walk waits, so the subscriber can still be called before the outermost
  // raise ends.
  WaitUntilSafeToModifyConditionActionCollections(
      conditionName, [=](Entry& entry) { Remove(entry.enableStateChangeActions, onEnableStateChange); });
}

void ConditionManager::SubscribeToConditionRefreshState(std::string_view conditionName,
                                                        const engine::Action<>& onConditionRefresh) {
  WaitUntilSafeToModifyConditionActionCollections(
      conditionName, [=](Entry& entry) { Add(entry.refreshStateActions, onConditionRefresh); });
}

void ConditionManager::UnsubscribeToConditionRefreshState(std::string_view conditionName,
                                                          const engine::Action<>& onConditionRefresh) {
  // Queued changes keep their order, so an action added and then removed during a walk leaves no
  // extra entry.
  WaitUntilSafeToModifyConditionActionCollections(
      conditionName, [=](Entry& entry) { Remove(entry.refreshStateActions, onConditionRefresh); });
}

bool ConditionManager::IsTriggeringConditionStateChange() {
  return state->totalActiveConditionStateTriggerProcesses > 0;
}

bool ConditionManager::IsTriggeringConditionRefreshState() {
  return state->totalActiveConditionRefreshStateTriggerProcesses > 0;
}

// Both kinds of list share one queue, so a walk of either holds back changes to both.
bool ConditionManager::IsSafeToModifyConditionActions() {
  return !IsTriggeringConditionStateChange() && !IsTriggeringConditionRefreshState();
}

}  // namespace Zorv::Conditions
