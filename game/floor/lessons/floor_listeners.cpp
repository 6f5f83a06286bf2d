// What the tutorial watches on the floor: stations, their levels, and unlocks.
#include "engine/types/describe.h"
#include "game/economy/place/stage_manager.h"
#include "game/economy/upgrades/unlock_manager.h"
#include "game/economy/upgrades/upgrade_manager.h"
#include "game/economy/wallet/currency_wallet.h"
#include "game/floor/stations/item_station.h"
#include "game/ui/tutorial/tutorial_manager.h"

namespace Gameplay::Tutorial {
namespace {

using namespace Economy;

// Watches the economy and the stations and turns what happens there into tutorial progress: two of
// these components raise scene events, the other two pass a step id to
// TutorialManager::TryComplete. They share no state with each other and read their facts from
// static managers and events. An event tells only of changes still to come, so three of them can
// also start a routine that looks at the present state after a wait. Nothing records that a
// condition was already met, so it is reported again at each check that finds it.
class StationUpgradeLevelListener : public engine::Component {
 public:
  static void Describe(engine::TypeOf<StationUpgradeLevelListener>& type) {
    type.Base<engine::Component>()
        .Field("itemId", &StationUpgradeLevelListener::itemId)
        .Field("targetLevel", &StationUpgradeLevelListener::targetLevel)
        .Field("onTargetLevelReached", &StationUpgradeLevelListener::onTargetLevelReached)
        .Field("performDelayedCheck", &StationUpgradeLevelListener::performDelayedCheck)
        .Field("shouldWaitUntilSpecificStage", &StationUpgradeLevelListener::shouldWaitUntilSpecificStage)
        .Field("whichStage", &StationUpgradeLevelListener::whichStage);
  }

 private:
  static constexpr double kCheckDelay = 4;

  void WhenEnabled() override {
    if (performDelayedCheck) delayedCheck = StartRoutine(CheckLater());
    UpgradeManager::ProductUpgraded() += {this, &StationUpgradeLevelListener::Check};
  }

  void WhenDisabled() override {
    // Ends a check that is still waiting out its delay, so that it can't raise the event for a
    // listener that is switched off.
    delayedCheck.Stop();
    UpgradeManager::ProductUpgraded() -= {this, &StationUpgradeLevelListener::Check};
  }

  // For a level that was reached before anybody listened.
  engine::Routine CheckLater() {
    co_await engine::Seconds{kCheckDelay};
    Check();
  }

  // Isn't told which product was upgraded, so it reads the level of itemId each time. Both bounds
  // are minimums: with targetLevel 5 and whichStage 2, level 5 in stage 1 is passed over, while
  // level 6 in stage 3 raises the event.
  void Check() const {
    // A look that comes before the levels are filled in ends here without a retry of its own; the
    // next upgrade brings another.
    if (!UpgradeManager::AreProductLevelsPopulated()) return;
    if (UpgradeManager::GetProductUpgradeLevel(itemId) < targetLevel) return;
    if (shouldWaitUntilSpecificStage && Stages::StageManager::CurrentStage() < whichStage) return;
    onTargetLevelReached.Raise();
  }

  int itemId = 0;
  int targetLevel = 0;
  engine::SceneEvent<> onTargetLevelReached;
  bool performDelayedCheck = false;
  bool shouldWaitUntilSpecificStage = false;
  int whichStage = 0;
  engine::RoutineHandle delayedCheck;
};
const engine::Registered<StationUpgradeLevelListener> stationUpgradeLevelListener;

class TutorialItemStationClick : public engine::Component {
 public:
  static void Describe(engine::TypeOf<TutorialItemStationClick>& type) {
    type.Base<engine::Component>().Field("tutorialStepId", &TutorialItemStationClick::tutorialStepId);
  }

 private:
  void WhenStarted() override { ItemStation::ItemStationClickedEvent() += {this, &TutorialItemStationClick::OnClick}; }
  // A click on any station counts, whichever item it has; one that brings no station is ignored.
  void OnClick(const ItemStation* station) const {
    if (station) TutorialManager::Instance()->TryComplete(tutorialStepId);
  }

  std::string tutorialStepId;
};
const engine::Registered<TutorialItemStationClick> tutorialItemStationClick;

class TutorialCanAffordUpgradeListener : public engine::Component {
 public:
  static void Describe(engine::TypeOf<TutorialCanAffordUpgradeListener>& type) {
    type.Base<engine::Component>().Field("onUpgradeAffordable", &TutorialCanAffordUpgradeListener::onUpgradeAffordable);
  }

 private:
  // Covers the coins as they change; the routine from WhenEnabled covers those that are already
  // there.
  void WhenStarted() override {
    CurrencyWallet::CurrencyUpdatedAction() += {this, &TutorialCanAffordUpgradeListener::Check};
  }
  void WhenEnabled() override { StartRoutine(CheckWhatIsSaved()); }

  // Whoever comes back to a night's earnings has nothing to save up for.
  engine::Routine CheckWhatIsSaved() {
    co_await engine::NextFrame{};
    Check();
  }

  // Raises the event at every change of the wallet for as long as some unlock is affordable, so
  // what hangs on it must bear repetition.
  void Check() const {
    const double coins = CurrencyWallet::Coins().CurrentAmount();
    if (UnlockManager::GetHasAffordableUnlock(coins)) onUpgradeAffordable.Raise();
  }

  engine::SceneEvent<> onUpgradeAffordable;
};
const engine::Registered<TutorialCanAffordUpgradeListener> tutorialCanAffordUpgradeListener;

class TutorialGlobalUpgradeListener : public engine::Component {
 public:
  static void Describe(engine::TypeOf<TutorialGlobalUpgradeListener>& type) {
    type.Base<engine::Component>().Field("tutorialId", &TutorialGlobalUpgradeListener::tutorialId);
  }

 private:
  void WhenStarted() override { UnlockManager::UnlockAdded() += {this, &TutorialGlobalUpgradeListener::OnUnlockAdded}; }
  void WhenEnabled() override { StartRoutine(SkipWhatIsDone()); }
  // The index is left aside because any unlock completes the step.
  void OnUnlockAdded(int /*index*/) { TutorialManager::Instance()->TryComplete(tutorialId); }

  // Who bought one before the step began needs no advice on how.
  engine::Routine SkipWhatIsDone() {
    co_await engine::NextFrame{};
    // UnlockAdded says nothing of earlier purchases, so the total stands in for them: a single one
    // is enough.
    if (UnlockManager::TotalUnlocks() > 0) TutorialManager::Instance()->TryComplete(tutorialId);
  }

  std::string tutorialId;
};
const engine::Registered<TutorialGlobalUpgradeListener> tutorialGlobalUpgradeListener;

}  // namespace
}  // namespace Gameplay::Tutorial
