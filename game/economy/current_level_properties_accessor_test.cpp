/*
 * Checks the economy of a stage from outside: small tables are written as assets, the game is
 * started on a chosen stage, and the accessor's answers are compared with numbers worked out by
 * hand. Tables and preferences have to be written before Start, so a test that needs other data
 * calls KillAndReopen, writes, and starts again. The tests on FormulaTest use one tiny stage with
 * known numbers. Those on EconomyTest use the game's own tables, except where a test overwrites
 * some of them to provoke complaints.
 */
#include "game/economy/current_level_properties_accessor.h"

#include <cmath>
#include <set>

#include "engine/storage/preferences.h"
#include "game/data/store/data_rules.h"
#include "game/economy/boosts/temporary_item_handlers.h"
#include "game/economy/data/stage_tables.h"
#include "game/economy/global_buff_manager.h"
#include "game/economy/place/gameplay_mode.h"
#include "game/economy/place/stage_manager.h"
#include "game/economy/upgrades/upgrade_manager.h"
#include "game/framework/text/currency_helper.h"
#include "game/save/save_manager.h"
#include "services/remote_config/remote_config_table.h"
#include "testing/game_fixture.h"

namespace Gameplay::Economy {
namespace {

using Level = CurrentLevelPropertiesAccessor;
using Castle::CastleRewardType;
using Stages::StageManager;
using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;

class EconomyTest : public GameFixture {
 protected:
  void WriteTable(const std::string& file, const std::string& type, const std::string& data) {
    WriteAsset("data/floor/" + file + ".asset", "{ $type: \"DataAsset" + type + "\", data: " + data + " }");
  }
  // The stage is put into the preferences before the start, so the game comes up on it as if the
  // player had left off there. The raw number counts through all mines.
  void StartOn(int rawStage) {
    engine::Preferences::SetString("Current Stage", std::to_string(rawStage));
    Start();
  }
  // The event is raised by hand because it is what makes the accessor refresh. Without it the
  // answers would still be those of the old stage.
  static void NextStage() {
    StageManager::ApplyStageComplete();
    StageManager::OnStageChanged().Raise();
  }
};

// Every mine is one stage, with numbers that can be followed by hand.
class FormulaTest : public EconomyTest {
 protected:
  // Holds the numbers on which the expectations below rest. Product 0 has the default factors and
  // three reward levels, product 1 has factors of its own and one reward, so a mix-up of the two
  // shows in the results.
  FormulaTest() {
    WriteAsset("Runtime/MineLevelData.asset",
               R"({ $type: "MineLevelMapping", mineLevels: [{ validStageIds: ["stage01"] }] })");
    WriteTable("Globals", "Globals",
               "{ processTime: 4, hcToSecondsConversionRate: 20, minesMax: 240, stageRewardPackCap: 3 }");
    WriteTable("Stages", "StageConfigurations",
               R"([["stage01", 1, 100, 1, 1, 1, "cosmetic_pack02", 9, "none", 5, "reward_hc", 9]])");
    WriteTable("StageSats", "LevelSatsRewards", "[true, [0, 7]]");
    WriteTable("Products", "StageProducts", R"([["stage01", "product01"], ["stage01", "product03", 10, 2, 1.5, 8]])");
    WriteTable("LevelRewards", "StageLevelRewards", R"([
      ["stage01", "product01", 1, 5, "processorAdd", 1, 30, "valueBoost", 1],
      ["stage01", "product03", 1, 10, "valueBoost", 0.5],
      ["stage01", "product01", 2, 10, "speedBoost", 0.5, 0, "valueBoost", 1],
      { stageID: "stage01", productID: "product01", unlockLevel: 20, valueOffset: 100,
        reward2: "processorAdd", reward2Amount: 2, reward2UnlockTime: 120 }])");
    // The rows are out of order on purpose, two share order 2, and the inactive one has the lowest
    // order, so sorting, ties and filtering each leave a visible trace.
    WriteTable("Unlocks", "StageUnlocks", R"([
      ["stage01", 5, "last", "productSpeed", 0.5, 0, "product01"],
      ["stage01", 2, "first", "staffAdd", 1],
      { stageID: "stage01", order: 1, name: "off", globalUpgradeID: "counterAdd", isActive: false },
      ["stage01", 2, "second", "valueBoost", 1, 0, "", true]])");
    WriteTable("UnlockPrices", "FormulaicStagesUnlock", "[[1, 1000, 0.5]]");
    WriteTable("MineCostScaling", "MineCostScaling", "{ growthThreshold: 3, scalingFactor: 0.5, power: 2 }");
    SetCurves("[10, 2, 0]", "[100, 2]");
  }

