// Before a withdrawal the middleware notes from which address the player calls.
#pragma once

#include <string>
#include <string_view>

#include "engine/base/event.h"
#include "engine/types/type_of.h"

namespace Zorv::Security {

struct IpRequestData {
  static void Describe(engine::TypeOf<IpRequestData>& type);

  bool success = false;
  int code = 0;
  std::string error;
};

struct IpRequestInfo {
  static void Describe(engine::TypeOf<IpRequestInfo>& type);

  std::string message;
  IpRequestData data;
};

// For components of the loaded scenes.
class IIpRegisterResponseListener {
 public:
  virtual ~IIpRegisterResponseListener() = default;
  virtual void OnRegistered() = 0;
  virtual void OnFailed() = 0;
};

class IpRegisterRequest {
 public:
  static constexpr std::string_view MidSectionUrl = "user/register-ip-address/";

  IpRegisterRequest();

  const std::string& BaseUrl() const { return baseUrl; }
  std::string FullUrl() const;

  // One of the two events follows, as they stand now: the object needn't outlive the call. Neither does while the
  // player is logged out of the backend.
  void RegisterUserIp() const;

  engine::Event<> IpRegisterSuccess;
  engine::Event<> IpRegisterFailed;

 private:
  std::string baseUrl;
};

}  // namespace Zorv::Security
