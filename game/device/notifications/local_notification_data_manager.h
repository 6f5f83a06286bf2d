// Finds the rows of the table of reminders by their ids.
#pragma once

#include "game/device/notifications/data_local_notification.h"

namespace Zorv::LocalNotifications {

class LocalNotificationDataManager {
 public:
  static bool IsInitialized();
  static inline engine::StaticEvent<> InitializedAction;

  static const DataLocalNotification* TryGetNotificationData(std::string_view dataId);
  // In the table's order.
  static std::vector<const DataLocalNotification*> AutoScheduledNotificationDatas();

  // Without the table, these are errors.
  static const DataAssetLocalNotification& DataAsset();
  static LocalNotifications::BlackoutSchedule BlackoutSchedule() { return DataAsset().Options().blackoutSchedule; }
  static LocalNotifications::CooldownWindow CooldownWindow() { return DataAsset().Options().cooldownWindow; }
};

}  // namespace Zorv::LocalNotifications
