// The switches of the timed subscription offers.
#pragma once

#include <string_view>

#include "engine/base/event.h"

namespace Gameplay::Offers {

// TODO(store): the game has no table of switches, so every offer is off.
class SubscriptionConfigHandler {
 public:
  static bool GetOfferActive(std::string_view /*offerId*/) { return false; }

  static inline engine::StaticEvent<> OnSubscriptionConfigUpdated;
};

}  // namespace Gameplay::Offers
