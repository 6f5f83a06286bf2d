// A service that brings push messages, and one such message.
#pragma once

#include <string>

#include "engine/base/event.h"
#include "engine/base/ordered_map.h"

namespace Zorv::PushNotifications {

struct PushNotificationData {
  std::string MessageId;
  std::string From;
  bool DidOpenNotification = false;  // The player came in by tapping it.
  engine::OrderedMap<std::string, std::string> MessageData;
};

// Its callbacks and events come on the main thread.
class PushNotificationPlatform : public engine::Trackable {
 public:
  virtual void Initialize(const engine::Action<>& onComplete) = 0;
  virtual void GetRegistrationToken(const engine::Action<std::string>& onSuccess, const engine::Action<>& onFail) = 0;

  engine::Event<> registrationTokenReceived;
  engine::Event<PushNotificationData> messageDataReceivedAction;
};

}  // namespace Zorv::PushNotifications