  // The defaults must lose against the stage's own.
  void SetCurves(const std::string& value, const std::string& cost) {
    WriteTable("UpgradeValues", "UpgradeValueFormula", "[[1, 1], { stage01: " + value + " }]");
    // The cost curve under test goes in as the default. The one entry by name is for stage02, so
    // stage01 has to fall back, the reverse of the value table above.
    WriteTable("UpgradeCosts", "UpgradeCostFormula", "[" + cost + ", { stage02: [1, 1] }]");
  }
};

// The third number of a curve chooses its kind. With cost factor 10, the price at level 4 is 100 *
// 10 * 2^3 = 8000 on the first cost curve, and 100 * 10 * 4^2 = 16000 when the number is left out.
// A 7 gives the same 16000 as leaving it out.
TEST_F(FormulaTest, EachCurveGivesItsValuesAndPrices) {
  struct Case {
    std::string valueCurve, costCurve;
    double value, cost;  // Of the second product at level 4. Its value factor 2 counts twice, its cost factor 10 once.
  };
  for (const auto& [valueCurve, costCurve, value, cost] : {
           Case{"[10, 2]", "[100, 2, 0]", (10 + 2 * 2 * 3) * 2, 8000},
           Case{"[10, 2, 1]", "[100, 2]", 9 * 10 * 2 * 2, 16000},
           Case{"[10, 0.5, 2]", "[100, 1, 2]", 180, 20100},            // 89.6 and 20086, rounded.
           Case{"[10, 0.01, 7]", "[100, 2, 7]", (10 + 1) * 2, 16000},  // No more than level 3, and so one more.
       }) {
    // The tables can't be swapped under a running game, so every case begins with a closed one.
    KillAndReopen();
    SetCurves(valueCurve, costCurve);
    Start();
    EXPECT_EQ(Level::GetProductValue(1, 4), value) << valueCurve;
    EXPECT_EQ(Level::GetProductUpgradeCost(1, 4), cost) << costCurve;
  }
}

TEST_F(FormulaTest, RewardsCountFromTheirLevelOn) {
  Start();
  struct Case {
    int level, valueFactor;
    double seconds;
    int spawners, stars, next;
  };
  // The value boosts at levels 5 and 10 multiply: (1 + 1) * (1 + 1) = 4 at level 19, not 3. The
  // speed boost of 0.5 halves 4 seconds to 2. Spawners go from 0 for an unbuilt product to 1, then
  // to 2 at level 5 and to 4 at level 20, where the next threshold stays at 20.
  for (const Case& at : {Case{0, 1, 4, 0, 0, 5}, Case{4, 1, 4, 1, 0, 5}, Case{5, 2, 4, 2, 1, 10},
                         Case{19, 4, 2, 2, 2, 20}, Case{20, 4, 2, 4, 3, 20}}) {
    SCOPED_TRACE(at.level);
    EXPECT_EQ(Level::GetProductValueMultiplier(0, at.level), at.valueFactor);
    EXPECT_EQ(Level::GetProductProcessTime(0, at.level), at.seconds);
    EXPECT_EQ(Level::GetProductSpawnerCount(0, at.level), at.spawners);
    EXPECT_EQ(Level::GetUnlockedLevelRewardCount(0, at.level), at.stars);
    EXPECT_EQ(Level::GetProductNextRewardThreshold(0, at.level), at.next);
  }
  // Level 20 is 19 steps above the first, and its reward adds an offset of 100, so the slope of 2
  // applies 119 times.
  EXPECT_EQ(Level::GetBaseProductValue(0, 20), 10 + 2 * 119);
  EXPECT_EQ(Level::GetProductValueMultiplier(1, 10), 1) << "half a boost is none";
  EXPECT_EQ(Level::GetLevelReward(0, 10)->starNumber, 2);
  // Product 1 has its reward at level 10, and a level in between gives no row, not the nearest
  // one.
  EXPECT_EQ(Level::GetLevelReward(1, 5), nullptr);
  // Five levels are asked for from 18, but 20 is the highest. So two prices are added, 100 * 18^2
  // and 100 * 19^2.
  EXPECT_EQ(Level::GetProductUpgradesCost(0, 18, 5), 32400 + 36100);

  std::vector<double> buildSeconds;
  // Runs one index past the last spawner on purpose. The first spawner takes 0 seconds, the one
  // from level 5 takes 30, the two from level 20 take 120 each, and the index beyond them gives 0.
  for (int spawner = 0; spawner <= Level::GetProductMaxSpawnerCount(0); ++spawner) {
    buildSeconds.push_back(Level::GetProductSpawnerUnlockTime(0, spawner));
  }
  EXPECT_THAT(buildSeconds, ElementsAre(0, 30, 120, 120, 0));
  EXPECT_EQ(Level::GetProductSpawnerUnlockTime(1, 0), 8);
}

