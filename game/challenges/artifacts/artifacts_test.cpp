// The spellbook's tables, what the player has of it, and what its spells do.
#include "engine/scene/scenes.h"
#include "engine/storage/preferences.h"
#include "game/challenges/artifacts/artifact_data_accessor.h"
#include "game/challenges/artifacts/artifact_manager.h"
#include "game/challenges/artifacts/artifact_reward_cache_helper.h"
#include "game/challenges/artifacts/artifact_ui_screen.h"
#include "game/challenges/artifacts/one_time_free_purchase_display.h"
#include "game/economy/boosts/temporary_item_handlers.h"
#include "game/economy/global_buff_manager.h"
#include "game/economy/income/tip_manager.h"
#include "game/floor/customers/customer_manager.h"
#include "testing/game_fixture.h"

namespace Gameplay::Artifacts {
namespace {

using namespace testing;
using Castle::CastleReward;
using Castle::CastleRewardType;
using Accessor = ArtifactDataAccessor;
using Economy::GlobalBuffManager;

// Switches the milestone rewards on for the tests. A test that wants them unpaid overwrites the
// same asset with an empty list before Open.
constexpr char kRewardsOn[] =
    R"({ $type: "ConditionsData", conditions: [["ArtifactsRewardsEnabled", "ALL", "SatsSystemEnabled"]] })";

// Two spells with small tables. The constructor only writes assets, so a test can replace or add
// some before Open starts the scene that reads them.
class ArtifactsTest : public GameFixture {
 protected:
  ArtifactsTest() {
    WriteAsset("conditions/spells.asset", kRewardsOn);
    WriteAsset("data/spells/Spells.asset", R"({ $type: "DataAssetArtifactControls", data: [
      [2, "all_income_boost", false, true, 50.9, 100, 12.5, 20, 1.5, 0.25],
      [1, "tip_chance", true, true, 0, 10, 0, 3, 0.1, 0.1] ] })");
    // Level 5 pays two rewards of one type, 50 and 100. Level 10 pays 60 and names a second reward
    // that doesn't exist.
    WriteMilestones(R"(
      [1, "all_income_boost", true, 5, "reward_hc", 50, "reward_hc", 100],
      [2, "all_income_boost", true, 10, "reward_sc", 60, "no_such_reward", 1])");
  }
  void WriteMilestones(const std::string& rows) {
    WriteAsset("data/spells/SpellMilestones.asset",
               R"({ $type: "DataAssetArtifactRewardMilestones", data: [)" + rows + "] }");
  }
  // The manager's castHandler names match the names of the child objects: all_income_boost works
  // through "Income", tip_chance through "Tips". Tests call this again after CloseAndReopen to
  // play on with what was saved.
  void Open() {
    Start(R"([{ name: "Spells",
      ArtifactManager: { artifacts: [
        { artifactId: "all_income_boost", castHandler: "Income" }, { artifactId: "tip_chance", castHandler: "Tips" }] },
      children: [{ name: "Income", IncomeMultiplierEffectHandler: {} }, { name: "Tips", MoreTipsEffectHandler: {} }] }])");
    Step();
  }
  static Artifact& Income() { return *ArtifactManager::GetArtifact("all_income_boost"); }
  static double Profit() { return GlobalBuffManager::GetBuffFromSource("buffAllProfit", "IncomeSpell"); }
  // Checks for a milestone after each single level, so that none is jumped over. It goes on from
  // the present level, so a test can call it twice, but the loop ends only when the level is
  // reached: ask for one that the spell can attain.
  static void RaiseTo(int level) {
    Income().Unlock();
    while (Income().CurrentLevel() < level) {
      Income().TryLevelUp();
      Income().CheckMilestoneCrossed();
    }
  }
};

TEST_F(ArtifactsTest, PricesAndValuesRiseWithTheLevel) {
  Open();
  EXPECT_EQ(Accessor::GetArtifactUnlockCost("all_income_boost"), 50);
  EXPECT_EQ(Accessor::GetArtifactUpgradeCost("all_income_boost", 1), 100);
  // Each level after the first adds 12.5: 100 + 3 × 12.5 = 137.5, and the fraction is dropped,
  // just as 50.9 became 50 above.
  EXPECT_EQ(Accessor::GetArtifactUpgradeCost("all_income_boost", 4), 137);
  // The value starts at 1.5 and gains 0.25 a level: 1.5 + 2 × 0.25 = 2.
  EXPECT_EQ(Accessor::GetArtifactValue("all_income_boost", 3), 2);
  EXPECT_FALSE(Accessor::GetArtifactIsActive("no_such_spell"));
}

TEST_F(ArtifactsTest, AnOverrideReplacesTheWholeRow) {
  // The new row has a base cost of 6 and a step of 0, so level 2 costs 6. Had the old step
  // survived, it would be 6 + 12.5.
  WriteAsset("data/spells/Overrides.asset", R"({ $type: "DataAssetArtifactOverrides", data: [
    [7, "all_income_boost", false, false, 5, 6, 0, 2, 1, 1] ] })");
  Open();
  EXPECT_FALSE(Accessor::GetArtifactIsActive("all_income_boost"));
  EXPECT_EQ(Accessor::GetArtifactOrder("all_income_boost"), 7);
  EXPECT_EQ(Accessor::GetArtifactUpgradeCost("all_income_boost", 2), 6);
}

