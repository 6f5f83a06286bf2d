// The device's public IP address, for services that want it as a parameter.
#pragma once

#include <memory>

#include "engine/types/type_of.h"
#include "game/framework/web/own_address/public_ip_address_provider.h"

namespace Zorv::General {

// What a look-up service may tell about an address.
struct IPInfo {
  static void Describe(engine::TypeOf<IPInfo>& type);

  std::string ip;
  std::string country;
  std::string countryCode;
  std::string region;
  std::string org;
};

class IPManager {
 public:
  // Holds the main thread, and fails with the provider's error.
  static std::string GetPublicIPAddress(IpAddressFamily addressFamily);

  // None until the first use, at which DataIpSettings decides unless one was set.
  static const std::shared_ptr<IPublicIpAddressProvider>& Provider();
  static void SetProvider(std::shared_ptr<IPublicIpAddressProvider> provider);
};

}  // namespace Zorv::General
