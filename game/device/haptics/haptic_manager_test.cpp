#include "game/device/haptics/haptic_manager.h"

#include "game/device/brumvel/brumvels_player.h"
#include "services/device/vibrator_stand_in.h"
#include "testing/game_fixture.h"

namespace Zorv::Haptic {
namespace {

using services::VibratorStandIn;
using testing::ElementsAre;
using testing::HasSubstr;
using Waveform = VibratorStandIn::Waveform;

class HapticManagerTest : public GameFixture {
 protected:
  HapticManagerTest() {
    // The JSON breaks off in mid-list, so the row Torn is found but its clip can't be parsed.
    WriteAsset("haptics/torn.txt", R"({"curve": [)");
    WriteAsset("data/device/Haptics.asset", R"({ $type: "BrumvelsSettings", data: [
      ["Hum", "Continuous", null, 0.8, 0.5, 0.3], ["Knock", "Transient", null, 1, 1], ["Torn", "Clip", "haptics/torn"]] })");
  }

  static VibratorStandIn& Vibrator() { return services::Get<VibratorStandIn>(); }
};

TEST_F(HapticManagerTest, WhatCannotBePlayedIsLoggedAndTheNextOnePlays) {
  Start();
  // Ids match by exact case: the table has Hum, not hum.
  HapticManager::Haptic("hum");
  HapticManager::Haptic("Torn");
  EXPECT_THAT(TakeErrors(), ElementsAre(HasSubstr("Haptic ID not found: hum"), HasSubstr("Failed to parse")));

  HapticManager::Haptic(HapticType::Success);
  EXPECT_THAT(Vibrator().Told(), ElementsAre("Predefined 4"));
  HapticManager::Haptic("Hum");
  HapticManager::Haptic("Knock");
  // Both play at once. Knock at 1 gives 255 for the first 50 ms, then Hum at 0.8 gives 0.8 * 255 =
  // 204 for the other 250 of its 300 ms.
  EXPECT_EQ(Vibrator().Playing(), (Waveform{{0, 50, 250}, {0, 255, 204}}));
}

TEST_F(HapticManagerTest, StoppingAllEndsEachOfThemOnce) {
  Start();
  int ended = 0;
  Brumvels::BrumvelsPlayer::OnHapticEnded() += [&] { ++ended; };
  for (int i = 0; i < 3; ++i) HapticManager::StartContinuousHaptic(1, 1, 5);
  HapticManager::StopAllHaptic();
  EXPECT_FALSE(Vibrator().Playing());
  // Six seconds outlast the five asked for, so an end that came again on time would push the count
  // past 3.
  Play(6);
  EXPECT_EQ(ended, 3);
}

TEST_F(HapticManagerTest, SwitchedOffTheyStayOffAfterARestart) {
  Start();
  EXPECT_TRUE(HapticManager::HapticEnabled());
  HapticManager::ToggleHapticEnabled();
  CloseAndReopen();
  Start();
  HapticManager::Haptic(HapticType::Heavy);
  HapticManager::Haptic("Hum");
  HapticManager::TransientHaptic(1, 1);
  EXPECT_THAT(Vibrator().Told(), ElementsAre());

  HapticManager::SetHapticEnabled(true);
  HapticManager::Haptic("Hum");
  EXPECT_TRUE(Vibrator().Playing());
}

}  // namespace
}  // namespace Zorv::Haptic
