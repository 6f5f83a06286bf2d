// Reminders that the phone shows while the game is closed.
#pragma once

#include <string>
#include <vector>

#include "engine/base/event.h"
#include "engine/time/time_span.h"

namespace Zorv::LocalNotifications {

// Starts once the player has allowed notifications; until then it does nothing.
class LocalNotificationManager {
 public:
  // The instance id is the caller's own, and the data id a row of data/device/Reminders.asset. It always replaces that
  // instance, even when the new one is then dropped: too soon, switched off, or beaten within the cooldown.
  static void ScheduleNotification(const std::string& notificationInstanceId, const std::string& notificationDataId,
                                   bool cancelOnAppFocus, engine::TimeSpan triggerTimeSpan,
                                   const std::vector<std::string>& titleFormatParameters = {},
                                   const std::vector<std::string>& messageFormatParameters = {});
  static void CancelNotification(const std::string& notificationInstanceId);
  static void CancelAllNotifications();

  // When the game goes to the background, and when it comes back.
  static inline engine::StaticEvent<> SuggestedNotificationScheduleTimeAction;
  static inline engine::StaticEvent<> SuggestedNotificationCancelTimeAction;

  static bool IsInitialized();
  static bool HasNotificationPermission();
};

}  // namespace Zorv::LocalNotifications
