// Plays a sound that is never quite the same.
#include <vector>

#include "engine/random/random.h"
#include "engine/sound/audio_source.h"
#include "engine/types/describe.h"

namespace Zorv::General {

using namespace engine;

// Picks clip, volume and pitch independently for each play, so the same clip may come twice in a
// row.
class PlayAudioWithRandomProperties : public Component {
 public:
  void Play() {
    // Without clips the audio source is left untouched.
    if (clips.empty()) return;
    audioSource->SetClip(clips[Random::Index(clips.size())]);
    // Random::Value picks a point between the two ends: for a range of 0.8 to 1.2, a value of 0.25
    // gives 0.9. Equal ends, as in the default, give a fixed volume; pitch works the same way.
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
    // Runs at every enabling, not just the first.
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
