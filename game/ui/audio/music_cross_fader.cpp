/*
 * Fades music from one track to the next with two sources, each with a fader for its volume and
 * pitch. A flag tells which of them is heard. A change of track loads the new tune into the other
 * source and flips the flag.
 */
#include "game/ui/audio/music_cross_fader.h"

#include "engine/types/describe.h"

namespace Game::Audio {
namespace {

constexpr float kChangeSeconds = 2;

}  // namespace

void MusicCrossFader::PlayMusic() {
  source1->Play();
  source2->Play();
}

void MusicCrossFader::FadeIn(float seconds, bool shouldPlay) {
  AudibleFader().FadeAudioSource(defaultMusicVolume, seconds, shouldPlay);
}

// Fades both, since a cross fade under way may have left the other source audible too.
void MusicCrossFader::FadeOut(float seconds) {
  fader1->FadeAudioSource(0, seconds, false);
  fader2->FadeAudioSource(0, seconds, false);
}

void MusicCrossFader::SwitchTrack(const std::shared_ptr<engine::AudioClip>& nextTrack, bool instant) {
  if (!instant) return SmoothChangeTrack(nextTrack);
  // Both get the track, so it is heard whichever source the flag names, at the volume that source
  // has now.
  source1->SetClip(nextTrack);
  source2->SetClip(nextTrack);
  PlayMusic();
}

void MusicCrossFader::SmoothChangeTrack(const std::shared_ptr<engine::AudioClip>& nextTrack) {
  // The tune of the scene before plays on.
  if ((lastPlayedFader ? source2 : source1)->Clip() == nextTrack) return FadeIn(kChangeSeconds, true);
  // AudibleFader follows the flag, so the old source must be faded out before the flip; after it,
  // FadeIn reaches the new one.
  AudibleFader().FadeAudioSource(0, kChangeSeconds, false);
  lastPlayedFader = !lastPlayedFader;
  (lastPlayedFader ? source2 : source1)->SetClip(nextTrack);
  FadeIn(kChangeSeconds, true);
}

void MusicCrossFader::SetPitch(float pitch) {
  if (source1) source1->SetPitch(pitch);
  if (source2) source2->SetPitch(pitch);
}

void MusicCrossFader::TransitionPitch(float targetPitch) {
  fader1->TransitionPitch(targetPitch, kChangeSeconds);
  fader2->TransitionPitch(targetPitch, kChangeSeconds);
}

void MusicCrossFader::Describe(engine::TypeOf<MusicCrossFader>& type) {
  type.Base<engine::Component>()
      .Field("source1", &MusicCrossFader::source1)
      .Field("source2", &MusicCrossFader::source2)
      .Field("fader1", &MusicCrossFader::fader1)
      .Field("fader2", &MusicCrossFader::fader2)
      .Field("defaultMusicVolume", &MusicCrossFader::defaultMusicVolume);
}
static const engine::Registered<MusicCrossFader> registered;

}  // namespace Game::Audio
