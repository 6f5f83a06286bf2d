// The countdowns of the hub's own offers.
#pragma once

#include <string>

#include "engine/base/event.h"
#include "engine/scene/component.h"
#include "engine/time/date_time.h"

namespace Zorv::Timing {
class SetTimer;
}

namespace Zorv::EarningHub::V3 {

// A countdown only shows and announces: the saved second decides. Claim times are whole seconds since 1970.
class EarnHubV3TimerManager : public engine::Component {
 public:
  // For each offer that waits. Countdowns that run are replaced.
  static void LoadOfferTimersFromSave();
  static inline engine::StaticEvent<> TimersLoadedAction;

  // Also sets the offer's claim time. An offer whose countdown runs keeps both.
  static void StartNewTimerForOffer(const std::string& uid, int seconds);
  static void StartContinueTimerForOffer(const std::string& uid, double claimTime);
  // None when the offer doesn't wait.
  static engine::Ref<Timing::SetTimer> TryGetTimer(const std::string& uid);
  static inline engine::StaticEvent<> AnyTimerCompletedAction;

  // By the hub's clock.
  static engine::DateTime UtcNow();
  static double ClaimTimeIn(int seconds);
  static bool HasPassedClaimTime(double claimTime) { return UtcNow() > GetDateTimeUntilReward(claimTime); }
  // Negative once it has passed.
  static double GetSecondsUntilReward(double claimTime) {
    return (GetDateTimeUntilReward(claimTime) - UtcNow()).TotalSeconds();
  }
  static engine::DateTime GetDateTimeUntilReward(double claimTime);

  static void Describe(engine::TypeOf<EarnHubV3TimerManager>& type);

 private:
  void WhenFocusChanged(bool hasFocus) override;
};

}  // namespace Zorv::EarningHub::V3
