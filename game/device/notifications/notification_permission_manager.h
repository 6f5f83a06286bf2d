// Whether the game may post notifications, and the one time that it asks by itself.
#pragma once

#include "engine/base/event.h"

namespace Zorv::Notifications::Permissions {

// Starts with the first valid scene. data/device/NotificationPermission.asset says when it asks.
class NotificationPermissionManager {
 public:
  static bool IsInitialized();
  static inline engine::StaticEvent<> InitializedAction;
  // After the start, each request and each gain of the focus, whether or not anything changed.
  static inline engine::StaticEvent<> RefreshedPermissionStateAction;

  static bool HasPermissionForNotifications();
  static bool CanQueryNotificationPermissionState();
  static bool HasRequestedPermission();
  static bool CanRequestPermission() { return !HasPermissionForNotifications() && !HasRequestedPermission(); }

  // Even if it was asked before: a player who has refused is led to the settings.
  static void ForceRequestPermission(const engine::Action<>& onComplete = {});
};

}  // namespace Zorv::Notifications::Permissions
