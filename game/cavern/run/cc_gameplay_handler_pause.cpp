#include "game/cavern/run/cc_gameplay_handler_pause.h"

#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "engine/ui/label.h"
#include "game/cavern/run/cc_run_screens.h"
#include "game/framework/lifecycle/lifecycle_event_broadcaster.h"
#include "game/localisation/localization_manager.h"
#include "loc_ids/event_crystal_cavern.h"

namespace Events::CrystalCavern {

using namespace engine;
using LocIds = LocIdsEventCrystalCavern;

void CCGameplayHandlerPause::Initialize() {
  pauseButton->Hide();
  pauseScreen->Hide(true);
  pauseButton->buttonPressedAction += {this, &CCGameplayHandlerPause::OnPauseButtonPressed};
  pauseScreen->requestResumeAction += {this, &CCGameplayHandlerPause::RequestResume};
  pauseScreen->requestReturnToMenuAction += {this, &CCGameplayHandlerPause::ConfirmExit};
  confirmQuitScreen->requestReturnToMenuAction += {this, &CCGameplayHandlerPause::OnRequestExit};
  confirmQuitScreen->requestResumeAction += {this, &CCGameplayHandlerPause::RequestResume};
  // Whoever comes back from another app has no thumb on the stick yet.
  Zorv::Lifecycle::LifecycleEventBroadcaster::ApplicationFocusAction() += {this, [this](bool hasFocus) {
                                                                             if (!hasFocus && IsGameplayActive())
                                                                               OnPauseButtonPressed();
                                                                           }};
}

void CCGameplayHandlerPause::OnPauseButtonPressed() {
  RequestPause();
  pauseScreen->Display(false);
}

void CCGameplayHandlerPause::ConfirmExit() {
  pauseScreen->Hide(false);
  confirmQuitScreen->Display(false);
}

void CCGameplayHandlerPause::OnEnterGameplay() {
  pauseButton->Display();
  ShowTimer();
}

void CCGameplayHandlerPause::OnGameplayResume(CCGameplayStage /*resumedFrom*/) {
  OnEnterGameplay();
  pauseScreen->Hide(false);
}

void CCGameplayHandlerPause::OnGameplayPause() {
  pauseButton->Hide();
  ShowText(LocIds::CaverneventMinigameTextpopPause);
}

void CCGameplayHandlerPause::OnGameplayComplete() {
  pauseButton->Hide();
  ShowText(LocIds::CaverneventMinigameTextpopEmpty);
}

void CCGameplayHandlerPause::ShowTimer() const {
  pauseDisplayText->Owner().SetActive(false);
  timerDisplayText->Owner().SetActive(true);
}

void CCGameplayHandlerPause::ShowText(std::string_view locId) const {
  timerDisplayText->Owner().SetActive(false);
  pauseDisplayText->Owner().SetActive(true);
  pauseDisplayText->SetText(Zorv::Localization::LocalizationManager::GetText(locId));
}

void CCGameplayHandlerPause::Describe(TypeOf<CCGameplayHandlerPause>& type) {
  type.Base<CCGameplayHandler>()
      .Field("pauseButton", &CCGameplayHandlerPause::pauseButton)
      .Field("pauseScreen", &CCGameplayHandlerPause::pauseScreen)
      .Field("confirmQuitScreen", &CCGameplayHandlerPause::confirmQuitScreen)
      .Field("timerDisplayText", &CCGameplayHandlerPause::timerDisplayText)
      .Field("pauseDisplayText", &CCGameplayHandlerPause::pauseDisplayText);
}
static const Registered<CCGameplayHandlerPause> registered;

}  // namespace Events::CrystalCavern