TEST_F(FormulaTest, TheAverageIncomeIsOfWhatIsBuiltAndFollowsBuffs) {
  Start();
  Step();
  // Nothing is built yet, and an unbuilt product earns nothing.
  EXPECT_EQ(Level::GetAverageEarningsPerSecond(true), 0);
  UpgradeManager::AddProductLevels(0, 1);
  EXPECT_EQ(Level::GetAverageEarningsPerSecond(true), 2);

  GlobalBuffManager::ApplyBuff(BuffID::BuffAllProfit, "Test", 6);
  GlobalBuffManager::ApplyDebuff(BuffID::BuffAllProfit, "Test", 0.5);
  // The buff of 6 and the debuff of 0.5 multiply to 3, which lifts 2 to 6. Without multiplied
  // values the income stays at 2.
  EXPECT_EQ(Level::GetAverageEarningsPerSecond(true), 6);
  EXPECT_EQ(Level::GetAverageEarningsPerSecond(false), 2);
  EXPECT_EQ(Level::GetSoftCurrencyPurchaseCost(55), 0.5);

  GlobalBuffManager::ApplyBuff(BuffID::BuffAllProfit, "IncomeBoost_x5", 5);
  // The price includes the timed boost: 10 * 6 * 0.5 * 5 = 150. The average on the next line
  // leaves it out, so rewards measured by it don't swell while a boost runs.
  EXPECT_EQ(Level::GetProductValue(0, 1), 5 * 30);
  EXPECT_EQ(Level::GetAverageEarningsPerSecond(true), 6) << "A boost passes.";
}

TEST_F(FormulaTest, DepthRaisesPricesByPowerThenByLogarithmOrElseByARemoteShare) {
  StartOn(5);
  // Up to the threshold of 3 the factor is a power: (2 + 1)^2 = 9.
  EXPECT_EQ(Level::ApplyMineCostScaling(100, 2), 900);
  // Mine 5 lies past the threshold, where growth is damped. 900 * (1 + 0.5 * ln 4) comes to about
  // 1523.8, while the plain power would give 3600.
  EXPECT_EQ(Level::GetStageStartingSoftCurrency(), 1524) << "whole coins";
  EXPECT_EQ(Level::GetProductUpgradeCost(0, 1), 1520);
  // Unlocks also grow by a tenth for each mine, here 1.5. 1000 * 15.238 * 1.5 is about 22857,
  // which is rounded to two digits.
  EXPECT_EQ(Level::GetUnlockCost(0), 23000) << "both factors";

  KillAndReopen();
  services::RemoteConfigTable::Set("use_mine_cost_power_scaling", "false");
  StartOn(5);
  Play(3);
  // With the switch off, that factor of 1.5 takes the place of the power for currency and
  // upgrades. Unlocks get it once, not twice.
  EXPECT_EQ(Level::GetStageStartingSoftCurrency(), 150);
  EXPECT_EQ(Level::GetProductUpgradeCost(0, 1), 150);
  EXPECT_EQ(Level::GetUnlockCost(0), 1500);
}

TEST_F(FormulaTest, AStageCanCostMoreInLaterMinesButNoChallengeThere) {
  // The threshold of 9 keeps the mines of this test on the plain power, so the stage's factor can
  // be read off directly.
  WriteTable("MineCostScaling", "MineCostScaling", "{ growthThreshold: 9, power: 2, stageFactors: { stage01: 0.5 } }");
  const auto readPrices = [] {
    return std::vector{Level::GetStageStartingSoftCurrency(), Level::GetProductUpgradeCost(0, 1),
                       Level::GetUnlockCost(0)};
  };
  StartOn(0);
  EXPECT_THAT(readPrices(), ElementsAre(100, 100, 1000)) << "the newcomer's stage stays";
  NextStage();
  // Mine 1 costs (1 + 1)^2 = 4 times as much, and the stage's 0.5 makes that 2. The unlock takes a
  // further 1.1: 1000 * 2 * 1.1 = 2200.
  EXPECT_THAT(readPrices(), ElementsAre(200, 200, 2200)) << "four times as much, and half of that";
  Level::WorkByStage("stage01");
  // The same stage played as a challenge drops the 0.5 and pays the full 4, although the player is
  // still in mine 1.
  EXPECT_THAT(readPrices(), ElementsAre(400, 400, 4400));
}