TEST_F(ArtifactsTest, ProgressRunsFromMilestoneToMilestone) {
  Open();
  // The milestones are at 5 and 10. Reaching 5 starts the next stretch at 0, level 7 is (7 - 5) /
  // (10 - 5) = 0.4, and past the last milestone progress stays full.
  const std::map<int, float> expected = {{0, 0}, {5, 0}, {7, 0.4f}, {10, 1}, {12, 1}};
  for (const auto& [level, progress] : expected) {
    EXPECT_FLOAT_EQ(Accessor::GetMilestoneProgress("all_income_boost", level), progress) << level;
  }
}

TEST_F(ArtifactsTest, ASpellKeepsOneNumberChangedAlsoAfterARestart) {
  Open();
  EXPECT_EQ(Profit(), 0);
  Income().Unlock();
  EXPECT_EQ(Profit(), 1.5);
  Income().TryLevelUp();
  // The new value takes the place of the old one. Were each cast added to the last, this would be
  // 1.5 + 1.75 = 3.25.
  EXPECT_EQ(Profit(), 1.75);
  CloseAndReopen();
  Open();
  EXPECT_EQ(Profit(), 1.75);
  // With the manager gone its spells must stop working; the step lets the destruction take effect.
  ArtifactManager::Instance()->Owner().Destroy();
  Step();
  EXPECT_EQ(Profit(), 0);
}

TEST_F(ArtifactsTest, ASpellThatEverybodyHasAddsToTheUsualTips) {
  Economy::Tips::TipManager::SetTipChance(0.05);
  Open();
  // The usual chance is set anew while the spell is at work, and the spell's 0.1 must outlast
  // that: 0.05 + 0.1 = 0.15. Nothing unlocks the spell here.
  Economy::Tips::TipManager::SetTipChance(0.05);
  EXPECT_FLOAT_EQ(Economy::Tips::TipManager::TipChance(), 0.15f);
}

TEST_F(ArtifactsTest, AMilestonePaysBothRewardsOnceAndWaitsForTheCollector) {
  Open();
  // 50 and 100 are of the same type, so they come out as a single reward of 150.
  const auto bothOnce = ElementsAre(CastleReward(CastleRewardType::reward_hc, 150));
  RaiseTo(5);
  EXPECT_THAT(ArtifactRewardCacheHelper::CompileRewards(), bothOnce);
  CloseAndReopen();
  Open();
  // Opening the book looks for unpaid milestones. The one at level 5 was paid before the restart,
  // so it must not be added again.
  ArtifactUIScreen::OnRequestCompileUnclaimedRewards().Raise();
  EXPECT_THAT(ArtifactRewardCacheHelper::CompileRewards(), bothOnce);
  RaiseTo(10);  // Its second reward has no alias.
  EXPECT_THAT(ArtifactRewardCacheHelper::CompileRewards(), SizeIs(2));
}

TEST_F(ArtifactsTest, MilestonesReachedWhileTheyPaidNothingArePaidWhenTheBookOpens) {
  WriteAsset("conditions/spells.asset", R"({ $type: "ConditionsData", conditions: [] })");
  Open();
  RaiseTo(10);
  EXPECT_FALSE(ArtifactRewardCacheHelper::AnyRewardsAvailable());
  // Level 10 has passed both milestones, and one counts as skipped. What the book then pays is the
  // 60 of level 10; its other reward has no alias.
  EXPECT_EQ(Income().SkippedRewardMilestones(), 1);
  // Opened twice, as the second opening must add nothing.
  for (int opening = 0; opening < 2; ++opening) ArtifactUIScreen::OnRequestCompileUnclaimedRewards().Raise();
  EXPECT_THAT(ArtifactRewardCacheHelper::CompileRewards(), ElementsAre(CastleReward(CastleRewardType::reward_sc, 60)));
}

TEST_F(ArtifactsTest, ADamagedCountOfSkippedMilestonesSkipsNone) {
  // Written before Open, so that it is there when the spell loads. The bad count must be reported
  // as one error and treated as none, which leaves the milestone at level 5 to be paid.
  engine::Preferences::SetString("RewardMilestonesSkippedall_income_boost", "-2147483648");
  Open();
  // Sets the level without CheckMilestoneCrossed, so the payment has to come from opening the
  // book.
  Income().SetLevel(5);
  ArtifactUIScreen::OnRequestCompileUnclaimedRewards().Raise();
  EXPECT_THAT(ArtifactRewardCacheHelper::CompileRewards(), SizeIs(1));
  EXPECT_THAT(TakeErrors(), SizeIs(1));
}

TEST_F(ArtifactsTest, AFreePurchaseIsTakenOnceAlsoAfterARestart) {
  constexpr char kGift[] = R"([{ name: "Gift", OneTimeFreePurchaseDisplay: { oneTimePurchaseId: "hat" } }])";
  // Looks the component up at each call, because the one from before CloseAndReopen is gone
  // afterwards.
  const auto gift = [] { return engine::Scenes::Get<OneTimeFreePurchaseDisplay>(); };
  Start(kGift);
  EXPECT_TRUE(gift()->FreePurchaseAvailable());
  gift()->Claim();
  EXPECT_FALSE(gift()->FreePurchaseAvailable());
  CloseAndReopen();
  Start(kGift);
  EXPECT_FALSE(gift()->FreePurchaseAvailable());
}

}  // namespace
}  // namespace Gameplay::Artifacts
