// What lets scenes, buttons and animations reach the AudioManager without code of their own.
#pragma once

#include "engine/math/vector.h"
#include "engine/sound/audio_source.h"
#include "game/ui/services/undisturbed_show.h"

namespace Game::Audio {

// Fades its scene's music in when the scene starts.
class SceneDefaultMusicSetter : public engine::Component {
 public:
  static void Describe(engine::TypeOf<SceneDefaultMusicSetter>& type);

 private:
  void WhenStarted() override;

  std::shared_ptr<engine::AudioClip> defaultSceneMusic;
};

// Also silences the mine and its music while its object is on: for a show that has sounds of its own.
class SilencesMine : public UI::UndisturbedShow {
 public:
  static void Describe(engine::TypeOf<SilencesMine>& type);

 private:
  void WhenEnabled() override;
  void WhenDisabled() override;
  static void SetSilent(bool isSilent);
};

class QuickPlayAudio : public engine::Component {
 public:
  // An unknown effect is logged, and nothing plays.
  void PlayAudio(const std::string& audioId);

  static void Describe(engine::TypeOf<QuickPlayAudio>& type);

 private:
  float playerVolume = 1;
  float playerPitch = 1;
  bool randomisePitch = false;
  engine::Vec2 pitchRange{1, 1};
};

}  // namespace Game::Audio
