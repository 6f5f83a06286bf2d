// Something that the player is shown between the last star and the stage-complete screen.
#pragma once

#include "engine/scene/component.h"
#include "engine/scene/scene_event.h"
#include "game/data/remote_config/remote_values.h"
#include "game/framework/conditions/dropdown_condition_id.h"
#include "game/save/saved.h"

namespace Gameplay::Stages {

class ConditionalPreStageCompleteVisual : public engine::Component, public Zorv::Save::ISaveValueVariant {
 public:
  static constexpr const char* BaseSaveKeyTriggered = "PreStageCompleteVisualShown";

  bool DisplayOnce() const { return useRemoteDisplaySetting ? remoteDisplayOnce.Value() : displayOnce; }
  std::string SaveValueVariant() const override { return displayOnceSaveVariant; }

  // False when its condition is off, or it has had its one showing. Otherwise Hide calls back.
  bool TryDisplay(engine::Action<> onDisplayComplete);
  void Hide();

  static void Describe(engine::TypeOf<ConditionalPreStageCompleteVisual>& type);

 private:
  void WhenStarted() override;

  Zorv::Conditions::DropdownConditionId conditionId;
  bool useRemoteDisplaySetting = false;
  bool displayOnce = true;
  Zorv::RemoteConfig::RemoteBool remoteDisplayOnce;
  std::string displayOnceSaveVariant;
  engine::Ref<engine::Object> visualObject;
  engine::SceneEvent<> onDisplayEvent;

  Zorv::Save::Saved<Zorv::Save::SaveValueBool> savedDisplayed;
  engine::Action<> onHidden;
};

}  // namespace Gameplay::Stages
