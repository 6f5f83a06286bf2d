/*
 * Shows an object before the stage-complete screen when a condition holds, and returns control to
 * the caller once it is hidden. A true result from TryDisplay means that the caller waits for Hide
 * to run its callback; after false it goes on by itself, as the callback isn't run here. A saved
 * flag remembers the showing across sessions.
 */
#include "game/stages/parts/conditional_pre_stage_complete_visual.h"

#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "game/framework/conditions/condition_manager.h"

namespace Gameplay::Stages {

void ConditionalPreStageCompleteVisual::WhenStarted() {
  if (!savedDisplayed->IsPopulated()) savedDisplayed->SetValue(false);
}

bool ConditionalPreStageCompleteVisual::TryDisplay(engine::Action<> onDisplayComplete) {
  onHidden = std::move(onDisplayComplete);
  if (!Zorv::Conditions::ConditionManager::IsConditionEnabled(conditionId)) return false;
  // The flag is written at each showing but read only while DisplayOnce is on, so if the remote
  // setting turns that on later, earlier showings count too.
  if (DisplayOnce() && savedDisplayed->Value()) return false;
  onDisplayEvent.Raise();
  visualObject->SetActive(true);
  savedDisplayed->SetValue(true);
  return true;
}

void ConditionalPreStageCompleteVisual::Hide() {
  visualObject->SetActive(false);
  onHidden();
}

void ConditionalPreStageCompleteVisual::Describe(engine::TypeOf<ConditionalPreStageCompleteVisual>& type) {
  using Self = ConditionalPreStageCompleteVisual;
  type.Base<engine::Component>()
      .Implements<Zorv::Save::ISaveValueVariant>()
      .Field("conditionId", &Self::conditionId)
      .Field("useRemoteDisplaySetting", &Self::useRemoteDisplaySetting)
      .Field("displayOnce", &Self::displayOnce)
      .Field("remoteDisplayOnce", &Self::remoteDisplayOnce)
      .Field("displayOnceSaveVariant", &Self::displayOnceSaveVariant)
      .Field("visualObject", &Self::visualObject)
      .Field("onDisplayEvent", &Self::onDisplayEvent)
      .Field("savedDisplayed", &Self::savedDisplayed, Zorv::Save::ManagedSaveValueAttribute(BaseSaveKeyTriggered))
      .Operation("Hide", &Self::Hide);
}
static const engine::Registered<ConditionalPreStageCompleteVisual> registered;

}  // namespace Gameplay::Stages
