// What of the challenges follows the device's clock: the redraw of the list, and the lock after a loss. Where that
// clock was put back since, by hand or by a flight to the west, the wait begins again: it is never longer than its rule
// says.
#pragma once

#include <map>

#include "engine/time/date_time.h"
#include "game/challenges/mode/challenge_controller.h"
#include "game/challenges/mode/challenge_records.h"

namespace Zorv::Timing {
class RealTimeCountdownTimer;
}

namespace Gameplay::Challenges {

// Its clock starts when the player first sees the list.
class ChallengeControllerRefreshChallengesDetection : public ChallengeController {
 public:
  engine::DateTime GetNextRefreshDate() const;
  // Negative when it is overdue.
  engine::TimeSpan GetTimeUntilNextRefresh() const;

  void Initialize() override;
  void OnDisplayChallenges() override;

  engine::Event<int> refreshCountdownTimerUpdatedAction;
  engine::Event<> requestRefreshChallenges;

 private:
  void SetUp();
  void CheckForRefresh();
  void ResetCountdown();

  bool hasInitialized = false;
  engine::Ref<Zorv::Timing::RealTimeCountdownTimer> refreshTimer;
};

// A lost challenge is locked for an hour from the moment that the player leaves it.
class ChallengeControllerFailLockHandler : public ChallengeController {
 public:
  static constexpr int RetryWaitDuration = 3600;

  bool HasFailedChallenge(std::string_view challengeId) const { return RecordOf(challengeId).HasFailed(); }
  bool IsChallengeLockedFromFail(std::string_view challengeId) const { return RecordOf(challengeId).IsLocked(); }
  int GetChallengeLockTimeRemaining(const std::string& challengeId);
  void RemoveFailLock(const std::string& challengeId);

  void Initialize() override;
  void OnRefreshChallenge(const std::string& challengeId) override;
  void BeginLoadChallenge(bool isStartingNewChallenge) override;
  void OnGameplayStart() override;
  void OnGameplayComplete(bool wasSuccessful) override;
  void OnDeselectedActiveChallenge(const std::string& activeChallengeId) override;

  engine::Event<std::string, int> challengeRetryTimeRemainingUpdateAction;
  engine::Event<std::string> failLockRemovedAction;

 private:
  static FailedChallengeInfo RecordOf(std::string_view challengeId);
  Zorv::Timing::RealTimeCountdownTimer& TimerOf(const std::string& challengeId);
  void Lock(const std::string& challengeId);
  void SettleAll();
  void Settle(const std::string& challengeId);

  std::map<std::string, engine::Ref<Zorv::Timing::RealTimeCountdownTimer>> retryTimers;
};

}  // namespace Gameplay::Challenges
