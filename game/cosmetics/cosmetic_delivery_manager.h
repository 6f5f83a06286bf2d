// The seasonal set of cosmetics, and whether it is on offer.
#pragma once

#include "engine/base/event.h"
#include "engine/base/static.h"

namespace Gameplay::Cosmetics {

enum class CosmeticPackState { Disabled, Preview, Active, Concluded };

// No season is scheduled yet.
class CosmeticDeliveryManager {
 public:
  static bool AnySetActive() { return false; }

  static engine::Event<CosmeticPackState>& OnSetState() { return state->onSetState; }

 private:
  struct State {
    engine::Event<CosmeticPackState> onSetState;
  };
  static inline constinit engine::Static<State> state;
};

}  // namespace Gameplay::Cosmetics
