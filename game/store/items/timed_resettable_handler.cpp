#include "game/store/items/timed_resettable_handler.h"

#include <cmath>

#include "engine/types/describe.h"
#include "game/framework/time/idle_time_manager.h"
#include "game/framework/time/set_timer.h"

namespace Gameplay::Offers {

using Zorv::Serialization::SerializableDateTime;
using Zorv::Timing::IdleTimeManager;

constexpr float kSecondsBetweenChecks = 0.5f;

ResetTimeInfo TimedResettableHandler::Times() const {
  return useRemoteRefreshRate ? *remoteRefreshInfo.Value() : ResetTimeInfo{refreshRate, refreshOffset};
}

void TimedResettableHandler::WhenStarted() {
  if (!saveNextReset->IsPopulated()) {
    const int secondsLeft = Times().refreshRate - Times().initialOffset;
    saveNextReset->SetValue(SerializableDateTime(IdleTimeManager::GetTrustedDateTimeNow().AddSeconds(secondsLeft)));
  }
  cachedTimeRemaining = NextReset() - IdleTimeManager::GetTrustedDateTimeNow();
  Zorv::Timing::SetTimer::StartTimer(kSecondsBetweenChecks, {this, &TimedResettableHandler::Check}, /*repeating=*/true,
                                     "TimedReset");
}

void TimedResettableHandler::Check() {
  const engine::DateTime now = IdleTimeManager::GetTrustedDateTimeNow();
  if (now >= NextReset()) {
    const double rate = Times().refreshRate;
    const double sinceReset = std::fmod((now - NextReset()).TotalSeconds(), rate);
    saveNextReset->SetValue(SerializableDateTime(now.AddSeconds(rate - sinceReset)));
    OnReset();
    OnResetTriggered().Raise();
  }
  cachedTimeRemaining = NextReset() - now;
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
      .Field("saveNextReset", &Self::saveNextReset, Zorv::Save::ManagedSaveValueAttribute("Next Reset", true));
}

}  // namespace Gameplay::Offers
