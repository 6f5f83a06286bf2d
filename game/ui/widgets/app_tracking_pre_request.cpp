/*
 * Shows a note and holds back the caller's next step until the player presses its button. The
 * handler looks for the note in all loaded scenes and hands it the action to run; the note keeps
 * that action while it is on, then switches itself off and runs it.
 */
#include "game/ui/widgets/app_tracking_pre_request.h"

#include "engine/types/describe.h"
#include "game/framework/lifecycle/scene_helper.h"
#include "game/localisation/labels/localization_handler_text.h"

namespace Game::UI {

void AppTrackingPreRequestPermissionDisplay::Display(engine::Action<> onContinue) {
  Owner().SetActive(true);
  continueAction = std::move(onContinue);
  if (const std::string text = remoteConsentDescription.Value(); !text.empty())
    textDescription->AssignTextManually(text);
}

void AppTrackingPreRequestPermissionDisplay::ContinueButtonPressed() {
  Owner().SetActive(false);
  // The member is emptied and the note switched off before the action runs, so an action that
  // displays the note again keeps both its new action and its visibility.
  std::exchange(continueAction, {})();
}

void AppTrackingPreRequestPermissionDisplay::Describe(engine::TypeOf<AppTrackingPreRequestPermissionDisplay>& type) {
  type.Base<engine::Component>()
      .Field("textDescription", &AppTrackingPreRequestPermissionDisplay::textDescription)
      .Field("remoteConsentDescription", &AppTrackingPreRequestPermissionDisplay::remoteConsentDescription)
      .Operation("ContinueButtonPressed", &AppTrackingPreRequestPermissionDisplay::ContinueButtonPressed);
}
static const engine::Registered<AppTrackingPreRequestPermissionDisplay> appTrackingPreRequestPermissionDisplay;

void AppTrackingPreRequestPermissionHandlerPellicove::DisplayPreRequest(engine::Action<> onComplete) {
  // The active scene is the stage, and the note lies in the interface's.
  const auto displays =
      Zorv::Lifecycle::SceneHelper::GetComponentsInAllScenes<AppTrackingPreRequestPermissionDisplay>();
  // Only the first note found is used. The action moves into it and runs at the button press, not
  // before this returns.
  displays.empty() ? onComplete() : displays.front()->Display(std::move(onComplete));
}

void AppTrackingPreRequestPermissionHandlerPellicove::Describe(
    engine::TypeOf<AppTrackingPreRequestPermissionHandlerPellicove>& type) {
  type.Base<AppTrackingPreRequestPermissionHandler>();
}
static const engine::Registered<AppTrackingPreRequestPermissionHandlerPellicove>
    appTrackingPreRequestPermissionHandlerPellicove;

}  // namespace Game::UI
