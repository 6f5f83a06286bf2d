/*
 * Plays a small scene against the real speed factor: the pace is 1 without the boost and 2 with
 * it, so an effect given or taken back twice shows as another number. Open loads the scene and
 * sees to it that a station stands, Play lets time pass, and KillAndReopen lets it pass while the
 * game is closed. Where the exact second can vary, the tests allow a difference of 1.
 */
#include "game/economy/boosts/timed_boost_handler.h"

#include "engine/scene/scenes.h"
#include "engine/ui/label.h"
#include "game/economy/boosts/global_speed_modifier_controller.h"
#include "game/economy/place/gameplay_mode.h"
#include "game/economy/place/stage_manager.h"
#include "game/economy/upgrades/upgrade_manager.h"
#include "game/framework/lifecycle/scene_loader.h"
#include "testing/game_fixture.h"

namespace Gameplay::Economy {
namespace {

using Zorv::Lifecycle::SceneLoader;

// The expected seconds below follow from the duration of 12 and the cap of 30. The warning appears
// at 5 seconds left and is called off when the time grows again.
constexpr char kScene[] = R"([{
  name: "Boost", GlobalSpeedHelper: {},
  TimedBoostHandler: { boostID: "Test", boostValue: 1, boostDuration: 12, boostCap: 30,
    onBoostActivated: { call: "GlobalSpeedHelper.IncrementMultiplier" },
    onBoostExpired: { call: "GlobalSpeedHelper.DecrementMultiplier" },
    onSecondsRemainingUpdated: { call: "BoostCountdownEvents.ProcessTimeRemaining" } },
  BoostCountdownEvents: { countdownStart: 5,
    countdownStartEvent: { target: "Warning", call: "Label.SetText", value: "hurry" },
    countdownCancelledEvent: { target: "Warning", call: "Label.SetText", value: "saved" } },
  BoostDurationDisplay: [".", "Length"],
  children: [{ name: "Warning", Label: {} }, { name: "Length", Label: {} }] }])";

class TimedBoostTest : public GameFixture {
 protected:
  void Open() {
    Start(kScene);
    Step(2);
    // Without a station the time would stand still. A reopened game may have one already, hence
    // the check.
    if (UpgradeManager::IsMineEmpty()) UpgradeManager::AddProductLevels(0, 1);
  }
  static TimedBoostHandler& Boost() { return *engine::Scenes::All<TimedBoostHandler>().at(0); }
  static float Pace() { return GlobalSpeedModifierController::GlobalSpeedModifier(); }
  static std::string TextOf(const char* name) {
    return Boost().Owner().FindBelow(name)->Require<engine::Label>().Text();
  }
};

TEST_F(TimedBoostTest, ItAddsUpToItsCapWorksOnceAndCanStartAgain) {
  Open();
  int announced = 0;
  TimedBoostHandler::OnActivateBoost() += [&] { ++announced; };
  Boost().ActivateBoost();
  EXPECT_EQ(Boost().CachedSecondsRemaining(), 12);
  Play(9);
  EXPECT_EQ(TextOf("Warning"), "hurry");
  Boost().ActivateBoost();
  Boost().ActivateBoost(100);
  // 12 less 9 leaves 3; 12 more make 15, and the 100 are cut off at the cap of 30.
  EXPECT_EQ(Boost().CachedSecondsRemaining(), 30);
  EXPECT_EQ(TextOf("Warning"), "saved");
  EXPECT_EQ(Pace(), 2);
  // The call with its own number of seconds doesn't count.
  EXPECT_EQ(announced, 2);

  Play(31);
  EXPECT_EQ(Pace(), 1);
  Boost().SetDurationMultiplier(7.5f);
  // 12 seconds times 7.5 are 90, or 1.5 minutes.
  EXPECT_EQ(TextOf("Length"), "+1.5 min");
  Boost().ActivateBoost(2);
  // The multiplier also holds for given seconds: 2 times 7.5.
  EXPECT_EQ(Boost().CachedSecondsRemaining(), 15);
  EXPECT_EQ(Pace(), 2);
}

