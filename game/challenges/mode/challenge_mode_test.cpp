// The clocks, draws and flags of the challenges, in a scene without a floor.
#include "engine/loop/loop.h"
#include "engine/scene/scenes.h"
#include "engine/time/clock.h"
#include "engine/ui/button.h"
#include "game/challenges/mode/challenge_data_accessor.h"
#include "game/challenges/mode/challenge_manager.h"
#include "game/data/store/data_rules.h"
#include "game/economy/current_level_properties_accessor.h"
#include "services/analytics/analytics_stand_in.h"
#include "testing/game_fixture.h"

namespace Gameplay::Challenges {
namespace {

using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using Manager = ChallengeManager;

// Tests drive the mode through the buttons of a sample scene and then ask the static manager for
// the result. Each test calls Open first, and again after the game is closed or killed, because
// the helpers look for their buttons in the active scene.
class ChallengeModeTest : public GameFixture {
 protected:
  static void Open() {
    engine::Loop::Start({.firstScene = "ChallengeSamples"});
    Play(0.2);
  }
  // Searches below the first root only, first for the place and then for the button within it, so
  // the same button name may occur in several places. The half second after the click lets its
  // effects play out before the next step.
  static void Press(std::string_view place, std::string_view name) {
    engine::Scenes::Active().Roots().front()->FindBelow(place)->FindBelow(name)->Require<engine::Button>().Click();
    Play(0.5);
  }
  // Leaves the run with its clock started: the offers are shown, one is chosen and loaded, then
  // Begin is pressed. Tests that need a run that hasn't begun press the first two themselves.
  static void StartRun(std::string_view place = "Easy") {
    Press("Request", "Display");
    Press(place, "Play");
    Press("Run", "Begin");
  }
  // Gives all progression steps of the test so far, not just the new ones. Each is followed by a
  // space, so one start reads "challenge_start " and no event gives an empty text.
  static std::string Reports() {
    Leave(1);
    std::string steps;
    for (const engine::Json& event : services::AnalyticsStandIn::Events("progression"))
      steps += event.Find("progression")->AsText() + " ";
    return steps;
  }
};

TEST_F(ChallengeModeTest, ADrawKeepsToItsTables) {
  Open();
  // A draw is random, so one good result proves little; 200 of them make a rare bad one likely to
  // show.
  for (int draw = 0; draw < 200; ++draw) {
    const ChallengeInfo hard("hard01");
    EXPECT_TRUE(hard.IsPlayable());
    EXPECT_TRUE(ChallengeDataAccessor::CheckStageInRotation(hard.StageId()));
    EXPECT_EQ(std::ssize(hard.Debuffs()), ChallengeDataAccessor::GetStageDebuffCount("hard01"));
    std::set<std::string> boosters;
    for (const BoosterInfo& booster : hard.AvailableBoosters()) {
      EXPECT_GT(ChallengeDataAccessor::GetBoosterWeight(booster.BoosterId), 0);
      boosters.insert(booster.BoosterId);
    }
    // The set drops duplicates, so it holds three ids only if no booster was offered twice.
    EXPECT_EQ(boosters.size(), 3u);
    EXPECT_EQ(hard.AvailableSats(), hard.StarsRequired() / 2);
  }
}

// Nobody has a spellbook here.
TEST_F(ChallengeModeTest, NoBoosterIsAboutSpellsThatThePlayerCantHave) {
  Open();
  // 200 draws of three give 600 ids, enough for a spell booster with a small weight to turn up if
  // it weren't held back.
  for (int draw = 0; draw < 200; ++draw) {
    for (const std::string& id : ChallengeDataAccessor::GetRandomBoosterIds(3))
      EXPECT_FALSE(id.starts_with("boost_spell")) << id;
  }
}

TEST_F(ChallengeModeTest, TheThreeOnOfferReplayThreeStagesAndAnyGetsAny) {
  Open();
  // Reads the stages afresh on each call, in the order of the challenge ids, so the front one
  // belongs to the easy challenge.
  const auto stages = [] {
    std::vector<std::string> ids;
    for (const std::string& id : Manager::ChallengeIds()) ids.push_back(Manager::GetChallengeInfo(id).StageId());
    return ids;
  };
  std::set<std::string> stagesOfTheEasyOne;
  for (int draw = 0; draw < 50; ++draw) {
    const std::vector<std::string> onOffer = stages();
    // Three distinct stages among three offers mean that no two challenges share one.
    EXPECT_EQ(std::set<std::string>(onOffer.begin(), onOffer.end()).size(), 3u);
    stagesOfTheEasyOne.insert(onOffer.front());
    Manager::RequestRefreshChallenges();
    // Read after the full refresh, so the comparison is with the draw that the single refresh
    // replaces.
    const std::string former = Manager::GetChallengeInfo("medium01").StageId();
    Manager::RefreshChallenge("medium01");
    EXPECT_NE(Manager::GetChallengeInfo("medium01").StageId(), former) << "That one was paid for.";
  }
  // Guards against a draw that always picks the same stage: in 50 rounds the easy challenge must
  // have had at least two.
  EXPECT_GT(stagesOfTheEasyOne.size(), 1u);
}

TEST_F(ChallengeModeTest, ARunEndsOnceAndAWinLocksNothing) {
  Open();
  std::vector<bool> ends;
  Manager::ChallengeGameplayCompleteAction() += [&](bool won) { ends.push_back(won); };
  StartRun();
  EXPECT_TRUE(Manager::ModeEnabled());
  Press("Run", "FillStars");
  // The goal is already reached, so this press and EndEarly below must not raise another end. The
  // matcher wants exactly one entry, a win.
  Press("Run", "FillStars");
  Press("Run", "EndEarly");
  Play(2);
  EXPECT_THAT(ends, ElementsAre(true));
  Press("Run", "Exit");
  // Leaving after a win ends the run and the mode, and records no loss.
  EXPECT_FALSE(Manager::ModeEnabled() || Manager::IsChallengeActive() || Manager::HasFailedChallenge("easy01"));
  EXPECT_TRUE(Manager::IsChallengeCompleted("easy01"));
}

TEST_F(ChallengeModeTest, WhatWasOrderedInTimeWinsARunWhoseTimeIsUp) {
  Open();
  std::vector<bool> ends;
  Manager::ChallengeGameplayCompleteAction() += [&](bool won) { ends.push_back(won); };
  StartRun();
  Press("Run", "EndEarly");
  Play(2);
  ASSERT_TRUE(Manager::HasFailedChallenge("easy01"));
  // The loss is on screen but the player hasn't left, so reaching the goal still turns it into a
  // win. The second press adds no third entry: the ends are false, then true.
  Press("Run", "FillStars");
  Press("Run", "FillStars");
  EXPECT_THAT(ends, ElementsAre(false, true));
  Press("Run", "Exit");
  EXPECT_TRUE(Manager::IsChallengeCompleted("easy01"));
  // The win also takes back the loss that was recorded when the time ran out.
  EXPECT_FALSE(Manager::IsChallengeActive() || Manager::HasFailedChallenge("easy01"));
}

TEST_F(ChallengeModeTest, ALastStarThatComesAsThePlayerLeavesWinsWhenTheRunGoesOn) {
  Open();
  StartRun();
  // Called directly because Press would play half a second afterwards. This way the stars are
  // filled before another frame has passed.
  Manager::ExitChallengeMode();
  Press("Run", "FillStars");
  // The goal is reached but the player is on the way out, so the run stays open and the win is not
  // yet counted.
  EXPECT_TRUE(Manager::IsChallengeActive());
  EXPECT_FALSE(Manager::IsChallengeCompleted("easy01"));
  Press("Resume", "Resume");
  // Only when the run goes on is the full star count noticed and the win recorded.
  Press("Run", "Begin");
  EXPECT_TRUE(Manager::IsChallengeCompleted("easy01"));
}

TEST_F(ChallengeModeTest, ARunIsReportedOnceItsClockStartsAndAWinAtOnce) {
  Open();
  Press("Request", "Display");
  Press("Easy", "Play");
  // Left before Begin, so the clock never ran. Neither this visit nor loading it again may report
  // a start.
  Press("Run", "Exit");
  Press("Resume", "Resume");
  EXPECT_EQ(Reports(), "");
  Press("Run", "Begin");
  EXPECT_EQ(Reports(), "challenge_start ");
  Press("Run", "FillStars");
  EXPECT_EQ(Reports(), "challenge_start challenge_end ");
  Press("Run", "Exit");
  // The win was reported when it happened, so leaving adds no second end.
  EXPECT_EQ(Reports(), "challenge_start challenge_end ");
}

TEST_F(ChallengeModeTest, ALossLocksForAnHourFromTheMomentThatThePlayerLeaves) {
  Open();
  StartRun();
  Press("Run", "EndEarly");
  Play(2);
  ASSERT_TRUE(Manager::IsChallengeLockedFromFail("easy01"));
  // Ten minutes on the end screen must not count. Had the lock run from the loss, about 3000
  // seconds would be left after leaving, not 3600.
  engine::Clock::Pass(600);
  Press("Run", "Exit");
  EXPECT_NEAR(Manager::GetChallengeLockTimeRemaining("easy01"), 3600, 3);
  Leave(3500);
  EXPECT_TRUE(Manager::IsChallengeLockedFromFail("easy01"));
  std::vector<std::string> freed;
  // Subscribed while the lock still holds, with about 100 of its 3600 seconds left. The next 110
  // seconds take it past the end, which must be announced once.
  Manager::FailedChallengeBecomesAvailableAction() += [&](const std::string& id) { freed.push_back(id); };
  Leave(110);
  Play(1);
  EXPECT_THAT(freed, ElementsAre("easy01"));
  EXPECT_FALSE(Manager::HasFailedChallenge("easy01"));
}

TEST_F(ChallengeModeTest, ALossThatIsLeftAfterMoreThanAnHourIsStillOne) {
  Open();
  StartRun();
  Press("Run", "EndEarly");
  Play(2);
  // Longer than the lock of 3600 seconds, while the loss is still on screen. Leaving must start a
  // full lock nonetheless and report the end just once.
  Leave(3700);
  Play(1);
  Press("Run", "Exit");
  EXPECT_FALSE(Manager::IsChallengeActive());
  EXPECT_TRUE(Manager::IsChallengeLockedFromFail("easy01"));
  EXPECT_EQ(Reports(), "challenge_start challenge_end ");
}

TEST_F(ChallengeModeTest, ALockThatEndsWhileTheGameIsClosedLeavesTheLoss) {
  Open();
  StartRun();
  Press("Run", "Exit");
  // Giving up a run that waits counts as a loss and locks the challenge at once.
  Press("Resume", "GiveUp");
  EXPECT_TRUE(Manager::IsChallengeLockedFromFail("easy01"));
  CloseAndReopen(1800);
  Open();
  EXPECT_NEAR(Manager::GetChallengeLockTimeRemaining("easy01"), 1800, 5);
  // The lock runs on while the game is closed: 1800 and 1900 seconds make 3700, past the hour. The
  // loss itself stays on record, only without its lock.
  CloseAndReopen(1900);
  Open();
  EXPECT_TRUE(Manager::HasFailedChallenge("easy01"));
  EXPECT_FALSE(Manager::IsChallengeLockedFromFail("easy01"));
}

TEST_F(ChallengeModeTest, ANewTryThatHasNotBegunIsNotLostByTheOneBefore) {
  Open();
  StartRun();
  Press("Run", "Exit");
  Press("Resume", "GiveUp");
  // Outlasts the lock, so the next try starts from a loss that is recorded but no longer locked.
  CloseAndReopen(3700);
  Open();
  ASSERT_TRUE(Manager::HasFailedChallenge("easy01"));
  Press("Request", "Display");
  Press("Easy", "Play");
  ASSERT_TRUE(Manager::ModeEnabled());
  // The new run is loaded but Begin was never pressed. After the kill it must still wait for the
  // player, and the old loss must not lock it.
  KillAndReopen();
  Open();
  EXPECT_TRUE(Manager::IsChallengeActive());
  EXPECT_FALSE(Manager::IsChallengeLockedFromFail("easy01"));
}

TEST_F(ChallengeModeTest, AClockThatIsPutBackMakesNoWaitLonger) {
  Open();
  StartRun();
  Press("Run", "Exit");
  Press("Resume", "GiveUp");
  // Puts the saved loss nine hours into the future. Plain subtraction would make the hour's wait
  // ten hours; it may be no more than the full hour.
  engine::Clock::ShiftDeviceClock(engine::TimeSpan::FromHours(-9));
  CloseAndReopen();
  Open();
  EXPECT_NEAR(Manager::GetChallengeLockTimeRemaining("easy01"), 3600, 5);
  EXPECT_NEAR(Manager::TimeUntilNextChallengeRefresh().TotalSeconds(), ChallengeDataAccessor::GetChallengeResetTimer(),
              5);
}

TEST_F(ChallengeModeTest, TheListIsDrawnAnewOnceAfterALongAbsenceButForTheActiveOne) {
  Open();
  std::vector<std::string> redrawn;
  const auto watch = [&] {
    redrawn.clear();
    Manager::RefreshChallengeAction() += [&](const std::string& id) { redrawn.push_back(id); };
  };
  watch();
  StartRun("Medium");
  Press("Run", "Exit");
  const double interval = ChallengeDataAccessor::GetChallengeResetTimer();
  EXPECT_NEAR(Manager::TimeUntilNextChallengeRefresh().TotalSeconds(), interval, 10);
  // Two intervals and a half are missed, yet each free challenge is drawn once, not twice. The
  // medium one is absent because its run still waits.
  Leave(2.5 * interval);
  Play(1);
  EXPECT_THAT(redrawn, ElementsAre("easy01", "hard01"));
  // The countdown starts over at the return; counting on from the old schedule would leave half an
  // interval.
  EXPECT_NEAR(Manager::TimeUntilNextChallengeRefresh().TotalSeconds(), interval, 10);
}

TEST_F(ChallengeModeTest, ARunWhoseEndIsStillOnScreenMissesNoRedraw) {
  Open();
  const double interval = ChallengeDataAccessor::GetChallengeResetTimer();
  StartRun();
  Press("Run", "FillStars");
  // The redraw falls due while the win is still on screen. It has to wait, or the completed flag
  // would vanish under the player.
  Leave(interval);
  Play(1);
  ASSERT_TRUE(Manager::IsChallengeCompleted("easy01"));
  Press("Run", "Exit");
  // The overdue redraw happens on leaving, and a new draw begins without the completed flag.
  EXPECT_FALSE(Manager::IsChallengeCompleted("easy01"));

  StartRun("Medium");
  Press("Run", "EndEarly");
  Play(2);
  // The same with a loss, and with the game closed instead of left: the run and its loss are both
  // gone afterwards.
  CloseAndReopen(interval);
  Open();
  EXPECT_FALSE(Manager::IsChallengeActive() || Manager::HasFailedChallenge("medium01"));
}

TEST_F(ChallengeModeTest, AChallengeIsNotDrawnAnewOnTheWayThere) {
  Open();
  Press("Request", "Display");
  int redrawn = 0;
  Manager::RefreshChallengeAction() += [&](const std::string&) { ++redrawn; };
  Manager::SelectChallenge("easy01");
  // No frame is played between the load and the jump of the clock, so the redraw falls due while
  // the challenge is still loading.
  Manager::LoadChallenge();
  engine::Clock::Pass(ChallengeDataAccessor::GetChallengeResetTimer());
  Play(1);
  ASSERT_TRUE(Manager::ModeEnabled());
  EXPECT_EQ(redrawn, 0);
  Press("Run", "Exit");
  EXPECT_EQ(redrawn, 2) << "all but the run that waits";
}

TEST_F(ChallengeModeTest, ATableBeyondItsLimitsIsRefusedWithFileAndLine) {
  WriteAsset("data/challenges/Difficulties.asset", R"({
    $type: "DataAssetChallengeStageConfigurations",
    data: [
      ["easy01", 0.5, 600, -1, 5, "reward_hc", 10],
      ["medium01", 0.6, 600, 2, 6, "reward_sc", 15],
      ["hard01", 0.75, 600, 3, 8],
    ] })");
  Open();
  const std::vector<std::string> flaws = Zorv::Data::FindFlawsInTables();
  for (const char* flaw :
       {"line 4: breaks the rule that there are that many debuffs", "line 5: breaks the rule that a win pays no coins",
        "line 6: breaks the rule that a win pays something"}) {
    EXPECT_THAT(flaws, Contains(HasSubstr(flaw)));
  }
}

}  // namespace
}  // namespace Gameplay::Challenges
