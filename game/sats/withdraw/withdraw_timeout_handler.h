// Sends an unanswered withdraw request again, and in the end gives up on it.
#pragma once

#include "engine/base/event.h"

namespace Game::Vuz {

// The request leaves at 0, 7, 14 and 21 seconds, and at 28 the player is told.
class WithdrawTimeoutHandler {
 public:
  static constexpr int WithdrawRetryAttemptsThreshold = 3;
  static constexpr int WithdrawTimeBetweenAttempts = 7;

  static void Initialize();

  // Whether a request has left and is being waited for.
  static bool IsWatching();
  // Whether the current withdrawal was answered or given up.
  static bool HasProcessed();

  static void ResetTimeoutSetup();
  static void StopTimer();

  // Others raise these: when a withdrawal starts, and when a result or any sats error was shown.
  static inline engine::StaticEvent<> OnUserWithdrawRequested;
  static inline engine::StaticEvent<> ResponseHandled;

  // When it gives up, and when the result of a withdraw request itself was shown.
  static inline engine::StaticEvent<> WithdrawTimeoutDetected;
  static inline engine::StaticEvent<> WithdrawCompleteDetected;
};

}  // namespace Game::Vuz
