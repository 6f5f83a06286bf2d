// A network that is there until somebody takes it away.
#pragma once

#include "engine/platform/reachability.h"
#include "services/stand_in.h"

namespace services {

class ReachabilityStandIn : public engine::Reachability, public StandIn {
 public:
  using Interface = engine::Reachability;

  bool IsConnected() const override { return connected && !Failure(); }

  bool connected = true;
};

}  // namespace services
