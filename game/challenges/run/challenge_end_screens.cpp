// What a run ends with: the prizes, or the choice between more time and the way home.
#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "engine/ui/label.h"
#include "engine/ui/slider.h"
#include "game/challenges/mode/challenge_data_accessor.h"
#include "game/challenges/mode/challenge_manager.h"
#include "game/challenges/run/challenge_displays.h"
#include "game/economy/place/stage_star_handling.h"
#include "game/economy/wallet/currency_dependent_button.h"
#include "game/localisation/localization_manager.h"
#include "game/rewards/display/castle_reward_display.h"
#include "game/ui/screens/ui_screen.h"
#include "loc_ids/challenge_stages.h"

namespace Gameplay::Challenges {
namespace {

using engine::Ref;
using Manager = ChallengeManager;
using Stages::StageStarHandling;

// The screen after a loss. It closes by itself in two cases: when more time is bought, and when a
// win is reported while it is open. Otherwise the player leaves through QuitButtonPressed, which
// ends challenge mode.
class ChallengeFailScreen : public Zorv::UI::UiScreen {
 public:
  // Only opens the screen. The filling is left to OnDisplay, so a later opening reads the run's
  // present state again.
  void SetupAndOpen() { Display(false); }
  void QuitButtonPressed() { Manager::ExitChallengeMode(); }

  static void Describe(engine::TypeOf<ChallengeFailScreen>& type) {
    using Self = ChallengeFailScreen;
    type.Base<UiScreen>()
        .Field("progressBar", &Self::progressBar)
        .Field("progressLabel", &Self::progressLabel)
        .Field("rewardDisplays", &Self::rewardDisplays)
        .Field("extendTimePrompt", &Self::extendTimePrompt)
        .Field("extendTimeButton", &Self::extendTimeButton)
        .Operation("SetupAndOpen", &Self::SetupAndOpen)
        .Operation("QuitButtonPressed", &Self::QuitButtonPressed);
  }

 private:
  void OnDisplay() override {
    UiScreen::OnDisplay();
    ShowWhatIsLeft();
    ShowPrizes(Manager::SelectedChallengeInfo(), rewardDisplays);
    // The purchase first revives the run with the extension and then closes the screen. The amount
    // is asked for at the moment of buying, not when the offer is made.
    OfferMoreTime(*extendTimeButton, "challenge_fail_add_time",
                  {this, [this] {
                     Manager::ReviveGameplayAfterFail(ChallengeDataAccessor::GetChallengeTimeExtend());
                     Hide(false);
                   }});
    Economy::CurrencyDependentButton::HoldBackUntilRead();
    // OnDisplay can run more than once for the same screen, hence Resubscribe where the one-time
    // setup of other components uses +=.
    StageStarHandling::OnCurrentStarsUpdated().Resubscribe({this, &ChallengeFailScreen::ShowWhatIsLeft});
    Manager::ChallengeGameplayCompleteAction().Resubscribe({this, &ChallengeFailScreen::GiveWay});
  }

  // More time is of no use to whoever only waits for the last stars.
  void ShowWhatIsLeft() {
    // The stars are redrawn whether or not time is still on offer, because this also runs on star
    // updates.
    ShowStars(Manager::SelectedChallengeInfo(), *progressLabel, *progressBar);
    using Texts = Zorv::Localization::LocalizationManager;
    // One answer decides both the text and the button, so the prompt can't speak of buying time
    // while the button is gone.
    const bool isTimeOfUse = StageStarHandling::HasStarForSale();
    extendTimePrompt->SetText(isTimeOfUse ? Texts::GetText(LocIdsChallengeStages::LabelChallengeFailTimeextend2,
                                                           Texts::GetNumberValueFormatter(MinutesOfMoreTime()))
                                          : Texts::GetText(LocIdsChallengeStages::ChallengeLostWait));
    extendTimeButton->Owner().SetActive(isTimeOfUse);
  }

  // The last star has come after all.
  void GiveWay(bool won) {
    // The subscription outlasts the display, so a win that comes after the screen has closed must
    // not hide it again. A loss changes nothing here.
    if (won && IsDisplaying()) Hide(false);
  }

  Ref<engine::Slider> progressBar;
  Ref<engine::Label> progressLabel;
  RewardDisplays rewardDisplays;
  Ref<engine::Label> extendTimePrompt;
  Ref<Economy::CurrencyDependentButton> extendTimeButton;
};
const engine::Registered<ChallengeFailScreen> failScreen;

// Only shows the prizes. They are paid by ChallengeGameplayCompleteHandler before it raises
// OnChallengeSuccess, so opening this screen again pays nothing more.
class ChallengeSuccessScreen : public Zorv::UI::UiScreen {
 public:
  void SetupAndOpen() { Display(false); }
  void ContinueButtonPressed() { Manager::ExitChallengeMode(); }

  static void Describe(engine::TypeOf<ChallengeSuccessScreen>& type) {
    type.Base<UiScreen>()
        .Field("rewardDisplays", &ChallengeSuccessScreen::rewardDisplays)
        .Operation("SetupAndOpen", &ChallengeSuccessScreen::SetupAndOpen)
        .Operation("ContinueButtonPressed", &ChallengeSuccessScreen::ContinueButtonPressed);
  }

 private:
  void OnDisplay() override {
    UiScreen::OnDisplay();
    // The challenge must still be selected at this point, as the prizes are read from the
    // selection.
    ShowPrizes(Manager::SelectedChallengeInfo(), rewardDisplays);
  }

  RewardDisplays rewardDisplays;
};
const engine::Registered<ChallengeSuccessScreen> successScreen;

}  // namespace
}  // namespace Gameplay::Challenges
