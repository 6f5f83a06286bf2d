// Tests of the game's sound, by listening to what the mixer puts out.
#include "game/ui/audio/audio_manager.h"

#include <cmath>

#include "engine/assets/resources.h"
#include "engine/base/errors.h"
#include "engine/scene/scenes.h"
#include "engine/sound/mixer.h"
#include "engine/time/time.h"
#include "game/ui/audio/audio_source_pool.h"
#include "game/ui/audio/scene_audio.h"
#include "testing/engine_fixture.h"

namespace Game::Audio {
namespace {

using engine::AudioClip;
using engine::AudioSource;
using engine::Resources;

// Takes the absolute value, so a negative swing counts like a positive one. Silence and an empty
// list both give 0.
float PeakOf(const std::vector<float>& samples) {
  float peak = 0;
  for (const float sample : samples) peak = std::max(peak, std::abs(sample));
  return peak;
}

class AudioManagerTest : public EngineFixture {
 protected:
  // Takes 1500 samples from the mixer, so a test judges what is really put out and not the state
  // of the players.
  static float Listen() {
    std::vector<float> samples(1500);
    engine::Mixer::Mix(samples);
    return PeakOf(samples);
  }
  AudioSource& Music(std::string_view name) const { return audio.Owner().FindBelow(name)->Require<AudioSource>(); }

