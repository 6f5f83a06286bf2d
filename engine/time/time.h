// What time it is, for the game.
#pragma once

#include "engine/time/clock.h"

namespace engine {

class Time {
 public:
  // Game time: fixed within a frame and scaled, and no step is longer than a third of a second.
  static float Delta() { return static_cast<float>(Clock::GameStep()); }
  static float Now() { return static_cast<float>(Clock::GameSeconds()); }

  // Fixed within a frame too, but the first frame back from the background carries the whole absence.
  static float UnscaledDelta() { return static_cast<float>(Clock::UnscaledStep()); }
  static float UnscaledNow() { return static_cast<float>(Clock::UnscaledSeconds()); }

  // Read live; runs on in the background.
  static float RealSinceStart() { return static_cast<float>(Clock::RealSeconds()); }

  // From 0, which stops game time, to 1. A new scale holds from the next frame on.
  static float Scale() { return Clock::state->scale; }
  static void SetScale(float scale) { Clock::state->scale = scale > 1 ? 1 : scale > 0 ? scale : 0; }

  static int FrameCount() { return Clock::state->frameCount; }

  // The device's clock, which the player can set.
  static DateTime UtcNow() { return Clock::DeviceUtc(); }
  static DateTime LocalNow() { return UtcNow().ToLocalTime(); }

  // A clock that ignores what the player sets.
  static DateTime TrustedUtcNow() { return Clock::TrustedUtc(); }
  static DateTime TrustedLocalNow() { return TrustedUtcNow().ToLocalTime(); }

  static const std::string& ZoneId() { return Clock::Zone().id; }
  // The zone's offset from UTC without daylight saving.
  static TimeSpan StandardUtcOffset() { return Clock::Zone().standardOffset; }
};

}  // namespace engine
