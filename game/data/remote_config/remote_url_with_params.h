// An address kept in remote configuration, so that it can change without a new build.
#pragma once

#include "game/data/remote_config/remote_json.h"
#include "game/framework/web/addresses/url_with_params.h"

namespace Zorv::Web {

class RemoteUrlWithParams : public RemoteConfig::RemoteJson<UrlWithParams> {
 public:
  RemoteUrlWithParams();
  RemoteUrlWithParams(std::string key, UrlWithParams defaultValue, std::string debugKey = "");
  // A copy takes the settings alone; subscribers stay where they subscribed.
  RemoteUrlWithParams(const RemoteUrlWithParams& other);
  RemoteUrlWithParams& operator=(const RemoteUrlWithParams& other);

  // Also runs by itself whenever a fetch changes the address.
  void InitializeCachedParameters();
  bool AllUrlParamsReady() const { return Value()->AllCachedParamsHaveValue(); }

  // Their subscribers stay when the address changes.
  engine::Event<>& AllParamsReadyAction() { return allParamsReadyAction; }
  engine::Event<>& ParamValueUpdatedAction() { return paramValueUpdatedAction; }

 private:
  void FollowChanges();

  engine::Event<> allParamsReadyAction;
  engine::Event<> paramValueUpdatedAction;
};

}  // namespace Zorv::Web
