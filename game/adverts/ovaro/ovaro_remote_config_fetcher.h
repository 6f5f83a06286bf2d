// Asks the ad-revenue service which ad units to load, and reads its answers.
#pragma once

#include <functional>

#include "engine/base/action.h"
#include "engine/json/json.h"
#include "engine/net/http_message.h"
#include "game/adverts/ovaro/ovaro_ad_config.h"

namespace Zorv::Adverts {

class IRemoteConfigFetcher {
 public:
  using QueryParams = engine::OrderedMap<std::string, std::string>;
  // Success, and the configuration: after a failure an empty one.
  using Completion = engine::Action<bool, OvaroAdUnitsConfig>;

  virtual ~IRemoteConfigFetcher() = default;
  virtual void FetchConfig(const std::string& configUrl, const QueryParams& queryParams, float timeoutSeconds,
                           Completion onCompleted) = 0;
};

class OvaroRemoteConfigFetcher : public IRemoteConfigFetcher {
 public:
  // One GET, never repeated. Completes in a later frame, unless nothing could be sent.
  void FetchConfig(const std::string& configUrl, const QueryParams& queryParams, float timeoutSeconds,
                   Completion onCompleted) override;

  // Parameters with a blank value are left out.
  static std::string BuildRequestUrl(std::string configUrl, const QueryParams& queryParams);

  // All of an answer, or nothing:
  //   {"config": {"master": {"verbose_logging": false},
  //               "rewarded": {"ad_id": {"UNIT": {"enabled": true, "extra_parameters": {"KEY": "VALUE"}}}}}}
  static std::optional<OvaroAdUnitsConfig> TryParseRemoteConfig(std::string_view payload);
  // The shape of "interstitial" or "rewarded", which may be missing.
  static bool IsValidAdType(const engine::Json* token);

  // Makes the request for an address. It can be replaced.
  static std::function<engine::HttpRequest(const std::string&)>& RequestFactory();
};

}  // namespace Zorv::Adverts
