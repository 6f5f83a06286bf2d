/*
 * Runs two waits on the device's local time: one until the list is redrawn, and one for each lost
 * challenge until it may be tried again. The saved dates and records decide, and the timers are
 * only set from them, so both waits go on while the game is closed. The refresh side saves a new
 * start and then raises its request; the lock side changes a record and then brings the timer in
 * line with it.
 */
#include "game/challenges/mode/challenge_clocks.h"

#include "engine/time/time.h"
#include "game/challenges/mode/challenge_data_accessor.h"
#include "game/challenges/mode/challenge_manager.h"
#include "game/framework/lifecycle/scene_loader.h"
#include "game/framework/time/real_time_countdown_timer.h"
#include "game/framework/time/time_callback_handler.h"
#include "game/save/saved.h"
#include "game/save/timers/saved_end.h"

namespace Gameplay::Challenges {
namespace {

using namespace Zorv::Save;
using engine::DateTime;
using engine::Time;
using engine::TimeSpan;
using Zorv::Lifecycle::SceneLoader;
using Zorv::Serialization::SerializableDateTime;
using Zorv::Timing::RealTimeCountdownTimer;
using Zorv::Timing::SavedStart;

const SaveCategoryAttribute category{std::string(ChallengeManager::ChallengeSaveCategory)};
StaticSaved<ChallengeControllerRefreshChallengesDetection, SaveValueDateTime> savedLastRefreshDate("LastRefreshDate",
                                                                                                   category);
using SaveFailedChallengeInfoLookup = SaveValueDictionary<std::string, FailedChallengeInfo>;
StaticSaved<ChallengeControllerFailLockHandler, SaveFailedChallengeInfoLookup> failedChallengeInfos(
    "FailedChallengeInfoLookup", category);

// Counts in local time, because the saved dates are taken from Time::LocalNow() and the two must
// agree.
RealTimeCountdownTimer& MakeTimer(std::string name) {
  return RealTimeCountdownTimer::CreateTimerInScene(
      {.keepAcrossScenes = true, .useUtc = false, .name = std::move(name)});
}

}  // namespace

using Refresh = ChallengeControllerRefreshChallengesDetection;

// The saved start goes through SavedStart before the interval is added. Where it stands, a start
// at 10:00 and a reset time of 7200 seconds give 12:00.
DateTime Refresh::GetNextRefreshDate() const {
  const TimeSpan interval = TimeSpan::FromSeconds(ChallengeDataAccessor::GetChallengeResetTimer());
  return SavedStart(*savedLastRefreshDate, Time::LocalNow(), interval) + interval;
}

TimeSpan Refresh::GetTimeUntilNextRefresh() const { return GetNextRefreshDate() - Time::LocalNow(); }

// By the late tier, a run that was over when the game was killed is settled, and is drawn anew with the others.
void Refresh::Initialize() {
  SceneLoader::LateLoadedFirstValidSceneOrResetGameCompleteAction() += {this, [this] {
                                                                          // This also runs after a game reset, so an earlier
                                                                          // set-up no longer counts. A player who hasn't
                                                                          // viewed the list yet gets the set-up from
                                                                          // OnDisplayChallenges().
                                                                          hasInitialized = false;
                                                                          if (HasViewedChallenges()) SetUp();
                                                                        }};
}

void Refresh::OnDisplayChallenges() {
  if (!hasInitialized) SetUp();
}

void Refresh::SetUp() {
  // Only a missing date is filled in; writing over an existing one would begin the wait anew at
  // every launch.
  if (!savedLastRefreshDate->Value()) savedLastRefreshDate->SetValue(SerializableDateTime(Time::LocalNow()));
  CheckForRefresh();
  // SetUp() can run again after a reset, so the handler is resubscribed instead of added.
  Zorv::Timing::TimeCallbackHandler::CallbackNextFrame(
      {this, [this] { SceneLoader::LoadedSceneAction().Resubscribe({this, &Refresh::CheckForRefresh}); }});
  hasInitialized = true;
}

// A long absence brings one redraw, and the next follows a whole interval later. Whoever plays a challenge, or is on
// the way there, gets it on the way out: the run may be over by then, and is drawn anew, too.
void Refresh::CheckForRefresh() {
  const bool isInARun = ChallengeModeIsEnabled() || ChallengeManager::IsSwitching();
  if (!isInARun && Time::LocalNow() >= GetNextRefreshDate()) {
    // Saved before the request is raised, so that a listener who asks for the next date gets the
    // new one.
    savedLastRefreshDate->SetValue(SerializableDateTime(Time::LocalNow()));
    requestRefreshChallenges.Raise();
  }
  ResetCountdown();
}

void Refresh::ResetCountdown() {
  // Made and wired once; later calls only set it to a new date.
  if (!refreshTimer) {
    refreshTimer = &MakeTimer("RefreshChallengesTimer");
    refreshTimer->SecondsRemainingUpdatedAction() +=
        {this, [this](int seconds) { refreshCountdownTimerUpdatedAction.Raise(seconds); }};
    // The timer's end leads back through CheckForRefresh() to here, which sets it for the next
    // interval.
    refreshTimer->TimerCompleteAction() += {this, &Refresh::CheckForRefresh};
  }
  // The date can be overdue here when a run held the redraw back. No timer is set then, and the
  // next scene load checks again.
  if (GetNextRefreshDate() > Time::LocalNow()) refreshTimer->ActivateTimer(GetNextRefreshDate(), /*onUtc=*/false);
}

using FailLock = ChallengeControllerFailLockHandler;

// Looks up with find(), so that a mere question adds no entry to the save. An unknown challenge
// gets the same default record that a cleared one has.
FailedChallengeInfo FailLock::RecordOf(std::string_view challengeId) {
  const auto& records = failedChallengeInfos->Value();
  const auto found = records.find(std::string(challengeId));
  return found == records.end() ? FailedChallengeInfo() : found->second;
}

RealTimeCountdownTimer& FailLock::TimerOf(const std::string& challengeId) {
  auto& timer = retryTimers[challengeId];
  if (!timer) {
    timer = &MakeTimer("ChallengeFailRetryTimer" + challengeId);
    // The id is captured by copy, since the handler outlives the caller's reference.
    timer->SecondsRemainingUpdatedAction() += {this, [this, challengeId](int seconds) {
                                                 challengeRetryTimeRemainingUpdateAction.Raise(challengeId, seconds);
                                               }};
    timer->TimerCompleteAction() += {this, [this, challengeId] { RemoveFailLock(challengeId); }};
  }
  return *timer;
}

int FailLock::GetChallengeLockTimeRemaining(const std::string& challengeId) {
  // An unlocked challenge returns 0 without a timer being made for it.
  return IsChallengeLockedFromFail(challengeId) ? TimerOf(challengeId).SecondsRemaining() : 0;
}

void FailLock::Initialize() {
  SceneLoader::LoadedFirstValidSceneOrResetGameCompleteAction() += {this, &FailLock::SettleAll};
}

void FailLock::RemoveFailLock(const std::string& challengeId) {
  // Cleared before the event is raised, so that listeners find the challenge unlocked already.
  failedChallengeInfos->Value()[challengeId] = FailedChallengeInfo();
  TimerOf(challengeId).DeactivateTimer();
  failLockRemovedAction.Raise(challengeId);
}

void FailLock::Lock(const std::string& challengeId) {
  // Only the moment of the loss is stored here. The timer is started by Settle(), the same way as
  // for a lock that comes from the save.
  failedChallengeInfos->Value()[challengeId] = FailedChallengeInfo(Time::LocalNow());
  SettleAll();
}

void FailLock::SettleAll() {
  for (const std::string& id : ChallengeManager::ChallengeIds()) Settle(id);
}

// Brings the timer in line with the record, and can be called at any time. Without a loss the
// timer is stopped, with time left it is set, and after the wait the record keeps only that there
// was a loss.
void FailLock::Settle(const std::string& challengeId) {
  if (!HasFailedChallenge(challengeId)) return TimerOf(challengeId).DeactivateTimer();
  FailedChallengeInfo& record = failedChallengeInfos->Value()[challengeId];
  const TimeSpan wait = TimeSpan::FromSeconds(RetryWaitDuration);
  // For a loss at 10:00 and a clock at 10:20, 3600 - 1200 = 2400 seconds are left.
  const double secondsLeft = (record.FailedTime(wait) + wait - Time::LocalNow()).TotalSeconds();
  // Less than a whole second counts as over: 0.4 goes on to the lines below.
  if (secondsLeft >= 1) return TimerOf(challengeId).ActivateTimer(TimeSpan::FromSeconds(secondsLeft), /*onUtc=*/false);
  record = FailedChallengeInfo(/*hasFailed=*/true);
  TimerOf(challengeId).DeactivateTimer();
}

// The new try has yet to be lost: whoever leaves it before its clock runs keeps it, with the boosters bought for it.
void FailLock::BeginLoadChallenge(bool isStartingNewChallenge) {
  // A run that is continued keeps its record as it is.
  if (isStartingNewChallenge) OnRefreshChallenge(CurrentChallengeId());
}

// Unlike the clearing in BeginLoadChallenge(), this one also tells the listeners.
void FailLock::OnGameplayStart() { RemoveFailLock(CurrentChallengeId()); }

// A loss may have come first.
void FailLock::OnGameplayComplete(bool wasSuccessful) {
  wasSuccessful ? OnRefreshChallenge(CurrentChallengeId()) : Lock(CurrentChallengeId());
}

// Giving up an active challenge counts as losing it, and the wait starts now.
void FailLock::OnDeselectedActiveChallenge(const std::string& activeChallengeId) { Lock(activeChallengeId); }

// Clears the record and the timer like RemoveFailLock(), but raises no event.
void FailLock::OnRefreshChallenge(const std::string& challengeId) {
  failedChallengeInfos->Value()[challengeId] = FailedChallengeInfo();
  TimerOf(challengeId).DeactivateTimer();
}

}  // namespace Gameplay::Challenges
