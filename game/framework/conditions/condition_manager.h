// Where the game asks whether a feature is open, and hears when that changes.
#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/event.h"

namespace Zorv::Conditions {

class Condition;
class ConditionsData;

// Initialised on the early tier of the first valid scene, and not again by a game reset. Until then every condition
// reads off and subscriptions are lost, so a start-up hook goes through WhenReady.
class ConditionManager {
 public:
  static bool IsInitialized();
  static inline engine::StaticEvent<> InitializedAction;
  // Runs the action now, or as soon as it is initialised. Whatever comes later than the start-up hooks has this.
  static void WhenReady(const engine::Action<>& action) {
    IsInitialized() ? action() : InitializedAction().Resubscribe(action);
  }

  // The cached state, cheap to ask for. An id that no condition has is off.
  static bool IsConditionEnabled(std::string_view conditionName);
  // Whether each of its criteria has reported at least once.
  static bool HaveAllCriteriaRefreshedState(std::string_view conditionName);

  // An id that no condition has is an error. A change asked for during a raise waits until every raise is over.
  // An error in a subscriber is logged, and the next is called.
  static void SubscribeToConditionEnableStateChange(std::string_view conditionName,
                                                    const engine::Action<bool>& onEnableStateChange,
                                                    bool triggerActionOnSubscribe = false);
  static void UnsubscribeToConditionEnableStateChange(std::string_view conditionName,
                                                      const engine::Action<bool>& onEnableStateChange);
  // After every evaluation, changed or not.
  static void SubscribeToConditionRefreshState(std::string_view conditionName,
                                               const engine::Action<>& onConditionRefresh);
  static void UnsubscribeToConditionRefreshState(std::string_view conditionName,
                                                 const engine::Action<>& onConditionRefresh);

  static bool IsTriggeringConditionStateChange();
  static bool IsTriggeringConditionRefreshState();
  static bool IsSafeToModifyConditionActions();

  static Condition* TryGetCondition(std::string_view conditionName);
  // Its caller includes condition.h.
  template <class T, class Found = Condition>
  static T* TryGetCriterionFromCondition(std::string_view conditionName) {
    const Found* condition = TryGetCondition(conditionName);
    return condition ? condition->template TryGetCriterion<T>() : nullptr;
  }
  static std::vector<std::string> GetAllConditionNames();
  static std::shared_ptr<ConditionsData> DataAsset();

  static void RuntimeInitialize();
  static void Initialize();
  // For tools: while blocked, Initialize is an error.
  static void BlockInitialization(bool block);
};

}  // namespace Zorv::Conditions
