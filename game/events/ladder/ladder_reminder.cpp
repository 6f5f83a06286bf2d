/*
 * Schedules and cancels one local notification, both under the same instanceId, so Cancel finds
 * what Schedule made. Nothing is scheduled when less than 30 minutes remain.
 */
#include "game/events/ladder/ladder_reminder.h"

#include <algorithm>

#include "game/device/notifications/local_notification_manager.h"

namespace Gameplay::Events {

using engine::TimeSpan;
using Zorv::LocalNotifications::LocalNotificationManager;

constexpr double RemindBeforeEndMinutes = 30;
constexpr double kLongestDelayHours = 8;

void LadderReminder::Schedule(TimeSpan timeToEnd) const {
  if (timeToEnd < TimeSpan::FromMinutes(RemindBeforeEndMinutes)) return;
  // With 2 hours left the delay is 2.5 hours; with 10 hours left the cap makes it 8.
  const TimeSpan delay =
      std::min(timeToEnd + TimeSpan::FromMinutes(RemindBeforeEndMinutes), TimeSpan::FromHours(kLongestDelayHours));
  LocalNotificationManager::ScheduleNotification(instanceId, dataId, /*cancelOnAppFocus=*/true, delay);
}

void LadderReminder::Cancel() const { LocalNotificationManager::CancelNotification(instanceId); }

}  // namespace Gameplay::Events
