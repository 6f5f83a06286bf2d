/*
 * Schedules and cancels reminders through a platform service, and keeps a saved record of each so
 * that a later run can still cancel it. Startup waits for the permission manager, then creates the
 * service, whose callback marks the system as ready; until then scheduling and cancelling do
 * nothing but log. When the game loses the focus, the automatic reminders are scheduled, and when
 * it returns, those marked for it are cancelled. Each request passes the permission, the row's own
 * conditions, the blackout and the cooldown in that order before it is recorded and handed to the
 * service.
 */
#include "game/device/notifications/local_notification_manager.h"

#include "engine/loop/hooks.h"
#include "engine/random/random.h"
#include "engine/text/format.h"
#include "engine/time/time.h"
#include "game/analytics/analytics_manager.h"
#include "game/device/log_categories.h"
#include "game/device/notifications/local_notification_data_manager.h"
#include "game/device/notifications/local_notification_services.h"
#include "game/device/notifications/notification_permission_manager.h"
#include "game/device/notifications/notification_return_event.h"
#include "game/framework/lifecycle/lifecycle_event_broadcaster.h"
#include "game/framework/lifecycle/scene_loader.h"
#include "game/framework/logging/category_log.h"
#include "game/framework/logging/debug_logger.h"
#include "game/framework/types/assembly_helper.h"
#include "game/save/saved.h"
#include "game/save/states/cloud_save_state.h"

namespace Zorv::LocalNotifications {

// What is kept of a scheduled instance, so that a later run can cancel it.
struct ScheduleInfo {
  static void Describe(engine::TypeOf<ScheduleInfo>& type) {
    type.Field("notificationInstanceId", &ScheduleInfo::notificationInstanceId)
        .Field("notificationDataId", &ScheduleInfo::notificationDataId)
        .Field("cancelOnAppFocus", &ScheduleInfo::cancelOnAppFocus)
        .Field("scheduleTime", &ScheduleInfo::scheduleTime);
  }

