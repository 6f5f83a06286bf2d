// Plays a clip. Its place is its object's, and doesn't change how it sounds.
#pragma once

#include <memory>
#include <span>

#include "engine/scene/component.h"
#include "engine/sound/audio_clip.h"

namespace engine {

// It keeps time by the clock, so clips end on time whether or not anybody hears them.
class AudioSource final : public Component {
 public:
  const std::shared_ptr<AudioClip>& Clip() const { return clip; }
  // Stops what was playing.
  void SetClip(std::shared_ptr<AudioClip> value);

  // From the beginning. Nothing plays without a clip, or on an object that is off.
  void Play();
  void Stop() { isPlaying = false; }
  bool IsPlaying() const { return isPlaying; }

  bool Loops() const { return loop; }
  void SetLoop(bool value) { loop = value; }
  float Volume() const { return volume; }
  void SetVolume(float value);
  float Pitch() const { return pitch; }
  void SetPitch(float value);

  // For the mixer: adds its next samples.
  void MixInto(std::span<float> output);

  static void Describe(TypeOf<AudioSource>& type);

 private:
  void WhenEnabled() override;
  void WhenDisabled() override { Stop(); }
  void Advance() override;

  std::shared_ptr<AudioClip> clip;
  bool playOnEnable = false;
  bool loop = false;
  float volume = 1;
  float pitch = 1;
  std::vector<std::string> levels;  // The mixer's levels that it passes through, such as "SFXVolume".

  bool isPlaying = false;
  double playedSeconds = 0;
  double countedUntil = 0;
  double nextSample = 0;
};

}  // namespace engine
