#include "engine/sound/audio_clip.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "engine/base/errors.h"
#include "engine/random/random.h"
#include "engine/types/describe.h"

namespace engine {
namespace {

constexpr double kAttackSeconds = 0.004;

double HertzOf(const std::string& pitch) {
  constexpr std::string_view kScale = "C D EF G A B";
  const bool isSharp = pitch.size() == 3 && pitch[1] == '#';
  const bool isWellFormed = (pitch.size() == 2 || isSharp) && pitch[0] >= 'A' && pitch[0] <= 'G' &&
                            pitch.back() >= '0' && pitch.back() <= '9';
  if (!isWellFormed) throw Error("there is no pitch " + pitch);
  const int aboveA4 = static_cast<int>(kScale.find(pitch[0])) + isSharp - 9 + 12 * (pitch.back() - '4');
  return 440 * std::exp2(aboveA4 / 12.0);
}

double WaveAt(Timbre timbre, double radians, RandomGenerator& noise) {
  switch (timbre) {
    case Timbre::Pure:
      return std::sin(radians);
    case Timbre::Bell:
      return 0.7 * std::sin(radians) + 0.2 * std::sin(2 * radians) + 0.1 * std::sin(4.2 * radians);
    case Timbre::Reed:
      return 0.75 * std::sin(radians) + 0.25 * std::sin(3 * radians) + 0.1 * std::sin(5 * radians);
    case Timbre::Noise:
      break;
  }
  return noise.Range(-1.f, 1.f);
}

std::size_t SampleAt(double seconds) { return static_cast<std::size_t>(seconds * AudioClip::kSamplesPerSecond); }

}  // namespace

const std::vector<float>& AudioClip::Samples() const {
  if (!samples.empty()) return samples;
  samples.resize(SampleAt(length) + 1);
  RandomGenerator noise(1);
  for (const Note& note : notes) {
    const double radiansPerSecond = 2 * std::numbers::pi * HertzOf(note.pitch);
    for (std::size_t i = 0; i < SampleAt(note.seconds); ++i) {
      const double time = static_cast<double>(i) / kSamplesPerSecond;
      const double left = 1 - time / note.seconds;
      const double loudness = note.volume * std::min(1.0, time / kAttackSeconds) * left * left;
      // What rings past the end is heard at the beginning, so that a loop has no seam.
      samples[(SampleAt(note.start) + i) % samples.size()] +=
          static_cast<float>(loudness * WaveAt(note.timbre, time * radiansPerSecond, noise));
    }
  }
  return samples;
}

void AudioClip::Measure() {
  float end = 0;
  for (const Note& note : notes) {
    HertzOf(note.pitch);
    if (note.start < 0 || note.seconds <= 0) throw Error("a note needs a start from 0 up and some length");
    end = std::max(end, note.start + note.seconds);
  }
  if (length <= 0) length = end;
}

void Note::Describe(TypeOf<Note>& type) {
  type.Field("start", &Note::start)
      .Field("seconds", &Note::seconds)
      .Field("pitch", &Note::pitch)
      .Field("volume", &Note::volume)
      .Field("timbre", &Note::timbre);
}

void AudioClip::Describe(TypeOf<AudioClip>& type) {
  type.Base<Asset>()
      .Field("length", &AudioClip::length)
      .Field("notes", &AudioClip::notes)
      .AfterRead(&AudioClip::Measure);
}
static const Registered<AudioClip> registered;

}  // namespace engine
