// Reminds the player, while the game is closed, of the checklist's end.
#include "engine/base/static.h"
#include "engine/loop/hooks.h"
#include "game/data/remote_config/remote_values.h"
#include "game/device/notifications/local_notification_manager.h"
#include "game/events/checklist/checklist_event_manager.h"

namespace Gameplay::Events::ChecklistEvent {

using engine::TimeSpan;
using Zorv::LocalNotifications::LocalNotificationManager;

// Sets up to two reminders when the event manager asks for them, one ahead of the end and one at
// the end, and cancels both when it says so.
class ChecklistEventNotificationsHelper {
 public:
  static void Initialise() {
    ChecklistEventManager::OnCompileEventNotifications() += &ChecklistEventNotificationsHelper::CompileNotifications;
    ChecklistEventManager::OnClearNotifications() += &ChecklistEventNotificationsHelper::ClearNotifications;
  }

 private:
  // The instance ids tie a scheduled notification to its cancelling, so both calls must use the
  // same ones.
  static constexpr const char* EventEndInstanceId = "checklist_end";
  static constexpr const char* EventEndId = "ChecklistEnded";
  static constexpr const char* EventEndingInstanceId = "checklist_ending";
  static constexpr const char* EventEndingId = "ChecklistEnding";

  static void CompileNotifications(TimeSpan remaining);
  // Cancels both, whether or not the earlier one was scheduled.
  static void ClearNotifications() {
    LocalNotificationManager::CancelNotification(EventEndInstanceId);
    LocalNotificationManager::CancelNotification(EventEndingInstanceId);
  }
};
static const engine::StartupHook hook(&ChecklistEventNotificationsHelper::Initialise);

namespace {

struct State {
  Zorv::RemoteConfig::RemoteFloat remoteEndRemindTime{"mini_event_remind_time", 480};  // In minutes before the end.
};
constinit engine::Static<State> state;

}  // namespace

// The delays count from now. With 4320 minutes left and a lead of 480, the first reminder comes
// after 3840 minutes and the second after 4320. With 300 left, only the second is set.
void ChecklistEventNotificationsHelper::CompileNotifications(TimeSpan remaining) {
  const TimeSpan lead = TimeSpan::FromMinutes(state->remoteEndRemindTime.Value());
  // Without this test, an event already within the lead would give a delay of 0 or less.
  if (remaining > lead) {
    LocalNotificationManager::ScheduleNotification(EventEndingInstanceId, EventEndingId, /*cancelOnAppFocus=*/true,
                                                   remaining - lead);
  }
  LocalNotificationManager::ScheduleNotification(EventEndInstanceId, EventEndId, /*cancelOnAppFocus=*/true, remaining);
}

}  // namespace Gameplay::Events::ChecklistEvent
