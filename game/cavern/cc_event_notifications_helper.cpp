/*
 * Schedules the local notifications about the event's end when the notification manager suggests
 * it, and cancels them when it suggests that. Other parts of the event join in through two events
 * raised here, so fuel and ladder reminders follow the same timing and the same conditions.
 */
#include "game/cavern/cc_event_notifications_helper.h"

#include "engine/loop/hooks.h"
#include "game/cavern/cc_event_manager.h"
#include "game/data/remote_config/remote_values.h"
#include "game/device/notifications/local_notification_manager.h"
#include "game/framework/conditions/condition_id_constants.h"
#include "game/framework/conditions/condition_manager.h"

namespace Events::CrystalCavern {

using engine::TimeSpan;
using Zorv::Conditions::ConditionManager;
using Zorv::LocalNotifications::LocalNotificationManager;

namespace {

struct State {
  Zorv::RemoteConfig::RemoteFloat remoteEndRemindTime{"event_remind_time", 480};  // In minutes before the end.
};
constinit engine::Static<State> state;

}  // namespace

void CCEventNotificationsHelper::Initialise() {
  LocalNotificationManager::SuggestedNotificationScheduleTimeAction() +=
      &CCEventNotificationsHelper::ScheduleNotifications;
  LocalNotificationManager::SuggestedNotificationCancelTimeAction() += &CCEventNotificationsHelper::ClearNotifications;
}
static const engine::StartupHook hook(&CCEventNotificationsHelper::Initialise);

void CCEventNotificationsHelper::ScheduleNotifications() {
  // Whoever hasn't reached the cavern yet needn't hear of its end.
  if (!CCEventManager::IsEventActive() ||
      !ConditionManager::IsConditionEnabled(Zorv::Conditions::ConditionIdConstants::EventsUnlocked))
    return;
  const TimeSpan remaining = CCEventManager::TimeLeft();
  // All are given the one reading of the time left, so their notifications agree with the two
  // scheduled below.
  OnCompileEventNotifications().Raise(remaining);
  CompileNotifications(remaining);
}

void CCEventNotificationsHelper::CompileNotifications(TimeSpan remaining) {
  const TimeSpan lead = TimeSpan::FromMinutes(state->remoteEndRemindTime.Value());
  // With the default of 480 minutes and 10 hours left, the early reminder comes in 2 hours and the
  // final one in 10. With 5 hours left its moment has passed, and only the final one is scheduled.
  if (remaining > lead) {
    LocalNotificationManager::ScheduleNotification(EventEndingInstanceId, EventEndingId, /*cancelOnAppFocus=*/true,
                                                   remaining - lead);
  }
  LocalNotificationManager::ScheduleNotification(EventEndInstanceId, EventEndId, /*cancelOnAppFocus=*/true, remaining);
}

void CCEventNotificationsHelper::ClearNotifications() {
  OnClearNotifications().Raise();
  // Cancelling goes by the instance ids, which must match those used for scheduling.
  LocalNotificationManager::CancelNotification(EventEndInstanceId);
  LocalNotificationManager::CancelNotification(EventEndingInstanceId);
}

}  // namespace Events::CrystalCavern
