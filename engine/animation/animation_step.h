// How far an animation moves in this frame.
#pragma once

#include <algorithm>

#include "engine/time/clock.h"

namespace engine {

// Unscaled time is cut like game time: the first frame back carries a whole absence, in which nobody watched.
inline double AnimationStep(bool unscaledTime) {
  return unscaledTime ? std::min(Clock::UnscaledStep(), Clock::kLongestGameStep) : Clock::GameStep();
}

}  // namespace engine
