// Asks an echo service, which answers a GET with the caller's address as plain text.
#pragma once

#include "engine/types/type_of.h"
#include "game/framework/web/own_address/public_ip_address_provider.h"

namespace Zorv::General {

class PublicIpAddressProviderIpify : public IPublicIpAddressProvider {
 public:
  // The download's own error is nested in the one that is thrown.
  std::string GetUserIp(IpAddressFamily addressFamily) override;

  static void Describe(engine::TypeOf<PublicIpAddressProviderIpify>& type);
};

}  // namespace Zorv::General
