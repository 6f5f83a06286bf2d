// Base of the push listeners whose entry is a record written as JSON.
#pragma once

#include "game/device/notifications/push_notification_data_listener.h"
#include "game/save/serialization/serializer.h"

namespace Zorv::PushNotifications {

template <class T>
class PushNotificationDataListenerJson : public PushNotificationDataListenerOf<T> {
 public:
  static void Describe(engine::TypeOf<PushNotificationDataListenerJson>& type) {
    type.template Base<PushNotificationDataListenerOf<T>>();
  }

 private:
  // A value that isn't such a record is an error.
  T ConvertPushData(const std::string& dataValue) const override {
    return Serialization::Serializer::Deserialize<T>(dataValue);
  }
};

}  // namespace Zorv::PushNotifications
