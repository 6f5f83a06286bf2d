/*
 * Keeps a saved time for the next reset and calls OnReset once the clock has reached it.
 * WhenStarted fills the saved values where they are still empty and starts a repeating timer. From
 * then on Check compares the saved time with Now(), moves it ahead, tells the derived class and
 * then the static event, and sends out the time that is left.
 */
#include "game/store/items/timed_resettable_handler.h"

#include <cmath>

#include "engine/types/describe.h"
#include "game/data/remote_config/remote_config_manager.h"
#include "game/framework/time/set_timer.h"
#include "game/save/timers/idle_time_manager.h"
#include "game/save/timers/saved_end.h"

namespace Gameplay::Offers {

using Zorv::Serialization::SerializableDateTime;
using Zorv::Timing::IdleTimeManager;

constexpr float kSecondsBetweenChecks = 0.5f;
constexpr double kLongestImaginableWait = 30 * 86400;

ResetTimeInfo TimedResettableHandler::Times() const {
  return useRemoteRefreshRate ? *remoteRefreshInfo.Value() : ResetTimeInfo{refreshRate, refreshOffset};
}

// The component's own rate is known from the start, a remote one only after the fetch.
bool TimedResettableHandler::IsRateKnown() const {
  return !useRemoteRefreshRate || Zorv::RemoteConfig::RemoteConfigManager::HasFetchedValues();
}

engine::DateTime TimedResettableHandler::Now() {
  return IdleTimeManager::GetTrustedDateTimeNow(saveUtcOffset->Value());
}

void TimedResettableHandler::SetNextReset(double secondsFromNow) {
  saveNextReset->SetValue(SerializableDateTime(Now().AddSeconds(secondsFromNow)));
}

void TimedResettableHandler::WhenStarted() {
  // Has to be filled first: Now() reads the offset, and SetNextReset in the next line calls Now().
  if (!saveUtcOffset->IsPopulated()) saveUtcOffset->SetValue(IdleTimeManager::UtcOffsetNow());
  // Only without a saved time, so a restart doesn't begin the wait anew. With a rate of 604800 and
  // an offset of 86400 the first reset comes after 518400 seconds, six days instead of seven.
  if (!saveNextReset->IsPopulated()) SetNextReset(Times().refreshRate - Times().initialOffset);
  // TimeRemaining() is asked for before the first check too.
  cachedTimeRemaining = NextReset() - Now();
  Zorv::Timing::SetTimer::StartTimer(kSecondsBetweenChecks, {this, &TimedResettableHandler::Check}, /*repeating=*/true,
                                     "TimedReset");
}

void TimedResettableHandler::Check() {
  const double rate = Times().refreshRate;
  // While a remote rate isn't fetched yet, thirty days stand in for it as the longest wait.
  const double longest = IsRateKnown() ? rate : kLongestImaginableWait;
  Zorv::Timing::SavedEnd(*saveNextReset, engine::TimeSpan::FromSeconds(longest), Now());
  const double sinceReset = (Now() - NextReset()).TotalSeconds();
  if (sinceReset >= 0) {
    // With a rate of 3600 and a check 8000 seconds late, the remainder is 800 and the next reset
    // comes in 2800 seconds, three whole periods after the missed one. It is saved before OnReset,
    // so whoever reads NextReset() there gets the new time.
    SetNextReset(rate - std::fmod(sinceReset, rate));
    OnReset();
    OnResetTriggered().Raise();
  }
  cachedTimeRemaining = NextReset() - Now();
  OnUpdateRemainingTime.Raise(cachedTimeRemaining);
}

void ResetTimeInfo::Describe(engine::TypeOf<ResetTimeInfo>& type) {
  type.Field("refreshRate", &ResetTimeInfo::refreshRate).Field("initialOffset", &ResetTimeInfo::initialOffset);
}

void TimedResettableHandler::Describe(engine::TypeOf<TimedResettableHandler>& type) {
  using Self = TimedResettableHandler;
  type.Base<engine::Component>()
      .Implements<Zorv::Save::ISaveValueVariant>()
      .Field("useRemoteRefreshRate", &Self::useRemoteRefreshRate)
      .Field("remoteRefreshInfo", &Self::remoteRefreshInfo)
      .Field("refreshRate", &Self::refreshRate)
      .Field("refreshOffset", &Self::refreshOffset)
      .Field("saveNextReset", &Self::saveNextReset, Zorv::Save::ManagedSaveValueAttribute("Next Reset", true))
      .Field("saveUtcOffset", &Self::saveUtcOffset,
             Zorv::Save::ManagedSaveValueAttribute("Next Reset Utc Offset", true));
}

}  // namespace Gameplay::Offers
