// Bases of the components that wait for one entry of a push message.
#pragma once

#include <string>

#include "engine/scene/component.h"
#include "engine/scene/scene_event.h"

namespace Zorv::PushNotifications {

class PushNotificationDataListener : public engine::Component {
 public:
  bool IgnoreIfNotificationNotOpened() const { return ignoreIfNotificationNotOpened; }
  const std::string& DataKey() const { return dataKey; }

  virtual void OnReceivedMessageWithMatchingDataEntry(const std::string& dataValue) = 0;

  static void Describe(engine::TypeOf<PushNotificationDataListener>& type);

 private:
  bool ignoreIfNotificationNotOpened = true;
  std::string dataKey;
};

// Raises the entry as a T.
template <class T>
class PushNotificationDataListenerOf : public PushNotificationDataListener {
 public:
  void OnReceivedMessageWithMatchingDataEntry(const std::string& dataValue) override {
    onMessageDataValueReceived.Raise(ConvertPushData(dataValue));
  }

  static void Describe(engine::TypeOf<PushNotificationDataListenerOf>& type) {
    type.template Base<PushNotificationDataListener>().Field(
        "onMessageDataValueReceived", &PushNotificationDataListenerOf::onMessageDataValueReceived);
  }

  engine::SceneEvent<T> onMessageDataValueReceived;

 private:
  virtual T ConvertPushData(const std::string& dataValue) const = 0;
};

}  // namespace Zorv::PushNotifications
