// The store's free gift of the day.
#pragma once

#include "engine/base/event.h"

namespace Gameplay::Offers {

// TODO(store): there is none to claim.
class TimedFreeRotationHandler {
 public:
  static inline engine::StaticEvent<> OnClaimFreeGift;
};

}  // namespace Gameplay::Offers
