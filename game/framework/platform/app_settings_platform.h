// How one platform opens the system's page for this app.
#pragma once

#include "engine/platform/app_facts.h"

namespace Zorv::AppSettings {

// A family: the first member that serves the running platform is used.
class IAppSettingsPlatform {
 public:
  virtual ~IAppSettingsPlatform() = default;

  virtual void GoToSettings() = 0;
  virtual void GoToSettingsNotificationPermission() = 0;
  virtual engine::RuntimePlatform Platform() const = 0;
};

}  // namespace Zorv::AppSettings