TEST_F(FormulaTest, UnlocksAreTheActiveOnesInTheirOrderAndPricedByIt) {
  Start();
  ASSERT_EQ(Level::GetUnlockCount(), 3);
  const auto ofEach = [](auto read) { return std::vector{read(0), read(1), read(2)}; };
  EXPECT_THAT(ofEach(&Level::GetUnlockName), ElementsAre("first", "second", "last"));
  // Each price is 1000 * e^(0.5 * index), rounded to two digits: 1648.7 becomes 1600 and 2718.3
  // becomes 2700.
  EXPECT_THAT(ofEach(&Level::GetUnlockCost), ElementsAre(1000, 1600, 2700));
  // A value boost of 1 is stored as an addition and comes back as the factor 2. A speed of 0.5 is
  // a share of the time, so the player is shown its inverse, 2.
  EXPECT_THAT(ofEach(&Level::GetUnlockValue), ElementsAre(1, 2, 0.5));
  EXPECT_THAT(ofEach(&Level::GetUnlockReadableValue), ElementsAre(1, 2, 2));
  EXPECT_EQ(Level::GetIdOfFirstUnlockForType("productSpeed"), 2);
  // The renumbering must work on copies. If it touched the table, this row would now read 3.
  EXPECT_EQ(Level::StageUnlocksDataAsset().Data().front().order, 5);
  EXPECT_EQ(Level::GetStageStarCount("stage01"), 4 + 3);

  KillAndReopen();
  WriteTable("UnlockPrices", "FormulaicStagesUnlock", "[[1, 1000, 0.5, true, 5000]]");
  Start();
  // The last unlock takes the fixed 5000 in place of the curve, and the earlier ones keep their
  // prices.
  EXPECT_THAT(ofEach(&Level::GetUnlockCost), ElementsAre(1000, 1600, 5000));
}

TEST_F(FormulaTest, AStagesRewardsCapPacksAndEndWithSats) {
  Start();
  std::vector<std::pair<CastleRewardType, float>> rewards;
  for (const auto& reward : Level::GetStageRewardData())
    rewards.emplace_back(reward.RewardType(), reward.RewardMagnitude());
  // Of the 9 packs the cap leaves 3, the entry "none" drops out, and the 7 sats come after the
  // stage's own rewards.
  EXPECT_THAT(rewards,
              ElementsAre(std::pair{CastleRewardType::cosmetic_pack02, 3}, std::pair{CastleRewardType::reward_hc, 9},
                          std::pair{CastleRewardType::reward_sats, 7}));
}

TEST_F(FormulaTest, PassingFactorsKeepToTheirBoundsAndOnlyThoseForAllOutlastTheStage) {
  Start();
  TemporaryItemSpeedBoostHandler::AddGlobalSpeedBoost(2);
  TemporaryItemSpeedBoostHandler::AddSpeedBoost(0, 0.5f);
  TemporaryItemUpgradeDiscountHandler::AddDiscount(1, 1.5f);
  TemporaryItemUpgradeDiscountHandler::AddDiscount(2, 1);
  // A boost of 2 would make the time negative, so the global factor stops at 0.05, and the
  // product's own 0.5 multiplies with it. The factors are floats, hence the tolerance.
  EXPECT_NEAR(Level::GetProductProcessTime(0, 1), 4 * 0.05 * 0.5, 1e-6);
  EXPECT_EQ(Level::GetProductUpgradeCost(0, 1), 100);
  // A discount of 1.5 makes the upgrade free, not negative. Product 0 above has no discount and
  // pays in full.
  EXPECT_EQ(Level::GetProductUpgradeCost(1, 1), 0);
  EXPECT_FALSE(TemporaryItemSpeedBoostHandler::SpeedBoostActive(1));

  TemporaryItemUpgradeDiscountHandler::AddGlobalDiscount(0.99f);
  NextStage();
  // The product's own 0.5 is gone after the change of stage and the global bound remains. The
  // global discount of 0.99 likewise leaves a tenth of the price instead of a hundredth.
  EXPECT_EQ(TemporaryItemSpeedBoostHandler::GetSpeedBoost(0), 0.05f);
  EXPECT_EQ(TemporaryItemUpgradeDiscountHandler::GetDiscount(1), 0.1f);
}

