#include "engine/sound/audio_source.h"

#include <cmath>

#include "engine/math/scalar.h"
#include "engine/sound/mixer.h"
#include "engine/time/clock.h"
#include "engine/types/describe.h"

namespace engine {

void AudioSource::SetClip(std::shared_ptr<AudioClip> value) {
  Stop();
  clip = std::move(value);
}

void AudioSource::Play() {
  isPlaying = clip && IsActiveAndEnabled();
  playedSeconds = nextSample = 0;
  countedUntil = Clock::UnscaledSeconds();
  if (isPlaying) Mixer::Connect(*this);
}

void AudioSource::SetVolume(float value) { volume = Clamp01(value); }

void AudioSource::SetPitch(float value) { pitch = value > 0 ? value : 0; }

void AudioSource::MixInto(std::span<float> output) {
  const std::vector<float>& samples = clip->Samples();
  const auto count = static_cast<double>(samples.size());
  float gain = volume;
  for (const std::string& level : levels) gain *= Mixer::Gain(level);

  for (float& mixed : output) {
    if (nextSample >= count) {
      if (!loop) return;
      nextSample = std::fmod(nextSample, count);
    }
    const auto at = static_cast<std::size_t>(nextSample);
    mixed += gain * Lerp(samples.at(at), samples[(at + 1) % samples.size()], static_cast<float>(nextSample - at));
    nextSample += pitch;
  }
}

void AudioSource::WhenEnabled() {
  if (playOnEnable) Play();
}

void AudioSource::Advance() {
  if (!isPlaying) return;
  // Not the frame's step: that went by before a clip that began in this frame, and may hold a whole absence.
  const double now = Clock::UnscaledSeconds();
  const double seconds = now - std::exchange(countedUntil, now);
  if (loop) return;
  playedSeconds += seconds * pitch;
  isPlaying = playedSeconds < clip->Length();
}

void AudioSource::Describe(TypeOf<AudioSource>& type) {
  type.Base<Component>()
      .Field("clip", &AudioSource::clip)
      .Field("playOnEnable", &AudioSource::playOnEnable)
      .Field("loop", &AudioSource::loop)
      .Field("volume", &AudioSource::volume)
      .Field("pitch", &AudioSource::pitch)
      .Field("levels", &AudioSource::levels)
      .Operation("Play", &AudioSource::Play)
      .Operation("Stop", &AudioSource::Stop)
      .Operation("SetVolume", &AudioSource::SetVolume);
}
static const Registered<AudioSource> registered;

}  // namespace engine
