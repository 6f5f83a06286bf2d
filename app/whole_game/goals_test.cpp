// The goal bar in the real scenes: it leads, points, pays, and outlasts restarts and stages.
#include "app/keen/keen_player.h"
#include "app/whole_game/playing_fixture_test.h"
#include "engine/scene/scenes.h"
#include "engine/storage/preferences.h"
#include "engine/ui/label.h"
#include "game/castle/gated_content/gated_content_manager.h"
#include "game/cosmetics/packs/cosmetic_pack_handler.h"
#include "game/cosmetics/wardrobe/cosmetic_manager.h"
#include "game/economy/current_level_properties_accessor.h"
#include "game/economy/place/stage_manager.h"
#include "game/economy/place/stage_star_handling.h"
#include "game/economy/upgrades/unlock_manager.h"
#include "game/economy/upgrades/upgrade_manager.h"
#include "game/floor/panels/global_unlock_display.h"
#include "game/framework/text/currency_helper.h"
#include "game/goals/base_goal_handler.h"
#include "game/goals/goal_reward_manager.h"
#include "game/goals/goal_system.h"
#include "game/localisation/localization_language_manager.h"
#include "game/save/save_manager.h"

namespace app {
namespace {

using namespace Gameplay::Economy;
using Gameplay::Goals::GoalRewardManager;
using Gameplay::Goals::GoalSystem;
using Gameplay::Goals::GoalType;
using Gameplay::Stages::StageManager;
using Gameplay::Stages::StageStarHandling;
using testing::Contains;
using testing::HasSubstr;
using Stage = CurrentLevelPropertiesAccessor;

// On the second stage, where goals begin. The first two pay three gems each, the others coins.
class GoalsTest : public PlayingFixture {
 protected:
  // Drives the goal bar through taps, purchases, restarts and changes of stage, and compares its
  // labels with GoalSystem and the wallet. EnterWith writes the goals and their rewards as assets
  // and sets the second stage before it starts the game, since the game must find them there.
  // Tests then move a goal on by tapping, or at once through the managers that unlock, upgrade or
  // count. Those about a closed game change what was saved or what is asked for, and then boot
  // again.
  void EnterWith(const std::string& sequence) {
    WriteAsset("data/goals/GoalSequence.asset",
               R"({ $type: "DataAssetGoalSequence", data: [)" + sequence + ", true] }");
    WriteAsset("data/goals/GoalRewards.asset", R"({ $type: "DataAssetGoalRewardSelectionOption", data: [
      ["reward_sc", 600, 600], ["reward_hc", 3, 3, true, 1]] })");
    WriteAsset("data/goals/GoalRewardSequence.asset",
               R"({ $type: "DataAssetGoalRewardSequence", data: [true, ["reward_hc", "reward_sc"]] })");
    engine::Preferences::SetString("Current Stage", "1");
    Enter();
    SkipTutorial();
  }
  void SaveAndReturn() {
    // A failed commit ends this method before the kill, so no test goes on from a restart that
    // lost its progress unnoticed.
    ASSERT_TRUE(Zorv::Save::SaveManager::CommitNow());
    KillAndReturn();
  }
  // Searched for at each call, because a restart or a new stage brings a new bar and a kept
  // reference would point to the old one.
  static engine::Object& Bar() { return *engine::Scenes::Active().Find("GoalBar"); }
  static std::string TextOf(const char* name) { return Bar().FindBelow(name)->Require<engine::Label>().Text(); }
  // Two done of five asked for gives "2/5", as the caption shows it.
  static std::string OfRequired(int done) {
    return std::to_string(done) + "/" + std::to_string(GoalSystem::RequiredAmount());
  }
};

