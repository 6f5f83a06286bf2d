// Measures the time between a leaving and the return, across restarts too, and reports it once.
#pragma once

#include <string>

#include "engine/base/action.h"
#include "game/framework/time/set_timer.h"
#include "game/save/saved.h"

namespace Zorv::Timing {

struct IdleTimeProcessOptions {
  IdleTimeProcessOptions() = default;
  explicit IdleTimeProcessOptions(float processDelay) : processDelay(processDelay) {}
  IdleTimeProcessOptions(int minSecondsAway, float processDelay)
      : useDefaultMinIdleTime(false), minSecondsAway(minSecondsAway), processDelay(processDelay) {}

  bool useDefaultMinIdleTime = true;
  int minSecondsAway = 0;
  float processDelay = 0;  // Unscaled seconds from the return to the report.

  static void Describe(engine::TypeOf<IdleTimeProcessOptions>& type);
};

// One for each save variant. Time away since an earlier run is a return too: without a delay, the constructor reports
// it.
class IdleTimeHandler : public engine::Trackable, public Save::ISaveValueVariant {
 public:
  static constexpr std::string_view IdleBeginSaveKey = "IdleHandlerIdleBegin";

  IdleTimeHandler(IdleTimeProcessOptions options, std::string saveVariant, engine::Action<int> onIdleDetected);
  IdleTimeHandler(const IdleTimeHandler&) = delete;
  IdleTimeHandler& operator=(const IdleTimeHandler&) = delete;

  // The player leaves now. While the last return is still unprocessed, the earlier moment stays.
  void BeginIdle();
  void BeginIdleFromAppQuit() { BeginIdle(); }
  // Takes the last report back: the next one counts from the same moment of leaving.
  void CancelProcessIdleTime();
  void DestroyHandler();

  // Only longer absences are reported.
  int MinIdleTime() const;
  const IdleTimeProcessOptions& ProcessOptions() const { return processOptions; }
  std::string SaveValueVariant() const override { return saveValueVariant; }
  // The seconds that any handler reported last.
  static int LastCalculatedIdleTime();

  static void Describe(engine::TypeOf<IdleTimeHandler>& type);

 private:
  void OnApplicationFocus(bool hasFocus);
  void CountFromTheLastMomentOfPlay();
  void OnReturn();
  void ProcessIdleTime();
  double SecondsAway() const;
  void SetProcessed(bool isProcessed);

  IdleTimeProcessOptions processOptions;
  std::string saveValueVariant;
  Save::Saved<Save::SaveValueDateTime> savedIdleBeginTime;
  // In seconds. That moment is local time, and the zone or daylight saving may change while the player is away.
  Save::Saved<Save::SaveValueInt> savedIdleBeginUtcOffset;
  // So that a crash during play doesn't have the same absence paid again.
  Save::Saved<Save::SaveValueBool> savedIsProcessed;
  // In UTC. Whoever's phone dies during play has left then.
  Save::Saved<Save::SaveValueDateTime> savedLastPlayed;
  engine::Action<int> idleDetectedAction;
  bool hasProcessedLastSetIdleTime = false;
  engine::Ref<SetTimer> delayTimer;
};

}  // namespace Zorv::Timing