TEST_F(TimedBoostTest, ItRunsDownWhileTheGameIsClosed) {
  Open();
  Boost().ActivateBoost();
  KillAndReopen(6);
  Open();
  EXPECT_EQ(Pace(), 2);
  EXPECT_NEAR(Boost().CachedSecondsRemaining(), 6, 1);

  KillAndReopen(60);
  Open();
  EXPECT_EQ(Pace(), 1);
}

TEST_F(TimedBoostTest, ItsTimeStandsStillUntilTheNewStagesFirstStationStands) {
  Open();
  Boost().ActivateBoost();
  Play(4);
  Stages::StageManager::ApplyStageComplete();
  Stages::StageManager::OnStageChanged().Raise();
  Play(20);
  EXPECT_EQ(Pace(), 2);
  // 4 of the 12 seconds are used up, and the 20 on the empty floor don't count.
  EXPECT_NEAR(Boost().CachedSecondsRemaining(), 8, 1);
  Boost().ActivateBoost();
  Play(20);
  // What is added at a standstill counts in full: 8 and 12 make 20.
  EXPECT_NEAR(Boost().CachedSecondsRemaining(), 20, 1);

  KillAndReopen(600);
  // Open would put up a station and let the time run.
  Start(kScene);
  Play(20);
  EXPECT_NEAR(Boost().CachedSecondsRemaining(), 20, 1);
  UpgradeManager::AddProductLevels(0, 1);
  Play(15);
  EXPECT_NEAR(Boost().CachedSecondsRemaining(), 5, 1);
  Play(6);
  EXPECT_EQ(Pace(), 1);
}

TEST_F(TimedBoostTest, WhatIsWonAwayFromTheMineBeginsThere) {
  Open();
  Boost().ActivateBoost(5);
  Stages::GameplayMode::SetChallenge(Stages::RunningChallenge{});
  Boost().ActivateBoost();
  // The new 12 seconds are put aside and don't lengthen the 5 that run.
  EXPECT_NEAR(Boost().CachedSecondsRemaining(), 5, 1);
  Play(10);
  EXPECT_EQ(Pace(), 1);

  KillAndReopen(60);
  Open();
  EXPECT_EQ(Pace(), 2);
  // All 12 are left after a minute, since no timer ran for them.
  EXPECT_NEAR(Boost().CachedSecondsRemaining(), 12, 1);
}

TEST_F(TimedBoostTest, NobodyKeepsItOnTheEmptyFloorOfAChallenge) {
  Open();
  Boost().ActivateBoost();
  Stages::StageManager::ApplyStageComplete();  // The first stage's floor isn't empty.
  Stages::GameplayMode::SetChallenge(Stages::RunningChallenge{});
  Stages::StageManager::OnStageChanged().Raise();
  ASSERT_TRUE(UpgradeManager::IsMineEmpty());
  Play(4);
  // An empty floor alone doesn't stop the time: 12 less 4 leaves 8.
  EXPECT_NEAR(Boost().CachedSecondsRemaining(), 8, 1);
  Play(10);
  EXPECT_EQ(Pace(), 1);
}

TEST_F(TimedBoostTest, ItEndsOnceHoweverManyScenesCameAndWent) {
  WriteAsset("scenes/Next.scene", kScene);
  WriteAsset("scenes/Beside.scene", "[]");
  Open();
  Boost().ActivateBoost();
  SceneLoader::LoadScene("Beside", engine::LoadMode::Additive);
  Step(2);
  SceneLoader::LoadScene("Next");
  // Checked before the next step: the old handler has taken its effect back, and the new one
  // hasn't started yet.
  EXPECT_EQ(Pace(), 1);
  Step(3);
  EXPECT_EQ(Pace(), 2);

  SceneLoader::LoadScene("Beside", engine::LoadMode::Additive);
  Step(2);
  SceneLoader::UnloadSceneAsync("Beside");
  Step(2);
  // The scene beside has gone, but the boost belongs to the one that stays.
  EXPECT_EQ(Pace(), 2);
  Play(13);
  // A handler left over from the first scene would take the effect back once more and make this 0.
  EXPECT_EQ(Pace(), 1);
}

}  // namespace
}  // namespace Gameplay::Economy
