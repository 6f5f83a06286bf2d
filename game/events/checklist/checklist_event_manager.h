// The weekly event of a list of tasks: whether it is on, which week it is, and a new one that begins anew.
#pragma once

#include <string_view>

#include "engine/base/event.h"
#include "engine/time/date_time.h"

namespace Gameplay::Events::ChecklistEvent {

// It is the scheduler's mini event whenever that bears its id. When a newer one begins, it clears what the last one has
// saved.
class ChecklistEventManager {
 public:
  static constexpr std::string_view ChecklistEventId = "checklist_event";

  static bool IsEventRunning();
  // Also whether the player has come far enough: until then no task counts, and nothing tells of the event.
  static bool IsOpenToPlayer();
  // Not once it is over or ended by hand, nor from the moment that the table names the next: its tasks and prizes have
  // come along, and this one's data are about to go.
  static bool HasItsOwnTables();

  // The prizes to wear change with it. 0 until an event has started.
  static int WeekIndex();
  static engine::DateTime EventStart();
  static int GetWeekIndex(engine::DateTime from);
  static engine::DateTime InitialDateTimeReference() { return {2025, 1, 6, 0, 0, 0, engine::DateTimeKind::Utc}; }

  // With each refresh of the schedule.
  static inline engine::StaticEvent<bool> OnSetChecklistEventActive;
  static inline engine::StaticEvent<int> OnSetWeekIndex;

  // First and last, when a newer event clears the data of the old one.
  static inline engine::StaticEvent<> OnPreEventReset;
  static inline engine::StaticEvent<> OnEventDataReset;
  // Whether that has happened in this run: for whoever started later.
  static bool FlagForReset();

  // When the game is left, with the time that the event has left, and when the player is back.
  static inline engine::StaticEvent<engine::TimeSpan> OnCompileEventNotifications;
  static inline engine::StaticEvent<> OnClearNotifications;

  static void Initialise();

 private:
  static void OnSetEventState();
  static void ResetEventData();
  static void ScheduleNotifications();
  static void ClearNotifications();
};

}  // namespace Gameplay::Events::ChecklistEvent
