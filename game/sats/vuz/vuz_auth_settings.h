// Under which name VUZ knows this game, and the link by which VUZ counts the players that it sends.
#pragma once

#include <string>

#include "engine/assets/asset.h"
#include "game/data/remote_config/remote_url_with_params.h"

namespace VUZZorv {

struct OauthSettings {
  std::string clientId;
  std::string redirectUrl;  // The deep link by which the browser comes back.

  static void Describe(engine::TypeOf<OauthSettings>& type);
};

class VUZAuthSettings : public engine::Asset {
 public:
  static VUZAuthSettings& Instance();

  const OauthSettings& Oauth() const { return oauthSettings; }
  Zorv::Web::RemoteUrlWithParams& VuzImpressionUrlWithParams() { return vuzImpressionUrlWithParams; }
  const std::string& CompanyName() const { return companyName; }

  static void Describe(engine::TypeOf<VUZAuthSettings>& type);

 private:
  OauthSettings oauthSettings;
  Zorv::Web::RemoteUrlWithParams vuzImpressionUrlWithParams;
  std::string companyName;
};

}  // namespace VUZZorv
