// The weekly digging event: whether it is on, which week's cave it shows, and the ways in and out.
#pragma once

#include <string_view>

#include "engine/base/event.h"
#include "engine/time/date_time.h"

namespace Events::CrystalCavern {

// TODO(events): it goes by the calendar, not by the schedule, and doesn't reset itself for a new week.
class CCEventManager {
 public:
  static constexpr std::string_view CCEventSceneName = "Event_CrystalCavern-Menu";
  static constexpr std::string_view CCMiniGameSceneName = "Event_CrystalCavern_New";
  static constexpr std::string_view CCEventId = "crystal_caverns";

  static bool IsEventActive() { return TimeLeft() > engine::TimeSpan(); }
  static engine::TimeSpan TimeLeft();
  // Everybody digs the same cave for a week.
  static int WeekIndex();
  static int GetWeekIndex(engine::DateTime date);
  static engine::DateTime InitialDateTimeReference() { return {2025, 1, 6, 0, 0, 0, engine::DateTimeKind::Utc}; }

  // These two only while the event is on.
  static void OpenEventMenuScene();
  static void LoadMiniGame();
  static void ReturnToMainGameScene();

  // When the player goes to the event's menu or into the cave.
  static inline engine::StaticEvent<> OnRegisterEventAccess;
  // Last, when a new week's event has taken the place of the old one's data.
  static inline engine::StaticEvent<> OnEventDataReset;
};

}  // namespace Events::CrystalCavern
