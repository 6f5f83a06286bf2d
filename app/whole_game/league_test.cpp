// The league in the mine: met by the hand, fed by the stage's stars, and paid when the player is back.
#include "app/whole_game/playing_fixture_test.h"
#include "engine/input/input_feed.h"
#include "engine/scene/scenes.h"
#include "game/challenges/mode/challenge_manager.h"
#include "game/economy/current_level_properties_accessor.h"
#include "game/economy/place/stage_star_handling.h"
#include "game/economy/upgrades/upgrade_manager.h"
#include "game/sats/wallet/vuz_manager.h"
#include "game/social/league/social_leaderboard_manager.h"
#include "game/ui/hud/dialog_turns.h"
#include "game/ui/hud/doors.h"
#include "game/ui/tutorial/pointing_hand.h"

namespace app {
namespace {

using Game::Social::SocialLeaderboardStatus;
using Gameplay::Tutorial::PointingHand;
using Gameplay::Tutorial::TutorialManager;
using League = Game::Social::SocialLeaderboardManager;

// Follows a player through a week of the league: joining behind the star bar, gaining stars, and
// collecting the prize after seven days away. Stars come from real product levels where counting
// is tested, and from a raised event where only the result matters. Join leaves all dialogs
// closed, and ComeBackForTheResult ends with the result open, so a test can go on from either.
class LeagueInTheMineTest : public PlayingFixture {
 protected:
  // Somebody whom nothing else asks anything.
  LeagueInTheMineTest() { engine::Preferences::SetString("ReviewCompleted", "true"); }

