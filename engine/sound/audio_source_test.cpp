/*
 * Plays a one-second note and checks when it ends by the clock, and how it sounds by counting
 * waves in the mixer's output.
 */
#include "engine/sound/audio_source.h"

#include "engine/scene/object.h"
#include "engine/sound/mixer.h"
#include "engine/time/time.h"
#include "testing/engine_fixture.h"

namespace engine {
namespace {

class SoundTest : public EngineFixture {
 protected:
  // In a tenth of a second of what is heard.
  static int CountWaves() {
    std::vector<float> heard(AudioClip::kSamplesPerSecond / 10);
    Mixer::Mix(heard);
    int waves = 0;
    // A wave is counted where the signal rises through zero. A3 is 220 Hz, so a tenth of a second
    // holds about 22.
    for (std::size_t i = 1; i < heard.size(); ++i) waves += heard[i - 1] <= 0 && heard[i] > 0;
    return waves;
  }

  AudioSource& source =
      Build(R"({ name: "horn", AudioSource: { levels: ["SFXVolume"], clip: { notes: [[0, 1, "A3"]] } } })")
          .Require<AudioSource>();
};

TEST_F(SoundTest, AClipEndsOnTimeUnheardAndWhileTheGameIsPaused) {
  Time::SetScale(0);
  source.SetPitch(2);
  source.Play();
  // At pitch 2 the clip lasts half a second: 0.45 falls short of its end, and 0.55 is past it.
  Play(0.45);
  EXPECT_TRUE(source.IsPlaying());
  Play(0.1);
  EXPECT_FALSE(source.IsPlaying());

  source.SetLoop(true);
  source.Play();
  Play(5);
  EXPECT_TRUE(source.IsPlaying());
}

TEST_F(SoundTest, AClipThatWelcomesThePlayerBackIsNotChargedWithTheAbsence) {
  Leave(600);
  source.Play();
  Play(0.9);
  EXPECT_TRUE(source.IsPlaying());
}

TEST_F(SoundTest, ANoteSoundsAtItsPitchUnlessItsLevelIsOff) {
  source.Play();
  EXPECT_NEAR(CountWaves(), 22, 1);
  source.SetPitch(2);
  // This level isn't among the source's own, so the note must stay audible, now with twice the
  // waves.
  Mixer::SetLevel("MusicVolume", Mixer::kSilentDecibels);
  EXPECT_NEAR(CountWaves(), 44, 1);
  Mixer::SetLevel("SFXVolume", Mixer::kSilentDecibels);
  EXPECT_EQ(CountWaves(), 0);
}

}  // namespace
}  // namespace engine
