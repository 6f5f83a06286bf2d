// The switches of the timed subscription offers.
#pragma once

#include <string_view>

#include "engine/base/event.h"
#include "engine/base/static.h"

namespace Gameplay::Offers {

// The game has no table of switches yet, so every offer is off.
class SubscriptionConfigHandler {
 public:
  static bool GetOfferActive(std::string_view /*offerId*/) { return false; }

  static engine::Event<>& OnSubscriptionConfigUpdated() { return state->onSubscriptionConfigUpdated; }

 private:
  struct State {
    engine::Event<> onSubscriptionConfigUpdated;
  };
  static inline constinit engine::Static<State> state;
};

}  // namespace Gameplay::Offers
