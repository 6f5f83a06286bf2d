/*
 * Passes calls from a scene on to the shared AudioManager, and bends the pitch of one audio source
 * over time. The components for music and muting hold no state: each of their operations is one
 * call on the manager, which is fetched anew every time. AudioPitchShiftCurve does keep state:
 * SetActive begins or ends a run, and EachFrame advances it and writes the pitch. The Describe
 * functions name the fields and operations that a scene can set and call.
 */
#include "game/ui/parts/triggers/scene_audio.h"

#include "engine/time/time.h"
#include "engine/types/describe.h"
#include "game/ui/audio/audio_manager.h"

namespace Game::Audio {

void MusicSceneHelper::SetMusicPitch(float pitch) { AudioManager::Instance()->SetMusicPitch(pitch); }

void MusicSceneHelper::MusicPitchShift(float target) { AudioManager::Instance()->MusicPitchTransition(target); }

void MusicSceneHelper::CrossFadeTrack(const std::shared_ptr<engine::AudioClip>& clip) {
  AudioManager::Instance()->CrossFadeMusic(clip);
}

void MusicSceneHelper::ChangeTrackInstant(const std::shared_ptr<engine::AudioClip>& clip) {
  AudioManager::Instance()->ChangeMusic(clip);
}

void MusicSceneHelper::Describe(engine::TypeOf<MusicSceneHelper>& type) {
  type.Base<engine::Component>()
      .Operation("SetMusicPitch", &MusicSceneHelper::SetMusicPitch)
      .Operation("MusicPitchShift", &MusicSceneHelper::MusicPitchShift)
      .Operation("CrossFadeTrack", &MusicSceneHelper::CrossFadeTrack)
      .Operation("ChangeTrackInstant", &MusicSceneHelper::ChangeTrackInstant);
}
static const engine::Registered<MusicSceneHelper> musicSceneHelper;

// A scene chooses only whether the music should play; the second argument is fixed at 1.
void QuickMusicFade::FadeMusic(bool shouldPlay) { AudioManager::Instance()->FadeMusic(shouldPlay, 1); }

void QuickMusicFade::Describe(engine::TypeOf<QuickMusicFade>& type) {
  type.Base<engine::Component>().Operation("FadeMusic", &QuickMusicFade::FadeMusic);
}
static const engine::Registered<QuickMusicFade> quickMusicFade;

void AudioMuteRequestBehaviour::RequestMuteMainSfx(bool mute) { AudioManager::Instance()->MuteMainSFX(mute); }

void AudioMuteRequestBehaviour::Describe(engine::TypeOf<AudioMuteRequestBehaviour>& type) {
  type.Base<engine::Component>().Operation("RequestMuteMainSfx", &AudioMuteRequestBehaviour::RequestMuteMainSfx);
}
static const engine::Registered<AudioMuteRequestBehaviour> audioMuteRequestBehaviour;

void AudioPitchShiftCurve::SetActive(bool isActive) {
  active = isActive;
  // Progress is reset on switching off alone. A second SetActive(true) during a run therefore
  // doesn't restart it, and a run that has reached its end stays there until it is switched off.
  if (!active) currentLerp = 0;
}

void AudioPitchShiftCurve::EachFrame() {
  if (!active) return;
  // Each frame adds its share of transitionTime: with 2 seconds, a frame of 0.1 adds 0.05. The cap
  // at 1 holds the run at the curve's end, where the pitch is still written every frame.
  currentLerp = engine::Min(currentLerp + engine::Time::Delta() / transitionTime, 1);
  // The curve gives the share of the way between the two pitches: a value of 0.5 between 1 and 2
  // sets 1.5.
  audioSource->SetPitch(engine::Lerp(minPitch, maxPitch, pitchCurve.Evaluate(currentLerp)));
}

// Since active is a field too, a scene can begin with the shift already running. The progress
// isn't offered, and starts at 0.
void AudioPitchShiftCurve::Describe(engine::TypeOf<AudioPitchShiftCurve>& type) {
  type.Base<engine::Component>()
      .Field("minPitch", &AudioPitchShiftCurve::minPitch)
      .Field("maxPitch", &AudioPitchShiftCurve::maxPitch)
      .Field("transitionTime", &AudioPitchShiftCurve::transitionTime)
      .Field("pitchCurve", &AudioPitchShiftCurve::pitchCurve)
      .Field("audioSource", &AudioPitchShiftCurve::audioSource)
      .Field("active", &AudioPitchShiftCurve::active)
      .Operation("SetActive", &AudioPitchShiftCurve::SetActive);
}
static const engine::Registered<AudioPitchShiftCurve> audioPitchShiftCurve;

}  // namespace Game::Audio
