/*
 * These tests run the game and check what its stars set off: the gains announced and saved, the
 * completion of a stage, and the rewards and gems that go with it. Each test starts the game, some
 * on a small scene written in place, and moves it on with steps or played seconds. CloseAndReopen
 * stands for the end of one run and leaves what was saved for the next Start. Where a test needs a
 * new stage, it raises the stage change itself.
 */
#include "engine/scene/scenes.h"
#include "engine/storage/preferences.h"
#include "game/economy/current_level_properties_accessor.h"
#include "game/economy/place/stage_manager.h"
#include "game/economy/place/stage_star_handling.h"
#include "game/economy/upgrades/upgrade_manager.h"
#include "game/economy/wallet/currency_wallet.h"
#include "game/stages/completion/stage_reward_manager.h"
#include "game/stages/parts/conditional_pre_stage_complete_visual.h"
#include "game/stages/parts/goal_complete_gem_reward_handler.h"
#include "testing/game_fixture.h"

namespace Gameplay::Stages {
namespace {

using Economy::UpgradeManager;
using testing::ElementsAre;
using testing::IsEmpty;
using Stage = Economy::CurrentLevelPropertiesAccessor;

class StageStarsTest : public GameFixture {
 protected:
  // Reads the object's own switch, whatever its parents are set to. The name must be in the active
  // scene, since the result of Find is used unchecked.
  static bool IsOn(std::string_view name) { return engine::Scenes::Active().Find(name)->IsActiveSelf(); }
};

TEST_F(StageStarsTest, AGeneratorAndItsLevelRewardsAreStarsThatOutlastTheRunButNotTheStage) {
  Start();
  std::vector<int> gains;
  StageStarHandling::OnStarsGained() += [&](int gain) { gains.push_back(gain); };
  UpgradeManager::AddProductLevels(0, 1);
  // Reaching the second threshold passes the first as well, so this one call brings the
  // generator's own star and two level rewards, announced together as 3.
  UpgradeManager::AddProductLevels(1, Stage::GetLevelRewardThreshold(1, 1));
  EXPECT_THAT(gains, ElementsAre(3)) << "The first generator is there from the start.";

  CloseAndReopen();
  // The star of generator 0 is saved though it was never announced: 1 + 3 gives the four names
  // here.
  EXPECT_EQ(engine::Preferences::GetString("CollectedStars"),
            R"(["productUnlock_0","productUnlock_1","productUpgrade_1_0","productUpgrade_1_1"])");
  Start();
  EXPECT_EQ(StageStarHandling::CurrentStars(), 4);
  gains.clear();
  // Listeners end with the run. Were the first one still there, the next gain would be noted
  // twice.
  StageStarHandling::OnStarsGained() += [&](int gain) { gains.push_back(gain); };
  // Generator 0 already has its own star, so only its first level reward is new.
  UpgradeManager::AddProductLevels(0, Stage::GetLevelRewardThreshold(0, 0));
  EXPECT_THAT(gains, ElementsAre(1)) << "Those of the earlier run are known.";
  EXPECT_EQ(StageStarHandling::GetCollectedStarsForChallenge("easy01"), 0);
  StageManager::OnStageChanged().Raise();
  // The count starts again at once, without a restart.
  EXPECT_EQ(StageStarHandling::CurrentStars(), 0);

  UpgradeManager::AddProductLevels(0, Stage::GetLevelRewardThreshold(0, 0));
  // The list was not cleared, so the first 1 is from the stage before and the second from this
  // one. The same level reward counts again because the stage change dropped the collected names.
  EXPECT_THAT(gains, ElementsAre(1, 1)) << "The next stage has stars of its own.";
}

TEST_F(StageStarsTest, CompletionWaitsForEachVisualWhoseConditionHoldsAndShowsItOnce) {
  constexpr const char* kScene = R"([{
    name: "Listener",
    StageCompleteListener: {
      conditionalPreCompleteVisuals: ["Never", "Once"],
      onStageComplete: { target: "Screen", call: "Object.SetActive", value: true } },
    children: [
      { name: "Never", ConditionalPreStageCompleteVisual: { conditionId: "CosmeticsEnabled", visualObject: "Hat", displayOnceSaveVariant: "hat" } },
      { name: "Once", ConditionalPreStageCompleteVisual: { conditionId: "Always", visualObject: "Card", displayOnceSaveVariant: "card" } },
      { name: "Hat", active: false }, { name: "Card", active: false }, { name: "Screen", active: false }] }])";
  // Always is the negation of a condition that doesn't hold here, so of the two visuals one is
  // passed over and the other is shown.
  WriteAsset("conditions/always.asset",
             R"({ $type: "ConditionsData", conditions: [["Always", "ALL", { not: "CosmeticsEnabled" }]] })");
  Start(kScene);
  Step();
  // Having every star is what completes the stage.
  StageStarHandling::DebugGetMaxStars();
  Play(1);
  EXPECT_FALSE(IsOn("Hat"));
  EXPECT_TRUE(IsOn("Card"));
  // The completion event is held back for as long as Card is up.
  EXPECT_FALSE(IsOn("Screen"));
  // The second visual in scene order is Once, the one on show. Hiding it lets the completion go
  // on.
  engine::Scenes::All<ConditionalPreStageCompleteVisual>().at(1)->Hide();
  Step();
  EXPECT_TRUE(IsOn("Screen"));

  CloseAndReopen();
  Start(kScene);
  // The stage is still complete from the save, and Card has been shown under its saved name, so
  // nothing is left to wait for.
  Step(2);
  EXPECT_FALSE(IsOn("Card"));
  EXPECT_TRUE(IsOn("Screen")) << "the stage opened complete";
}

