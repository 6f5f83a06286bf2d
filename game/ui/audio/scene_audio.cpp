/*
 * Connects scenes, shows and buttons with the shared AudioManager. A scene hands over its music
 * when it starts, a show silences music and effects while it is on, and a button or an animation
 * plays an effect by name. Shows that overlap share one count, so sound returns only when the last
 * has ended.
 */
#include "game/ui/audio/scene_audio.h"

#include "engine/base/static.h"
#include "engine/random/random.h"
#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "game/ui/audio/audio_manager.h"

namespace Game::Audio {

void SceneDefaultMusicSetter::WhenStarted() { AudioManager::Instance()->CrossFadeMusic(defaultSceneMusic); }

void SceneDefaultMusicSetter::Describe(engine::TypeOf<SceneDefaultMusicSetter>& type) {
  type.Base<engine::Component>().Field("defaultSceneMusic", &SceneDefaultMusicSetter::defaultSceneMusic);
}
static const engine::Registered<SceneDefaultMusicSetter> sceneDefaultMusicSetter;

static constinit engine::Static<int> silencers;

void SilencesMine::WhenEnabled() {
  UndisturbedShow::WhenEnabled();
  // With two shows the count goes 1, 2, 1, 0: sound is silenced at the first step and given back
  // at the last.
  if (++*silencers == 1) SetSilent(true);
}

void SilencesMine::WhenDisabled() {
  UndisturbedShow::WhenDisabled();
  if (--*silencers == 0) SetSilent(false);
}

void SilencesMine::SetSilent(bool isSilent) {
  constexpr float kMusicFadeSeconds = 1;
  const engine::Ref<AudioManager> audio = AudioManager::Instance();
  if (!audio) return;  // The game ends.
  audio->FadeMusic(!isSilent, kMusicFadeSeconds);
  audio->MuteMainSFX(isSilent);
}

void SilencesMine::Describe(engine::TypeOf<SilencesMine>& type) { type.Base<UndisturbedShow>(); }
static const engine::Registered<SilencesMine> silencesMine;

void QuickPlayAudio::PlayAudio(const std::string& audioId) {
  AudioManager& audio = *AudioManager::Instance();
  // Only tests the name, because Play would throw for an unknown one. The clip drawn here is
  // dropped, and Play draws again.
  if (!audio.GetClip(audioId)) return;
  // A random pitch replaces playerPitch; the two are not combined.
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

}  // namespace Game::Audio
