/*
 * Works out each sample of a tone from its position alone, as volume times loudness times wave.
 * Nothing is carried from one stretch to the next, so a tone can be rendered from anywhere and in
 * pieces of any size.
 */
#include "engine/sound/timbre.h"

#include <algorithm>
#include <array>
#include <cmath>

#include "engine/math/scalar.h"
#include "engine/random/random.h"
#include "engine/sound/audio_clip.h"

namespace engine {
namespace {

constexpr double kRate = AudioClip::kSamplesPerSecond;
constexpr double kAttackSamples = 0.004 * kRate;

// A sine wave at a multiple of the pitch. The higher its damping, the sooner it is gone.
struct Partial {
  double multiple;
  float share;
  int damping = 0;
};

std::span<const Partial> PartialsOf(Timbre timbre) {
  static constexpr Partial kPure[] = {{1, 1}};
  static constexpr Partial kBell[] = {{1, 0.7f}, {2, 0.2f}, {4.2, 0.1f, 3}};
  static constexpr Partial kReed[] = {{1, 0.75f}, {3, 0.25f}, {5, 0.1f}};
  static constexpr Partial kHarp[] = {{1, 0.66f}, {2, 0.22f, 1}, {3, 0.08f, 2}, {4, 0.04f, 3}};
  static constexpr Partial kWood[] = {{1, 0.82f, 1}, {4, 0.18f, 4}};
  static constexpr Partial kPad[] = {{1, 0.62f}, {1.003, 0.24f}, {2, 0.14f}};
  static constexpr Partial kChime[] = {{1, 0.6f}, {2.76, 0.22f, 1}, {5.4, 0.16f, 1}, {8.93, 0.08f, 2}};
  // In the order of the Timbre enum, which must be kept. The empty places belong to Noise and
  // Wind, which WaveAt handles before it asks for partials.
  static constexpr std::array<std::span<const Partial>, 9> kAll = {
      {kPure, kBell, kReed, {}, kHarp, kWood, kPad, {}, kChime}};
  return kAll.at(static_cast<std::size_t>(timbre));
}

// Of a phase in whole turns. A table, since a tune needs a million of these a second.
float Sine(double turns) {
  constexpr std::size_t kSteps = 1024;
  static const auto kTable = [] {
    std::array<float, kSteps + 1> table{};
    for (std::size_t i = 0; i <= kSteps; ++i) table[i] = std::sin(2 * kPi * static_cast<float>(i) / kSteps);
    return table;
  }();
  const double place = turns * kSteps;
  const auto whole = static_cast<std::int64_t>(place);
  // The mask drops whole turns, which works because the steps are a power of two: 1.25 turns give
  // step 1280, which becomes 256, the crest. The table's extra entry serves as the neighbour of
  // step 1023.
  const float* at = kTable.data() + (whole & (kSteps - 1));
  return at[0] + (at[1] - at[0]) * static_cast<float>(place - static_cast<double>(whole));
}

float NoiseAt(double place) { return RandomGenerator(static_cast<std::int64_t>(place)).Range(-1.f, 1.f); }

float WaveAt(Timbre timbre, double sample, double turns, float left) {
  if (timbre == Timbre::Noise) return NoiseAt(sample);
  if (timbre == Timbre::Wind) {
    // Two random values a turn, blended in between, so a higher pitch makes a quicker rustle.
    const double place = 2 * turns;
    return LerpUnclamped(NoiseAt(place), NoiseAt(place + 1), static_cast<float>(place - std::floor(place)));
  }
  float wave = 0;
  for (const Partial& partial : PartialsOf(timbre)) {
    float damped = left;
    // Each round squares it: a damping of 3 gives the eighth power, which halfway through the tone
    // is 1/256.
    for (int i = 0; i < partial.damping; ++i) damped *= damped;
    wave += partial.share * (partial.damping > 0 ? damped : 1) * Sine(partial.multiple * turns);
  }
  return wave;
}

// The factor 6.75 brings the swell to exactly 1 at its peak, where two thirds of the time are
// left. The other timbres rise from zero over 4 milliseconds, since a sudden start would click.
float LoudnessAt(Timbre timbre, double sample, float left) {
  // Loudest after a third of its time.
  if (timbre == Timbre::Pad || timbre == Timbre::Wind) return 6.75f * (1 - left) * left * left;
  return static_cast<float>(std::min(1.0, sample / kAttackSamples)) * left * left;
}

}  // namespace

void Tone::AddTo(std::span<float> stretch, std::size_t first) const {
  const std::size_t end = std::min(start + samples, first + stretch.size());
  for (std::size_t at = std::max(start, first); at < end; ++at) {
    const auto sample = static_cast<double>(at - start);
    const double share = sample / static_cast<double>(samples);
    // The phase needs the average pitch so far, not the present one. Halfway through a slide from
    // 200 to 400 Hz the average is 250; multiplying by the present pitch would make the slide end
    // at 600.
    const double turns = sample * (hertz + (endHertz - hertz) * share / 2) / kRate;
    const auto left = static_cast<float>(1 - share);
    stretch[at - first] += volume * LoudnessAt(timbre, sample, left) * WaveAt(timbre, sample, turns, left);
  }
}

}  // namespace engine
