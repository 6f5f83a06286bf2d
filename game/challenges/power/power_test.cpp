// What the power rating makes of the player's bonuses, and what it asks for.
#include "engine/scene/scenes.h"
#include "game/challenges/power/power_feedback_data_accessor.h"
#include "game/challenges/power/power_feedback_manager.h"
#include "game/challenges/power/power_recommendations.h"
#include "game/challenges/power/power_tables.h"
#include "game/economy/global_buff_manager.h"
#include "game/economy/place/stage_manager.h"
#include "game/framework/lifecycle/reset_game_handler.h"
#include "game/save/states/save_state_manager.h"
#include "testing/game_fixture.h"

namespace Gameplay::PowerFeedback {
namespace {

using namespace testing;
using Economy::GlobalBuffManager;
using Manager = PowerFeedbackManager;
using Stages::StageManager;

// Sets a flat target of 200 for each stage and equal weights, so that a change in the target comes
// from the player's power unless a test writes another curve.
class PowerTest : public GameFixture {
 protected:
  // The tables are written before Start runs in Begin, so a test can still replace one of them in
  // between.
  PowerTest() {
    WriteAsset("data/power/PowerTarget.asset",
               R"({ $type: "DataAssetPowerFeedbackConfig", data: ["Linear", 200, 0, 0] })");
    WriteAsset("data/power/PowerBalance.asset",
               R"({ $type: "DataAssetPowerFeedbackBalance", data: [0.5, 0.5, 1.5, 1.2] })");
  }
  void Begin() {
    Start();
    Step(2);
  }
  static void Buff(std::string_view source, double factor) {
    GlobalBuffManager::ApplyBuff("buffAllProfit", source, factor);
  }
  // With that lasting power, in percent.
  static void CompleteStageWith(double power) {
    // Turns percent into a factor: 100 becomes 2, and 300 becomes 4.
    Buff("PermanentBoost", power / 100 + 1);
    // Comes after the buff, so that the stage is completed with the new power in force.
    StageManager::OnStageComplete().Raise();
  }
};

TEST_F(PowerTest, PowerIsTheProductOfAllThatRaisesProfit) {
  Begin();
  // Without buffs the product is 1, which counts as 0 percent.
  EXPECT_EQ(Manager::CurrentPower(), 0);
  Buff("IncomeBoost_x2", 2);
  Buff("IncomeSpell", 1.5);
  Buff("mineProgression", 0.5);
  // 2 * 1.5 = 3, which is 200 percent above 1. The factor of 0.5 does not pull the power down, or
  // the result would be 50.
  EXPECT_EQ(Manager::CurrentPower(), 200);
  constexpr PowerFeedbackSource kPassing[] = {PowerFeedbackSource::Boosters};
  // Leaving out the boosters leaves 1.5, so 50 percent.
  EXPECT_EQ(Manager::CalculatePower(kPassing), 50);
  // Boosters enter the greatest power as 1, which gives 50 again although a boost is running.
  EXPECT_EQ(Manager::CalculateMaxPower(), 50);
}

TEST_F(PowerTest, TheTargetFollowsThePlayersOwnGrowth) {
  Begin();
  // With no stage completed yet, the target is the whole baseline, not the half that its weight
  // would give.
  EXPECT_EQ(Manager::TargetPower(), 200);
  // The 90 lies below the 100 before it and is the one value that leaves no trace in the expected
  // target.
  for (const double power : {100, 90, 150, 300}) CompleteStageWith(power);
  StageManager::OnStageChanged().Raise();
  EXPECT_NEAR(Manager::TargetPower(), 420.3125, 0.001);  // From 100, 150 and 300.
}

TEST_F(PowerTest, AnotherSaveBringsTheTargetOfItsStage) {
  WriteAsset("data/power/PowerTarget.asset",
             R"({ $type: "DataAssetPowerFeedbackConfig", data: ["Linear", 200, 100, 1] })");
  Begin();
  Zorv::Lifecycle::ResetGameHandler::ResetGame({}, {}, [] {
    using Zorv::Save::SaveStateManager;
    // The values go in while the game resets, as if they came from another save. Stage 2 asks for
    // 200 + 2 * 100 = 400 on this curve.
    SaveStateManager::LoadSaveValue("Current Stage", engine::Any::Of(2));
    SaveStateManager::LoadSaveValue("PowerFeedbackManagerCachedStartPower", engine::Any::Of(200.0));
  });
  // The game has to run on after the reset before the target is read.
  Play(0.5);
  EXPECT_EQ(Manager::TargetPower(), 400);
}

TEST_F(PowerTest, EachCurveGrowsInItsOwnWay) {
  using enum PowerFeedbackCurveType;
  EXPECT_EQ((DataPowerFeedbackConfig{Linear, 10, 10, 1}.GetPowerAtStage(3)), 40);
  EXPECT_EQ((DataPowerFeedbackConfig{Power, 10, 10, 1.2f}.GetPowerAtStage(0)), 10);
  // An untouched config is exponential: e to the power of 1.2 is about 3.32, times 10, plus 10.
  EXPECT_NEAR(DataPowerFeedbackConfig{}.GetPowerAtStage(1), 43.2, 0.01);
}

TEST_F(PowerTest, TheNextEventIsTheEarliestWeeklyStartStillToCome) {
  const auto next = [](const char* now) {
    using Date = Zorv::Serialization::SerializableDateTime;
    const std::vector<Date> starts = {Date(2024, 1, 1, 10, 0, 0), Date(2024, 1, 4, 10, 0, 0)};  // Monday, Thursday.
    return DataPowerFeedbackExpectedEventStarts::GetNextOccurrenceUtc(starts, engine::DateTime::Parse(now), true)
        .ToString("yyyy-MM-dd HH:mm");
  };
  EXPECT_EQ(next("2024-03-04T09:59:59"), "2024-03-04 10:00");
  // The Monday start is this very moment and counts as passed, so Thursday comes next.
  EXPECT_EQ(next("2024-03-04T10:00:00"), "2024-03-07 10:00");
  // On Friday both starts of the week are over, and Monday of the next week comes before Thursday.
  EXPECT_EQ(next("2024-03-08T10:00:00"), "2024-03-11 10:00");
}

TEST_F(PowerTest, OnlyTheMostImportantAdviceThatHoldsShows) {
  // "Unmet" has the highest priority, but its condition does not hold. "Best" therefore wins with
  // 8 over the two that always hold with 5, which also share a priority.
  Start(R"([{ name: "Steps", PowerFeedbackRecommendationCategory: {}, children: [
    { name: "Low", PowerFeedbackRecommendationModule: { priority: 5 } },
    { name: "Later", PowerFeedbackRecommendationModule: { priority: 5 } },
    { name: "Unmet", PowerFeedbackRecommendationModule: { priority: 10, requireCondition: true, conditionId: "AdvertsRemoved" } },
    { name: "Best", PowerFeedbackRecommendationModule: { priority: 8, requireCondition: true, conditionId: "SatsSystemEnabled" } },
  ] }])");
  Step(2);
  std::vector<std::string> shown;
  for (const engine::Object* step : engine::Scenes::Active().Find("Steps")->Children()) {
    // Asks for the object's own switch, whatever the state of its parents.
    if (step->IsActiveSelf()) shown.push_back(step->Name());
  }
  EXPECT_THAT(shown, ElementsAre("Best"));
}

}  // namespace
}  // namespace Gameplay::PowerFeedback
