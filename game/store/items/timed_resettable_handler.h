// Base of what the store renews by the clock.
#pragma once

#include "engine/base/event.h"
#include "engine/scene/component.h"
#include "game/data/remote_config/remote_json.h"
#include "game/save/saved.h"

namespace Gameplay::Offers {

struct ResetTimeInfo {
  int refreshRate = 0;    // Seconds from reset to reset.
  int initialOffset = 0;  // Seconds by which the first comes earlier.

  static void Describe(engine::TypeOf<ResetTimeInfo>& type);
};
using RemoteResetTimeInfo = Zorv::RemoteConfig::RemoteJson<ResetTimeInfo>;

// The resets stay on the grid of the first, on the trusted clock and in the zone in which it began. One that was missed
// while the game was closed comes at the first check, and only once. It stands in the store's layer, so that it also
// renews for who never looks.
class TimedResettableHandler : public engine::Component, public Zorv::Save::ISaveValueVariant {
 public:
  engine::DateTime NextReset() { return saveNextReset->DateTime(); }
  // The time that was left at the last check.
  engine::TimeSpan TimeRemaining() const { return cachedTimeRemaining; }

  // With the time until the next reset, twice a second.
  engine::Event<engine::TimeSpan> OnUpdateRemainingTime;
  // After the reset of any of them.
  static inline engine::StaticEvent<> OnResetTriggered;

  static void Describe(engine::TypeOf<TimedResettableHandler>& type);

 protected:
  // An override calls the base's first.
  void WhenStarted() override;
  virtual void OnReset() = 0;

 private:
  ResetTimeInfo Times() const;
  bool IsRateKnown() const;
  engine::DateTime Now();
  void SetNextReset(double secondsFromNow);
  void Check();

  bool useRemoteRefreshRate = false;
  RemoteResetTimeInfo remoteRefreshInfo;
  int refreshRate = 0;
  int refreshOffset = 0;

  Zorv::Save::Saved<Zorv::Save::SaveValueDateTime> saveNextReset;
  Zorv::Save::Saved<Zorv::Save::SaveValueInt> saveUtcOffset;
  engine::TimeSpan cachedTimeRemaining;
};

}  // namespace Gameplay::Offers
