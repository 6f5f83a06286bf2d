// Named countdowns on the UTC clock that go on while the game is closed, and are found again when it starts.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/base/ordered_map.h"
#include "game/framework/time/real_time_countdown_timer.h"
#include "game/save/serialization/serializable_date_time.h"

namespace Zorv::Timing {

// One timer as it is saved, with its dates cut to whole seconds.
class SaveOfflineTimerInfo {
 public:
  SaveOfflineTimerInfo() = default;
  SaveOfflineTimerInfo(const std::string& timerKey, const RealTimeCountdownTimer& timer)
      : timerKey(timerKey),
        startDate(timer.StartDate()),
        endDate(timer.EndDate()),
        isRepeating(timer.RepeatTimerOnComplete()),
        standsStill(timer.StandsStill()) {}

  const std::string& TimerKey() const { return timerKey; }
  engine::DateTime StartDate() const { return startDate; }
  engine::DateTime EndDate() const { return endDate; }
  bool IsRepeating() const { return isRepeating; }
  bool StandsStill() const { return standsStill; }

  static void Describe(engine::TypeOf<SaveOfflineTimerInfo>& type);

 private:
  std::string timerKey;
  Serialization::SerializableDateTime startDate;
  Serialization::SerializableDateTime endDate;
  bool isRepeating = false;
  bool standsStill = false;
};

// Hold a timer as a Ref: it is destroyed when it is deleted, or when another save is loaded that doesn't have it.
// One whose end passed while the game was closed is found complete, and its completion has been raised to nobody.
class OfflineTimerManager {
 public:
  using Timer = RealTimeCountdownTimer;
  using Timers = engine::OrderedMap<std::string, engine::Ref<Timer>>;

  // A start that is left out, or is the smallest date, means now. A timer that has the id already gets the new dates
  // and keeps its repeat flag.
  static Timer& CreateAndStartTimer(std::string_view timerId, engine::DateTime startDate, engine::DateTime endDate,
                                    bool isRepeating);
  static Timer& CreateAndStartTimer(std::string_view timerId, engine::DateTime endDate, bool isRepeating);
  static Timer& CreateAndStartTimer(std::string_view timerId, engine::DateTime startDate, float durationSeconds,
                                    bool isRepeating);
  static Timer& CreateAndStartTimer(std::string_view timerId, float durationSeconds, bool isRepeating);
  static void DeleteTimer(std::string_view timerId);

  static Timer* TryGetTimer(std::string_view timerId);
  static bool HasTimer(std::string_view timerId) { return TryGetTimer(timerId) != nullptr; }
  // Those that aren't complete.
  static Timers GetActiveTimers();
  // What a save writes; it also becomes the save value's.
  static std::vector<SaveOfflineTimerInfo> CreateOfflineTimerInfo();

  static bool HasInitializedTimers();
  // After the saved timers are restored: at the start, and after each reset.
  static inline engine::StaticEvent<> InitializationCompleteAction;
  static engine::DateTime DateTimeNow() { return Timer::GetDateTimeNow(/*useUtc=*/true, /*useSecureTime=*/true); }
};

}  // namespace Zorv::Timing
