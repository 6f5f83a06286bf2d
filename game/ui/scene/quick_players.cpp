// Components that let a scene vibrate the phone, or play one of several sounds.
#include <vector>

#include "engine/random/random.h"
#include "engine/sound/audio_source.h"
#include "engine/types/describe.h"
#include "game/device/haptics/haptic_manager.h"

using namespace engine;
using Zorv::Haptic::HapticManager;
using Zorv::Haptic::HapticType;

class QuickHapticPlayer : public Component {
 public:
  void PlayHaptic() { useCustom ? HapticManager::Haptic(customHapticId) : HapticManager::Haptic(hapticType); }

  static void Describe(TypeOf<QuickHapticPlayer>& type) {
    type.Base<Component>()
        .Field("playOnStart", &QuickHapticPlayer::playOnStart)
        .Field("useCustom", &QuickHapticPlayer::useCustom)
        .Field("hapticType", &QuickHapticPlayer::hapticType)
        .Field("customHapticId", &QuickHapticPlayer::customHapticId)
        .Operation("PlayHaptic", &QuickHapticPlayer::PlayHaptic);
  }

 private:
  void WhenStarted() override {
    if (playOnStart) PlayHaptic();
  }

  bool playOnStart = false;
  bool useCustom = false;
  HapticType hapticType = HapticType::Light;
  std::string customHapticId;
};
static const Registered<QuickHapticPlayer> quickHapticPlayer;

namespace Zorv::General {

class PlayAudioWithRandomProperties : public Component {
 public:
  void Play() {
    if (clips.empty()) return;
    audioSource->SetClip(clips[Random::Index(clips.size())]);
    audioSource->SetVolume(Lerp(volumeRange.x, volumeRange.y, Random::Value()));
    audioSource->SetPitch(Lerp(pitchRange.x, pitchRange.y, Random::Value()));
    audioSource->Play();
  }

  static void Describe(TypeOf<PlayAudioWithRandomProperties>& type) {
    using Self = PlayAudioWithRandomProperties;
    type.Base<Component>()
        .Field("playOnEnable", &Self::playOnEnable)
        .Field("audioSource", &Self::audioSource)
        .Field("clips", &Self::clips)
        .Field("volumeRange", &Self::volumeRange)
        .Field("pitchRange", &Self::pitchRange)
        .Operation("Play", &Self::Play);
  }

 private:
  void WhenEnabled() override {
    if (playOnEnable) Play();
  }

  bool playOnEnable = false;
  Ref<AudioSource> audioSource;
  std::vector<std::shared_ptr<AudioClip>> clips;
  Vec2 volumeRange{1, 1};
  Vec2 pitchRange{1, 1};
};
static const Registered<PlayAudioWithRandomProperties> playAudioWithRandomProperties;

}  // namespace Zorv::General
