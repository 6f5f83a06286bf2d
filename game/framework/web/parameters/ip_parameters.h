// The public IP addresses as parameters.
#pragma once

#include "game/framework/web/parameters/parameter.h"

namespace Zorv::General::Parameters {

// Has a value while the device is online. The first read after a change of connectivity waits for the address.
class ParameterPublicIp : public ParameterOf<std::string> {
 public:
  bool HasParameter() const override;
  std::string Value() override;

 protected:
  void OnInitialize(engine::Action<>) override;
  void OnDispose() override;

 private:
  virtual std::string Fetch() const = 0;
  void Forget() { cachedAddress.clear(); }

  std::string cachedAddress;
};

// A failed fetch is an error.
class ParameterIpv4 : public ParameterPublicIp {
  std::string GetKey() const override { return "ip_v4"; }
  std::string Fetch() const override;
};

// A failed fetch gives the empty text, since many networks have no IPv6.
class ParameterIpv6 : public ParameterPublicIp {
  std::string GetKey() const override { return "ip_v6"; }
  std::string Fetch() const override;
};

}  // namespace Zorv::General::Parameters
