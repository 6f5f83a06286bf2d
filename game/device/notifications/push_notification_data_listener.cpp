#include "game/device/notifications/push_notification_data_listener.h"

#include "engine/types/describe.h"

namespace Zorv::PushNotifications {

void PushNotificationDataListener::Describe(engine::TypeOf<PushNotificationDataListener>& type) {
  type.Base<engine::Component>().Field("dataKey", &PushNotificationDataListener::dataKey);
}

}  // namespace Zorv::PushNotifications
