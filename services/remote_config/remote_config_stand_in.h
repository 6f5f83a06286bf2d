// Remote configuration that serves the RemoteConfigTable.
#pragma once

#include "engine/platform/remote_config_service.h"
#include "services/stand_in.h"

namespace services {

// Offline it is silent, so that a fetch runs into its time-out.
class RemoteConfigStandIn : public engine::RemoteConfigService, public StandIn {
 public:
  using Interface = engine::RemoteConfigService;

  void Fetch(engine::Action<std::optional<std::string>> onEnd) override;
  bool LastFetchSucceeded() const override { return lastFetchSucceeded; }
  void Activate(engine::Action<> onEnd) override;
  Values AllValues() const override;

 private:
  std::optional<Values> fetched;
  bool lastFetchSucceeded = false;
};

}  // namespace services
