#include "game/framework/web/parameters/ip_parameters.h"

#include "engine/types/describe.h"
#include "game/framework/web/connectivity_manager.h"
#include "game/framework/web/own_address/ip_manager.h"

namespace Zorv::General::Parameters {

using Web::ConnectivityManager;

bool ParameterPublicIp::HasParameter() const { return ConnectivityManager::IsConnected(); }

std::string ParameterPublicIp::Value() {
  if (cachedAddress.empty()) cachedAddress = Fetch();
  return cachedAddress;
}

void ParameterPublicIp::OnInitialize(engine::Action<>) {
  ConnectivityManager::OnConnectivityChanged().Resubscribe({this, &ParameterPublicIp::Forget});
}

void ParameterPublicIp::OnDispose() {
  ConnectivityManager::OnConnectivityChanged() -= {this, &ParameterPublicIp::Forget};
}

std::string ParameterIpv4::Fetch() const { return IPManager::GetPublicIPAddress(IpAddressFamily::IPv4); }

std::string ParameterIpv6::Fetch() const {
  try {
    return IPManager::GetPublicIPAddress(IpAddressFamily::IPv6);
  } catch (const engine::Error&) {
    return "";
  }
}

static const engine::Registered<ParameterIpv4> registeredIpv4;
static const engine::Registered<ParameterIpv6> registeredIpv6;

}  // namespace Zorv::General::Parameters