TEST_F(FormulaTest, WhatAStageLacksIsLoggedOrOutOfReach) {
  WriteTable("LevelRewards", "StageLevelRewards", "[]");
  Start();
  // The stage has products 0 and 1, so id 2 is the first one missing. An infinite price keeps it
  // from being affordable, whatever the purse holds.
  EXPECT_TRUE(std::isinf(Level::GetProductUpgradeCost(2, 1)));
  EXPECT_EQ(Level::GetProductProcessTime(2, 1), 1);
  EXPECT_EQ(Level::GetProductValue(2, 1), 0);
  // The base value of a missing product is that of the last one, whereas GetProductForId falls
  // back to the first.
  EXPECT_EQ(Level::GetBaseProductValue(7, 3), Level::GetBaseProductValue(1, 3));
  EXPECT_EQ(Level::GetProductForId(2), "product01");
  EXPECT_EQ(Level::GetProductNextRewardThreshold(0, 1), 0);
  EXPECT_THAT(TakeErrors(), Contains(HasSubstr("product01 has no level rewards")));
}

TEST_F(EconomyTest, TablesThatWouldSpoilAStageAreRefused) {
  WriteTable("LevelRewards", "StageLevelRewards", R"([
    ["stage01", "product01", 1, 10, "valueBoost", 0.5], ["stage01", "product01", 2, 20, "speedBoost", 0.8],
    ["stage01", "product01", 3, 20], ["stage01", "product12", 1, 10]])");
  WriteTable("Unlocks", "StageUnlocks", R"([["stage01", 1, "a", "staffSpeed", 1, 0, "", true],
    ["stage01", 2, "b", "productSpeed", 2, 0, "product01"], ["stage01", 3, "c", "valueBoost", 1]])");
  WriteTable("UpgradeValues", "UpgradeValueFormula", "[[1, 1, 2], { stage01: [1, 1, 1] }]");
  Start();
  // Bad rows don't stop the game from starting. The flaws are gathered as text, and each fragment
  // below is matched by some row written above: 0.5 is no whole value boost, 0.8 is not 1/n, and
  // level 20 occurs twice.
  const std::vector<std::string> flaws = Zorv::Data::FindFlawsInTables();
  for (const char* rule :
       {"a valueBoost is 1", "a speedBoost is 1/n", "rising levels", "sells that product", "has a level reward",
        "only a valueBoost affects all", "a productSpeed is a share", "a product is named", "on a pow curve"}) {
    EXPECT_THAT(flaws, Contains(HasSubstr(rule)));
  }
}

TEST_F(EconomyTest, AChallengesStageHoldsBeforeItsLevelsLoadAndThePlayersOwnComesBack) {
  StartOn(0);
  Step(3);
  UpgradeManager::AddProductLevels(0, 10);
  const auto switchTo = [](std::optional<std::string> stageId, const char* variant) {
    // The economy is moved to the other stage before the save group changes and the switch is
    // announced, so levels that load in response are fitted to the right products.
    Level::WorkByStage(std::move(stageId));
    Zorv::Save::SaveManager::SetMultiSaveGroupVariant("GameplayType", variant);
    Stages::GameplayMode::OnSwitched().Raise();
  };
  const int levelOfOwn = UpgradeManager::GetProductUpgradeLevel(0);
  switchTo("stage05", "Challenge");
  EXPECT_EQ(Level::CurrentStageId(), "stage05");
  const int last = Level::GetStageProductCount("stage05") - 1;
  // Makes sure that the challenge has more products than the player's own stage. Otherwise the
  // next check would pass without reaching past the old list.
  ASSERT_GT(last, Level::GetStageProductCount(StageManager::CurrentStageId()) - 1);
  EXPECT_EQ(UpgradeManager::GetProductUpgradeLevel(last), 0);
  EXPECT_LT(UpgradeManager::GetProductUpgradeLevel(0), levelOfOwn);

  switchTo({}, "");
  EXPECT_EQ(Level::CurrentStageId(), StageManager::CurrentStageId());
  EXPECT_EQ(UpgradeManager::GetProductUpgradeLevel(0), levelOfOwn);
}

