// The seasonal set of cosmetics, and whether it is on offer.
#pragma once

#include "engine/base/event.h"

namespace Gameplay::Cosmetics {

enum class CosmeticPackState { Disabled, Preview, Active, Concluded };

// TODO(cosmetics): no season is scheduled.
class CosmeticDeliveryManager {
 public:
  static bool AnySetActive() { return false; }

  static inline engine::StaticEvent<CosmeticPackState> OnSetState;
};

}  // namespace Gameplay::Cosmetics
