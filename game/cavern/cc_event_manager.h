// The weekly digging event: whether it is on, which week's cave it shows, and the ways in and out.
#pragma once

#include <string_view>

#include "engine/base/event.h"
#include "engine/time/date_time.h"

namespace Events::CrystalCavern {

// It is the scheduler's major event whenever that bears its id. When a newer one begins, it clears what the last one
// has saved.
class CCEventManager {
 public:
  static constexpr std::string_view CCEventSceneName = "Event_CrystalCavern-Menu";
  static constexpr std::string_view CCMiniGameSceneName = "Event_CrystalCavern_New";
  static constexpr std::string_view CCEventId = "crystal_caverns";

  static bool IsEventActive();
  // None when the event is over.
  static engine::TimeSpan TimeLeft();
  // How long it is until an event that has been announced; none without one.
  static engine::TimeSpan TimeUntilStart();
  // Everybody digs the same cave for a week.
  static int WeekIndex();
  // Of the event that the player's progress belongs to.
  static engine::DateTime EventStart();
  static int GetWeekIndex(engine::DateTime date);
  static engine::DateTime InitialDateTimeReference() { return {2025, 1, 6, 0, 0, 0, engine::DateTimeKind::Utc}; }

  // These two lead nowhere while the event isn't on.
  static void OpenEventMenuScene();
  static void LoadMiniGame();
  static void ReturnToMainGameScene();

  // When the player goes to the event's menu or into the cave.
  static inline engine::StaticEvent<> OnRegisterEventAccess;
  // Asks for the cave that was loaded ahead.
  static inline engine::StaticEvent<> OnRequestLoadPreLoadedScene;

  // With each refresh of the schedule.
  static inline engine::StaticEvent<bool> OnSetEventActive;
  static inline engine::StaticEvent<int> OnSetWeekIndex;

  static void ResetEventData();
  // First and last, when a newer event clears the data of the old one.
  static inline engine::StaticEvent<> OnPreEventReset;
  static inline engine::StaticEvent<> OnEventDataReset;
  // Whether that has happened in this run: for whoever started later.
  static bool FlagForReset();

  static void OnRuntimeInitialize();

 private:
  static void OnSetEventState();
};

}  // namespace Events::CrystalCavern
