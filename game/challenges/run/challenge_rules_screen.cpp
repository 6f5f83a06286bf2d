// The rules of a challenge, with its boosters: before it starts, and while it runs.
#include "game/challenges/run/challenge_rules_screen.h"
#include "engine/types/describe.h"
#include "engine/ui/button.h"
#include "game/challenges/mode/challenge_data_accessor.h"
#include "game/economy/wallet/currency_wallet.h"
#include "game/localisation/labels/localization_handler_text.h"
#include "game/rewards/display/castle_reward_display.h"

namespace Gameplay::Challenges {

using Manager = ChallengeManager;

// Reads the selected challenge, so one must be selected before this is called.
void BaseChallengeRulesScreen::ShowRules() {
  const ChallengeInfo& challenge = Manager::SelectedChallengeInfo();
  winConditionLabel->AssignTextWithParametersOnly({challenge.StarsRequired()});
  // The limit is divided by 60 for the label: 600 is shown as 10.
  timeConstraintLabel->AssignTextWithParametersOnly({challenge.TimeLimit() / 60});
  ShowTwists(challenge, debuffDisplays);
  ShowPrizes(challenge, rewardDisplays);
  RefreshBoosters();
}

// By what is at work now, so that each purchase changes the price of the next.
void BaseChallengeRulesScreen::RefreshBoosters() {
  // The subscription lasts as long as the screen is enabled, which can be longer than the
  // selection, since GiveUpChoice deselects. The check keeps a change of boosters from asking for
  // a challenge that is no longer selected.
  if (Manager::IsChallengeSelected()) ShowBoosters(Manager::SelectedChallengeInfo(), boosterDisplays);
}

void BaseChallengeRulesScreen::TakeBoostersOffSale() const {
  // A display's place in the list is its booster's slot number, so the order of boosterDisplays
  // matters.
  for (int slot = 0; slot < std::ssize(boosterDisplays); ++slot) {
    if (!Manager::GetChallengeBoosterSelected(slot)) boosterDisplays[slot]->SetUnavailable();
  }
}

void BaseChallengeRulesScreen::WhenEnabled() {
  UiScreen::WhenEnabled();
  Manager::ActiveBoostersChanged().Resubscribe({this, &BaseChallengeRulesScreen::RefreshBoosters});
}

void BaseChallengeRulesScreen::WhenDisabled() {
  // Pairs with WhenEnabled, so that a disabled screen isn't redrawn when boosters change.
  Manager::ActiveBoostersChanged() -= {this, &BaseChallengeRulesScreen::RefreshBoosters};
}

void BaseChallengeRulesScreen::Describe(engine::TypeOf<BaseChallengeRulesScreen>& type) {
  using Self = BaseChallengeRulesScreen;
  type.Base<UiScreen>()
      .Field("winConditionLabel", &Self::winConditionLabel)
      .Field("timeConstraintLabel", &Self::timeConstraintLabel)
      .Field("debuffDisplays", &Self::debuffDisplays)
      .Field("rewardDisplays", &Self::rewardDisplays)
      .Field("boosterDisplays", &Self::boosterDisplays)
      .Operation("RefreshBoosters", &Self::RefreshBoosters);
}

// The challenge is selected by the caller beforehand. The boosters are taken off sale after
// ShowRules, because that fills their displays anew. The screen opens last, when its content is
// complete.
void ChallengeRulesScreen::ShowSelectedChallenge(bool allowStart) {
  ShowRules();
  if (!allowStart) TakeBoostersOffSale();
  startButton->Owner().SetActive(allowStart);
  gameStartHolder->SetActive(allowStart);
  Display(false);
}

// Its boosters are paid when the run has begun: see ChallengeControllerCurrency.
void ChallengeRulesScreen::StartChallenge() { Manager::LoadChallenge(); }

void ChallengeRulesScreen::OnDisplay() {
  UiScreen::OnDisplay();
  // From here on the screen answers for the selection, until GiveUpChoice lets go of it.
  isChoosing = true;
  // A list that is drawn anew has another challenge under that id.
  Manager::RefreshChallengeAction().Resubscribe({this, [this](const std::string& id) {
                                                   // The subscription outlasts the display, hence the
                                                   // flag. Hiding leads through OnHide to GiveUpChoice,
                                                   // so boosters chosen for the replaced challenge are
                                                   // refunded too.
                                                   if (isChoosing && id == Manager::SelectedChallengeId()) Hide(false);
                                                 }});
}

void ChallengeRulesScreen::OnHide() {
  UiScreen::OnHide();
  GiveUpChoice();
}

void ChallengeRulesScreen::WhenDestroyed() {
  // Covers a screen that is destroyed while still open. After an ordinary close the flag is
  // already down and this does nothing.
  GiveUpChoice();
  UiScreen::WhenDestroyed();
}

void ChallengeRulesScreen::GiveUpChoice() {
  // A screen that closes while the manager is switching must neither refund nor deselect, as the
  // run still needs its challenge and boosters.
  if (!isChoosing || Manager::IsSwitching()) return;
  // Lowered before the calls below, so that a second call during them returns at once and nothing
  // is given up twice.
  isChoosing = false;
  Economy::CurrencyWallet::Gems().RefundPendingTransactions();
  Manager::DeselectChallenge();
}

void ChallengeRulesScreen::Describe(engine::TypeOf<ChallengeRulesScreen>& type) {
  type.Base<BaseChallengeRulesScreen>()
      .Field("gameStartHolder", &ChallengeRulesScreen::gameStartHolder)
      .Field("startButton", &ChallengeRulesScreen::startButton)
      .Operation("StartChallenge", &ChallengeRulesScreen::StartChallenge);
}
static const engine::Registered<ChallengeRulesScreen> rulesScreen;

// The rules while a run is on. Unlike ChallengeRulesScreen it has no start and no choice to give
// up, so closing it leaves the selection alone.
class ActiveChallengeRulesScreen : public BaseChallengeRulesScreen {
 public:
  void ShowCurrentChallenge() { Display(false); }

  static void Describe(engine::TypeOf<ActiveChallengeRulesScreen>& type) {
    type.Base<BaseChallengeRulesScreen>().Operation("ShowCurrentChallenge",
                                                    &ActiveChallengeRulesScreen::ShowCurrentChallenge);
  }

 private:
  void OnDisplay() override {
    UiScreen::OnDisplay();
    // Filled at display rather than before it, so reopening shows the boosters now at work.
    ShowRules();
  }
};
static const engine::Registered<ActiveChallengeRulesScreen> activeRules;

// The boosters without a screen of their own.
class BoosterSelectionPanel : public engine::Component {
 public:
  static void Describe(engine::TypeOf<BoosterSelectionPanel>& type) {
    type.Base<engine::Component>().Field("boosterDisplays", &BoosterSelectionPanel::boosterDisplays);
  }

 private:
  void WhenStarted() override {
    // Filled once by hand, since the event below tells of later changes only.
    Refresh();
    Manager::ActiveBoostersChanged() += {this, &BoosterSelectionPanel::Refresh};
  }
  void Refresh() { ShowBoosters(Manager::SelectedChallengeInfo(), boosterDisplays); }

  BoosterDisplays boosterDisplays;
};
static const engine::Registered<BoosterSelectionPanel> selectionPanel;

}  // namespace Gameplay::Challenges
