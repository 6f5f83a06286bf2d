// Turns a condition's state into two scene events, such as showing and hiding a button.
#pragma once

#include <string>
#include <string_view>

#include "engine/scene/component.h"
#include "engine/scene/scene_event.h"
#include "game/framework/conditions/dropdown_condition_id.h"
#include "game/save/saved.h"

namespace Zorv::Conditions {

// Raises one of its events when it starts, and one at each flip. It goes on listening while its object is switched off,
// so it may hide the very object that it sits on.
class ConditionListener : public engine::Component, public Save::ISaveValueVariant {
 public:
  static constexpr std::string_view BaseSaveKeyTriggered = "ConditionListenerHasTriggered";

  std::string SaveValueVariant() const override { return triggerOnceSaveVariant; }

  static void Describe(engine::TypeOf<ConditionListener>& type);

 private:
  void WhenStarted() override;

  void OnConditionEnableStateChanged();
  void Fire(bool isEnabled);
  bool MayTriggerEnable();

  DropdownConditionId conditionId;
  // Once in the life of the save; later it raises the disabled event instead. Listeners of one variant share that once.
  bool onlyTriggerEnableOnce = false;
  std::string triggerOnceSaveVariant;
  engine::SceneEvent<> conditionEnabledEvent;
  engine::SceneEvent<> conditionDisabledEvent;

  Save::Saved<Save::SaveValueBool> savedHasTriggeredEnable;
  bool lastTriggeredEnabledState = false;
};

}  // namespace Zorv::Conditions
