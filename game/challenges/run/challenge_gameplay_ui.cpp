// The run's own HUD: its clock, its stars, the prize, and more time when it runs short.
#include "engine/types/describe.h"
#include "engine/ui/label.h"
#include "engine/ui/slider.h"
#include "game/challenges/mode/challenge_data_accessor.h"
#include "game/challenges/mode/challenge_manager.h"
#include "game/challenges/run/challenge_displays.h"
#include "game/challenges/run/challenge_gameplay_component.h"
#include "game/economy/current_level_properties_accessor.h"
#include "game/economy/place/stage_star_handling.h"
#include "game/economy/upgrades/upgrade_manager.h"
#include "game/economy/wallet/currency_dependent_button.h"
#include "game/localisation/localization_manager.h"
#include "game/rewards/display/castle_reward_display.h"
#include "game/ui/services/pause_gameplay_manager.h"
#include "loc_ids/challenge_stages.h"

namespace Gameplay::Challenges {
namespace {

using engine::Ref;
using Zorv::Localization::LocalizationManager;

// It is made in a run only. A new one waits for its button, and one that is resumed goes on at once.
class ChallengeGameplayUI : public ChallengeGameplaySceneComponent {
 public:
  void BeginChallengeClicked() {
    RequestGameplayStart();
    // The starting coins equal the price of the next upgrade of product 0 at its present level. If
    // that upgrade costs 5, the player gets 5. A resumed run doesn't come through here and gets
    // none.
    const double firstLevel = Economy::CurrentLevelPropertiesAccessor::GetProductUpgradeCost(
        0, Economy::UpgradeManager::GetProductUpgradeLevel(0));
    Economy::CurrencyWallet::Coins().AddCurrency(firstLevel, {"challenge_start_amount"});
    awaitStartBlocker->SetActive(false);
  }

  static void Describe(engine::TypeOf<ChallengeGameplayUI>& type) {
    using Self = ChallengeGameplayUI;
    type.Base<ChallengeGameplaySceneComponent>()
        .Field("progressLabel", &Self::progressLabel)
        .Field("progressBar", &Self::progressBar)
        .Field("rewardPreview", &Self::rewardPreview)
        .Field("awaitStartBlocker", &Self::awaitStartBlocker)
        .Field("extendTimerHolder", &Self::extendTimerHolder)
        .Field("extendTimePrompt", &Self::extendTimePrompt)
        .Field("extendTimeButton", &Self::extendTimeButton)
        .Operation("BeginChallengeClicked", &Self::BeginChallengeClicked);
  }

 private:
  void WhenStarted() override {
    // The base reports the remaining time at once, so OnGameplayTimeRemainingUpdated runs before
    // the offer below is set up. That works because it touches the holder and the prompt, but not
    // the button's setup.
    ChallengeGameplaySceneComponent::WhenStarted();
    Stages::StageStarHandling::OnCurrentStarsUpdated() += {this, &ChallengeGameplayUI::ShowProgress};
    ShowProgress();
    // The list holds a single display, so one prize at most appears in the HUD.
    ShowPrizes(CurrentChallengeInfo(), {rewardPreview});
    // The run is still going here, so the time is added to its timer; the fail screen has to
    // revive the run instead.
    OfferMoreTime(*extendTimeButton, "extend_challenge",
                  [] { ChallengeManager::AddTimeToGameplayTimer(ChallengeDataAccessor::GetChallengeTimeExtend()); });

    const bool isNew = ChallengeManager::HasStartedNewChallenge();
    awaitStartBlocker->SetActive(isNew);
    // A resumed run starts at once and returns before the pause. Only a new one is paused, behind
    // the blocker, until BeginChallengeClicked.
    if (!isNew) return RequestGameplayStart();
    Game::UI::PauseGameplayManager::Pause(true);
  }

  void ShowProgress() { ShowStars(CurrentChallengeInfo(), *progressLabel, *progressBar); }

  // The offer appears once the time left is no more than one extension. With an extension of 300
  // seconds it is hidden at 301 and shown at 300. Buying at 200 leaves 500, so the next update
  // hides it again.
  void OnGameplayTimeRemainingUpdated(int seconds) override {
    // Once the last stars are on their way, more time is of no use.
    const bool isOffered =
        ChallengeDataAccessor::GetChallengeTimeExtend() >= seconds && Stages::StageStarHandling::HasStarForSale();
    // Held back only as the offer goes from hidden to shown. Without the check the button would be
    // held back anew at each update. The old state has to be read before SetActive below changes
    // it.
    if (isOffered && !extendTimerHolder->IsActiveSelf()) Economy::CurrencyDependentButton::HoldBackUntilRead();
    extendTimerHolder->SetActive(isOffered);
    extendTimePrompt->SetText(
        LocalizationManager::GetText(LocIdsChallengeStages::LabelChallengemissionTimeextend,
                                     LocalizationManager::GetNumberValueFormatter(MinutesOfMoreTime())));
  }

  Ref<engine::Label> progressLabel;
  Ref<engine::Slider> progressBar;
  Ref<Castle::CastleRewardDisplay> rewardPreview;
  Ref<engine::Object> awaitStartBlocker;
  Ref<engine::Object> extendTimerHolder;
  Ref<engine::Label> extendTimePrompt;
  Ref<Economy::CurrencyDependentButton> extendTimeButton;
};
const engine::Registered<ChallengeGameplayUI> registered;

}  // namespace
}  // namespace Gameplay::Challenges
