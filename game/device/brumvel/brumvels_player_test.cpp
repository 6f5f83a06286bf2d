#include "game/device/brumvel/brumvels_player.h"

#include "engine/platform/app_facts.h"
#include "game/device/brumvel/ahap_generator.h"
#include "services/device/vibrator_stand_in.h"
#include "testing/game_fixture.h"

namespace Brumvels {
namespace {

using services::VibratorStandIn;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using Waveform = VibratorStandIn::Waveform;

// Still for 100 ms, then full for 50, then a fifth for 50.
constexpr std::string_view kLateKnock = R"({"curve": [
  {"time": 0}, {"time": 0.1}, {"time": 0.1, "intensity": 7}, {"time": 0.15, "intensity": 1},
  {"time": 0.15, "intensity": 0.2}, {"time": 0.2, "intensity": 0.2}],
  "settings": {"noAmplitudeControlAndroidThreshold": 0.5, "tool": "unknown"}})";

class BrumvelsPlayerTest : public GameFixture {
 protected:
  BrumvelsPlayerTest() {
    Start();
    Step();
  }

  VibratorStandIn& vibrator = services::Get<VibratorStandIn>();
  // A reference to the live value, so a test that writes it changes what the player reads on its
  // next call.
  int& apiLevel = engine::Platform::Get<engine::AppFacts>().apiLevel;
};

// Levels are intensity times 255: 0.8 gives 204 and 0.2 gives 51. The second case shows both
// limits, with a duration of 0 raised to 10 ms and an intensity of 2 cut to 255. In the knock's
// on-off form the last 50 ms are off, as 0.2 lies below its threshold of 0.5.
TEST_F(BrumvelsPlayerTest, EachKindOfVibratorGetsTheFormThatItTakes) {
  const struct {
    std::function<HapticHandle()> play;
    Waveform withAmplitudes;
    Waveform onOff;
  } cases[] = {
      {[] { return BrumvelsPlayer::PlayFlat(0.3F, 0.8F, 0.5F); }, {{0, 300}, {0, 204}}, {{0, 300}}},
      {[] { return BrumvelsPlayer::PlayFlat(0, 2, 0); }, {{0, 10}, {0, 255}}, {{0, 10}}},
      {[] { return BrumvelsPlayer::PlaySimpleTap(0.2F, 1); }, {{0, 50}, {0, 51}}, {{0, 50}}},
      {[] { return BrumvelsPlayer::PlayBrumvel(kLateKnock); }, {{0, 100, 50, 50}, {0, 0, 255, 51}}, {{100, 50, 50}}},
  };
  for (const auto& [play, withAmplitudes, onOff] : cases) {
    for (const bool hasAmplitudeControl : {true, false}) {
      vibrator.hasAmplitudeControl = hasAmplitudeControl;
      const HapticHandle handle = play();
      EXPECT_EQ(vibrator.Playing(), hasAmplitudeControl ? withAmplitudes : onOff);
      // Stopping the only clip empties the list, so the next case starts at time 0 with nothing to
      // mix in.
      BrumvelsPlayer::StopHaptic(handle);
      EXPECT_FALSE(vibrator.Playing());
    }
  }
}

// 0.0392157 is 10 of 255, so the ramp climbs one level per millisecond. Each step holds the level
// at its start for 3 ms: 0, 3, 6 and 9, the last for the 1 ms that is left.
TEST_F(BrumvelsPlayerTest, ARampIsPlayedInStepsOfThree) {
  BrumvelsPlayer::PlayBrumvel(R"({"curve": [{"time": 0}, {"time": 0.01, "intensity": 0.0392157}]})");
  EXPECT_EQ(vibrator.Playing(), (Waveform{{0, 3, 3, 3, 1}, {0, 0, 3, 6, 9}}));
}

TEST_F(BrumvelsPlayerTest, OverlappingClipsTakeTheStrongerAndTheLongerOnePlaysOn) {
  BrumvelsPlayer::PlayFlat(0.5F, 0.4F, 0);
  // 105 ms make ten whole ticks, so the clock stands at 0.1 s and the first clip has 400 ms left.
  // The second covers 95 of them at 255, and the other 305 stay at 102, which is 0.4 of 255.
  Step(1, 0.105);
  BrumvelsPlayer::PlayFlat(0.095F, 1, 0);
  EXPECT_EQ(vibrator.Playing(), (Waveform{{0, 95, 305}, {0, 255, 102}}));

  // The clock reaches 0.2 s, past the second clip's end at 0.195, so the first one's last 300 ms
  // are sent anew.
  Step(1, 0.1);
  EXPECT_EQ(vibrator.Playing(), (Waveform{{0, 300}, {0, 102}}));
  Step(1, 0.32);
  EXPECT_FALSE(vibrator.Playing());
  EXPECT_EQ(BrumvelsPlayer::PlaybackTime(), 0);
}

