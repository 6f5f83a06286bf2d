// Reminders that the phone shows while the game is closed.
#pragma once

#include <string>

#include "engine/base/event.h"
#include "engine/time/time_span.h"

namespace Zorv::LocalNotifications {

// TODO(device): it schedules none, and never suggests to.
class LocalNotificationManager {
 public:
  static void ScheduleNotification(const std::string& /*notificationInstanceId*/,
                                   const std::string& /*notificationDataId*/, bool /*cancelOnAppFocus*/,
                                   engine::TimeSpan /*triggerTimeSpan*/) {}
  static void CancelNotification(const std::string& /*notificationInstanceId*/) {}

  // When the game goes to the background, and when it comes back.
  static inline engine::StaticEvent<> SuggestedNotificationScheduleTimeAction;
  static inline engine::StaticEvent<> SuggestedNotificationCancelTimeAction;
};

}  // namespace Zorv::LocalNotifications
