// Eases the volume and the pitch of the audio source on its object.
#pragma once

#include "engine/math/curve.h"
#include "engine/sound/audio_source.h"

namespace Game::Audio {

// A new fade takes over from where the last has got to.
class AudioFader : public engine::Component {
 public:
  // A running fade goes on.
  void SetVolume(float value) { Source().SetVolume(value); }
  // In real time, so also while the game is paused.
  engine::RoutineHandle FadeAudioSource(float to, float seconds, bool playOnFade);
  void EventFriendlyFadeIn(float seconds) { FadeAudioSource(1, seconds, true); }
  void EventFriendlyFadeOut(float seconds) { FadeAudioSource(0, seconds, false); }
  // In game time.
  void TransitionPitch(float to, float seconds);

  static void Describe(engine::TypeOf<AudioFader>& type);

 private:
  engine::AudioSource& Source() const;
  engine::Routine Ease(void (engine::AudioSource::*set)(float), float from, float to, float seconds,
                       float (*frameSeconds)());

  engine::Curve fadeCurve = engine::Curve::Linear(0, 0, 1, 1);
  engine::RoutineHandle currentFade;
  engine::RoutineHandle currentPitchShift;
};

}  // namespace Game::Audio