TEST_F(GoalsTest, TheBarNamesPointsCountsAndPaysAndTheNextGoalFollows) {
  EnterWith(R"(["Upgrade", "Unlock", "ServeCustomers"])");
  const double gems = Gems();
  // Coins to pay for the level bought below.
  Wallet(CurrencyType::SoftCurrency).AddCurrency(5000);
  EXPECT_EQ(TextOf("GoalText"), "Upgrade " + Stage::GetProductName(0));
  EXPECT_EQ(TextOf("PrizeAmount"), "+3");
  Tap("GoalBar");
  Play(1);
  Tap("GoalBar");  // It leads to the panel, and never closes it.
  Tap("BuyLevel");
  Photograph("goal_upgrade");

  SaveAndReturn();
  EXPECT_EQ(TextOf("Caption"), OfRequired(2));
  // The caption already stands at two, so the rest is added: of 5 levels asked for, 3.
  UpgradeManager::AddProductLevels(0, GoalSystem::RequiredAmount() - 2);
  // The gems are there at once, before the bar has had time to show that the goal is done.
  EXPECT_EQ(Gems(), gems + 3);
  Play(0.3);
  Photograph("goal_done");
  Play(2);

  EXPECT_THAT(TextOf("GoalText"), HasSubstr("Upgrade: "));
  Photograph("goal_unlock");
  Tap("GoalBar");
  Photograph("goal_unlock_row");
  // The goal's own row must glow and each other row must not.
  for (const GlobalUnlockDisplay* row : engine::Scenes::All<GlobalUnlockDisplay>()) {
    EXPECT_EQ(row->Owner().FindChild("GoalGlow")->IsActiveSelf(), row->UnlockIndex() == GoalSystem::CurrentGoalId());
  }
  UnlockManager::AddUnlock(GoalSystem::CurrentGoalId());
  Tap("Close");
  Play(2);

  Tap("GoalBar");
  // Serving customers has no single place to lead to, so the tap brings an explanation instead.
  EXPECT_THAT(Look().texts, Contains(HasSubstr("Every item sold counts")));
  Photograph("goal_customers");
  const double coins = Coins();
  // More than the goal asks for, so that it is finished in one call.
  GoalSystem::ProgressGoal(GoalType::ServeCustomers, 1000);
  // The coins received are written in the game's own short form, because the bar shows them so. No
  // time has passed since, so the bar still names the prize of the finished goal.
  EXPECT_EQ("+" + Zorv::Helper::CurrencyHelper::CurrencyToString(Coins() - coins), TextOf("PrizeAmount"));
  Play(0.4);
  Photograph("goal_coins");
}

TEST_F(GoalsTest, AGoalOfGearOpensTheWardrobeAndOneOfPacksAPack) {
  using namespace Gameplay::Cosmetics;
  EnterWith(R"(["LevelUpCosmetic", "OpenCosmeticPack"])");
  // The wardrobe is closed to a player of this stage until its content is unlocked. Crowns are
  // then added until one can be upgraded, without which a goal of gear would have nothing to aim
  // at.
  Gameplay::Castle::GatedContentManager::Instance().UnlockContent(Gameplay::Castle::GatedContentType::Cosmetics);
  while (!CosmeticManager::IsAnyItemUpgradeable()) CosmeticManager::AddItem("cosmetic_head_crown");
  // Started only now, when the gear for it is there.
  GoalSystem::StartNewMission();
  Play(1);
  Tap("GoalBar");
  Play(1);
  EXPECT_THAT(Look().texts, Contains("Wardrobe"));
  Photograph("goal_gear");
  Tap("WardrobeScreen/Panel/Close");

  // The goal needs a pack that waits to be opened.
  CosmeticPackHandler::AddPackToQueue("cosmetic_pack01");
  GoalSystem::StartNewMission();
  Play(1);
  Tap("GoalBar");
  EXPECT_TRUE(engine::Scenes::Get<CosmeticPackHandler>()->IsPackOpening());
}

TEST_F(GoalsTest, AnUnlockThatArrivedWhileTheGameWasClosedFinishesItsGoal) {
  EnterWith(R"(["Unlock"])");
  // Buys the unlocks that take no time, each of which finishes its goal, and lets the next goal
  // come, until one names an unlock that has to be waited for.
  while (Stage::GetUnlockTime(GoalSystem::CurrentGoalId()) == 0) {
    UnlockManager::AddUnlock(GoalSystem::CurrentGoalId());
    Play(2);
  }
  const int awaited = GoalSystem::CurrentGoalId();
  UnlockManager::AddUnlock(awaited);
  // The 50 seconds away are longer than that wait, so the unlock arrives while nothing runs.
  CloseAndReopen(50);
  Boot();
  Play(4);
  Play(2);
  EXPECT_TRUE(UnlockManager::IsUnlockUnlocked(awaited));
  EXPECT_EQ(GoalSystem::CurrentGoalId(), awaited + 1);
  // The arrival finished the old goal and must not count towards the new one.
  EXPECT_EQ(TextOf("Caption"), OfRequired(0));
}

