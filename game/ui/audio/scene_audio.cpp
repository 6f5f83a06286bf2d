#include "game/ui/audio/scene_audio.h"

#include "engine/random/random.h"
#include "engine/scene/object.h"
#include "engine/time/time.h"
#include "engine/types/describe.h"
#include "game/ui/audio/audio_manager.h"

namespace Game::Audio {

void SceneDefaultMusicSetter::WhenStarted() { AudioManager::Instance()->CrossFadeMusic(defaultSceneMusic); }

void SceneDefaultMusicSetter::Describe(engine::TypeOf<SceneDefaultMusicSetter>& type) {
  type.Base<engine::Component>().Field("defaultSceneMusic", &SceneDefaultMusicSetter::defaultSceneMusic);
}
static const engine::Registered<SceneDefaultMusicSetter> sceneDefaultMusicSetter;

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

void QuickMusicFade::FadeMusic(bool shouldPlay) { AudioManager::Instance()->FadeMusic(shouldPlay, 1); }

void QuickMusicFade::Describe(engine::TypeOf<QuickMusicFade>& type) {
  type.Base<engine::Component>().Operation("FadeMusic", &QuickMusicFade::FadeMusic);
}
static const engine::Registered<QuickMusicFade> quickMusicFade;

void QuickPlayAudio::PlayAudio(const std::string& audioId) {
  AudioManager& audio = *AudioManager::Instance();
  if (!audio.GetClip(audioId)) return;
  const float pitch = randomisePitch ? engine::Random::Range(pitchRange.x, pitchRange.y) : playerPitch;
  audio.Play(audioId, Owner().Position(), playerVolume, pitch);
}

void QuickPlayAudio::Describe(engine::TypeOf<QuickPlayAudio>& type) {
  type.Base<engine::Component>()
      .Field("playerVolume", &QuickPlayAudio::playerVolume)
      .Field("playerPitch", &QuickPlayAudio::playerPitch)
      .Field("randomisePitch", &QuickPlayAudio::randomisePitch)
      .Field("pitchRange", &QuickPlayAudio::pitchRange)
      .Operation("PlayAudio", &QuickPlayAudio::PlayAudio);
}
static const engine::Registered<QuickPlayAudio> quickPlayAudio;

void AudioMuteRequestBehaviour::RequestMuteMainSfx(bool mute) { AudioManager::Instance()->MuteMainSFX(mute); }

void AudioMuteRequestBehaviour::Describe(engine::TypeOf<AudioMuteRequestBehaviour>& type) {
  type.Base<engine::Component>().Operation("RequestMuteMainSfx", &AudioMuteRequestBehaviour::RequestMuteMainSfx);
}
static const engine::Registered<AudioMuteRequestBehaviour> audioMuteRequestBehaviour;

void AudioPitchShiftCurve::SetActive(bool isActive) {
  active = isActive;
  if (!active) currentLerp = 0;
}

void AudioPitchShiftCurve::EachFrame() {
  if (!active) return;
  currentLerp = engine::Min(currentLerp + engine::Time::Delta() / transitionTime, 1);
  audioSource->SetPitch(engine::Lerp(minPitch, maxPitch, pitchCurve.Evaluate(currentLerp)));
}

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
