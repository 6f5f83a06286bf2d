// Reminders on Android: one channel, and a saved map from the game's ids to the system's.
#include "engine/platform/notification_center.h"
#include "engine/text/format.h"
#include "engine/types/enums.h"
#include "game/device/log_categories.h"
#include "game/device/notifications/local_notification_data_manager.h"
#include "game/device/notifications/local_notification_services.h"
#include "game/framework/lifecycle/lifecycle_event_broadcaster.h"
#include "game/framework/logging/category_log.h"
#include "game/framework/time/time_callback_handler.h"
#include "game/save/saved.h"
#include "game/save/states/cloud_save_state.h"

namespace Zorv::LocalNotifications {

using engine::NotificationCenter;

constexpr Debugging::CategoryLog<Debugging::NotificationsLogs> kLog("LocalNotificationServicesAndroid");

// Sends reminders to the system's notification center and remembers the platform id of each under
// the game's instance id, since the center cancels a single notification and reports its status by
// platform id. Initialize has to come first, because Android shows nothing that is sent on an
// unregistered channel.
class LocalNotificationServicesAndroid : public engine::Trackable, public ILocalNotificationServices {
  using Self = LocalNotificationServicesAndroid;
  using PlatformIds = engine::OrderedMap<std::string, int>;

 public:
  static constexpr const char* DefaultChannelId = "channel_id_01";

  void Initialize(const engine::Action<>& onComplete) override {
    Center().Initialize();
    Center().RegisterChannel(
        {DefaultChannelId, "Default Channel", "Generic notifications", NotificationCenter::kHighImportance});
    Lifecycle::LifecycleEventBroadcaster::ApplicationFocusEarlyAction() += {this, &Self::OnFocus};
    DelayThenTidyPlatformIdLookup();
    // Completion is reported at once, while the tidying waits for the next frame, so the map may
    // still hold reminders that have already fired.
    onComplete();
  }

  void ScheduleNotification(const std::string& instanceId, const std::string& dataId, const std::string& title,
                            const std::string& message, engine::DateTime fireDate,
                            std::optional<engine::Color> color) override {
    // Without this the old notification would stay scheduled, and try_emplace below, which does
    // not overwrite, would keep its id and lose the new one.
    CancelNotification(instanceId);
    NotificationCenter::Notification notification{
        .title = title, .text = message, .fireTime = fireDate, .intentData = instanceId, .color = color};
    // The row only supplies icons. If it is not found, the notification is still sent, with the
    // icon fields left at their defaults.
    if (const auto* row = LocalNotificationDataManager::TryGetNotificationData(dataId)) {
      notification.smallIcon = row->androidSmallIconId;
      notification.largeIcon = row->androidLargeIconId;
    }
    const int platformId = Center().Send(notification, DefaultChannelId);
    NotificationInstanceToPlatformIdLookup().try_emplace(instanceId, platformId);
    kLog.Info("Scheduled. InstanceId {0}, DataId {1}, platform id {2}", instanceId, dataId, platformId);
  }

  // Asks the center to cancel only what is still scheduled, unlike CancelAllNotifications, which
  // also clears what is on display. An unknown id is logged and otherwise ignored.
  void CancelNotification(const std::string& instanceId) override {
    auto& platformIds = NotificationInstanceToPlatformIdLookup();
    if (!platformIds.contains(instanceId)) return kLog.Info("No platform id found for " + instanceId);
    Center().CancelScheduled(platformIds.at(instanceId));
    platformIds.erase(instanceId);
  }

  void CancelAllNotifications() override {
    Center().CancelAllScheduled();
    Center().CancelAllDisplayed();
    NotificationInstanceToPlatformIdLookup().clear();
  }

  std::optional<LocalNotificationReturnThroughNotificationData> ReturnThroughNotificationData() override {
    // The intent data is the instance id that ScheduleNotification attached, so opening the
    // reminder "cart" gives "cart" as the description.
    const std::optional<std::string> intentData = Center().TakeLastIntent();
    if (!intentData) return std::nullopt;
    return LocalNotificationReturnThroughNotificationData{*intentData};
  }

  static void Describe(engine::TypeOf<Self>& type) { type.Implements<ILocalNotificationServices>(); }

 private:
  static NotificationCenter& Center() { return engine::Platform::Get<NotificationCenter>(); }
  static PlatformIds& NotificationInstanceToPlatformIdLookup();

  void OnFocus(bool hasFocus) {
    if (hasFocus) DelayThenTidyPlatformIdLookup();
  }

  // Runs after Initialize and on each return of focus, since reminders fire while the game is away
  // and would otherwise leave stale entries behind.
  static void DelayThenTidyPlatformIdLookup() {
    Timing::TimeCallbackHandler::CallbackNextFrame(&TidyPlatformNotificationIdLookup);
  }

  static void TidyPlatformNotificationIdLookup() {
    // Loops over a copy, because erasing from the map during its own iteration would invalidate
    // the iterator.
    for (const auto& [instanceId, platformId] : PlatformIds(NotificationInstanceToPlatformIdLookup())) {
      const NotificationCenter::Status status = Center().StatusOf(platformId);
      if (status == NotificationCenter::Status::Scheduled) continue;
      kLog.Info("Forgetting " + instanceId + ", whose status is " + engine::EnumName(status));
      NotificationInstanceToPlatformIdLookup().erase(instanceId);
    }
  }
};
static const engine::Registered<LocalNotificationServicesAndroid> registered;

// Saved so that a reminder from an earlier run can still be cancelled by its instance id. It is
// kept out of the cloud because a platform id means something only on the phone that issued it.
static Save::StaticSaved<LocalNotificationServicesAndroid, Save::SaveValueDictionaryStringInt>
    savedNotificationInstanceToPlatformIdLookup("AndroidNotificationsIdLookup",
                                                CloudSave::ExcludeSaveValueFromCloudAttribute());

// Defined down here because the saved value takes the finished class as its template argument.
engine::OrderedMap<std::string, int>& LocalNotificationServicesAndroid::NotificationInstanceToPlatformIdLookup() {
  return savedNotificationInstanceToPlatformIdLookup->Value();
}

}  // namespace Zorv::LocalNotifications
