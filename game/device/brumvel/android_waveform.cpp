/*
 * Samples the playing clips once a millisecond and packs the samples into timings. Mix makes the
 * envelope, and one of the two converters takes it. ToOnOffPattern counts only a sample of exactly
 * 1 as on, so it needs an envelope mixed without amplitude control.
 */
#include "game/device/brumvel/android_waveform.h"

#include <algorithm>
#include <cmath>

namespace Brumvels::AndroidWaveform {
namespace {

constexpr float kSamplesPerSecond = 1000;
constexpr float kFullAmplitude = 255;
constexpr int kLeastAmplitudeStep = 3;

// Ties go to the even number.
int Nearest(float value) { return static_cast<int>(std::lrint(value)); }

bool IsOn(const HapticInfo& clip, double intensity) {
  const double threshold = clip.NoAmplitudeAndroidThreshold;
  return clip.InvertThreshold ? intensity <= threshold + 0.0001 : threshold - 0.2 <= intensity;
}

void MixIn(Envelope& envelope, const HapticInfo& clip, float now, bool hasAmplitudeControl) {
  const float elapsed = std::max(0.F, now - clip.AddedTime);
  for (std::size_t point = 1; point < clip.T.size(); ++point) {
    const float from = clip.T[point - 1];
    const float to = clip.T[point];
    if (to <= elapsed) continue;

    // Sample 0 is now. With 0.25 s elapsed, a stretch from 0.2 to 0.3 fills samples 0 to 49.
    const int first = Nearest(kSamplesPerSecond * (std::max(from, elapsed) - elapsed));
    const int end = std::min(static_cast<int>(envelope.size()), Nearest(kSamplesPerSecond * (to - elapsed)));
    for (int sample = first; sample < end; ++sample) {
      const float time = elapsed + static_cast<float>(sample) / kSamplesPerSecond;
      // Two points at the same time would otherwise divide by zero.
      const float share = from == to ? 0 : std::clamp((time - from) / (to - from), 0.F, 1.F);
      float intensity = clip.Intens[point - 1] + share * (clip.Intens[point] - clip.Intens[point - 1]);
      if (!hasAmplitudeControl) intensity = IsOn(clip, intensity) ? 1 : 0;
      envelope[sample] = std::max(envelope[sample], intensity);
    }
  }
}

}  // namespace

Envelope Mix(const std::vector<HapticHandle>& clips, float now, bool hasAmplitudeControl) {
  // Starting from 0 keeps the size from going negative when all clips have ended; the envelope is
  // then empty.
  float secondsLeft = 0;
  for (const HapticHandle& clip : clips) secondsLeft = std::max(secondsLeft, clip->EndTime() - now);
  Envelope envelope(static_cast<std::size_t>(std::ceil(kSamplesPerSecond * secondsLeft)));
  for (const HapticHandle& clip : clips) MixIn(envelope, *clip, now, hasAmplitudeControl);
  return envelope;
}

AmplitudeRuns ToAmplitudeRuns(const Envelope& envelope) {
  AmplitudeRuns runs{.timings = {0}, .amplitudes = {0}};
  for (const float sample : envelope) {
    const int amplitude = Nearest(kFullAmplitude * std::clamp(sample, 0.F, 1.F));
    const bool isFirst = runs.timings.size() == 1;
    // Compares with the level that began the run, not with the last sample, so a slow rise still
    // makes steps: 10 and 12 share a run, and 13 begins a new one.
    if (isFirst || std::abs(amplitude - runs.amplitudes.back()) >= kLeastAmplitudeStep) {
      runs.timings.push_back(0);
      runs.amplitudes.push_back(amplitude);
    }
    ++runs.timings.back();
  }
  return runs;
}

engine::Vibrator::Milliseconds ToOnOffPattern(const Envelope& envelope) {
  engine::Vibrator::Milliseconds timings{0};
  bool isOn = false;
  for (const float sample : envelope) {
    // A change opens a new entry, so samples 1, 1, 0 give {0, 2, 1}.
    if ((sample == 1) != isOn) timings.push_back(0);
    isOn = sample == 1;
    ++timings.back();
  }
  return timings;
}

}  // namespace Brumvels::AndroidWaveform