TEST_F(BrumvelsPlayerTest, AnOldPhoneGetsAPatternAndNoEffects) {
  // Below both limits, 26 for waveforms and 30 for predefined effects. The effect therefore leaves
  // no trace in what the vibrator was told.
  apiLevel = 25;
  BrumvelsPlayer::PlayAndroidPredefined(4);
  BrumvelsPlayer::StopHaptic(BrumvelsPlayer::PlayFlat(0.02F, 0.5F, 0));
  EXPECT_THAT(vibrator.Told(), ElementsAre("Cancel", "LegacyPattern ██", "Cancel"));

  // Intensity 0 never reaches the threshold of 1, so the pattern is one silent span and isn't
  // sent.
  BrumvelsPlayer::PlayBrumvel(
      R"({"curve": [{"time": 0}, {"time": 1}], "settings": {"noAmplitudeControlAndroidThreshold": 1}})");
  EXPECT_FALSE(vibrator.Playing());
}

TEST_F(BrumvelsPlayerTest, AMalformedClipIsLoggedAndTheNextOnePlays) {
  // Blank texts and clips without points give an empty handle without counting as malformed.
  for (const std::string_view nothing : {"", " \n", "{}", R"({"curve": []})"}) {
    EXPECT_FALSE(BrumvelsPlayer::PlayBrumvel(nothing));
  }
  // Broken syntax, wrong types, a time beyond the longest clip and a NaN each leave exactly one
  // error.
  for (const std::string_view malformed : {"{", "[1]", R"({"curve": 5})", R"({"curve": [{"time": "soon"}]})",
                                           R"({"curve": [{"time": 1e30}]})", R"({"curve": [{"intensity": NaN}]})"}) {
    EXPECT_FALSE(BrumvelsPlayer::PlayBrumvel(malformed)) << malformed;
    EXPECT_THAT(TakeErrors(), ElementsAre(HasSubstr("Failed to parse Brumvel JSON")));
  }
  EXPECT_THAT(vibrator.Told(), IsEmpty());

  // A clip written out and read back must play the same, its threshold and its excessive intensity
  // of 7 included.
  BrumvelsPlayer::PlayBrumvel(Brumvel::FromJson(kLateKnock).ToJson());
  EXPECT_EQ(vibrator.Playing(), (Waveform{{0, 100, 50, 50}, {0, 0, 255, 51}}));
}

TEST(AhapGeneratorTest, ALonePeakBecomesATapAndTheRestACurve) {
  using namespace AhapGenerator;
  const Values times{0, 0.25F, 0.5F};
  // The middle point is weak at 0.3 but counts as a peak with a sharpness of 0.85. With 0.5 it
  // doesn't, and neither does a strong 0.9 whose next point is still at 0.25.
  EXPECT_THAT(ClassifyPeaks(times, {0.1F, 0.3F, 0.1F}, {0, 0.85F, 0}), ElementsAre(1));
  EXPECT_THAT(ClassifyPeaks(times, {0.1F, 0.3F, 0.1F}, {0, 0.5F, 0}), IsEmpty());
  EXPECT_THAT(ClassifyPeaks(times, {0.1F, 0.9F, 0.25F}, {0, 1, 0}), IsEmpty());

  const Values intensities{0.1F, 0.9F, 0.1F};
  const Values sharpnesses{0.2F, 0.3F, 0.4F};
  const std::vector<int> peaks = ClassifyPeaks(times, intensities, sharpnesses);
  EXPECT_EQ(BuildTransientAHAP(times, intensities, sharpnesses, peaks),
            R"({"Version":1.0,"Pattern":[{"Event":{"EventType":"HapticTransient","Time":0.25,"EventParameters":[)"
            R"({"ParameterID":"HapticIntensity","ParameterValue":0.9},)"
            R"({"ParameterID":"HapticSharpness","ParameterValue":0.3}]}}]})");
  // The peak at 0.25 s is left out of both curves, so they run straight from the first point to
  // the last.
  EXPECT_EQ(BuildContinuousAHAP(times, intensities, sharpnesses, peaks),
            R"({"Version":1.0,"Pattern":[{"Event":{"EventType":"HapticContinuous","Time":0,"EventDuration":0.5,)"
            R"("EventParameters":[{"ParameterID":"HapticIntensity","ParameterValue":1.0},)"
            R"({"ParameterID":"HapticSharpness","ParameterValue":0.2}]}},)"
            R"({"ParameterCurve":{"ParameterID":"HapticIntensityControl","Time":0,"ParameterCurveControlPoints":[)"
            R"({"Time":0,"ParameterValue":0.1},{"Time":0.5,"ParameterValue":0.1}]}},)"
            R"({"ParameterCurve":{"ParameterID":"HapticSharpnessControl","Time":0,"ParameterCurveControlPoints":[)"
            R"({"Time":0,"ParameterValue":0.2},{"Time":0.5,"ParameterValue":0.4}]}}]})");
  EXPECT_EQ(BuildContinuousAHAP(times, intensities, sharpnesses, {0, 1, 2}), "");
  EXPECT_EQ(BuildTransientAHAP(times, intensities, sharpnesses, {}), "");
}

}  // namespace
}  // namespace Brumvels
