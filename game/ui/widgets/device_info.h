// The phone, as a withdrawal's record describes it.
#pragma once

#include <string>

#include "engine/platform/app_facts.h"
#include "engine/types/type_of.h"

namespace Game::UI {

struct DeviceInfo {
  // This device's, as compact JSON.
  static std::string GetDeviceInfo();

  std::string deviceModel;
  std::string deviceName;
  engine::DeviceKind deviceType = engine::DeviceKind::Unknown;
  std::string operatingSystem;

  static void Describe(engine::TypeOf<DeviceInfo>& type);
};

}  // namespace Game::UI
