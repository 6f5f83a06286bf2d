// The cloud backend.
#pragma once

#include "engine/platform/backend.h"
#include "services/stand_in.h"

namespace services {

// TODO(accounts): it keeps no accounts: a phone is its own player. Offline it fails.
class BackendStandIn : public engine::Backend, public StandIn {
 public:
  using Interface = engine::Backend;

  void GetPlayerCombinedInfo(engine::Action<std::optional<PlayerCombinedInfo>> onAnswer) override;

  std::vector<Location> locations{{"Denver", "US"}};
};

}  // namespace services
