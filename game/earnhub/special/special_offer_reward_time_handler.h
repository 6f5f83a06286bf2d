// How long the special offer's reward takes to be ready.
#pragma once

#include "engine/base/event.h"
#include "engine/time/date_time.h"

namespace Zorv::EarningHub::SpecialOffer {

class SpecialOfferRewardTimeHandler {
 public:
  // A reward waits, and isn't ready.
  static bool IsTimerActive();
  // These three are about the reward that waits.
  static bool HasPassedRewardTime();
  static engine::DateTime CompleteTime();
  static double TimeLeftDuration();

  static inline engine::StaticEvent<> RewardTimerCompletedAction;
  // With the whole seconds that are left.
  static inline engine::StaticEvent<int> RewardTimerTickedAction;

  // The hub's clock.
  static engine::DateTime UtcNow();

  static void Initialize();

 private:
  static void OnSpecialOfferButtonPressed();
  static void Resume();
  static void StartRuntimeTimer();
  static void OnRuntimeTimerComplete();
};

}  // namespace Zorv::EarningHub::SpecialOffer
