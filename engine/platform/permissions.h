// What the player allows the app, by the system's names for it.
#pragma once

#include <string_view>

#include "engine/base/action.h"
#include "engine/platform/platform.h"

namespace engine {

class Permissions {
 public:
  static constexpr std::string_view kPostNotifications = "android.permission.POST_NOTIFICATIONS";

  virtual ~Permissions() = default;

  virtual bool IsGranted(std::string_view permission) const = 0;
  // The player has refused it before.
  virtual bool ShouldShowRationale(std::string_view permission) const = 0;
  // The system's question takes the focus. One of the two is called, on any thread.
  virtual void Request(std::string_view permission, Action<> onGranted, Action<> onDenied) = 0;

  // The system's page for this app's notifications. A failure is an error.
  virtual void OpenNotificationSettings() = 0;
  // Whether the system lets the app show any.
  virtual bool AreNotificationsEnabled() const = 0;
};

}  // namespace engine
