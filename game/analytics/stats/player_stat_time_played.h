// How long the player has played, over all sessions.
#pragma once

#include "engine/base/static.h"
#include "engine/time/time_span.h"

namespace Zorv::PlayerStats {

// Frames aren't counted into it yet.
class PlayerStatTimePlayed {
 public:
  static engine::TimeSpan GetTimePlayed() { return engine::TimeSpan::FromSeconds(state->savedTimePlayed); }
  static void ManuallySetTimePlayed(double seconds) { state->savedTimePlayed = seconds; }

 private:
  struct State {
    double savedTimePlayed = 0;
  };
  static inline constinit engine::Static<State> state;
};

}  // namespace Zorv::PlayerStats
