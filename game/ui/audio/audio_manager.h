// The one place where the game plays sound.
#pragma once

#include <map>
#include <memory>
#include <set>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "engine/math/vector.h"
#include "engine/scene/component.h"

namespace engine {
class AudioClip;
class AudioSource;
}  // namespace engine

namespace Game::Audio {

class AudioSourcePool;
class MusicCrossFader;

// Each play draws one of its clips.
struct SoundEffect {
  std::string Name;
  std::vector<std::shared_ptr<engine::AudioClip>> Clips;

  static void Describe(engine::TypeOf<SoundEffect>& type);
};

// The first one made lasts for the run. The effects' names are in sounds/AudioManager.template.
class AudioManager : public engine::Component {
 public:
  // The boot scene holds it. A scene that is played on its own gets one when it first asks.
  static engine::Ref<AudioManager> Instance();

  // The main camera's.
  static engine::Vec3 DefaultPosition();
  // An unknown name is logged and gives none.
  std::shared_ptr<engine::AudioClip> GetClip(std::string_view name) const;

  // An unknown name is an error.
  void Play(std::string_view name, engine::Vec3 position = DefaultPosition(), float volume = 1, float pitch = 1);
  void Play(std::string_view name, engine::AudioSource& source) const;
  void Play(std::shared_ptr<engine::AudioClip> clip, engine::Vec3 position = DefaultPosition(), float volume = 1);

  MusicCrossFader& MusicAudioFader() const { return *musicAudioFader; }
  void PlayMusic();
  void FadeMusic(bool shouldPlay, float seconds);
  void ChangeMusic(const std::shared_ptr<engine::AudioClip>& nextTrack);
  void CrossFadeMusic(const std::shared_ptr<engine::AudioClip>& nextTrack);
  void SetMusicPitch(float pitch);
  void MusicPitchTransition(float targetPitch);

  // What is switched off plays on unheard.
  void ToggleMusic(bool on);
  void ToggleSfx(bool on);
  bool SfxOn() const { return sfxOn; }
  // Silences this manager's effects while a full-screen animation plays its own.
  void MuteMainSFX(bool mute);

  static void Describe(engine::TypeOf<AudioManager>& type);

 private:
  void WhenCreated() override;
  void OnAudioConfigChanged();

  std::shared_ptr<engine::AudioClip> DrawClip(std::string_view name) const;
  void PlayPooled(std::shared_ptr<engine::AudioClip> clip, engine::Vec3 position, float volume, float pitch);
  void CheckEffects();

  engine::Ref<MusicCrossFader> musicAudioFader;
  engine::Ref<AudioSourcePool> audioSourcePool;
  std::vector<SoundEffect> Effects;
  bool musicOn = true;
  bool sfxOn = true;

  std::map<std::string, std::vector<std::shared_ptr<engine::AudioClip>>, std::less<>> sfxLookup;
  std::set<std::pair<std::shared_ptr<engine::AudioClip>, float>> startedNow;  // In this frame, each with its pitch.
  int startFrame = 0;
};

}  // namespace Game::Audio
