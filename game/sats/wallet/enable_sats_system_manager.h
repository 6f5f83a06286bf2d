// The switch of the whole sats feature: the condition "SatsSystemEnabled".
#pragma once

#include "engine/base/event.h"

namespace Game::Vuz {

// A component that is told of the switch whenever that changes, and after every scene load.
class IEnableSatsSystemSceneHandler {
 public:
  virtual ~IEnableSatsSystemSceneHandler() = default;
  virtual void SetSatsSystemToEnabled(bool isEnabled) = 0;
};

class EnableSatsSystemManager {
 public:
  // False until the conditions are initialised.
  static bool IsSatsSystemEnabled();
  // With the new state, and once when the conditions are initialised.
  static inline engine::StaticEvent<bool> SatsSystemEnabledAction;
};

}  // namespace Game::Vuz
