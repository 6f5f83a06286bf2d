// The hall of mirrors: a card for each challenge, and the time until the next ones.
#include "engine/types/describe.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "game/challenges/mode/challenge_data_accessor.h"
#include "game/challenges/mode/challenge_manager.h"
#include "game/challenges/run/challenge_rules_screen.h"
#include "game/challenges/select/challenge_select_component.h"
#include "game/economy/place/stage_manager.h"
#include "game/economy/place/stage_star_handling.h"
#include "game/economy/wallet/currency_dependent_button.h"
#include "game/localisation/formats/timer_display.h"
#include "game/localisation/labels/localization_handler_text.h"
#include "game/rewards/display/castle_reward_display.h"
#include "game/sats/wallet/vuz_manager.h"
#include "game/stages/player/player_level_manager.h"
#include "game/ui/screens/on_demand.h"
#include "loc_ids/challenge_stages.h"

namespace Gameplay::Challenges {
namespace {

using Accessor = ChallengeDataAccessor;
using Economy::CurrencyDependentButton;
using engine::Ref;
using Manager = ChallengeManager;
using Stages::StageManager;
using Zorv::Localization::LocalizationHandlerText;
using Zorv::Timing::TimerDisplay;

// One challenge: to be played, locked after a loss, won, or still ahead of the player's level.
class ChallengeInfoDisplay : public ChallengeSelectMenuSceneComponent {
 public:
  // Meant to be called once for a card: it adds click handlers to the buttons, and a second call
  // would add them again. After that, Refresh is enough to bring the card up to date.
  void Setup(const std::string& challengeId, engine::Action<> playAction, engine::Action<> infoAction);

  static void Describe(engine::TypeOf<ChallengeInfoDisplay>& type);

 private:
  // Redraws the whole card from the manager's present data. It is cheap to reason about because
  // the card itself keeps just the id and the play action.
  void Refresh();
  void ShowWhatItIs(const ChallengeInfo& challenge);
  void ShowHowItStands();

  // A tick changes nothing but the countdown, so the timer is updated alone and the rest of the
  // card is left as it is.
  void OnRefreshChallengesTimeRemainingUpdated(int seconds) override { refreshTimer->UpdateDisplay(seconds); }
  void OnRefreshChallenge(const std::string& id) override { RefreshIfShown(id); }
  // The end of the lock changes which button and overlay are shown, so this needs a full redraw,
  // not just a timer update.
  void OnFailedChallengeBecomesAvailable(const std::string& id) override { RefreshIfShown(id); }
  void OnFailedChallengeRetryTimerUpdated(const std::string& id, int seconds) override {
    // The news names a challenge and reaches cards that show others, so the id is compared first.
    if (id == displayedChallengeId) retryTimer->UpdateDisplay(seconds);
  }
  void RefreshIfShown(const std::string& id) {
    if (id == displayedChallengeId) Refresh();
  }

  // Every icon in the list gets the same picture, that of the challenge's stage.
  std::vector<Ref<engine::Image>> stageIcons;
  Ref<engine::Label> stageNameLabel;
  Ref<engine::Label> satCountLabel;
  Ref<engine::Label> starCountLabel;
  Ref<LocalizationHandlerText> timeLimitLabel;
  RewardDisplays rewardDisplays;
  Ref<engine::Object> rewardHolder;
  Ref<LocalizationHandlerText> rewardTitleLabel;
  Ref<engine::Object> retryOverlay;
  Ref<TimerDisplay> retryTimer;
  Ref<engine::Object> completedOverlay;
  Ref<engine::Object> unlockedHolder;
  Ref<engine::Object> lockedHolder;
  Ref<LocalizationHandlerText> unlockLevelDisplay;
  Ref<engine::Object> playInfoHolder;
  Ref<engine::Object> refreshInfoHolder;
  Ref<engine::Button> challengeInfoButton;
  Ref<LocalizationHandlerText> playButtonLabel;
  Ref<engine::Button> playButton;
  Ref<CurrencyDependentButton> earlyRetryButton;
  Ref<TimerDisplay> refreshTimer;
  Ref<CurrencyDependentButton> refreshButton;
  // Shown along with the refresh offer. It is filled from the current challenge, not from the one
  // to come.
  RewardDisplays refreshRewardDisplays;

