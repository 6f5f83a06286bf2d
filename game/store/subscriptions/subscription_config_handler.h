// The switches of the timed subscription offers, which the remote configuration may turn.
#pragma once

#include <string_view>

#include "engine/base/event.h"

namespace Gameplay::Offers {

class SubscriptionConfigHandler {
 public:
  // Off until the tables are there, and for an offer that they don't name.
  static bool GetOfferActive(std::string_view offerId);

  // When the tables are there, and after each change.
  static inline engine::StaticEvent<> OnSubscriptionConfigUpdated;

  static void Initialise();
};

}  // namespace Gameplay::Offers
