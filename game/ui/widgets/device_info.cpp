/*
 * Copies the platform's facts about the device into a record and turns that into JSON.
 */
#include "game/ui/widgets/device_info.h"

#include "engine/json/plain_record.h"

namespace Game::UI {

std::string DeviceInfo::GetDeviceInfo() {
  const auto& facts = engine::Platform::Get<engine::AppFacts>();
  // The values are matched by position, so their order must follow the struct's members; swapped
  // strings would still compile.
  return engine::ToPlainJson(DeviceInfo{facts.deviceModel, facts.deviceName, facts.deviceKind, facts.operatingSystem});
}

void DeviceInfo::Describe(engine::TypeOf<DeviceInfo>& type) {
  type.Field("deviceModel", &DeviceInfo::deviceModel)
      .Field("deviceName", &DeviceInfo::deviceName)
      .Field("deviceType", &DeviceInfo::deviceType)
      .Field("operatingSystem", &DeviceInfo::operatingSystem);
}

}  // namespace Game::UI
