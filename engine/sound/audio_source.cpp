/*
 * Keeps two positions in a clip: seconds counted by the clock, which decide when it ends, and a
 * sample position that moves only when the mixer asks for sound. Play resets both and joins the
 * mixer, which then calls MixInto for as long as the source is playing. Advance moves the seconds
 * on and clears isPlaying at the end, and the mixer drops the source after that.
 */
#include "engine/sound/audio_source.h"

#include <cmath>

#include "engine/math/scalar.h"
#include "engine/sound/mixer.h"
#include "engine/time/clock.h"
#include "engine/types/describe.h"

namespace engine {

void AudioSource::SetClip(std::shared_ptr<AudioClip> value) {
  // Advance and MixInto use the clip without a check, so nothing may be playing when it is
  // exchanged for another or for none.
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
  const auto count = static_cast<double>(clip->SampleCount());
  if (loop) nextSample = std::fmod(nextSample, count);
  // The position moves on before the silent return below, so a muted source comes back at the
  // right place.
  const double from = std::exchange(nextSample, nextSample + static_cast<double>(output.size()) * pitch);
  float gain = volume;
  for (const std::string& level : levels) gain *= Mixer::Gain(level);
  if (gain == 0 || from >= count) return;

  const auto first = static_cast<std::size_t>(from);
  // Two more than the whole steps, since each output blends two neighbours. From 10.5 at pitch 2,
  // four outputs end at 18.5: ten samples are rendered, and the last place, 16.5, reads numbers 6
  // and 7.
  std::vector<float> samples(static_cast<std::size_t>(nextSample) - first + 2);
  clip->Render(first, samples);
  for (std::size_t i = 0; i < output.size(); ++i) {
    const double place = from + static_cast<double>(i) * pitch;
    // Render starts over after the last sample, so a clip that doesn't loop has to stop here.
    if (!loop && place >= count) return;
    const std::size_t at = static_cast<std::size_t>(place) - first;
    output[i] += gain * Lerp(samples.at(at), samples.at(at + 1), static_cast<float>(place - std::floor(place)));
  }
}

void AudioSource::WhenEnabled() {
  if (playOnEnable) Play();
}

void AudioSource::Advance() {
  if (!isPlaying) return;
  // Not the frame's step: that went by before a clip that began in this frame, and may hold a whole absence.
  const double now = Clock::UnscaledSeconds();
  // The time is taken up even while looping, so that turning the loop off later doesn't charge the
  // clip for it.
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
