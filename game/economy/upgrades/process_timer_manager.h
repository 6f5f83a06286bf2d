// The countdowns that a new spawner or a bought unlock waits on.
#pragma once

#include <string>

#include "engine/base/event.h"
#include "engine/base/ordered_map.h"

namespace Gameplay::Economy {

// They run on unscaled time, wherever the player is, are saved, and are shortened by the time away. A challenge has
// timers of its own, which run only in it.
// An id that isn't running is an error wherever one is taken, but for CheckTimerExists.
class ProcessTimerManager {
 public:
  // The id exists until `onComplete` has run; actions added later run after that.
  static void CreateTimer(const std::string& id, float duration, engine::Action<> onComplete = {},
                          engine::Action<> onSkip = {});
  static bool CheckTimerExists(const std::string& id);
  static double GetTimeRemaining(const std::string& id);
  static engine::OrderedMap<std::string, float> GetTimerRemainingTimes();

  static void AddTimerCompleteAction(const std::string& id, const engine::Action<>& action);
  static void AddTimerSkipAction(const std::string& id, const engine::Action<>& action);
  static void AddTimerSecondsUpdatedAction(const std::string& id, const engine::Action<int>& action);
  static void AddTimerCompleteFractionUpdatedAction(const std::string& id, const engine::Action<float>& action);

  // In hard currency.
  static double GetSkipCost(const std::string& id);
  // Asks the interface to offer a skip.
  static void RequestTimerSkip(const std::string& id) { OnSkipRequested().Raise(id); }
  static inline engine::StaticEvent<std::string> OnSkipRequested;
  // The skip actions run now, and the timer completes in the next frame.
  static void SkipTimer(const std::string& id);

  static void IncrementTimers(int seconds);
  // None of them completes.
  static void ClearTimers();
  // With the id of one that has completed or was cleared.
  static inline engine::StaticEvent<std::string> OnTimerRemoved;

  // After a start, a reset, and a switch into or out of a challenge. The timers have no actions then: their owners
  // add them again.
  static inline engine::StaticEvent<> OnTimersLoaded;
  static bool TimersLoaded();

  static std::string GetNotificationInstanceId(const std::string& id) { return "CrateUnlockInstanceId_" + id; }
  // Of the mine's, also in a challenge.
  static void ScheduleNotifications();
  static void CancelNotifications();
};

}  // namespace Gameplay::Economy