  std::string notificationInstanceId;
  std::string notificationDataId;
  // Set for the automatic reminders, which make sense only while the player is away.
  bool cancelOnAppFocus = false;
  Serialization::SerializableDateTime scheduleTime;  // UTC.
};

namespace {

using Debugging::DebugLogger;
using Debugging::NotificationsLogs;
using engine::FormatInvariant;
using Lifecycle::SceneLoader;
using Notifications::Permissions::NotificationPermissionManager;
using DataManager = LocalNotificationDataManager;
using Manager = LocalNotificationManager;
using SaveValueScheduleInfoLookup = Save::SaveValueDictionary<std::string, ScheduleInfo>;

// In seconds, and itself included: a trigger of exactly 1 second is dropped.
constexpr double kLongestTriggerDropped = 1;

// Of this phone alone, like all that it has scheduled.
Save::StaticSaved<Manager, SaveValueScheduleInfoLookup> savedScheduleInfoLookup(
    "ScheduleLocalNotificationInfo", CloudSave::ExcludeSaveValueFromCloudAttribute());

// The service is set first, and isInitialized follows from its callback. Code that checks the flag
// may therefore use the service without a null check.
struct State {
  std::shared_ptr<ILocalNotificationServices> localNotificationServices;
  bool isInitialized = false;
};
constinit engine::Static<State> state;

constexpr Debugging::CategoryLog<NotificationsLogs> kLog(typeid(Manager));

auto& ScheduleInfoLookup() { return savedScheduleInfoLookup->Value(); }

// A copy, to walk while records are removed.
std::vector<std::pair<std::string, ScheduleInfo>> Records() {
  return {ScheduleInfoLookup().begin(), ScheduleInfoLookup().end()};
}

void CleanScheduleInfoLookup() {
  for (const auto& [instanceId, record] : Records()) {
    // Its time has passed, so there is nothing left to cancel and the record alone goes.
    if (record.scheduleTime.DateTime() < engine::Time::UtcNow()) {
      ScheduleInfoLookup().erase(instanceId);
    } else if (!DataManager::TryGetNotificationData(record.notificationDataId)) {
      kLog.Info("Found notification instance pointing toward obsolete data. InstanceId {0}, DataId {1}", instanceId,
                record.notificationDataId);
      // Removes the record as well, but only once the system is initialized. Before that the
      // record stays for a later cleaning.
      Manager::CancelNotification(instanceId);
    }
  }
}

void CancelThoseThatEndOnFocus() {
  for (const auto& [instanceId, record] : Records()) {
    if (!record.cancelOnAppFocus) continue;
    kLog.Info("Cancel on app focus: " + instanceId);
    Manager::CancelNotification(instanceId);
  }
}

// The higher priority survives, of equals the earlier, and in the same second a coin decides. A newcomer that loses
// to any record cancels none.
bool MakeRoomWithinCooldown(const ScheduleInfo& newcomer, int priority) {
  const CooldownWindow cooldown = DataManager::CooldownWindow();
  if (!cooldown.cooldownEnabled) return true;

  // Gathered first and cancelled after the loop, for two reasons. Cancelling erases from the
  // lookup being walked, and a later rival may still win: a newcomer of priority 5 that beats a 3
  // and then meets a 7 is refused, and the 3 must survive.
  std::vector<std::string> beaten;
  for (const auto& [instanceId, record] : ScheduleInfoLookup()) {
    // Positive when the newcomer would fire after the record.
    const double secondsLater = (newcomer.scheduleTime.DateTime() - record.scheduleTime.DateTime()).TotalSeconds();
    // A gap of exactly the cooldown is enough: with 3600 seconds, 3599 conflicts and 3600 doesn't.
    if (std::abs(secondsLater) >= cooldown.cooldownTimeSpan.TimeSpan().TotalSeconds()) continue;
    // The row can't be null here, as ScheduleNotification has just cleaned out the records whose
    // rows are gone.
    const int rivalPriority = DataManager::TryGetNotificationData(record.notificationDataId)->priority;
    if (rivalPriority > priority) return false;
    if (rivalPriority == priority && (secondsLater == 0 ? engine::Random::Range(0, 2) == 1 : secondsLater > 0)) {
      return false;
    }
    beaten.push_back(instanceId);
  }
  for (const std::string& instanceId : beaten) {
    kLog.Info("Cooldown rules cancel notification with InstanceId " + instanceId);
    Manager::CancelNotification(instanceId);
  }
  return true;
}

std::string Filled(const std::string& text, const std::vector<std::string>& parameters) {
  return engine::FormatWith(text, std::vector<engine::FormatArgument>(parameters.begin(), parameters.end()));
}

// Built from the row's id alone, so it is the same in each run and a new round replaces the old
// one instead of adding to it.
std::string GetNotificationInstanceIdForAutoScheduledNotification(const DataLocalNotification& row) {
  return FormatInvariant("AutoScheduleNotificationId_{0}", row.dataId);
}

void AutoScheduleNotifications() {
  for (const DataLocalNotification* row : DataManager::AutoScheduledNotificationDatas()) {
    const std::string idOfRow = GetNotificationInstanceIdForAutoScheduledNotification(*row);
    int index = 0;
    for (const engine::TimeSpan span : row->timeSpansFromAutoSchedule) {
      // The index keeps the spans of one row apart: a row named daily with two spans gives
      // AutoScheduleNotificationId_daily_0 and AutoScheduleNotificationId_daily_1.
      Manager::ScheduleNotification(idOfRow + "_" + std::to_string(index++), row->dataId, /*cancelOnAppFocus=*/true,
                                    span);
    }
  }
}

void ReportReturnThroughNotification() {
  // Empty when the player came back some other way. The service exists by now, since FollowFocus
  // is reached only after Initialize has created it.
  const auto notification = state->localNotificationServices->ReturnThroughNotificationData();
  if (!notification) return;
  kLog.Info("Returned to the app through a notification: " + notification->metaDescription);
  Analytics::AnalyticsManager::SendAnalyticEvent(Notifications::AnalyticsEventNotificationReturnToApp(
      notification->metaDescription, Notifications::NotificationType::Local));
}

// On the early tier, so that the save on a focus loss has the new records.
void OnFocus(bool hasFocus) {
  // The focus may be followed before the service's callback has run.
  if (!state->isInitialized) return;
  if (hasFocus) {
    ReportReturnThroughNotification();
    CancelThoseThatEndOnFocus();
    CleanScheduleInfoLookup();
    Manager::SuggestedNotificationCancelTimeAction().RaiseGuarded();
  } else {
    // Cleaned first, so that reminders already fired don't take part in the cooldown of the new
    // ones.
    CleanScheduleInfoLookup();
    AutoScheduleNotifications();
    // Comes after the automatic reminders, so whatever listeners schedule now competes with those
    // under the cooldown rules.
    Manager::SuggestedNotificationScheduleTimeAction().RaiseGuarded();
  }
}

// A start is no gain of the focus, yet it may have come through a notification too.
void FollowFocus() {
  Lifecycle::LifecycleEventBroadcaster::ApplicationFocusEarlyAction() += &OnFocus;
  Lifecycle::LifecycleEventBroadcaster::FirstSceneStartAction() += &ReportReturnThroughNotification;
}

// May be called again after each permission refresh. It does nothing once the system is ready, and
// only logs without the permission.
void Initialize() {
  if (state->isInitialized) return;
  if (!Manager::HasNotificationPermission())
    return kLog.Info("Cannot initialize as notification permission not granted");

  state->localNotificationServices = Helper::AssemblyHelper::TryCreateFirstInstanceOf<ILocalNotificationServices>();
  if (!state->localNotificationServices) {
    throw engine::Error(
        "Type of LocalNotificationServices was not found in the assembly. LocalNotification system requires this to "
        "function");
  }
  state->localNotificationServices->Initialize([] {
    // The flag must be set before the cancelling, because CancelNotification returns early without
    // it. The reminders cancelled here were left by an earlier run, as a start brings no gain of
    // the focus.
    state->isInitialized = true;
    CancelThoseThatEndOnFocus();
  });
  CleanScheduleInfoLookup();
  // With a valid scene already loaded there is no need to wait for the event of the first one.
  if (SceneLoader::HasLoadedValidScene()) return FollowFocus();
  SceneLoader::LoadedFirstValidSceneAction() += &FollowFocus;
}

void OnPermissionStateRefreshed() {
  kLog.Info("Permission state refreshed. Has permission: {0}", Manager::HasNotificationPermission());
  // Must come before Initialize, which returns at once without the permission and would leave the
  // scheduled reminders in place.
  if (!Manager::HasNotificationPermission()) Manager::CancelAllNotifications();
  Initialize();
}

void OnPermissionManagerInitialized() {
  if (Manager::HasNotificationPermission()) return Initialize();
  // Without the permission, each later refresh is a new chance to initialize.
  NotificationPermissionManager::RefreshedPermissionStateAction() += &OnPermissionStateRefreshed;
}

void RuntimeInitialize() { NotificationPermissionManager::InitializedAction() += &OnPermissionManagerInitialized; }
const engine::StartupHook hook(&RuntimeInitialize);

}  // namespace

bool Manager::IsInitialized() { return state->isInitialized; }

bool Manager::HasNotificationPermission() { return NotificationPermissionManager::HasPermissionForNotifications(); }

// Schedules one reminder, or replaces the one with the same instance id. Refusals are logged and
// not returned, so a caller can't tell from the call whether it was scheduled.
void Manager::ScheduleNotification(const std::string& notificationInstanceId, const std::string& notificationDataId,
                                   bool cancelOnAppFocus, engine::TimeSpan triggerTimeSpan,
                                   const std::vector<std::string>& titleFormatParameters,
                                   const std::vector<std::string>& messageFormatParameters) {
  kLog.Info("Schedule notification. InstanceId {0}, DataId {1}, in {2}", notificationInstanceId, notificationDataId,
            triggerTimeSpan);
  if (!IsInitialized()) return kLog.Info("Cannot schedule notification, system not initialized");
  // Done ahead of the checks below, so even a request that is then refused removes the earlier
  // instance. It also keeps that instance from competing with its own successor in the cooldown.
  CancelNotification(notificationInstanceId);
  // MakeRoomWithinCooldown relies on this: the records that remain all have a row.
  CleanScheduleInfoLookup();

  if (!HasNotificationPermission()) return kLog.Info("Cannot schedule notification as permission isn't enabled");
  const DataLocalNotification* row = DataManager::TryGetNotificationData(notificationDataId);
  if (!row) {
    return DebugLogger::LogError<NotificationsLogs>(
        "Tried scheduling local notification but no notification data found with ID: " + notificationDataId);
  }
  if (!row->Enabled()) return kLog.Info("Notification data is not enabled. Cancel schedule");
  // Judged by the caller's span alone, before the row's offset is added.
  if (triggerTimeSpan.TotalSeconds() <= kLongestTriggerDropped) {
    return kLog.Info("Notification trigger time is less than one second. Cancelling. Notification " +
                     notificationDataId);
  }

  const engine::DateTime wanted = engine::Time::UtcNow() + triggerTimeSpan + row->scheduleOffset.TimeSpan();
  // The blackout goes by the phone's clock, the records by UTC. At UTC+2 with the default night,
  // 21:30 UTC is 23:30 local, moves to 07:00 local and is kept as 05:00 UTC.
  const engine::DateTime fireTime = DataManager::BlackoutSchedule().Apply(wanted.ToLocalTime()).ToUniversalTime();
  kLog.Info("Notification schedule time scheduled for: " + fireTime.ToString());
  const ScheduleInfo record{notificationInstanceId, notificationDataId, cancelOnAppFocus,
                            Serialization::SerializableDateTime(fireTime)};
  // Comes after the blackout, which can push several reminders to the same morning hour, where the
  // cooldown then leaves one.
  if (!MakeRoomWithinCooldown(record, row->priority)) {
    return kLog.Info("Cooldown rules mean notification cannot be scheduled. Schedule cancelled");
  }

  ScheduleInfoLookup()[notificationInstanceId] = record;
  // Title and message each draw their own wording, so the second title may come with the first
  // message.
  const std::string title = Filled(row->Title(), titleFormatParameters);
  const std::string message = Filled(row->Message(), messageFormatParameters);
  state->localNotificationServices->ScheduleNotification(
      notificationInstanceId, notificationDataId, title, message, fireTime,
      row->overrideContentColor ? std::optional(row->contentColor) : std::nullopt);
}

// The id must not refer into the lookup: it is still read for the log after its record is erased.
// The callers here pass ids from copies for that reason.
void Manager::CancelNotification(const std::string& notificationInstanceId) {
  kLog.Info("Cancel notification. Instance Id: " + notificationInstanceId);
  if (!IsInitialized()) return kLog.Info("Cancel notification cancel. System not initialized yet");
  state->localNotificationServices->CancelNotification(notificationInstanceId);
  ScheduleInfoLookup().erase(notificationInstanceId);
  kLog.Info("Notification cancel completed. Instance Id: " + notificationInstanceId);
}

// Clears the service and the records together. Before the system is ready neither is touched, so
// the records of an earlier run survive.
void Manager::CancelAllNotifications() {
  kLog.Info("Cancel all notifications");
  if (!IsInitialized()) return kLog.Info("Cannot cancel all notifications. System not yet initialized");
  state->localNotificationServices->CancelAllNotifications();
  ScheduleInfoLookup().clear();
}

}  // namespace Zorv::LocalNotifications
