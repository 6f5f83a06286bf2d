// A way to learn the device's public IP address from an outside service.
#pragma once

#include <string>

namespace Zorv::General {

enum class IpAddressFamily { IPv4, IPv6 };

// A family: DataIpSettings names the member to use.
class IPublicIpAddressProvider {
 public:
  virtual ~IPublicIpAddressProvider() = default;

  // Holds the main thread until the answer is there. A failure is an error.
  virtual std::string GetUserIp(IpAddressFamily addressFamily) = 0;
};

}  // namespace Zorv::General
