// Base of the components that wait for one entry of a push message.
#pragma once

#include <string>

#include "engine/scene/component.h"

namespace Zorv::PushNotifications {

// TODO(device): no push messages arrive.
class PushNotificationDataListener : public engine::Component {
 public:
  virtual void OnReceivedMessageWithMatchingDataEntry(const std::string& dataValue) = 0;

  static void Describe(engine::TypeOf<PushNotificationDataListener>& type);

 private:
  std::string dataKey;
};

}  // namespace Zorv::PushNotifications
