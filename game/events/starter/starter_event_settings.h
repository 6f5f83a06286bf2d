// When the first week begins, and when the phone reminds of it: Zorv/StarterEventSettings.
#pragma once

#include <string>
#include <vector>

#include "engine/assets/asset.h"
#include "game/device/notifications/data_local_notification.h"
#include "game/save/serialization/serializable_time_span.h"

namespace Zorv::StarterEvent {

// One reminder of the event. Its time is a span counted from the event's start, so the moment it
// falls on differs from player to player.
struct StarterEventNotificationInfo {
  const LocalNotifications::DropdownLocalNotificationDataId& NotificationId() const { return notificationId; }
  const std::string& NotificationInstanceId() const { return notificationInstanceId; }
  const Serialization::SerializableTimeSpan& ScheduleTimeFromEventStart() const { return scheduleTimeFromEventStart; }

  static void Describe(engine::TypeOf<StarterEventNotificationInfo>& type);

 private:
  LocalNotifications::DropdownLocalNotificationDataId notificationId;  // A row of data/device/Reminders.asset.
  std::string notificationInstanceId;
  Serialization::SerializableTimeSpan scheduleTimeFromEventStart;
};

// Has no setters: the values come in through Describe. The getters return references into the
// asset, so a caller may not keep one for longer than the asset lives.
class StarterEventSettings : public engine::Asset {
 public:
  const std::string& EventStartConditionID() const { return eventStartConditionID; }
  const std::vector<StarterEventNotificationInfo>& NotificationInfos() const { return notificationInfos; }

  static void Describe(engine::TypeOf<StarterEventSettings>& type);

 private:
  // Names a condition, not a time. In the tests it is "Begin", and the event turns Active once
  // that condition holds and the remote switch is on.
  std::string eventStartConditionID;
  std::vector<StarterEventNotificationInfo> notificationInfos;
};

}  // namespace Zorv::StarterEvent