TEST_F(GoalsTest, AGoalThatBroughtTheLastStarWhileTheGameWasClosedIsStillPaid) {
  EnterWith(R"(["Unlock"])");
  while (Stage::GetUnlockTime(GoalSystem::CurrentGoalId()) == 0) {
    UnlockManager::AddUnlock(GoalSystem::CurrentGoalId());
    Play(2);
  }
  UnlockManager::AddUnlock(GoalSystem::CurrentGoalId());
  const int stars = StageStarHandling::CurrentStars();
  CloseAndReopen(50);
  // Asks for one star more than there are, so the unlock that arrives brings the last one. It is
  // set while the game is closed, so that the next start finds the stage complete.
  StageStarHandling::DebugSetTotalStars(stars + 1);
  int payments = 0;
  // Listens before the game boots, since the payment may come during the start.
  GoalRewardManager::OnRewarded() += [&](auto, float) { ++payments; };
  Boot();
  Play(6);
  EXPECT_TRUE(StageStarHandling::IsComplete());
  // Neither lost with the finished stage nor paid twice.
  EXPECT_EQ(payments, 1);
  EXPECT_FALSE(GoalSystem::HasGoal());
  EXPECT_FALSE(Bar().IsActiveInHierarchy());
}

TEST_F(GoalsTest, AGoalWhoseTargetTheStageLacksIsReplaced) {
  // A saved goal from before the start, for an unlock with a number far beyond what the stage has.
  // The type is saved as JSON text, hence the quotes within. The only goal in the sequence is
  // another one, so the bar shows which of them won.
  engine::Preferences::SetString("Current Goal Type", R"("Unlock")");
  engine::Preferences::SetString("Current Goal Id", "500");
  engine::Preferences::SetString("RequiredAmount", "1");
  EnterWith(R"(["CollectTips"])");
  EXPECT_EQ(TextOf("GoalText"), "Collect " + std::to_string(GoalSystem::RequiredAmount()) + " Tips");
  Tap("GoalBar");
  Photograph("goal_tips");
}

TEST_F(GoalsTest, AGoalFinishedWithTheLastStarStartsNoOtherUntilTheNextStage) {
  EnterWith(R"(["Upgrade", "ServeCustomers"])");
  // The whole amount at once finishes the goal before the stars complete the stage.
  UpgradeManager::AddProductLevels(0, GoalSystem::RequiredAmount());
  Gameplay::Stages::StageStarHandling::DebugGetMaxStars();
  Play(4);
  // The sequence has another goal to give, but a complete stage takes none.
  EXPECT_FALSE(GoalSystem::HasGoal());

  bool hasArrived = false;
  // The flag is set by the event of the loaded scene, so the wait ends with the new stage and not
  // after a guessed time.
  StageManager::OnStageSceneLoaded() += [&] { hasArrived = true; };
  Keen::PlayUntil([&] { return hasArrived; }, 90);
  Play(1);
  EXPECT_TRUE(Bar().IsActiveInHierarchy());
  // The new stage begins with the first goal of the sequence, not with the customers that would
  // have been next.
  EXPECT_EQ(GoalSystem::CurrentGoalType(), GoalType::Upgrade);
  EXPECT_EQ(TextOf("Caption"), OfRequired(0));
}

TEST_F(GoalsTest, EveryUnlockAndProductOfTheFirstMineFitsTheBarInBothLanguages) {
  EnterWith(R"(["ServeCustomers"])");
  engine::Label& label = Bar().FindBelow("GoalText")->Require<engine::Label>();
  // Puts each text into the real label and asks whether it fits, so no goal has to be played to
  // see its words.
  const auto expectAllFit = [&](GoalType type, int targets) {
    for (int target = 0; target < targets; ++target) {
      label.SetText(GoalSystem::TryGetHandler(type)->GetDisplayDescription(target, {}));
      EXPECT_TRUE(label.Characters().fits) << label.Text();
    }
  };
  // Moves the stage on without playing it, until the first mine is left behind. The counts are
  // read anew for each stage, since stages differ in unlocks and products.
  while (StageManager::CurrentMine() == 0) {
    for (const char* language : {"en-US", "de-DE"}) {
      Zorv::Localization::LocalizationLanguageManager::SetCurrentLanguage(language);
      expectAllFit(GoalType::Unlock, Stage::GetUnlockCount());
      expectAllFit(GoalType::Upgrade, Stage::GetCurrentStageProductCount());
    }
    StageManager::ApplyStageComplete();
  }
}

TEST_F(GoalsTest, TheFirstStageIsLeftToTheTutorialsHand) {
  // Entered without EnterWith, so the game starts on the first stage, where the bar must stay
  // hidden.
  Enter();
  EXPECT_FALSE(Bar().IsActiveInHierarchy());
}

}  // namespace
}  // namespace app