TEST_F(StageStarsTest, CompletionTearsNoShowAwayNorTheOneThatFollowsIt) {
  Start(R"([
    { name: "Listener", StageCompleteListener: { onStageComplete: { target: "Screen", call: "Object.SetActive", value: true } } },
    { name: "Screen", active: false }, { name: "Pack", SilencesMine: {} }, { name: "Thanks", active: false, UndisturbedShow: {} }])");
  Step();
  const auto set = [](const char* name, bool on) { engine::Scenes::Active().Find(name)->SetActive(on); };
  // The stage completes while Pack is still on, so completion has to wait from the beginning.
  StageStarHandling::DebugGetMaxStars();
  Play(1);
  set("Pack", false);
  // For two steps neither show is on. If completion used that gap, Screen would be on by the check
  // below, as nothing turns it off again.
  Step(2);
  set("Thanks", true);
  Play(1);
  EXPECT_FALSE(IsOn("Screen"));
  set("Thanks", false);
  // With no show following this time, the wait runs out and completion comes.
  Play(1);
  EXPECT_TRUE(IsOn("Screen"));
}

TEST_F(StageStarsTest, PriorRewardsBeginAtTheFirstStageAlsoInALaterRun) {
  Start();
  CloseAndReopen();
  Start();
  StageRewardManager& manager = StageRewardManager::Instance();
  // No stage has been claimed yet, so the value lies one below the first stage, 0.
  EXPECT_EQ(manager.LatestClaimedStage(), -1);
  std::vector<Castle::CastleReward> rewards;
  // Nothing comes before stage 0. From stage 1 on, the unclaimed rewards of stage 0 are owed.
  EXPECT_FALSE(manager.GetAnyPriorRewards(0, rewards));
  ASSERT_TRUE(manager.GetAnyPriorRewards(1, rewards));
  for (const auto& reward : rewards) EXPECT_NE(reward.RewardType(), Castle::CastleRewardType::reward_hc);

  manager.RegisterRewardsClaimed(4);
  // A lower stage must not take the mark back. If it fell from 4 to 2, stages 3 and 4 would count
  // as unclaimed when stage 5 asks.
  manager.RegisterRewardsClaimed(2);
  EXPECT_FALSE(manager.GetAnyPriorRewards(5, rewards));
}

TEST_F(StageStarsTest, GoalGemsAreCappedInEachStage) {
  Start(R"([{ name: "Gems", GoalCompleteGemRewardHandler: { capPerLevel: 3 } }])");
  Step();
  const auto& gems = Economy::CurrencyWallet::Gems();
  const double before = gems.CurrentAmount();
  auto& handler = *engine::Scenes::All<GoalCompleteGemRewardHandler>().at(0);
  // Four calls against a cap of 3 add three gems in all.
  for (int goal = 0; goal < 4; ++goal) handler.AwardGems();
  EXPECT_EQ(gems.CurrentAmount(), before + 3);
  StageManager::OnStageChanged().Raise();
  // The same handler lives on through the stage change, so its allowance has to be renewed in
  // place.
  EXPECT_TRUE(handler.GemAvailable());
}

TEST_F(StageStarsTest, TheSecondMineShowsTheLastOfTheObjectsThatTakeTurns) {
  // Written before Start, so that the scene comes up in that stage already.
  engine::Preferences::SetString("Current Stage", "10");
  Start(
      R"([{ name: "Turns", ToggleObjectsForMine: { objects: ["A", "B", "C"] }, children: [{ name: "A" }, { name: "B" }, { name: "C" }] }])");
  Step();
  EXPECT_THAT((std::vector{IsOn("A"), IsOn("B"), IsOn("C")}), ElementsAre(false, false, true));
}

}  // namespace
}  // namespace Gameplay::Stages
