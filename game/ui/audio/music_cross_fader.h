// Two music players, so that one track can fade into the next.
#pragma once

#include "game/ui/audio/audio_fader.h"

namespace Game::Audio {

// Both play all the time; the one that isn't heard stands at volume 0.
class MusicCrossFader : public engine::Component {
 public:
  void PlayMusic();
  void FadeIn(float seconds, bool shouldPlay);
  void FadeOut(float seconds);
  void SwitchTrack(const std::shared_ptr<engine::AudioClip>& nextTrack, bool instant);
  void SmoothChangeTrack(const std::shared_ptr<engine::AudioClip>& nextTrack);
  void SetPitch(float pitch);
  void TransitionPitch(float targetPitch);

  static void Describe(engine::TypeOf<MusicCrossFader>& type);

 private:
  AudioFader& AudibleFader() const { return lastPlayedFader ? *fader2 : *fader1; }

  engine::Ref<engine::AudioSource> source1;
  engine::Ref<engine::AudioSource> source2;
  engine::Ref<AudioFader> fader1;
  engine::Ref<AudioFader> fader2;
  float defaultMusicVolume = 1;
  bool lastPlayedFader = false;  // Whether the second source is the one that is heard.
};

}  // namespace Game::Audio
