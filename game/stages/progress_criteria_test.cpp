// Tests of the criteria on stages, generators, currencies, stats and gated content.
#include "engine/platform/app_facts.h"
#include "engine/platform/platform.h"
#include "engine/time/time.h"
#include "game/castle/gated_content/gated_content_manager.h"
#include "game/economy/place/stage_manager.h"
#include "game/economy/upgrades/upgrade_manager.h"
#include "game/economy/wallet/currency_wallet.h"
#include "game/goals/base_goal_handler.h"
#include "game/save/globals/static_global_data_handler.h"
#include "testing/criterion_fixture.h"
#include "testing/remote_table.h"

namespace Zorv::Conditions {

namespace {

using Gameplay::StaticGlobalDataHandler;
using Gameplay::Castle::GatedContentManager;
using Gameplay::Castle::GatedContentType;
using Gameplay::Economy::CurrencyType;
using Gameplay::Economy::CurrencyWallet;
using Gameplay::Economy::UpgradeManager;
using Gameplay::Goals::BaseGoalHandler;
using Gameplay::Goals::GoalType;
using Gameplay::Stages::StageManager;

// A mine has three stages.
class ProgressCriteriaTest : public CriterionFixture {
 protected:
  ProgressCriteriaTest() {
    WriteAsset("Runtime/MineLevelData.asset", R"({ $type: "MineLevelMapping", mineLevels: [
      { validStageIds: ["stage10"] }, { validStageIds: ["stage10"] }, { validStageIds: ["stage10"] }] })");
  }

  // Plays whole stages in the order that the criteria rely on: the progress is applied first, then
  // the change is told, then the new scene is loaded. Tests that need the moment in between call
  // ApplyStageComplete themselves.
  static void Advance(int stages) {
    for (int stage = 0; stage < stages; ++stage) {
      StageManager::ApplyStageComplete();
      StageManager::OnStageChanged().Raise();
      StageManager::OnStageSceneLoaded().Raise();
    }
  }
  static CurrencyWallet& Wallet(CurrencyType currency) { return *CurrencyWallet::GetWalletInstance(currency); }
};

TEST_F(ProgressCriteriaTest, AStageChangeCountsOnceAfterItsDelayEvenInAPause) {
  StartWith("{ CriterionStageChange: 2 }");
  // With the scale at 0, scaled time stands still, so the delay can pass only if it runs on
  // unscaled time.
  engine::Time::SetScale(0);
  // More than the delay passes before any stage loads, which shows that the wait starts with the
  // event and not with the criterion.
  Play(3);
  StageManager::OnStageLoadStarted().Raise();
  // The second start must not lead to a second report. After 1.9 seconds the delay of 2 is still
  // running, and after 2.1 it is over.
  StageManager::OnStageLoadStarted().Raise();
  Play(1.9);
  EXPECT_FALSE(Holds());
  Play(0.2);
  EXPECT_TRUE(Holds());
  EXPECT_EQ(TakeReports(), 1);
}

TEST_F(ProgressCriteriaTest, StagesAndMinesAreReachedWhenTheirSceneLoads) {
  // The number beside each term is the stages needed. No remote table is installed, so the second
  // term falls back on the 2 beside its key: two mines of three stages make 6. The third has
  // useRemote off and takes its own target of 1, which makes 3.
  for (const auto& [term, stages] :
       {std::pair{R"({ CriterionStageReached: { targetStage: ["stage", 4] } })", 4},
        {R"({ CriterionMineLevelReached: { targetMineLevel: 1, remoteTargetMineLevel: ["mine", 2] } })", 6},
        {R"({ CriterionMineLevelReached: { targetMineLevel: 1, useRemote: false } })", 3}}) {
    SCOPED_TRACE(term);
    StartWith(term);
    Advance(stages - 1);
    // The last stage is applied without its scene, so the target is met in number but not yet on
    // arrival.
    StageManager::ApplyStageComplete();
    EXPECT_FALSE(Holds());
    StageManager::OnStageSceneLoaded().Raise();
    EXPECT_TRUE(Holds());
    // Every case counts its stages from the beginning, so the progress of the one before must be
    // gone.
    KillAndReopen();
  }
}

