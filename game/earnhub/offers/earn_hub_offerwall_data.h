// The entry of the offer list that leads to an offerwall.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "game/data/remote_config/remote_json.h"
#include "game/framework/ids/dropdown_variable.h"

namespace Zorv::EarningHub {
class EarningHubPlatform;
}

namespace Zorv::EarningHub::V3 {

// The full class name of an offerwall platform.
struct DropdownOfferwallPlatforms : Helper::DropdownVariable {
  using DropdownVariable::DropdownVariable;

  // Null for a name that no platform has.
  EarningHubPlatform* GetPlatformType() const;
};

struct EarnHubOfferwallData {
  // Whether it is wanted, by this player on this phone.
  bool Enabled() const;

  static void Describe(engine::TypeOf<EarnHubOfferwallData>& type);

  bool enabled = false;
  DropdownOfferwallPlatforms targetOfferwall;
  std::string bodyCopy;
  std::string ctaCopy = "View";
  std::string iconUrl;
  std::vector<std::string> platforms;
  std::vector<std::string> countries;
  bool isStaticPlacement = false;  // Beside the offers, not among them.
};

using RemoteV3OfferWallData = RemoteConfig::RemoteJson<EarnHubOfferwallData>;

}  // namespace Zorv::EarningHub::V3
