/*
 * Runs one scene timer for each offer that waits, found by uid in activeTimers, while the claim
 * time itself is kept in the offer's saved status. Loading drops the timers and builds them again
 * from the save; opening an offer stores its claim time first and then starts the timer. When a
 * timer ends, the offer's state is asked again: it either runs on for what is left, or is removed
 * and announced. Regaining focus sets the timers by the saved claim times.
 */
#include "game/earnhub/offers/earn_hub_v3_timer_manager.h"

#include <algorithm>
#include <map>

#include "engine/text/values.h"
#include "engine/types/describe.h"
#include "game/earnhub/earning_hub_manager.h"
#include "game/earnhub/earning_hub_settings.h"
#include "game/earnhub/identity/date_time_stamp_helper.h"
#include "game/earnhub/log_categories.h"
#include "game/earnhub/offers/earn_hub_v3_data_accessor.h"
#include "game/earnhub/offers/earn_hub_v3_manager.h"
#include "game/framework/logging/category_log.h"
#include "game/framework/time/set_timer.h"
#include "game/save/timers/saved_end.h"

namespace Zorv::EarningHub::V3 {
namespace {

using Timing::SetTimer;

constexpr Debugging::CategoryLog<EarningHubLogs> kLog;

// A countdown may end on the very second, which hasn't passed then.
constexpr double kMoment = 0.1;

// Shared by all functions here. An entry stays until its countdown has ended for good or
// DropTimers runs, so finding one means that the offer already has its timer.
constinit engine::Static<std::map<std::string, engine::Ref<SetTimer>>> activeTimers;

void SetCountdown(SetTimer& timer, double seconds) {
  timer.SetTimerDuration(static_cast<float>(seconds));
  timer.SetTimeRemaining(seconds);
}

void OnTimerCompleted(const std::string& uid) {
  const auto ended = activeTimers->find(uid);
  if (ended == activeTimers->end()) return;
  SetTimer& timer = *ended->second;
  if (EarnHubV3DataAccessor::GetOfferState(uid) == EarnHubOfferState::Waiting) {
    const double left =
        EarnHubV3TimerManager::GetSecondsUntilReward(EarnHubV3DataAccessor::GetOfferStateData(uid)->timestamp);
    SetCountdown(timer, std::max(left, 0.0) + kMoment);
    return timer.ActivateTimer(true);
  }
  timer.Owner().Destroy();
  // The entry goes before the event is raised, so a listener that calls TryGetTimer for this offer
  // finds none.
  activeTimers->erase(ended);
  EarnHubV3TimerManager::AnyTimerCompletedAction().Raise();
}

void StartTimer(const std::string& uid, std::string name, double seconds) {
  SetTimer& timer = SetTimer::CreateTimerInScene(std::move(name));
  timer.SetDescription("Reward timer for offer uid: " + uid +
                       ". On complete it will show a notification to the user on the earn hub button.");
  if (engine::Object* parent = EarningHubManager::TimersParent()) timer.Owner().SetParent(parent);
  // A claim time that has passed gives a negative number, for instance -40. It becomes 0.1, so
  // that such an offer still ends through OnTimerCompleted.
  SetCountdown(timer, std::max(seconds, kMoment));
  // The uid is captured by value, because the handler runs long after this call has returned.
  timer.TimerCompleteAction() += [uid] { OnTimerCompleted(uid); };
  (*activeTimers)[uid] = timer;
  timer.ActivateTimer(true);
}

// Compares the saved end with what SavedEnd makes of it, given the offer's full wait and the
// present, and writes to the save only when they differ. The uid must have a saved status, since
// that is read without a check; the caller takes it from the status list.
void ShortenWaitThatIsTooLong(const std::string& uid) {
  using Self = EarnHubV3TimerManager;
  const auto offer = EarnHubV3DataAccessor::GetOfferByUid(uid);
  // Without the offer's data the length of its wait isn't known, so the saved end stays.
  if (!offer) return;
  const engine::DateTime saved = Self::GetDateTimeUntilReward(EarnHubV3DataAccessor::GetOfferStateData(uid)->timestamp);
  const engine::DateTime end =
      Timing::SavedEnd(saved, engine::TimeSpan::FromSeconds(offer->secondsToClaim), Self::UtcNow());
  if (end != saved) EarnHubV3Manager::SetClaimTime(uid, static_cast<double>(DateTimeStampHelper::ToUnixEpoch(end)));
}

void DropTimers() {
  // The map is emptied before the first timer is destroyed, so nothing that runs meanwhile can
  // find a timer that is about to go.
  for (const auto& [uid, timer] : std::exchange(*activeTimers, {})) {
    if (timer) timer->Owner().Destroy();
  }
}

}  // namespace

void EarnHubV3TimerManager::LoadOfferTimersFromSave() {
  // Must come first: StartContinueTimerForOffer does nothing for an offer that still has an entry.
  DropTimers();
  for (const EarnHubOfferStatusData& progress : EarnHubV3Manager::StatusInfo()) {
    if (progress.State() != EarnHubOfferState::Waiting) continue;
    ShortenWaitThatIsTooLong(progress.uid);
    StartContinueTimerForOffer(progress.uid, progress.timestamp);
  }
  TimersLoadedAction().Raise();
}

void EarnHubV3TimerManager::StartNewTimerForOffer(const std::string& uid, int seconds) {
  if (TryGetTimer(uid)) return;
  // The claim time is stored before the timer starts, because OnTimerCompleted measures against
  // the saved one. At second 1000 a wait of 60 stores 1060.
  EarnHubV3Manager::SetClaimTime(uid, ClaimTimeIn(seconds));
  StartTimer(uid, "*[EarningsHub] Offer Reward Claim Timer [" + uid + "]", seconds);
  kLog.Info("Added time for offer: " + uid + " for " + std::to_string(seconds) + "s");
}

void EarnHubV3TimerManager::StartContinueTimerForOffer(const std::string& uid, double claimTime) {
  if (TryGetTimer(uid)) return;
  StartTimer(uid, "[DND] [EarningsHub] Offer Reward Claim Timer", GetSecondsUntilReward(claimTime));
}

engine::Ref<SetTimer> EarnHubV3TimerManager::TryGetTimer(const std::string& uid) {
  const auto timer = activeTimers->find(uid);
  return timer == activeTimers->end() ? engine::Ref<SetTimer>() : timer->second;
}

engine::DateTime EarnHubV3TimerManager::UtcNow() {
  return EarningHubManager::Settings().BaseTime().GetProvider()->UtcNow();
}

double EarnHubV3TimerManager::ClaimTimeIn(int seconds) {
  return static_cast<double>(DateTimeStampHelper::ToUnixEpoch(UtcNow().AddSeconds(seconds)));
}

engine::DateTime EarnHubV3TimerManager::GetDateTimeUntilReward(double claimTime) {
  // The cast drops a fraction: 1000.9 is read as second 1000.
  return DateTimeStampHelper::ParseUnixTimestampUtc(static_cast<std::int64_t>(claimTime));
}

// They stood still while the player was away, which is where every offer leads.
void EarnHubV3TimerManager::WhenFocusChanged(bool hasFocus) {
  if (!hasFocus) return;
  for (const auto& [uid, timer] : *activeTimers) {
    const EarnHubOfferStatusData* progress = EarnHubV3DataAccessor::GetOfferStateData(uid);
    // With 100 s left on leaving and 40 s spent away, the timer is set to 60. A claim time that
    // has passed gives 0 and not a negative rest.
    if (timer && progress) timer->SetTimeRemaining(std::max(GetSecondsUntilReward(progress->timestamp), 0.0));
  }
}

void EarnHubV3TimerManager::Describe(engine::TypeOf<EarnHubV3TimerManager>& type) { type.Base<engine::Component>(); }
static const engine::Registered<EarnHubV3TimerManager> registered;

}  // namespace Zorv::EarningHub::V3