  // Opening the league is what joins it. The two presses of Back close the league and then the
  // stage's progress beneath it.
  static void Join() {
    Tap("OpenStageProgress");
    Tap("OpenLeague");
    Play(1);
    PressBack();
    PressBack();
  }
  // It waits behind the league's own door until its turn comes.
  static void ComeBackForTheResult() {
    Leave(7 * 86400.0);
    Play(3);
    PressBack();
    Tap("OpenStageProgress");
    Tap("OpenLeague");
    Play(1);
  }
};

TEST_F(LeagueInTheMineTest, TheHandLeadsBehindTheStarBar) {
  services::RemoteConfigTable::Set("leaderboard_unlock_stage", "0");
  Enter();
  SkipTutorial();
  // Puts the tutorial back to this one step after the others were skipped, so the hand has only
  // the league to show.
  TutorialManager::Instance()->ForceTutorialStepBackwards("JoinLeague", "");
  for (int glances = 0; League::CurrentState() != SocialLeaderboardStatus::Joined; ++glances) {
    // Keeps a hand that leads nowhere from looping for good.
    ASSERT_LT(glances, 200);
    const auto* hand = engine::Scenes::Get<PointingHand>();
    // Between two steps there may be no hand, or one without a spot; the loop then just lets time
    // pass.
    if (hand && hand->Spot()) {
      Photograph("league_lesson_" + std::to_string(glances));
      engine::InputFeed::Tap(*hand->Spot());
    }
    Step(10, 0.05);
  }
  EXPECT_TRUE(TutorialManager::Instance()->IsStepComplete("JoinLeague"));
}

TEST_F(LeagueInTheMineTest, EachStarOfTheStageCountsOnceAlsoAfterAKill) {
  using Stage = Gameplay::Economy::CurrentLevelPropertiesAccessor;
  using Gameplay::Economy::UpgradeManager;
  EnterAt(6);
  Join();
  // Adds one level less than the threshold, as a product is expected to have its first level
  // already. The score has to be 2 afterwards.
  UpgradeManager::AddProductLevels(0, Stage::GetLevelRewardThreshold(0, 1) - 1);
  EXPECT_EQ(League::CurrentScore(), 2);
  // Sixteen seconds is also the most that the kills test allows a kill to lose, so the score
  // should be saved by now.
  Play(16);
  KillAndReturn();
  EXPECT_EQ(League::CurrentScore(), 2);
  // One more star after the restart shows that counting goes on from 2, neither starting over nor
  // adding the old stars again.
  UpgradeManager::AddProductLevels(1, 1);
  EXPECT_EQ(League::CurrentScore(), 3);
}

TEST_F(LeagueInTheMineTest, AChallengesStarsCountOnceAndThoseOfTheMineAreNotNewAfterIt) {
  using Gameplay::Challenges::ChallengeManager;
  using Gameplay::Economy::UpgradeManager;
  // One level inside the challenge and one in the mine after it. The second would show if the
  // mine's old stars were taken for new ones on the way back.
  const auto playARun = [] {
    ChallengeManager::SelectChallenge("easy01");
    ChallengeManager::LoadChallenge();
    Play(4);
    ChallengeManager::RequestGameplayStart();
    UpgradeManager::AddProductLevels(0, 1);
    ChallengeManager::ExitChallengeMode();
    Play(4);
    UpgradeManager::AddProductLevels(0, 1);
  };
  EnterAt(6);
  Join();
  for (int product = 1; product < 4; ++product) UpgradeManager::AddProductLevels(product, 1);
  EXPECT_EQ(League::CurrentScore(), 3);
  playARun();
  EXPECT_EQ(League::CurrentScore(), 4);
  // The same run again adds nothing: 3 from the mine and 1 from the first run remain 4.
  playARun();
  EXPECT_EQ(League::CurrentScore(), 4);
}

TEST_F(LeagueInTheMineTest, TheResultOpensAheadOfTheDaysRewardsAndTheStarBarTellsOfItBefore) {
  EnterAt(6);
  Join();
  Leave(7 * 86400.0);
  // Stands in the queue as a day's reward would, and fails the test if its turn comes before the
  // league's result.
  Game::UI::DialogTurns::Ask([] { ADD_FAILURE() << "Such a reward comes each day."; }, Game::UI::Weight::Reward);
  Play(3);
  PressBack();
  EXPECT_TRUE(engine::Scenes::ByName("UI_Mine").Find("StarsDot")->IsActiveInHierarchy());
  Photograph("league_result_waits");
  SitOutTheQuietMinute();
  EXPECT_TRUE(CanTap("CollectPrize"));
}

TEST_F(LeagueInTheMineTest, TheTableOfALeagueThatEndsMakesWayForTheResult) {
  EnterAt(6);
  Tap("OpenStageProgress");
  Tap("OpenLeague");
  // The table is left open while its week runs out, so the result has to take its place without a
  // new visit to the star bar.
  Leave(7 * 86400.0);
  Play(3);
  PressBack();
  Play(1);
  EXPECT_TRUE(CanTap("CollectPrize"));
}

TEST_F(LeagueInTheMineTest, TheWinnerOfAWeekIsPaidInSats) {
  EnterAt(6);
  Join();
  // Raised directly, this gives the league a winning score without any levels being bought.
  Gameplay::Stages::StageStarHandling::OnStarsGained().Raise(5000);
  ComeBackForTheResult();
  const int sats = Game::Vuz::VuzManager::Satoshis();
  Tap("CollectPrize");
  EXPECT_EQ(Game::Vuz::VuzManager::Satoshis(), sats + 10);
  // Once paid, the player is no longer Joined, and nothing of the league waits behind the star
  // bar.
  EXPECT_EQ(League::CurrentState(), SocialLeaderboardStatus::Active);
  EXPECT_EQ(Game::UI::Doors::Waiting(Game::UI::Door::Stars, "League"), 0);
}

TEST_F(LeagueInTheMineTest, AnOpenResultTurnsItsSatsIntoGemsWhenTheyAreSwitchedOff) {
  EnterAt(6);
  Join();
  Gameplay::Stages::StageStarHandling::OnStarsGained().Raise(5000);
  ComeBackForTheResult();
  EXPECT_EQ(TextOf("Prize/Reward/Amount"), "10");
  services::RemoteConfigTable::Set("sats_system_enabled", "false");
  // The prize is already on show when the switch changes; coming back must turn its 10 sats into
  // 70 gems on the open page.
  Leave(120);
  Play(1);
  EXPECT_EQ(TextOf("Prize/Reward/Amount"), "70");
}

}  // namespace
}  // namespace app
