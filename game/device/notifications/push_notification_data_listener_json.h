// Base of the push listeners whose entry is a record written as JSON.
#pragma once

#include "engine/scene/scene_event.h"
#include "game/device/notifications/push_notification_data_listener.h"
#include "game/save/serialization/serializer.h"

namespace Zorv::PushNotifications {

template <class T>
class PushNotificationDataListenerJson : public PushNotificationDataListener {
 public:
  // A value that isn't such a record is an error.
  void OnReceivedMessageWithMatchingDataEntry(const std::string& dataValue) override {
    onMessageDataValueReceived.Raise(Serialization::Serializer::Deserialize<T>(dataValue));
  }

  static void Describe(engine::TypeOf<PushNotificationDataListenerJson>& type) {
    type.template Base<PushNotificationDataListener>().Field(
        "onMessageDataValueReceived", &PushNotificationDataListenerJson::onMessageDataValueReceived);
  }

  engine::SceneEvent<T> onMessageDataValueReceived;
};

}  // namespace Zorv::PushNotifications
