// Pays for the time away, and gives their turns to the dialogs that wait behind the payment.
#pragma once

#include <vector>

#include "engine/base/event.h"
#include "engine/scene/component.h"
#include "game/data/remote_config/remote_values.h"
#include "game/ui/hud/dialog_rules.h"

namespace Zorv::UI {
class OnDemand;
}

namespace Gameplay::Economy {

// First the claim screen, if the player was away for long enough. Every other screen that opens by itself waits here,
// until the rules let it.
class OfflineEarningsProcessor : public engine::Component {
 public:
  void ProcessIdleTime(int timeAway);
  void SetOfflineValueMultiplier(double multiplier) { offlineValueMultiplier = multiplier; }

  // The seconds of all absences since the last flow with a claim screen ended.
  static int CachedTimeAway();

  // With CachedTimeAway, at each return.
  static inline engine::StaticEvent<int> OnNotifyTimeAway;
  // After the claim screen, and any screen that came right behind it.
  static inline engine::StaticEvent<> OnFinalPostCloseActionCompleted;
  // Whenever the view has become clear and nothing is about to open.
  static inline engine::StaticEvent<> OnFlowCompleted;

  static void Describe(engine::TypeOf<OfflineEarningsProcessor>& type);

 private:
  void WhenCreated() override;
  void WhenEnabled() override;
  void WhenStarted() override;
  void WhenDisabled() override;

  double ShareOfWork() const;  // Of what the mine earns while the player is there.
  double EarningsFor(double secondsAway) const;
  void DisplayClaim(double earnings);
  void Enqueue(const engine::Action<>& display, Game::UI::Weight weight);
  void OnSetHasFocus(bool hasFocus);
  void OnFocusChanged(bool hasFocus);
  void RunUnlessReturned();
  void RunFirstPostCloseAction();
  void OpenWhatMay();
  bool OpenNext();
  void SetHasOpened(bool value);
  void LookAgain();

  engine::Ref<Zorv::UI::OnDemand> claimScreen;
  Zorv::RemoteConfig::RemoteBool remoteUseMultipliedValue;
  Zorv::RemoteConfig::RemoteFloat offlineIncomeMultiplier{"offline_earnings_mult", 1};

  double offlineValueMultiplier = 1;
  struct Request {
    engine::Action<> display;
    Game::UI::Weight weight;
  };
  std::vector<Request> postCloseActions;
  Game::UI::DialogRules rules;
  bool hasOpened = false;  // The view isn't clear because of a screen that opened by itself.
  bool isLookingAgain = false;
  bool hasDisplayed = false;  // The claim screen was closed, or skipped.
  bool isHoldingClaim = false;
  bool isClaimWaiting = false;
  bool hasRunReturnLogic = false;
  bool isFlowToComplete = false;
  bool waitingForReturnFlowCompletion = false;
};

}  // namespace Gameplay::Economy
