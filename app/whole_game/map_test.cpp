// The way over the map, from a finished stage to the next one, in the real scenes.
#include "app/keen/keen_player.h"
#include "app/whole_game/playing_fixture_test.h"
#include "engine/scene/object.h"
#include "engine/storage/preferences.h"
#include "engine/ui/tap_point.h"
#include "game/economy/current_level_properties_accessor.h"
#include "game/economy/global_buff_manager.h"
#include "game/economy/place/stage_manager.h"
#include "game/rewards/effects/reward_bursts.h"
#include "game/save/save_manager.h"
#include "game/save/states/save_state_manager.h"
#include "game/stages/map/map_animations.h"
#include "game/stages/map/mine_progression_map_manager.h"
#include "game/stages/player/player_level_manager.h"

namespace app {
namespace {

using namespace Gameplay::Stages;
using Gameplay::Castle::CastleRewardCustomBurstVisual;
using Gameplay::Castle::CastleRewardType;
using Gameplay::Economy::CurrentLevelPropertiesAccessor;
using testing::Contains;
using testing::ElementsAre;
using Map = MineProgressionMapManager;

// The first experience brings the only level, and that brings its gems.
constexpr double kGemsForLevel = 1000;

// The reward data is written anew so that the gems due can be worked out exactly. EnterAt notes
// where a test begins, and ExpectEachRewardOnce adds up from there, so a test has to enter through
// this class's own EnterAt before it asks for the sum.
class MapTest : public PlayingFixture {
 protected:
  MapTest() {
    // The 1000 here has to equal kGemsForLevel, which the expected sum adds as a constant.
    WriteAsset("data/stages/PlayerLevels.asset",
               R"({ $type: "DataAssetPlayerLevelMilestones", data: [[0, 0], [1, 1, "reward_hc", 1000]] })");
    // The keen player spends its keys, and no building's gift is to be counted.
    WriteAsset(
        "data/rewards/CastleOrder.asset",
        R"({ $type: "DataAssetCastleConstructionOrder", data: [["castle_tailor", 1, "GatedContent", "Cosmetics"]] })");
  }

  // Hides the fixture's method of the same name. The gems are counted only after entering, so that
  // whatever the purse holds by then stays out of the sum.
  void EnterAt(int stage) {
    PlayingFixture::EnterAt(stage);
    firstStage = stage;
    gemsAtFirst = Gems();
  }

  // Goes to the map by loading its scene, without the floor's button, and gives it 3.5 seconds
  // before anybody looks.
  static void OpenMap() {
    StageManager::LoadCastle();
    Play(3.5);
  }

  // Lets the keen player do whatever the map still asks for, until the map is gone, so waiting
  // rewards get taken on the way.
  static void GoOnToTheFloor() {
    Keen::PlayUntil([] { return !Map::Instance(); }, 60);
    Play(1);
  }

  // The commit comes first, so that the kill leaves exactly this moment on disk. If it fails,
  // ASSERT leaves only this helper, without the kill, and the calling test runs on.
  void CommitAndKill() {
    ASSERT_TRUE(Zorv::Save::SaveManager::CommitNow());
    KillAndReturn();
  }

  // Adds up what the stages from the first one to the one before the current would bring, and asks
  // for equality, so a reward that is missing fails as much as one granted twice. The level's gems
  // are always added, so the level must have been taken before.
  void ExpectEachRewardOnce() const {
    std::map<CastleRewardType, double> due;
    for (int stage = firstStage; stage < StageManager::RawCurrentStage(); ++stage) {
      // Stages are counted through all mines, ten to a mine: stage 8 is tier 8 of mine 0, and
      // stage 10 is tier 0 of mine 1.
      for (const auto& reward : CurrentLevelPropertiesAccessor::GetStageRewardData(stage / 10, stage % 10))
        due[reward.RewardType()] += reward.RewardMagnitude();
    }
    EXPECT_EQ(Gems(), gemsAtFirst + due[CastleRewardType::reward_hc] + kGemsForLevel);
    EXPECT_EQ(PlayerLevelManager::Instance().CurrentXp(), due[CastleRewardType::reward_xp]);
  }

  static double Profit() { return Gameplay::Economy::GlobalBuffManager::GetBuff("buffAllProfit", false); }

  // Needs an open map. It reads the object's own switch only, so a part also counts as on while
  // something above it is switched off.
  static bool IsOn(const std::string& path) {
    return Map::Instance()->Owner().Root().FindChild("View/Window/Mine/" + path)->IsActiveSelf();
  }

