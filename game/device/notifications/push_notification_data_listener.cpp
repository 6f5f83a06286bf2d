#include "game/device/notifications/push_notification_data_listener.h"

#include "engine/types/describe.h"

namespace Zorv::PushNotifications {

void PushNotificationDataListener::Describe(engine::TypeOf<PushNotificationDataListener>& type) {
  type.Base<engine::Component>()
      .Field("ignoreIfNotificationNotOpened", &PushNotificationDataListener::ignoreIfNotificationNotOpened)
      .Field("dataKey", &PushNotificationDataListener::dataKey);
}

class PushNotificationDataListenerSimple : public PushNotificationDataListenerOf<std::string> {
 public:
  static void Describe(engine::TypeOf<PushNotificationDataListenerSimple>& type) {
    type.Base<PushNotificationDataListenerOf>();
  }

 private:
  std::string ConvertPushData(const std::string& dataValue) const override { return dataValue; }
};
static const engine::Registered<PushNotificationDataListenerSimple> registered;

}  // namespace Zorv::PushNotifications
