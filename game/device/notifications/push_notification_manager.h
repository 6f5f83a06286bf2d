// Connects the game to push messages.
#pragma once

#include <string>

#include "engine/base/event.h"
#include "engine/base/static.h"

namespace Zorv::PushNotifications {

// TODO(device): it has no platform yet, so it never initialises and has no token.
class PushNotificationManager {
 public:
  static bool IsInitialized() { return false; }
  static engine::Event<>& InitializedAction() { return *initializedAction; }

  static void GetRegistrationToken(const engine::Action<std::string>& /*onSuccess*/, const engine::Action<>& onFail) {
    onFail();
  }

 private:
  static inline constinit engine::Static<engine::Event<>> initializedAction;
};

}  // namespace Zorv::PushNotifications
