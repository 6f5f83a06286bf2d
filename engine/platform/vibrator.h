// The phone's vibration motor.
#pragma once

#include <cstdint>
#include <vector>

#include "engine/platform/platform.h"

namespace engine {

// Whatever is played replaces what was playing, and nothing repeats.
class Vibrator {
 public:
  using Milliseconds = std::vector<std::int64_t>;

  virtual ~Vibrator() = default;

  virtual bool IsPresent() const = 0;
  virtual bool HasAmplitudeControl() const = 0;
  virtual void Cancel() = 0;

  // Each timing has an amplitude from 0 to 255. From API level 26 on.
  virtual void PlayWaveform(const Milliseconds& timings, const std::vector<int>& amplitudes) = 0;
  // Pauses and vibrations in turn, beginning with a pause. From API level 26 on, and below it.
  virtual void PlayOnOffWaveform(const Milliseconds& timings) = 0;
  virtual void PlayLegacyPattern(const Milliseconds& timings) = 0;
  // One of the system's effects 0 to 6. From API level 30 on.
  virtual void PlayPredefined(int effect) = 0;
};

}  // namespace engine
