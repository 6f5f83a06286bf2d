// Let scenes fade, mute and bend what is heard.
#pragma once

#include "engine/math/curve.h"
#include "engine/sound/audio_source.h"

namespace Game::Audio {

class MusicSceneHelper : public engine::Component {
 public:
  void SetMusicPitch(float pitch);
  void MusicPitchShift(float target);
  void CrossFadeTrack(const std::shared_ptr<engine::AudioClip>& clip);
  void ChangeTrackInstant(const std::shared_ptr<engine::AudioClip>& clip);

  static void Describe(engine::TypeOf<MusicSceneHelper>& type);
};

class QuickMusicFade : public engine::Component {
 public:
  void FadeMusic(bool shouldPlay);

  static void Describe(engine::TypeOf<QuickMusicFade>& type);
};

class AudioMuteRequestBehaviour : public engine::Component {
 public:
  void RequestMuteMainSfx(bool mute);

  static void Describe(engine::TypeOf<AudioMuteRequestBehaviour>& type);
};

// Leads one source's pitch along a curve while it is active.
class AudioPitchShiftCurve : public engine::Component {
 public:
  // Switched off, the source keeps its pitch, and the next run begins at the curve's start.
  void SetActive(bool isActive);

  static void Describe(engine::TypeOf<AudioPitchShiftCurve>& type);

 private:
  void EachFrame() override;

  float minPitch = 1;
  float maxPitch = 1;
  float transitionTime = 1;
  engine::Curve pitchCurve = engine::Curve::Linear(0, 0, 1, 1);
  engine::Ref<engine::AudioSource> audioSource;
  bool active = false;
  float currentLerp = 0;
};

}  // namespace Game::Audio
