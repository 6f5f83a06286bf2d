// Mixes the playing clips into one envelope, and puts that in the forms that a vibrator takes.
#pragma once

#include "engine/platform/vibrator.h"
#include "game/device/brumvel/haptic_info.h"

namespace Brumvels::AndroidWaveform {

// An intensity for each millisecond.
using Envelope = std::vector<float>;

struct AmplitudeRuns {
  engine::Vibrator::Milliseconds timings;
  std::vector<int> amplitudes;
};

// From now to the end of the last clip, the strongest of them at each moment. Without amplitude control, 0 or 1.
Envelope Mix(const std::vector<HapticHandle>& clips, float now, bool hasAmplitudeControl);

// Samples of nearly the same level share a run.
AmplitudeRuns ToAmplitudeRuns(const Envelope& envelope);
// Pauses and vibrations in turn, beginning with a pause; a pause alone when there is nothing to vibrate.
engine::Vibrator::Milliseconds ToOnOffPattern(const Envelope& envelope);

}  // namespace Brumvels::AndroidWaveform
