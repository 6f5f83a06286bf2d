/*
 * Turns presses on the run's button and screens into events and callbacks, and leaves the stage of
 * the run alone. The pause and quit screens raise an action for whoever listens and close
 * themselves on a resume. The shortcut screen is shared by all gates: its two callbacks are
 * replaced for each offer, while its button is set up once with the price.
 */
#include "game/cavern/run/cc_run_screens.h"

#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "game/cavern/data/cc_minigame_data_accessor.h"
#include "game/economy/wallet/currency_dependent_button.h"

namespace Events::CrystalCavern {

using namespace engine;

void CCPauseButton::Display() { Owner().SetActive(true); }
void CCPauseButton::Hide() { Owner().SetActive(false); }

void CCPauseButton::Describe(TypeOf<CCPauseButton>& type) {
  type.Base<Component>().Operation("Press", &CCPauseButton::Press);
}
static const Registered<CCPauseButton> registeredButton;

void CCPauseScreen::Resume() {
  requestResumeAction.Raise();
  // The screen closes itself because the request may change nothing: before the first move there
  // is no pause to end, and so no handler is told to hide it.
  Hide(false);
}

void CCPauseScreen::Describe(TypeOf<CCPauseScreen>& type) {
  type.Base<OptionsScreen>()
      .Operation("Resume", &CCPauseScreen::Resume)
      .Operation("ReturnToMenu", &CCPauseScreen::ReturnToMenu);
}
static const Registered<CCPauseScreen> registeredPause;

void CCConfirmQuitScreen::Resume() {
  requestResumeAction.Raise();
  // The pause handler hides only the pause screen on a resume, so this one has to go by itself.
  Hide(false);
}

void CCConfirmQuitScreen::Describe(TypeOf<CCConfirmQuitScreen>& type) {
  type.Base<UiScreen>().Operation("Resume", &CCConfirmQuitScreen::Resume).Operation("Quit", &CCConfirmQuitScreen::Quit);
}
static const Registered<CCConfirmQuitScreen> registeredConfirm;

void CCShortcutUnlockScreen::WhenCreated() {
  // The override replaces the base's set-up, so that has to be called here.
  UiScreen::WhenCreated();
  // The callback is looked up at the press, not copied now. The gate on offer sets it later, and
  // each offer sets it anew.
  unlockButton->Setup(CCMinigameDataAccessor::GetObstacleHcCost(), {this, [this] { PurchaseShortcutClicked(); }},
                      {"shortcut_unlock"});
}

// It opens under a thumb that steers.
void CCShortcutUnlockScreen::OnDisplay() { Gameplay::Economy::CurrencyDependentButton::HoldBackUntilRead(); }

void CCShortcutUnlockScreen::Describe(TypeOf<CCShortcutUnlockScreen>& type) {
  type.Base<UiScreen>()
      .Field("unlockButton", &CCShortcutUnlockScreen::unlockButton)
      .Operation("ClickedReturnToGameplay", &CCShortcutUnlockScreen::ClickedReturnToGameplay);
}
static const Registered<CCShortcutUnlockScreen> registeredShortcut;

}  // namespace Events::CrystalCavern
