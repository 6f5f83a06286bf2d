// The system's question for the permission to notify, and its switch in the settings.
#pragma once

#include "engine/platform/permissions.h"
#include "engine/platform/system_overlay.h"
#include "services/stand_in.h"

namespace services {

// The question's buttons are "Allow" and "Don't allow"; the settings have "Back", and "Turn on" or "Turn off". The
// choice lasts as long as the phone's files. Failing, it denies without asking and has no page for notifications.
class PermissionsStandIn : public engine::Permissions, public StandIn {
 public:
  using Interface = engine::Permissions;

  PermissionsStandIn();

  bool IsGranted(std::string_view permission) const override;
  bool ShouldShowRationale(std::string_view permission) const override;
  void Request(std::string_view permission, engine::Action<> onGranted, engine::Action<> onDenied) override;
  void OpenNotificationSettings() override;
  bool AreNotificationsEnabled() const override;

  // As if the player had chosen in the settings.
  static void AllowNotifications(bool isAllowed);

 private:
  engine::Overlay SettingsPage() const;
};

}  // namespace services