  AudioManager& audio = *AudioManager::Instance();
  const std::shared_ptr<AudioClip> tune = Resources::Load<AudioClip>("sounds/music/lantern_light");
};

TEST_F(AudioManagerTest, EveryEffectIsAudibleAndLeavesRoomForOthers) {
  for (const auto& clip : Resources::LoadAll<AudioClip>("sounds/effects")) {
    // Two effects that each stay below 0.5 add up to less than 1 when they sound together.
    EXPECT_THAT(PeakOf(clip->Samples()), testing::AllOf(testing::Gt(0.03f), testing::Lt(0.5f)));
  }
  for (const char* name : {"ButtonDown", "ButtonUp", "Click", "OrderTaken", "OrderComplete", "StationPopupOpen",
                           "StationUpgrade", "StationLevelUp", "UpgradePurchase", "Whoosh", "ClaimCoins", "GemCollect",
                           "RewardClaim", "SendEggToNest", "CastleBuild"}) {
    // GetClip gives an empty pointer for a name without an entry, so a renamed effect fails here
    // and is printed.
    EXPECT_TRUE(audio.GetClip(name)) << name;
  }
}

// Such a speaker gives next to nothing below 500 Hz.
TEST_F(AudioManagerTest, EveryTuneIsHeardOnAPhone) {
  for (const auto& clip : Resources::LoadAll<AudioClip>("sounds/music")) {
    // Twenty seconds, starting a third of the way in, stand for the whole tune.
    std::vector<float> samples(20 * AudioClip::kSamplesPerSecond);
    clip->Render(clip->SampleCount() / 3, samples);
    // The part of its old value that a simple low-pass filter keeps at each sample, for a cut-off
    // at 500 Hz. At 44100 samples a second it would be about 0.93.
    const float share = std::exp(-2 * 3.14159F * 500 / AudioClip::kSamplesPerSecond);
    float low = 0;
    double energy = 0;
    for (const float sample : samples) {
      low = sample + (low - sample) * share;
      // The sample less its low part is what such a speaker still gives, so only that counts as
      // energy.
      energy += (sample - low) * (sample - low);
    }
    // The mean energy as decibels: a mean of 0.001 gives -30, the middle of the allowed range.
    const double decibels = 10 * std::log10(energy / static_cast<double>(samples.size()));
    EXPECT_THAT(decibels, testing::AllOf(testing::Gt(-34), testing::Lt(-26))) << clip->Name();
  }
}

TEST_F(AudioManagerTest, PlayersAreAddedWhileEffectsOverlapAndThenUsedAgain) {
  auto& pool = *audio.Owner().GetBelow<AudioSourcePool>();
  for (int round = 0; round < 2; ++round) {
    // All nine start in one frame, so eight are silent twins, which need players too.
    for (int i = 0; i < 9; ++i) audio.Play("Click");
    EXPECT_GT(Listen(), 0);
    Play(0.2);
    // Had the second round not used the first round's players again, more than 9 would be left.
    EXPECT_EQ(pool.GetAvailableObjectsRemaining(), 9);
  }
}

TEST_F(AudioManagerTest, AnUnknownNameIsAnErrorForCodeAndALogLineForScenes) {
  EXPECT_THROW(audio.Play("Yodel"), engine::Error);
  // The component asks GetClip first, which logs the unknown name, so Play is not reached and
  // nothing is thrown.
  Build(R"({ name: "Yodeller", QuickPlayAudio: {} })").Require<QuickPlayAudio>().PlayAudio("Yodel");
  EXPECT_THAT(Logged(engine::LogLevel::Info), testing::Contains("Could not find clip with that ID"));
  EXPECT_EQ(Listen(), 0);
}

TEST_F(AudioManagerTest, EachSwitchSilencesItsOwnGroupAlsoAfterADeviceChange) {
  audio.ChangeMusic(tune);
  audio.ToggleSfx(false);
  EXPECT_GT(Listen(), 0);
  audio.ToggleMusic(false);
  // Acts as a device change that has reset the level. Without the manager's handler the music
  // would be heard again.
  engine::Mixer::SetLevel("MusicVolume", 0);
  engine::Mixer::OutputChanged().Raise();
  audio.Play("RewardClaim");
  EXPECT_EQ(Listen(), 0);
  audio.ToggleSfx(true);
  // The effect started above while effects were off has run on, so it is heard without another
  // play.
  EXPECT_GT(Listen(), 0);
  audio.MuteMainSFX(true);
  EXPECT_EQ(Listen(), 0);
}

TEST_F(AudioManagerTest, TracksCrossFadeFromWhereTheyAreEvenInAPause) {
  engine::Time::SetScale(0);
  audio.CrossFadeMusic(tune);
  Play(1);
  // One second of the two has gone, so the volume is halfway from 0 to 1.
  EXPECT_NEAR(Music("Second").Volume(), 0.5, 0.05);
  audio.CrossFadeMusic(Resources::Load<AudioClip>("sounds/music/crystal_cave"));
  audio.MusicPitchTransition(2);
  Play(1);
  // The new fade starts from 0.5, and half of its time has gone: 0.25 is left.
  EXPECT_NEAR(Music("Second").Volume(), 0.25, 0.05);
  Play(1.1);
  EXPECT_EQ(Music("First").Volume(), 1);
  EXPECT_EQ(Music("Second").Volume(), 0);
  // The time scale is 0, so the pitch has not moved, although the volumes, which run in real time,
  // have arrived.
  EXPECT_NEAR(Music("First").Pitch(), 1, 0.01) << "the pitch moves in game time";
}

TEST_F(AudioManagerTest, ATuneThatPlaysAlreadyDoesNotStartAgainOverItself) {
  audio.CrossFadeMusic(tune);
  Play(2.1);
  // The tune is already on the source that is heard, so the two sources must not change places.
  audio.CrossFadeMusic(tune);
  Play(1);
  EXPECT_EQ(Music("First").Volume(), 0);
  EXPECT_EQ(Music("Second").Volume(), 1);
}

TEST_F(AudioManagerTest, ASecondManagerRemovesItself) {
  const engine::Ref<engine::Object> second = Build(R"({ template: "sounds/AudioManager" })");
  // The removal has to take effect before the reference can be seen to be empty.
  Step();
  EXPECT_FALSE(second);
  EXPECT_EQ(AudioManager::Instance(), &audio);
}

TEST_F(AudioManagerTest, ATuneSoundsTheSameInPiecesAndRingsOnAcrossItsSeam) {
  WriteAsset("Loop.asset",
             R"({ $type: "AudioClip", barSeconds: 0.1, voices: [{ ring: 0.02, bars: [". .", "C4+G4 -"] }] })");
  const auto clip = Resources::Load<AudioClip>("Loop");
  const std::vector<float> whole = clip->Samples();
  // The first bar has no notes, so what sounds at its start can only be the last note ringing on
  // across the seam.
  EXPECT_GT(PeakOf({whole.begin(), whole.begin() + 800}), 0);
  EXPECT_EQ(PeakOf({whole.begin() + 900, whole.begin() + 4400}), 0);

  std::vector<float> piece(200);
  clip->Render(whole.size() - 100, piece);
  // The piece starts 100 samples before the end, so its sample 100 must equal the tune's sample 0.
  for (std::size_t i = 0; i < piece.size(); ++i) ASSERT_EQ(piece[i], whole[(whole.size() - 100 + i) % whole.size()]);
}

}  // namespace
}  // namespace Game::Audio
