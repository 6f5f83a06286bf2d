// The switch of the whole sats feature: the condition "SatsSystemEnabled".
#pragma once

#include "engine/base/event.h"

namespace Game::Vuz {

// TODO(sats): it tells no EnableSatsSystemSceneHandler.
class EnableSatsSystemManager {
 public:
  // False until the conditions are initialised.
  static bool IsSatsSystemEnabled();
  // With the new state, and once when the conditions are initialised.
  static inline engine::StaticEvent<bool> SatsSystemEnabledAction;
};

}  // namespace Game::Vuz
