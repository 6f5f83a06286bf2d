/*
 * Each call to Mix forgets the sources that have stopped, clears the output, lets the others add
 * their samples and limits the sum. The limiter's memory of recent loudness lives in the shared
 * state, so it carries over from one stretch to the next.
 */
#include "engine/sound/mixer.h"

#include <algorithm>
#include <cmath>

#include "engine/sound/audio_source.h"

namespace engine {
namespace {

constexpr float kDrive = 1.8f;
constexpr float kCeiling = 0.9f;
constexpr float kReleasePerSample = 0.9999f;

}  // namespace

float Mixer::Level(const std::string& name) {
  const auto level = state->levels.find(name);
  return level == state->levels.end() ? 0 : level->second;
}

float Mixer::Gain(const std::string& name) {
  const float decibels = Level(name);
  // A gain of 1 stands for 0 dB and 0.1 for -20 dB. At the silent level it is exactly 0, which
  // lets a source skip rendering.
  return decibels <= kSilentDecibels ? 0 : std::pow(10.f, decibels / 20);
}

void Mixer::Connect(AudioSource& source) {
  DropSilent();
  // A source that is played again while still listed must not be mixed twice.
  if (std::ranges::count(state->sources, &source, &Ref<AudioSource>::Get) == 0) state->sources.emplace_back(source);
}

void Mixer::Mix(std::span<float> output) {
  DropSilent();
  std::ranges::fill(output, 0.f);
  for (const Ref<AudioSource>& source : state->sources) source->MixInto(output);
  Limit(output);
}

// It turns down at once and back up within a fifth of a second, too slowly to be heard.
void Mixer::Limit(std::span<float> output) {
  for (float& sample : output) {
    sample *= kDrive;
    state->loudest = std::max(std::fabs(sample), state->loudest * kReleasePerSample);
    // Loudest is at least this sample's size, so the result stays within the ceiling: a peak of 1
    // is driven to 1.8 and halved to 0.9.
    if (state->loudest > kCeiling) sample *= kCeiling / state->loudest;
  }
}

void Mixer::DropSilent() {
  std::erase_if(state->sources, [](const Ref<AudioSource>& source) { return !source || !source->IsPlaying(); });
}

}  // namespace engine