TEST_F(ProgressCriteriaTest, ATargetThatTheRemoteTableMovesCountsAtOnceButNotBeforeTheArrival) {
  const auto remote = RemoteTable::Install();
  StartWith(R"({ CriterionStageReached: { targetStage: ["stage", 4] } })");
  Step();
  Advance(2);
  // The third stage is applied but its scene hasn't loaded, so lowering the target to 3 isn't
  // enough yet.
  StageManager::ApplyStageComplete();
  remote->Deliver({{"stage", "3"}});
  EXPECT_FALSE(Holds());
  StageManager::OnStageSceneLoaded().Raise();
  EXPECT_TRUE(Holds());
  // The criterion can be lost again: at stage 3 a target of 4 fails, and a target of 2 then holds
  // with no further stage event.
  remote->Deliver({{"stage", "4"}});
  EXPECT_FALSE(Holds());
  remote->Deliver({{"stage", "2"}});
  EXPECT_TRUE(Holds());
}

TEST_F(ProgressCriteriaTest, AMineIsNewUntilItsIndexIsSaved) {
  const std::string term = R"({ CriterionHasMineProgressed: "SeenMine" })";
  StartWith(term);
  // Writing another key must not disturb the criterion. SeenMine has no value yet, so the first
  // mine counts as new.
  StaticGlobalDataHandler::SetSavedInt("Other", 0);
  EXPECT_TRUE(Holds());
  // The saved 0 is the index of the present mine, which is therefore no longer new.
  StaticGlobalDataHandler::SetSavedInt("SeenMine", 0);
  EXPECT_FALSE(Holds());

  CloseAndReopen();
  StartWith(term);
  // Two stages on, it is still mine 0, the same as the saved index. The third stage leads to mine
  // 1, which differs from it.
  Advance(2);
  EXPECT_FALSE(Holds());
  Advance(1);
  EXPECT_TRUE(Holds());
}

TEST_F(ProgressCriteriaTest, ALockOpensAtItsStageOfAnyMineAndStaysOpen) {
  const std::string term = R"({ CriterionLockUntilStage: { saveKey: "Lock", requiredStage: 0, isLocked: true } })";
  StartWith(term);
  StaticGlobalDataHandler::SetSavedBool("Other", false);
  // Two stages lead to index 2 of the first mine. The third leads to index 0 of the next, and that
  // meets the required stage 0.
  Advance(2);
  EXPECT_FALSE(Holds());
  Advance(1);
  EXPECT_TRUE(Holds());

  CloseAndReopen();
  StartWith(term);
  // The lock holds open right after the restart, with no stage played, so its state comes from the
  // save. Setting the key back to true closes it at once.
  EXPECT_TRUE(Holds());
  StaticGlobalDataHandler::SetSavedBool("Lock", true);
  EXPECT_FALSE(Holds());
}

TEST_F(ProgressCriteriaTest, OnlyTheLevelsOfTheTargetStationCount) {
  for (const auto& [term, level] :
       {std::pair{"{ CriterionProcessorBuilt: 1 }", 1},
        {"{ CriterionStationLevelReached: { stationIndex: 1, targetLevel: 5 } }", 5},
        {R"({ CriterionStationLevelReached: { useRemote: true, remoteData: ["station", { Index: 1, Level: 3 }] } })",
         3}}) {
    SCOPED_TRACE(term);
    StartWith(term);
    // Station 0 gets more levels than any of the targets, which must not help station 1.
    UpgradeManager::AddProductLevels(0, 10);
    // Station 1 stops one level short; for the term that wants it built, that means adding 0
    // levels.
    UpgradeManager::AddProductLevels(1, level - 1);
    EXPECT_FALSE(Holds());
    UpgradeManager::AddProductLevels(1, 1);
    EXPECT_TRUE(Holds());
    UpgradeManager::UpgradesInitialised().Raise();
    StageManager::OnStageLoadStarted().Raise();
    // Five events, five reports: three calls of AddProductLevels, one of them for the other
    // station, then the initialising and the stage load.
    EXPECT_EQ(TakeReports(), 5);
    KillAndReopen();
  }
}

TEST_F(ProgressCriteriaTest, TheRemoteTableMovesAStationsTarget) {
  const auto remote = RemoteTable::Install();
  StartWith(R"({ CriterionStationLevelReached: { useRemote: true, remoteData: ["station", { Level: 9 }] } })");
  // The delivery changes both the station and the level. Four levels at station 2 would fall short
  // of the 9 set in the term.
  remote->Deliver({{"station", R"({"Index":2,"Level":4})"}});
  UpgradeManager::AddProductLevels(2, 4);
  EXPECT_TRUE(Holds());
}