  // The key by which the card looks everything up in the manager and recognises the news meant for
  // it.
  std::string displayedChallengeId;
  // Kept because two buttons lead to it: the play button, and the early retry once the lock is
  // off.
  engine::Action<> cachedSelectedAction;
};

void ChallengeInfoDisplay::Setup(const std::string& challengeId, engine::Action<> playAction,
                                 engine::Action<> infoAction) {
  displayedChallengeId = challengeId;
  // The argument is moved from here, so the handlers below call the member and not the parameter.
  cachedSelectedAction = std::move(playAction);
  playButton->OnClick() += {this, [this] { cachedSelectedAction(); }};
  challengeInfoButton->OnClick() += infoAction;
  // The purchase asks the manager for a new challenge under the same id. The card isn't redrawn
  // here; OnRefreshChallenge does that when the manager tells of it.
  refreshButton->Setup(Accessor::GetChallengeResetCost(),
                       {this, [this] { Manager::RefreshChallenge(displayedChallengeId); }}, {"challenge_refresh"});
  // The lock is removed before the play action runs, so that the rules open for a challenge that
  // may be started. The payment leads straight on to them, without a second click on play.
  earlyRetryButton->Setup(Accessor::GetChallengeFailResetCost(),
                          {this,
                           [this] {
                             Manager::RemoveFailLock(displayedChallengeId);
                             cachedSelectedAction();
                           }},
                          {"challenge_skip_lock", challengeId});
  Refresh();
}

void ChallengeInfoDisplay::Refresh() {
  ShowWhatItIs(Manager::GetChallengeInfo(displayedChallengeId));
  ShowHowItStands();
}

void ChallengeInfoDisplay::ShowWhatItIs(const ChallengeInfo& challenge) {
  // The icon and the name are looked up by index, while the challenge knows its stage by id.
  const int stage = StageManager::GetStageIndexFromId(challenge.StageId());
  for (const auto& icon : stageIcons) icon->SetSprite(StageManager::GetLevelIcon(stage));
  stageNameLabel->SetText(StageManager::GetLocationName(stage));

  const std::string& id = displayedChallengeId;
  // After a loss the card shows the stars that were won in place of the sats, and the play button
  // reads as a retry.
  const bool hasFailed = Manager::HasFailedChallenge(id);
  starCountLabel->Owner().SetActive(hasFailed);
  // Each star pays once, however often it is won.
  const int sats = challenge.AvailableSats() - Stages::StageStarHandling::GetPaidStarsForChallenge(id);
  // With 10 sats available and 4 stars already paid, 6 are offered. At 0 the label is hidden, as
  // it is after a loss or when the player can't earn sats.
  satCountLabel->Owner().SetActive(!hasFailed && sats > 0 && Game::Vuz::VuzManager::CanEarnSats());
  const int stars = Stages::StageStarHandling::GetCollectedStarsForChallenge(id);
  // The texts are set even when their labels are hidden, so visibility and content needn't be kept
  // in step.
  starCountLabel->SetText("<sprite=10> " + std::to_string(stars) + "/" + std::to_string(challenge.StarsRequired()));
  satCountLabel->SetText("<sprite=4> +" + std::to_string(sats));
  playButtonLabel->AssignText(hasFailed ? LocIdsChallengeStages::ButtonMirrorroomRetry
                                        : LocIdsChallengeStages::ButtonMirrorroomPlay);
  // Shown in minutes without decimals: a limit of 600 reads as 10.
  timeLimitLabel->AssignTextWithParametersOnly({engine::FormatInvariant("{0:0}", challenge.TimeLimit() / 60)});
  ShowPrizes(challenge, rewardDisplays);
  ShowPrizes(challenge, refreshRewardDisplays);  // The next one has the same: they go by the difficulty.
  // Goes by whether the challenge has been played, not by hasFailed, so the title and the play
  // button can differ.
  rewardTitleLabel->AssignText(Manager::HasPlayedChallenge(id) ? LocIdsChallengeStages::LabelMirrorroomRetrytowin
                                                               : LocIdsChallengeStages::LabelMirrorroomRewards);
}

void ChallengeInfoDisplay::ShowHowItStands() {
  const std::string& id = displayedChallengeId;
  const bool isWon = Manager::IsChallengeCompleted(id);
  // A win outranks the lock, which makes won, locked and open exclude one another. So exactly one
  // of the three buttons below is shown: refresh for won, early retry for locked, play for open.
  const bool isLocked = !isWon && Manager::IsChallengeLockedFromFail(id);
  playButton->Owner().SetActive(!isWon && !isLocked);
  earlyRetryButton->Owner().SetActive(isLocked);
  retryOverlay->SetActive(isLocked);
  // Updated even without a lock, as the overlay's visibility is decided separately above.
  retryTimer->UpdateDisplay(Manager::GetChallengeLockTimeRemaining(id));
  rewardHolder->SetActive(!isWon);
  playInfoHolder->SetActive(!isWon);
  completedOverlay->SetActive(isWon);
  refreshInfoHolder->SetActive(isWon);
  refreshButton->Owner().SetActive(isWon);
  refreshTimer->UpdateDisplay(Manager::TimeUntilNextChallengeRefresh());

  // The player is shown one level more than is counted.
  const int unlockLevel = Accessor::GetUnlockPlayerLevel(id);
  // With an unlock level of 5, a counted level of 4 is enough and 3 is not. The label below shows
  // the 5, which matches the level the player sees.
  const bool isInReach = Stages::PlayerLevelManager::Instance().CurrentLevel() >= unlockLevel - 1;
  // Being in reach is independent of won, locked and open, so these two holders are switched on
  // their own.
  unlockedHolder->SetActive(isInReach);
  lockedHolder->SetActive(!isInReach);
  unlockLevelDisplay->AssignTextWithParametersOnly({unlockLevel});
}

void ChallengeInfoDisplay::Describe(engine::TypeOf<ChallengeInfoDisplay>& type) {
  using Self = ChallengeInfoDisplay;
  type.Base<ChallengeSelectMenuSceneComponent>()
      .Field("stageIcons", &Self::stageIcons)
      .Field("stageNameLabel", &Self::stageNameLabel)
      .Field("satCountLabel", &Self::satCountLabel)
      .Field("starCountLabel", &Self::starCountLabel)
      .Field("timeLimitLabel", &Self::timeLimitLabel)
      .Field("rewardDisplays", &Self::rewardDisplays)
      .Field("rewardHolder", &Self::rewardHolder)
      .Field("rewardTitleLabel", &Self::rewardTitleLabel)
      .Field("retryOverlay", &Self::retryOverlay)
      .Field("retryTimer", &Self::retryTimer)
      .Field("completedOverlay", &Self::completedOverlay)
      .Field("unlockedHolder", &Self::unlockedHolder)
      .Field("lockedHolder", &Self::lockedHolder)
      .Field("unlockLevelDisplay", &Self::unlockLevelDisplay)
      .Field("playInfoHolder", &Self::playInfoHolder)
      .Field("refreshInfoHolder", &Self::refreshInfoHolder)
      .Field("challengeInfoButton", &Self::challengeInfoButton)
      .Field("playButtonLabel", &Self::playButtonLabel)
      .Field("playButton", &Self::playButton)
      .Field("earlyRetryButton", &Self::earlyRetryButton)
      .Field("refreshTimer", &Self::refreshTimer)
      .Field("refreshButton", &Self::refreshButton)
      .Field("refreshRewardDisplays", &Self::refreshRewardDisplays);
}
const engine::Registered<ChallengeInfoDisplay> infoDisplay;

// The list itself. It gives each card a challenge and two ways into the rules screen: play, which
// allows a start, and info, which doesn't.
class ChallengeOfferScreen : public Zorv::UI::UiScreen {
 public:
  static void Describe(engine::TypeOf<ChallengeOfferScreen>& type) {
    type.Base<UiScreen>()
        .Field("resetCountdown", &ChallengeOfferScreen::resetCountdown)
        .Field("infoDisplays", &ChallengeOfferScreen::infoDisplays)
        .Field("challengeRulesScreen", &ChallengeOfferScreen::challengeRulesScreen);
  }

