/*
 * Plays sound effects by name or by clip, and hands music on to a cross fader. The first manager
 * created becomes the shared instance and builds its lookup from the effects read from its
 * template. An effect played at a position goes through PlayPooled, which borrows a player from
 * the pool; a name is first turned into a clip by DrawClip. The switches for music and effects
 * don't touch the players but set levels in the mixer.
 */
#include "game/ui/audio/audio_manager.h"

#include "engine/assets/resources.h"
#include "engine/base/errors.h"
#include "engine/base/log.h"
#include "engine/draw/camera.h"
#include "engine/random/random.h"
#include "engine/scene/scene_file.h"
#include "engine/sound/audio_source.h"
#include "engine/sound/mixer.h"
#include "engine/time/time.h"
#include "engine/types/describe.h"
#include "game/ui/audio/audio_source_pool.h"
#include "game/ui/audio/music_cross_fader.h"

namespace Game::Audio {
namespace {

using engine::AudioClip;
using engine::Mixer;
using engine::Vec3;

constinit engine::Static<engine::Ref<AudioManager>> instance;

// On is 0 decibels, which leaves the sound unchanged; it isn't a volume of 0.
void SetHeard(const std::string& level, bool isHeard) { Mixer::SetLevel(level, isHeard ? 0 : Mixer::kSilentDecibels); }

}  // namespace

engine::Ref<AudioManager> AudioManager::Instance() {
  // The result isn't stored here: the copy enters itself as the instance in WhenCreated, which has
  // to run before the return.
  if (!*instance) engine::Resources::Load<engine::Template>("sounds/AudioManager")->Root().Copy();
  return *instance;
}

void AudioManager::WhenCreated() {
  // A second manager leaves before it listens for device changes, starts music or persists.
  if (*instance) return Owner().Destroy();
  *instance = this;
  for (const SoundEffect& effect : Effects) sfxLookup.emplace(effect.Name, effect.Clips);
  Mixer::OutputChanged() += {this, &AudioManager::OnAudioConfigChanged};
  PlayMusic();
  Owner().Persist();
}

// Whatever a device change has done to the levels, the stored switches set them again, and the
// music is started once more.
void AudioManager::OnAudioConfigChanged() {
  ToggleSfx(sfxOn);
  ToggleMusic(musicOn);
  PlayMusic();
}

Vec3 AudioManager::DefaultPosition() {
  const engine::Camera* camera = engine::Camera::Main();
  return camera ? camera->Owner().Position() : Vec3{};
}

// Looks the name up first, so that DrawClip can't throw here. With several clips to a name, a
// later Play may draw another than the one returned.
std::shared_ptr<AudioClip> AudioManager::GetClip(std::string_view name) const {
  if (sfxLookup.contains(name)) return DrawClip(name);
  engine::Log::Info("Could not find clip with that ID");
  return nullptr;
}

std::shared_ptr<AudioClip> AudioManager::DrawClip(std::string_view name) const {
  const auto effect = sfxLookup.find(name);
  if (effect == sfxLookup.end()) throw engine::Error("there is no sound effect " + std::string(name));
  // CheckEffects refuses an effect without clips, so there is one to draw.
  return effect->second.at(engine::Random::Index(effect->second.size()));
}

void AudioManager::Play(std::string_view name, Vec3 position, float volume, float pitch) {
  PlayPooled(DrawClip(name), position, volume, pitch);
}

// Uses the caller's source with its own volume and pitch; neither the pool nor the check for twins
// takes part.
void AudioManager::Play(std::string_view name, engine::AudioSource& source) const {
  source.SetClip(DrawClip(name));
  source.Play();
}

void AudioManager::Play(std::shared_ptr<AudioClip> clip, Vec3 position, float volume) {
  PlayPooled(std::move(clip), position, volume, 1);
}

void AudioManager::PlayPooled(std::shared_ptr<AudioClip> clip, Vec3 position, float volume, float pitch) {
  // The same twice at once, as when coins and experience fly together, would only be one that is too loud.
  const int frame = engine::Time::FrameCount();
  // The first play of a new frame empties the set, so it holds only what started in the current
  // frame.
  if (std::exchange(startFrame, frame) != frame) startedNow.clear();
  // A twin has the same clip and the same pitch: a second click at pitch 1 is one, a click at
  // pitch 1.1 is not.
  const bool isTwin = !startedNow.emplace(clip, pitch).second;
  engine::AudioSource& source = audioSourcePool->GetFirstAvailableObject().Audio();
  source.SetClip(std::move(clip));
  source.Owner().SetPosition(position);
  // A twin still takes a player and runs its length, only at volume 0.
  source.SetVolume(isTwin ? 0 : volume);
  source.SetPitch(pitch);
  source.Play();
}

void AudioManager::PlayMusic() {
  if (musicAudioFader) musicAudioFader->PlayMusic();
}

void AudioManager::FadeMusic(bool shouldPlay, float seconds) {
  if (!musicAudioFader) return;
  shouldPlay ? musicAudioFader->FadeIn(seconds, true) : musicAudioFader->FadeOut(seconds);
}

// Needs the music fader, whereas PlayMusic and FadeMusic do nothing without one.
void AudioManager::ChangeMusic(const std::shared_ptr<AudioClip>& nextTrack) {
  musicAudioFader->SwitchTrack(nextTrack, true);
}

void AudioManager::CrossFadeMusic(const std::shared_ptr<AudioClip>& nextTrack) {
  musicAudioFader->SmoothChangeTrack(nextTrack);
}

void AudioManager::SetMusicPitch(float pitch) { musicAudioFader->SetPitch(pitch); }

void AudioManager::MusicPitchTransition(float targetPitch) { musicAudioFader->TransitionPitch(targetPitch); }

void AudioManager::ToggleMusic(bool on) {
  musicOn = on;
  SetHeard("MusicVolume", on);
}

void AudioManager::ToggleSfx(bool on) {
  sfxOn = on;
  SetHeard("SFXVolume", on);
}

// Has a level of its own, so lifting the mute leaves the player's choice in sfxOn as it was.
void AudioManager::MuteMainSFX(bool mute) { SetHeard("MainSFXVolume", !mute); }

// Runs once the fields are read. An empty list would leave DrawClip nothing to pick, and a
// repeated name would lose its second list, because emplace in WhenCreated keeps the first.
void AudioManager::CheckEffects() {
  std::set<std::string_view> names;
  for (const SoundEffect& effect : Effects) {
    if (effect.Clips.empty()) throw engine::Error("the sound effect " + effect.Name + " has no clip");
    if (!names.insert(effect.Name).second) throw engine::Error("the sound effect " + effect.Name + " stands twice");
  }
}

void SoundEffect::Describe(engine::TypeOf<SoundEffect>& type) {
  type.Field("Name", &SoundEffect::Name).Field("Clips", &SoundEffect::Clips);
}

void AudioManager::Describe(engine::TypeOf<AudioManager>& type) {
  type.Base<engine::Component>()
      .Field("musicAudioFader", &AudioManager::musicAudioFader)
      .Field("audioSourcePool", &AudioManager::audioSourcePool)
      .Field("Effects", &AudioManager::Effects)
      .Field("musicOn", &AudioManager::musicOn)
      .Field("sfxOn", &AudioManager::sfxOn)
      .AfterRead(&AudioManager::CheckEffects);
}
static const engine::Registered<AudioManager> registered;

}  // namespace Game::Audio
