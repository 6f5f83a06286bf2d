// Pays for the time away and welcomes the player back.
#pragma once

#include <queue>

#include "engine/base/event.h"
#include "engine/scene/component.h"
#include "game/data/remote_config/remote_values.h"

namespace Zorv::UI {
class OnDemand;
}

namespace Gameplay::Economy {

// First the claim screen, if the player was away for long enough; then each queued screen, as the view becomes clear.
class OfflineEarningsProcessor : public engine::Component {
 public:
  void ProcessIdleTime(int timeAway);
  void SetOfflineValueMultiplier(double multiplier) { offlineValueMultiplier = multiplier; }

  // The seconds of all absences since the last flow with a claim screen ended.
  static int CachedTimeAway();

  // With CachedTimeAway, at each return.
  static inline engine::StaticEvent<int> OnNotifyTimeAway;
  // After the claim screen and all the screens that waited behind it.
  static inline engine::StaticEvent<> OnFinalPostCloseActionCompleted;
  // Whenever the view is clear and nothing waits.
  static inline engine::StaticEvent<> OnFlowCompleted;

  static void Describe(engine::TypeOf<OfflineEarningsProcessor>& type);

 private:
  void WhenCreated() override;
  void WhenEnabled() override;
  void WhenStarted() override;
  void WhenDisabled() override;

  double EarningsFor(int timeAway) const;
  void DisplayClaim(double earnings);
  void Enqueue(const engine::Action<>& display);
  void OnSetHasFocus(bool hasFocus);
  void RunUnlessReturned();
  void RunFirstPostCloseAction();

  engine::Ref<Zorv::UI::OnDemand> claimScreen;
  Zorv::RemoteConfig::RemoteBool remoteUseMultipliedValue;
  Zorv::RemoteConfig::RemoteFloat offlineIncomeMultiplier{"offline_earnings_mult", 1};

  double offlineValueMultiplier = 1;
  std::queue<engine::Action<>> postCloseActions;
  bool hasDisplayed = false;  // The claim screen was closed, or skipped.
  bool isHoldingClaim = false;
  bool isClaimWaiting = false;
  bool hasRunReturnLogic = false;
  bool waitingForReturnFlowCompletion = false;
};

}  // namespace Gameplay::Economy
