// Connects the game to push messages.
#pragma once

#include "game/device/notifications/push_notification_platform.h"

namespace Zorv::PushNotifications {

// Hands the entries of each message to the PushNotificationDataListeners of the active scene.
class PushNotificationManager {
 public:
  static bool IsInitialized();
  static inline engine::StaticEvent<> InitializedAction;
  // Runs the action now, or once the platform is ready.
  static void EnsureInitialized(const engine::Action<>& action);

  // Waits for the platform.
  static void GetRegistrationToken(const engine::Action<std::string>& onSuccess, const engine::Action<>& onFail);
  static inline engine::StaticEvent<PushNotificationData> MessageDataReceivedAction;

  static PushNotificationPlatform* Platform();
};

}  // namespace Zorv::PushNotifications