  int firstStage = 0;
  double gemsAtFirst = 0;
};

TEST_F(MapTest, TheGemsWaitForTheLevelUpAndTheCageRidesDown) {
  EnterAt(0);
  Photograph("map_button");
  FinishStage();
  Photograph("map_rewards");
  Tap("TakeRewards");
  EXPECT_EQ(Gems(), gemsAtFirst);
  Tap("TakeLevel");
  Play(2);
  ExpectEachRewardOnce();
  EXPECT_TRUE(IsOn("Tier1/Done"));
  EXPECT_FALSE(IsOn("Tier2/Gallery"));
  Photograph("map_collected");

  Tap("Descend");
  Photograph("map_descent");
  Play(2);
  EXPECT_TRUE(IsOn("Tier2/Gallery") && IsOn("Shafts/Shaft1"));
  EXPECT_FALSE(CanTap("Descend"));
  Photograph("map_arrived");

  Tap("Tier1");
  EXPECT_THAT(Look().texts, Contains("You have finished this stage."));
  Photograph("map_preview");
  Tap("TierRewards/Panel/Close");
  // The long wait gives the last check its meaning: if time on the map counted as work in the new
  // stage, there would be earnings to collect.
  Play(200);
  Tap("EnterStage");
  Play(2);
  EXPECT_THAT(Look().texts, Contains("Stage 2"));
  EXPECT_FALSE(CanTap("CollectEarnings")) << "Nobody has worked in the new stage yet.";
}

TEST_F(MapTest, APackFliesToThePortraitBehindWhichPacksWait) {
  EnterAt(1);
  FinishStage();
  int arrivals = 0;
  // Has to be connected before the rewards are taken, as the flight begins with that. The picture
  // catches it after 0.4 seconds, and the count is read after 2, when exactly one arrival must
  // have been told.
  engine::FindTapTarget("SmallPackBurst").Require<CastleRewardCustomBurstVisual>().onComplete += [&] { ++arrivals; };
  Tap("TakeRewards");
  Tap("TakeLevel");
  Play(0.4);
  Photograph("map_pack");
  Play(1.6);
  EXPECT_EQ(arrivals, 1);
}

TEST_F(MapTest, TheLastStageBringsTheMinesBuffAndTheNextMine) {
  EnterAt(9);
  const double profitBefore = Profit();
  FinishStage();
  Tap("TakeRewards");
  Tap("TakeLevel");
  Play(2);
  Photograph("map_bottom");
  Tap("CompleteMine");
  Photograph("map_mine_complete");
  Tap("OpenNextMine");
  EXPECT_GT(Profit(), profitBefore);
  Play(5);
  EXPECT_THAT(Look().texts, Contains("Mine 2"));
  EXPECT_THAT(Look().texts, Contains(CurrentLevelPropertiesAccessor::GetMineName(1)));
  EXPECT_FALSE(IsOn("Tier1/Done") || IsOn("Tier2/Gallery") || IsOn("Shafts/Shaft1"));
  Photograph("map_new_mine");

  // A copy, taken while the new mine is fresh, to be compared with what the map holds after the
  // game was killed and opened again.
  const MineMapData look = *Map::TryGetMapData();
  Tap("EnterStage");
  Play(2);
  EXPECT_THAT(Look().texts, Contains(testing::StartsWith("First up: "))) << "No ore is new any more.";
  CommitAndKill();
  OpenMap();
  EXPECT_EQ(*Map::TryGetMapData(), look);
}

TEST_F(MapTest, AVisitInTheMiddleOfAStageGrantsNothingAndKeepsThePurse) {
  EnterAt(4);
  // An uneven amount that neither the visit nor the way back may change. It is set before the map
  // opens and compared once the floor is back.
  Wallet(CurrencyType::SoftCurrency).SetCurrency(12345);
  Tap("OpenMap");
  Play(2);
  EXPECT_EQ(Map::Instance()->CurrentState(), MineMapState::Default);
  // Tiers are named from one but stages counted from zero, so stage 4 stands at Tier5.
  EXPECT_THAT(Look().tappable, Contains("Tier5"));
  GoOnToTheFloor();
  EXPECT_EQ(Gems(), gemsAtFirst);
  EXPECT_EQ(Coins(), 12345);
}

TEST_F(MapTest, StagesThatNeverReachedTheMapAreRevealedInOrderAcrossMines) {
  EnterAt(8);
  for (int missed = 0; missed < 2; ++missed) {
    // Completes the stage without leaving the level, so the map never opens, and the kill drops
    // whatever was only in memory. Two rounds lead from stage 8 to stage 10.
    StageManager::ApplyStageComplete();
    CommitAndKill();
  }
  EXPECT_NO_THROW(engine::FindTapTarget("OpenMap/CastleDot"));

  std::vector<int> revealed;
  // Connected before the last stage is finished, since that opens the map and the reveals begin.
  Map::OnRevealRewards() += [&](int tier, const Map::Rewards&) { revealed.push_back(tier); };
  FinishStage();
  GoOnToTheFloor();
  // Stages 8, 9 and 10 in the order they were finished. The last one is the first tier of the
  // second mine, hence the 0.
  EXPECT_THAT(revealed, ElementsAre(8, 9, 0));
  ExpectEachRewardOnce();
}

TEST_F(MapTest, WhatWasCollectedDoesntWaitForALevelOnceTheGameWasClosed) {
  EnterAt(9);
  FinishStage();
  Tap("TakeRewards");
  Play(2);
  CommitAndKill();
  // The two bounds tell the purses apart: more than at first means that the stage's gems were paid
  // out, and less than 1000 more means that the level's gems were not.
  EXPECT_GT(Gems(), gemsAtFirst);
  EXPECT_LT(Gems(), gemsAtFirst + kGemsForLevel);
  EXPECT_NO_THROW(engine::FindTapTarget("OpenMap/CastleDot")) << "The mine's treasure waits.";
}

TEST_F(MapTest, AResetGameHasItsFirstStagesRewardsToWinAgain) {
  EnterAt(4);
  ASSERT_TRUE(Zorv::Save::SaveStateManager::ResetSaveState());
  Play(8);
  ASSERT_EQ(StageManager::RawCurrentStage(), 0);
  // Stage 0 was already behind the player before the reset. If the record of claimed rewards had
  // outlived it, finishing the stage again would leave nothing to claim.
  StageManager::ApplyStageComplete();
  EXPECT_TRUE(Map::HasUnclaimedRewards());
}

TEST_F(MapTest, HastyTapsSkipEverythingAndGrantTheSame) {
  EnterAt(0);
  // The two calls replace FinishStage, so that the test sets the time itself and the tap on the
  // veil comes 1.4 seconds after leaving.
  StageManager::ApplyStageComplete();
  StageManager::LeaveLevel();
  Play(1.4);
  app::Play(ParseScript("0 tap Veil"));
  Tap("TakeLevel");
  Play(1);
  ExpectEachRewardOnce();

  std::vector<int> unlocked;
  MineProgressAnimationHandler::OnCueLevelUnlock() += [&](int tier) { unlocked.push_back(tier); };
  // Both skips come within 0.2 seconds of the descent.
  app::Play(ParseScript("0 tap Descend\n0.1 tap Skip\n0.2 tap Skip"), 0.5);
  EXPECT_TRUE(CanTap("EnterStage"));
  EXPECT_TRUE(IsOn("Tier2/Gallery") && IsOn("Shafts/Shaft1"));
  // The cue must come just once in spite of the skips. Three more seconds let a late second one
  // show itself.
  Play(3);
  EXPECT_THAT(unlocked, ElementsAre(1));
}

TEST_F(MapTest, TheBackKeyClosesOneThingAtATimeAndThenLeaves) {
  EnterAt(0);
  FinishStage();
  // Takes the place of the tap on TakeRewards: closing the reveal with the back key must still
  // grant everything, as the sum below shows.
  PressBack();
  Tap("TakeLevel");
  Play(2);
  ExpectEachRewardOnce();
  Tap("Tier1");
  PressBack();
  ASSERT_TRUE(CanTap("Descend"));
  // The preview closed alone the last time, as Descend could still be tapped. With nothing left
  // open, the same key now leaves the map.
  PressBack();
  Play(1);
  ASSERT_FALSE(Map::Instance());

  OpenMap();
  // Leaving without the ride counts as having gone down: the next visit offers the stage itself,
  // with its gallery open.
  EXPECT_TRUE(CanTap("EnterStage") && IsOn("Tier2/Gallery"));
  PressBack();
  EXPECT_FALSE(Map::Instance());
}

TEST_F(MapTest, WhoeverLeavesByAnotherWayHasGoneDownToo) {
  EnterAt(0);
  FinishStage();
  Tap("TakeRewards");
  Tap("TakeLevel");
  Play(2);
  ASSERT_TRUE(CanTap("Descend")) << Look().ToString();
  StageManager::LoadCurrentStage();  // As after a challenge.
  Play(2);
  OpenMap();
  EXPECT_TRUE(CanTap("EnterStage") && IsOn("Tier1/Done") && IsOn("Tier2/Gallery")) << Look().ToString();
}

TEST_F(MapTest, AFinishedMineWaitsWithItsTicksForItsTreasureToBeTaken) {
  EnterAt(9);
  FinishStage();
  Tap("TakeRewards");
  Tap("TakeLevel");
  Play(2);
  StageManager::LoadCurrentStage();
  Play(2);
  StageManager::LoadCastle();
  Play(3.5);
  // The current stage already belongs to the second mine, yet the map must go on showing the first
  // one with its ticks, as CompleteMine was never tapped.
  EXPECT_TRUE(IsOn("Tier1/Done") && IsOn("Tier5/Done") && IsOn("Shafts/Shaft1"));
}

TEST_F(MapTest, HammeringTheBackKeyLeadsIntoTheNextMineWithEverythingGranted) {
  EnterAt(9);
  const double profitBefore = Profit();
  StageManager::ApplyStageComplete();
  StageManager::LeaveLevel();
  Play(0.6);
  // Four seconds in all: less than the ride through the new mine alone would take.
  for (int press = 0; press < 40 && Map::Instance(); ++press) app::Play(ParseScript("0 back"), 0.1);
  ASSERT_FALSE(Map::Instance());
  Play(2);
  SkipTutorial();
  // Looks once a second, for 150 seconds at most, until the floor offers the level.
  for (int second = 0; second < 150 && !CanTap("TakeLevel"); ++second) Play(1);
  Tap("TakeLevel");  // It was closed on the map, so the floor offers it again.
  ExpectEachRewardOnce();
  EXPECT_GT(Profit(), profitBefore);
  EXPECT_EQ(Map::TryGetMapData()->MapName(), CurrentLevelPropertiesAccessor::GetMineName(1));
}

TEST_F(MapTest, SkippingTheNewMinesRideEndsAsWatchingItDoes) {
  EnterAt(9);
  FinishStage();
  for (const char* button : {"TakeRewards", "TakeLevel", "CompleteMine", "OpenNextMine"}) {
    Play(1);
    Tap(button);
  }
  Play(0.3);
  app::Play(ParseScript("0 tap Skip\n0.1 tap Skip"), 0.5);
  EXPECT_TRUE(CanTap("EnterStage") && CanTap("Tier1"));
  EXPECT_FALSE(IsOn("Tier1/Done") || IsOn("Shafts/Shaft1"));
}

struct Moment {
  const char* name;
  int stage;
  std::vector<const char*> taps;  // From the reveal on.
};

class MapKillTest : public MapTest, public testing::WithParamInterface<Moment> {};

// Kills the game at one moment on the map and expects the same sum whichever moment it was. What
// was still open may be made up for on the floor or on the next visit to the map.
TEST_P(MapKillTest, LeavesEachRewardOnceAndAWayOn) {
  EnterAt(GetParam().stage);
  FinishStage();
  for (const char* button : GetParam().taps) {
    // The pause comes before each tap and none follows the last, so the kill hits what that last
    // tap has just begun.
    Play(2);
    Tap(button);
  }
  CommitAndKill();
  EXPECT_EQ(StageManager::RawCurrentStage(), GetParam().stage + 1);
  SkipTutorial();
  Play(3);
  // The level may have been taken before the kill or may be offered again on the floor. Both are
  // right, as long as the sum holds.
  if (CanTap("TakeLevel")) Tap("TakeLevel");
  Play(2);

  OpenMap();
  GoOnToTheFloor();
  ExpectEachRewardOnce();
  EXPECT_EQ(Map::TryGetMapData()->MapName(), CurrentLevelPropertiesAccessor::GetMineName(StageManager::CurrentMine()));
}

INSTANTIATE_TEST_SUITE_P(
    Moments, MapKillTest,
    testing::Values(Moment{"OnTheReveal", 3, {}}, Moment{"OnTheLevelUp", 3, {"TakeRewards"}},
                    Moment{"WhileTheLevelIsCheered", 3, {"TakeRewards", "TakeLevel"}},
                    Moment{"InTheCage", 0, {"TakeRewards", "TakeLevel", "Descend"}}, Moment{"OnTheLastReveal", 9, {}},
                    Moment{"OnTheMinesBuff", 9, {"TakeRewards", "TakeLevel", "CompleteMine"}},
                    Moment{"InTheNewMine", 9, {"TakeRewards", "TakeLevel", "CompleteMine", "OpenNextMine"}}),
    [](const auto& moment) { return moment.param.name; });

}  // namespace
}  // namespace app
