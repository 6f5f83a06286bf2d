/*
 * Subscribes to one condition at the start and raises an event for the state it finds. Each later
 * notice is checked against the state raised last, and Fire then picks the event, asking
 * MayTriggerEnable when the condition is on.
 */
#include "game/data/conditions/condition_listener.h"

#include "game/framework/conditions/condition_manager.h"

namespace Zorv::Conditions {

void ConditionListener::WhenStarted() {
  if (onlyTriggerEnableOnce) {
    // Before the first Fire, which may read it at once. It is made here by hand, as Describe
    // blocks automatic initialization and only this mode needs it.
    savedHasTriggeredEnable = Save::SaveValue::CreateInstanceVariant<Save::SaveValueBool>(BaseSaveKeyTriggered, *this);
  }
  ConditionManager::SubscribeToConditionEnableStateChange(conditionId,
                                                          {this, &ConditionListener::OnConditionEnableStateChanged});
  // Called directly: lastTriggeredEnabledState starts as false, so the comparison would swallow a
  // condition that is off at the start.
  Fire(ConditionManager::IsConditionEnabled(conditionId));
}

void ConditionListener::OnConditionEnableStateChanged() {
  const bool isEnabled = ConditionManager::IsConditionEnabled(conditionId);
  if (isEnabled != lastTriggeredEnabledState) Fire(isEnabled);
}

void ConditionListener::Fire(bool isEnabled) {
  // First, since what the event calls may flip the condition back.
  lastTriggeredEnabledState = isEnabled;
  (isEnabled && MayTriggerEnable() ? conditionEnabledEvent : conditionDisabledEvent).Raise();
}

bool ConditionListener::MayTriggerEnable() {
  if (!onlyTriggerEnableOnce) return true;
  // Read before it is set, so the call that uses up the one time still gets true.
  const bool hasTriggered = savedHasTriggeredEnable->Value();
  savedHasTriggeredEnable->SetValue(true);
  return !hasTriggered;
}

void ConditionListener::Describe(engine::TypeOf<ConditionListener>& type) {
  type.Base<engine::Component>()
      .Implements<Save::ISaveValueVariant>()
      .Field("conditionId", &ConditionListener::conditionId)
      .Field("onlyTriggerEnableOnce", &ConditionListener::onlyTriggerEnableOnce)
      .Field("triggerOnceSaveVariant", &ConditionListener::triggerOnceSaveVariant)
      .Field("conditionEnabledEvent", &ConditionListener::conditionEnabledEvent)
      .Field("conditionDisabledEvent", &ConditionListener::conditionDisabledEvent)
      .Field("_savedHasTriggeredEnable", &ConditionListener::savedHasTriggeredEnable,
             Save::ManagedSaveValueAttribute(BaseSaveKeyTriggered, false, /*blockAutoInitialization=*/true));
}
static const engine::Registered<ConditionListener> registered;

}  // namespace Zorv::Conditions