 private:
  void WhenStarted() override {
    UiScreen::WhenStarted();
    Setup();
  }
  // The countdown is asked for anew in each frame; the cards get theirs from the manager's updates
  // instead.
  void EachFrame() override { resetCountdown->UpdateDisplay(Manager::TimeUntilNextChallengeRefresh()); }
  void OnHide() override {
    UiScreen::OnHide();
    // The counterpart of DisplayChallenges in Setup: it tells the manager that the list has been
    // closed.
    Manager::HideChallenges();
  }

  void Setup() {
    Manager::DisplayChallenges();
    const std::vector<std::string>& ids = Manager::ChallengeIds();
    // The cards set the count, so there must be at least as many ids: three cards need ids 0 to 2,
    // and at() throws if one is missing. Further ids get no card.
    for (std::size_t i = 0; i < infoDisplays.size(); ++i) {
      // The id is copied into the lambda, since the buttons call it long after this loop has ended
      // and the manager's list may have changed by then.
      const auto open = [this, id = ids.at(i)](bool allowStart) {
        // Selecting comes first because ShowSelectedChallenge reads the selection. This holds for
        // info too; the rules screen deselects again when it closes without a start.
        Manager::SelectChallenge(id);
        challengeRulesScreen->Get<ChallengeRulesScreen>().ShowSelectedChallenge(allowStart);
      };
      infoDisplays[i]->Setup(ids.at(i), {this, [open] { open(true); }}, {this, [open] { open(false); }});
    }
  }

  Ref<TimerDisplay> resetCountdown;
  std::vector<Ref<ChallengeInfoDisplay>> infoDisplays;
  Ref<Zorv::UI::OnDemand> challengeRulesScreen;
};
const engine::Registered<ChallengeOfferScreen> offerScreen;

}  // namespace
}  // namespace Gameplay::Challenges
