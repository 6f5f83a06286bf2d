// Trades quality and frame rate for battery life.
#pragma once

#include "engine/base/static.h"

namespace Zorv::Lifecycle {

// It starts on for a weak device, and off for any other.
class BatterySaverManager {
 public:
  static bool Enabled() { return state->enabled; }
  static void SetBatterySaverMode(bool batterySaveEnabled);

  static void Initialise();

 private:
  struct State {
    bool enabled = false;
  };
  static inline constinit engine::Static<State> state;
};

}  // namespace Zorv::Lifecycle