TEST_F(EconomyTest, EachDeeperMineDealsOutTheVisualsInAnOrderOfItsOwn) {
  const auto visualsOn = [this](int rawStage) {
    KillAndReopen();
    StartOn(rawStage);
    // The sprite worked out for any stage and the one read from the current state come by
    // different paths, and they have to agree.
    EXPECT_EQ(Level::GetFirstProductSprite(rawStage / 10, rawStage % 10), Level::GetProductSprite(0));
    std::vector<std::string> visuals;
    for (int id = 0; id < Level::GetCurrentStageProductCount(); ++id) visuals.push_back(Level::GetProductVisualId(id));
    return visuals;
  };
  const auto first = visualsOn(9);
  const auto second = visualsOn(19);
  EXPECT_EQ(first.front(), "product12") << "a stage starts with its own";
  // The first mine isn't shuffled, so behind the stage's first product the visuals are still in
  // sorted order.
  EXPECT_TRUE(std::is_sorted(first.begin() + 1, first.end()));
  EXPECT_NE(second, first);
  EXPECT_THAT(second, testing::UnorderedElementsAreArray(first));
  EXPECT_EQ(visualsOn(19), second);
  // A full round of mines later the order is that of the first mine again, which covers the
  // wrapping of the mine number.
  EXPECT_EQ(visualsOn(Level::MineCount() * 10 + 9), first);
}

TEST_F(EconomyTest, EveryMineHasANameOfItsOwn) {
  Start();
  std::set<std::string> names;
  for (int mine = 0; mine < Level::MineCount(); ++mine) names.insert(Level::GetMineName(mine));
  // Holds as long as 40 names per theme, times the number of themes, cover all mines. More mines
  // or fewer themes would make names repeat and the set smaller.
  EXPECT_EQ(std::ssize(names), Level::MineCount());
}

void ExpectReadable(double amount) {
  EXPECT_GT(amount, 0);
  // The shown amount may have at most four digits or points and two letters, so a value that
  // outgrows the suffixes fails here.
  EXPECT_THAT(Zorv::Helper::CurrencyHelper::AsCurrency(amount), testing::MatchesRegex("[0-9.]{1,4}[a-zA-Z]{0,2}"));
}

void ExpectPlayableStage() {
  // A stage whose first product is neither built nor affordable at the start could never earn
  // anything.
  EXPECT_TRUE(Level::GetProductDefaultBuilt(0) ||
              std::floor(Level::GetStageStartingSoftCurrency()) >= Level::GetProductUpgradeCost(0, 1));
  for (int id = 0; id < Level::GetCurrentStageProductCount(); ++id) {
    // Values are rounded, so a curve that is too flat could give two levels the same value. The
    // step from 1 to 2 must be visible.
    EXPECT_GT(Level::GetProductValue(id, 2), Level::GetProductValue(id, 1));
    ExpectReadable(Level::GetProductValue(id, Level::GetMaxLevel(id)));
    ExpectReadable(Level::GetProductUpgradeCost(id, Level::GetMaxLevel(id)));
    EXPECT_NE(Level::GetProductName(id), "");
  }
  ExpectReadable(Level::GetUnlockCost(Level::GetUnlockCount() - 1));
}

// Walks through all stages of the first, second and last mine. The last one has the highest prices
// and so tests the readable range hardest.
TEST_F(EconomyTest, EveryStageCanBeBegunAndStaysReadableFromTheFirstMineToTheLast) {
  // The number of mines and the stage index come from the running game, so one start is needed
  // before the loop restarts it for each mine.
  Start();
  for (const int mine : {0, 1, Level::MineCount() - 1}) {
    const int firstStage = StageManager::GetOverallStageIndex(mine, 0);
    KillAndReopen();
    StartOn(firstStage);
    // The check comes after the body because the walk begins at stage 0 of the mine. NextStage
    // leads back to 0 once the mine is finished, and that ends the loop.
    do {
      SCOPED_TRACE(testing::Message() << Level::CurrentStageId() << " of mine " << mine);
      ExpectPlayableStage();
      NextStage();
    } while (StageManager::CurrentStage() > 0);
  }
}

}  // namespace
}  // namespace Gameplay::Economy