TEST_F(ProgressCriteriaTest, ACeilingIncludesItselfAndSeesTheSavedBalance) {
  const std::string term = R"({ CriterionMaxCurrencyAmount: { currencyType: "HardCurrency", maxAmount: 50 } })";
  StartWith(term);
  // A balance of exactly 50 still holds and 51 doesn't. The 500 of the other currency must not
  // count.
  Wallet(CurrencyType::HardCurrency).SetCurrency(50);
  Wallet(CurrencyType::SoftCurrency).AddCurrency(500);
  EXPECT_TRUE(Holds());
  Wallet(CurrencyType::HardCurrency).AddCurrency(1);
  EXPECT_FALSE(Holds());

  CloseAndReopen();
  StartWith(term);
  // The 51 was saved, and the criterion must see it with no change of currency after the restart.
  EXPECT_FALSE(Holds());
}

TEST_F(ProgressCriteriaTest, UnlocksAndThePiggyBankAreCheckedAtTheirOwnEvents) {
  StartWith(R"({ ANY: ["CriterionCanAffordAnyUnlocks", "CriterionPiggyBankFull"] })");
  Wallet(CurrencyType::EventCurrency).AddCurrency(5);
  // TakeReports gives the reports since it was last called, so each currency is judged by itself.
  // The event currency sets off neither criterion.
  EXPECT_EQ(TakeReports(), 0);
  Wallet(CurrencyType::SoftCurrency).AddCurrency(5);
  EXPECT_EQ(TakeReports(), 1);
  Wallet(CurrencyType::HardCurrency).AddCurrency(5);  // They drop into the piggy bank too.
  EXPECT_EQ(TakeReports(), 1);
  EXPECT_FALSE(Holds());
}

TEST_F(ProgressCriteriaTest, AStatIsReachedAtExactlyItsValue) {
  StartWith(R"({ CriterionStatReachedValue: { statType: "CollectTips", minValue: 3 } })");
  // The increments add up, 2 and then 1 to reach 3, while the 9 of another goal type must be
  // ignored.
  BaseGoalHandler::OnAnyTrackedIncrement().Raise(GoalType::CollectTips, 0, 2, {});
  BaseGoalHandler::OnAnyTrackedIncrement().Raise(GoalType::Upgrade, 0, 9, {});
  EXPECT_FALSE(Holds());
  BaseGoalHandler::OnAnyTrackedIncrement().Raise(GoalType::CollectTips, 0, 1, {});
  EXPECT_TRUE(Holds());
}

TEST_F(ProgressCriteriaTest, EveryConditionOnGatedContentFollowsItsUnlocks) {
  const std::string conditions = R"(["Spells", "ALL", { CriterionGatedContentAvailable: "Spells" }],
    ["Both", "ALL", { CriterionGatedContentAvailable: ["Spells", "Cosmetics"] }],
    ["Nothing", "ALL", { CriterionGatedContentAvailable: "None" }])";
  WriteConditions(conditions);
  Start();
  // A criterion that asks for no content holds from the start, before anything is unlocked.
  EXPECT_TRUE(IsOn("Nothing"));
  EXPECT_FALSE(IsOn("Spells"));
  GatedContentManager::Instance().UnlockContent(GatedContentType::Spells);
  EXPECT_TRUE(IsOn("Spells"));
  // A list needs all its contents: one of the two isn't enough.
  EXPECT_FALSE(IsOn("Both"));
  GatedContentManager::Instance().UnlockContent(GatedContentType::Cosmetics);
  EXPECT_TRUE(IsOn("Both"));

  CloseAndReopen();
  WriteConditions(conditions);
  Start();
  // Nothing is unlocked after the restart, so both unlocks must have come from the save.
  EXPECT_TRUE(IsOn("Both"));
}

TEST_F(ProgressCriteriaTest, OnlyADeviceBelowTheMinimumIsShortOfMemory) {
  engine::Platform::Get<engine::AppFacts>().memoryMegabytes = 2048;
  WriteConditions(R"(["Equal", "ALL", { CriterionSystemMemorySize: 2048 }],
                     ["Below", "ALL", { CriterionSystemMemorySize: 2049 }])");
  Start();
  // The comparison is strict: a device with exactly the minimum of 2048 isn't short, but one unit
  // below 2049 is.
  EXPECT_FALSE(IsOn("Equal"));
  EXPECT_TRUE(IsOn("Below"));
}

}  // namespace

}  // namespace Zorv::Conditions
