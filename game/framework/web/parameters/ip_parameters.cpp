// The public IP addresses as parameters.
#include "engine/types/describe.h"
#include "game/framework/web/connectivity_manager.h"
#include "game/framework/web/own_address/ip_manager.h"
#include "game/framework/web/parameters/parameter.h"

namespace Zorv::General::Parameters {

using Web::ConnectivityManager;

// Has a value while the device is online. The first read after a change of connectivity waits for the address.
class ParameterPublicIp : public ParameterOf<std::string> {
 public:
  bool HasParameter() const override { return ConnectivityManager::IsConnected(); }
  std::string Value() override {
    if (cachedAddress.empty()) cachedAddress = Fetch();
    return cachedAddress;
  }

 protected:
  void OnInitialize(engine::Action<>) override {
    ConnectivityManager::OnConnectivityChanged().Resubscribe({this, &ParameterPublicIp::Forget});
  }
  void OnDispose() override { ConnectivityManager::OnConnectivityChanged() -= {this, &ParameterPublicIp::Forget}; }

 private:
  virtual std::string Fetch() const = 0;
  void Forget() { cachedAddress.clear(); }

  std::string cachedAddress;
};

// A failed fetch is an error.
class ParameterIpv4 : public ParameterPublicIp {
  std::string GetKey() const override { return "ip_v4"; }
  std::string Fetch() const override { return IPManager::GetPublicIPAddress(IpAddressFamily::IPv4); }
};
static const engine::Registered<ParameterIpv4> registeredIpv4;

// A failed fetch gives the empty text, since many networks have no IPv6.
class ParameterIpv6 : public ParameterPublicIp {
  std::string GetKey() const override { return "ip_v6"; }
  std::string Fetch() const override {
    try {
      return IPManager::GetPublicIPAddress(IpAddressFamily::IPv6);
    } catch (const engine::Error&) {
      return "";
    }
  }
};
static const engine::Registered<ParameterIpv6> registeredIpv6;

}  // namespace Zorv::General::Parameters
