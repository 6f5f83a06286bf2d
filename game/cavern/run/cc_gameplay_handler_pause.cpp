// The pause of a run, and the way out of it.
#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "engine/ui/label.h"
#include "game/cavern/run/cc_gameplay_handler.h"
#include "game/cavern/run/cc_run_screens.h"
#include "game/framework/lifecycle/lifecycle_event_broadcaster.h"
#include "game/localisation/localization_manager.h"
#include "loc_ids/event_crystal_cavern.h"

namespace Events::CrystalCavern {

using namespace engine;
using LocIds = LocIdsEventCrystalCavern;

// Raises requests that the manager grants or ignores by the run's stage, and changes its button
// and labels only when the manager tells it of the new stage. The two screens report the player's
// choice through their actions, which Initialize ties to the methods here.
class CCGameplayHandlerPause : public CCGameplayHandler {
 public:
  void OnPauseButtonPressed() {
    RequestPause();
    // The screen opens whether or not the pause is granted. Before the first move the manager
    // ignores the request, yet the player still gets the menu and its way out.
    pauseScreen->Display(false);
  }
  void RequestPause() { requestPauseGameplay.Raise(); }
  // Whoever goes on after the end pays for a full tank, elsewhere.
  void RequestResume() {
    // The manager also accepts a resume from Concluded, and the timer answers that one with a full
    // tank. Without this check a resume from these screens after the end would refill the tank for
    // nothing.
    if (CurrentGameplayStage() == CCGameplayStage::Paused) requestResumeGameplay.Raise();
  }
  // Before the first move there is nothing to lose, and so nothing to confirm.
  void ConfirmExit() {
    // The manager lets a run go straight from PreGameplay to Exit, so no pause is needed first.
    if (CurrentGameplayStage() == CCGameplayStage::PreGameplay) return OnRequestExit();
    pauseScreen->Hide(false);
    confirmQuitScreen->Display(false);
  }
  void OnRequestExit() { requestExitGameplay.Raise(); }

  void Initialize() override {
    // Hidden until OnEnterPreGameplay, since a press during set-up would find a stage that takes
    // no requests.
    pauseButton->Hide();
    pauseScreen->Hide(true);
    pauseButton->buttonPressedAction += {this, &CCGameplayHandlerPause::OnPauseButtonPressed};
    pauseScreen->requestResumeAction += {this, &CCGameplayHandlerPause::RequestResume};
    pauseScreen->requestReturnToMenuAction += {this, &CCGameplayHandlerPause::ConfirmExit};
    confirmQuitScreen->requestReturnToMenuAction += {this, &CCGameplayHandlerPause::OnRequestExit};
    confirmQuitScreen->requestResumeAction += {this, &CCGameplayHandlerPause::RequestResume};
    // Whoever comes back from another app has no thumb on the stick yet.
    Zorv::Lifecycle::LifecycleEventBroadcaster::ApplicationFocusAction() += {this, [this](bool hasFocus) {
                                                                               // A run that a gate's offer has paused isn't active,
                                                                               // so the pause screen doesn't open on top of that
                                                                               // offer.
                                                                               if (!hasFocus && IsGameplayActive())
                                                                                 OnPauseButtonPressed();
                                                                             }};
  }
  void OnEnterPreGameplay() override { pauseButton->Display(); }
  void OnEnterGameplay() override {
    pauseButton->Display();
    ShowTimer();
  }
  void OnGameplayPause() override {
    pauseButton->Hide();
    ShowText(LocIds::CaverneventMinigameTextpopPause);
  }
  void OnGameplayResume(CCGameplayStage /*resumedFrom*/) override {
    // A resume from a pause and one from the end need the same button and timer, so the earlier
    // stage makes no difference here.
    OnEnterGameplay();
    // The resume may come from elsewhere, such as the end of a gate's offer, so the screen is
    // closed here as well as by its own Resume.
    pauseScreen->Hide(false);
  }
  void OnGameplayComplete() override {
    pauseButton->Hide();
    ShowText(LocIds::CaverneventMinigameTextpopEmpty);
  }

  static void Describe(TypeOf<CCGameplayHandlerPause>& type) {
    type.Base<CCGameplayHandler>()
        .Field("pauseButton", &CCGameplayHandlerPause::pauseButton)
        .Field("pauseScreen", &CCGameplayHandlerPause::pauseScreen)
        .Field("confirmQuitScreen", &CCGameplayHandlerPause::confirmQuitScreen)
        .Field("timerDisplayText", &CCGameplayHandlerPause::timerDisplayText)
        .Field("pauseDisplayText", &CCGameplayHandlerPause::pauseDisplayText);
  }

 private:
  void ShowTimer() const {
    // One label goes off as the other comes on. ShowText does the reverse, so the two never stay
    // up together after either call.
    pauseDisplayText->Owner().SetActive(false);
    timerDisplayText->Owner().SetActive(true);
  }
  // In the timer's place.
  void ShowText(std::string_view locId) const {
    timerDisplayText->Owner().SetActive(false);
    pauseDisplayText->Owner().SetActive(true);
    pauseDisplayText->SetText(Zorv::Localization::LocalizationManager::GetText(locId));
  }

  Ref<CCPauseButton> pauseButton;
  Ref<CCPauseScreen> pauseScreen;
  Ref<CCConfirmQuitScreen> confirmQuitScreen;
  Ref<Label> timerDisplayText;
  Ref<Label> pauseDisplayText;
};
static const Registered<CCGameplayHandlerPause> registered;

}  // namespace Events::CrystalCavern
