// The phone's advertising id.
#pragma once

#include "engine/platform/advertising_id_client.h"
#include "services/stand_in.h"

namespace services {

class AdvertisingIdStandIn : public engine::AdvertisingIdClient, public StandIn {
 public:
  using Interface = engine::AdvertisingIdClient;

  Info GetAdvertisingIdInfo() override;

  // In place of the one that follows from the device's id; empty for a player who has deleted theirs.
  std::optional<std::string> id;
};

}  // namespace services
