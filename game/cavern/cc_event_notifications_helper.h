// Reminds the player, while the game is closed, of the crystal cavern event's end.
#pragma once

#include "engine/base/event.h"
#include "engine/time/time_span.h"

namespace Events::CrystalCavern {

class CCEventNotificationsHelper {
 public:
  static constexpr const char* EventEndInstanceId = "crystal_caverns_end";
  static constexpr const char* EventEndId = "CCEventEnded";
  static constexpr const char* EventEndingInstanceId = "crystal_caverns_ending";
  static constexpr const char* EventEndingId = "CCEventEnding";

  // The event's other parts schedule theirs on the first, which has the time left, and take them back on the second.
  static inline engine::StaticEvent<engine::TimeSpan> OnCompileEventNotifications;
  static inline engine::StaticEvent<> OnClearNotifications;

  static void Initialise();

 private:
  static void ScheduleNotifications();
  static void CompileNotifications(engine::TimeSpan remaining);
  static void ClearNotifications();
};

}  // namespace Events::CrystalCavern
