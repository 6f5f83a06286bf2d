/*
 * Moves an audio source's volume or pitch to a target over several frames. Both kinds of fade run
 * the same routine, Ease, which is given the setter and the clock to use. Each kind keeps its own
 * handle, so a volume fade and a pitch change can run side by side.
 */
#include "game/ui/audio/audio_fader.h"

#include "engine/scene/object.h"
#include "engine/time/time.h"
#include "engine/types/describe.h"

namespace Game::Audio {

using engine::AudioSource;
using engine::Time;

AudioSource& AudioFader::Source() const { return Owner().Require<AudioSource>(); }

engine::RoutineHandle AudioFader::FadeAudioSource(float to, float seconds, bool playOnFade) {
  // Otherwise the old routine would go on writing its own volume against the new one.
  currentFade.Stop();
  if (playOnFade && !Source().IsPlaying()) Source().Play();
  currentFade = StartRoutine(Ease(&AudioSource::SetVolume, Source().Volume(), to, seconds, &Time::UnscaledDelta));
  return currentFade;
}

void AudioFader::TransitionPitch(float to, float seconds) {
  currentPitchShift.Stop();
  currentPitchShift = StartRoutine(Ease(&AudioSource::SetPitch, Source().Pitch(), to, seconds, &Time::Delta));
}

engine::Routine AudioFader::Ease(void (AudioSource::*set)(float), float from, float to, float seconds,
                                 float (*frameSeconds)()) {
  // Half a second into a 2-second fade, the curve is asked for 0.25. With zero seconds the loop is
  // skipped and only the target is set.
  for (float elapsed = 0; elapsed < seconds;) {
    (Source().*set)(engine::Lerp(from, to, fadeCurve.Evaluate(elapsed / seconds)));
    elapsed += frameSeconds();
    co_await engine::NextFrame{};
  }
  (Source().*set)(to);
}

void AudioFader::Describe(engine::TypeOf<AudioFader>& type) {
  type.Base<engine::Component>()
      .Field("fadeCurve", &AudioFader::fadeCurve)
      .Operation("SetVolume", &AudioFader::SetVolume)
      .Operation("EventFriendlyFadeIn", &AudioFader::EventFriendlyFadeIn)
      .Operation("EventFriendlyFadeOut", &AudioFader::EventFriendlyFadeOut);
}
static const engine::Registered<AudioFader> registered;

}  // namespace Game::Audio
