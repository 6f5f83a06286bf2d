// The criteria on the app, the net and time, each in a condition of its own.
#include "engine/input/input_feed.h"
#include "engine/platform/app_facts.h"
#include "engine/scene/object.h"
#include "engine/time/clock.h"
#include "game/data/conditions/criterion_time_since_event.h"
#include "game/framework/conditions/condition.h"
#include "game/framework/lifecycle/reset_game_handler.h"
#include "game/framework/lifecycle/scene_loader.h"
#include "game/save/states/save_state_manager.h"
#include "services/device/reachability_stand_in.h"
#include "testing/condition_fixture.h"
#include "testing/remote_table.h"

namespace Zorv::Conditions {

// The event that the tests ring by hand.
static constinit engine::Static<engine::Event<>> bell;

// The least a subclass has to add: it passes the trigger on to its event, and the base does the
// rest.
class CriterionTimeSinceBell : public CriterionTimeSinceEvent {
  void InitializeEventMonitoring(const engine::Action<>& onTrigger) override { *bell += onTrigger; }
};
static const engine::Registered<CriterionTimeSinceBell> registered;

namespace {

class FrameworkCriteriaTest : public ConditionFixture {
 protected:
  void StartWith(const std::string& term) {
    WriteConditions(R"(["It", "ALL", )" + term + "]");
    Start();
  }
  // Cellar is second in the list and so has build index 1, which the scene test asks for.
  void WriteScenes() const {
    WriteAsset("scenes/SceneList.asset", R"({ $type: "SceneList", scenes: ["Test", "Cellar"] })");
    WriteAsset("scenes/Cellar.scene", "[]");
  }
  static bool Holds() { return IsOn("It"); }
};

TEST_F(FrameworkCriteriaTest, ARemoteFlagReportsAtOnceAndFollowsFetches) {
  const auto remote = RemoteTable::Install();
  // The key and the value that holds without a remote one. It reports during the start, before
  // anything has been delivered.
  StartWith(R"({ CriterionRemoteBool: ["flag", true] })");
  EXPECT_TRUE(Holds());
  EXPECT_TRUE(ConditionManager::HaveAllCriteriaRefreshedState("It"));
  Step();
  remote->Deliver({{"flag", "false"}});
  EXPECT_FALSE(Holds());
  // A delivery that lacks the key brings back the authored true, not the last fetched false.
  remote->Deliver({});
  EXPECT_TRUE(Holds());
}

TEST_F(FrameworkCriteriaTest, TheNetsCriteriaComeOnWithTheirAnswers) {
  WriteConditions(R"(["Online", "ALL", "CriterionConnectedInternet"], ["Time", "ALL", "CriterionHasServerTime"],
                     ["League", "ALL", "CriterionLeaderboardConnected"])");
  const auto states = [] { return std::vector{IsOn("Online"), IsOn("Time"), IsOn("League")}; };
  Start();
  EXPECT_THAT(states(), testing::Each(false));
  // Gives the answers time to arrive. Right after the start none of the three is known.
  Play(1);
  EXPECT_THAT(states(), testing::Each(true));
  services::Get<services::ReachabilityStandIn>().connected = false;
  Step();
  // A server time that was once received outlasts the connection, while the leaderboard goes off
  // with it.
  EXPECT_THAT(states(), testing::ElementsAre(false, true, false));
}

TEST_F(FrameworkCriteriaTest, TheBuildIsADevelopmentOne) {
  StartWith(R"("CriterionDevelopmentBuild")");
  EXPECT_FALSE(Holds());
  KillAndReopen();
  // Set before the start, because the criterion listens to nothing and would not notice a later
  // change.
  engine::Platform::Get<engine::AppFacts>().isDevelopment = true;
  Start();
  EXPECT_TRUE(Holds());
}

TEST_F(FrameworkCriteriaTest, TheSceneIsAListedOne) {
  WriteScenes();
  // Index 5 is beyond the two scenes of the list and simply matches nothing.
  StartWith("{ CriterionCurrentSceneIndex: [1, 5] }");
  EXPECT_FALSE(Holds());
  Lifecycle::SceneLoader::LoadScene("Cellar");
  Step();
  EXPECT_TRUE(Holds());
}

TEST_F(FrameworkCriteriaTest, AResetHoldsFromItsCallToItsEnd) {
  WriteScenes();
  StartWith(R"("CriterionResetGameActive")");
  Lifecycle::ResetGameHandler::ResetGame();
  // On as soon as the call returns, before another frame has run.
  EXPECT_TRUE(Holds());
  Step(3);
  EXPECT_FALSE(Holds());
}

TEST_F(FrameworkCriteriaTest, TimeSinceFocusStartsOverOnAReturnAndLeavesTheAbsenceOut) {
  WriteConditions(R"(["It", "ALL", { CriterionTimeSinceAppFocus: { targetTime: 2 } }],
    ["Back", "ALL", { CriterionTimeSinceAppFocus: { targetTime: 2, includeFromAppStart: false } }])");
  Start();
  Play(2.5);
  EXPECT_TRUE(Holds());
  // 2.5 seconds have passed, but without a change of focus this one has not begun to count.
  EXPECT_FALSE(IsOn("Back"));

  Leave(60);
  Play(1.5);
  // Had the 60 seconds away been counted, both would be on by now. They stand at 1.5 of 2.
  EXPECT_FALSE(Holds());
  Play(1);
  EXPECT_TRUE(Holds());
  EXPECT_TRUE(IsOn("Back"));
}

TEST_F(FrameworkCriteriaTest, IdleTimeCountsWhileASwitchIsOnAndStartsOverAtATouchOrAReturn) {
  StartWith("{ CriterionPlayerInactiveTime: { inactiveDuration: 2 } }");
  engine::Object& idleSwitch = Build(R"({ name: "Idle", PlayerInactiveTimeSwitch: { conditionId: "It" } })");
  Play(1.5);
  idleSwitch.SetActive(false);
  Play(3);
  idleSwitch.SetActive(true);
  Play(1.5);
  engine::InputFeed::Tap({10, 10});
  Play(1.5);
  Leave(1);
  Play(1.5);
  // The latest stretch is 1.5 seconds, short of the 2 it takes. Without a new start at the return
  // it would have added up to at least 3.
  EXPECT_FALSE(Holds());
  Play(1);
  EXPECT_TRUE(Holds());
}

TEST_F(FrameworkCriteriaTest, ASpanRunsFromTheLatestEvent) {
  StartWith("{ CriterionTimeSinceBell: { triggerTimeFromEvent: { seconds: 10 }, defaultIsEnabled: true } }");
  EXPECT_TRUE(Holds());
  bell->Raise();
  EXPECT_FALSE(Holds());
  Step(6, 1);
  bell->Raise();
  // The bell rang at 0 and again at 6, and it is now 15. That is past the end of the first span,
  // but the second runs until 16.
  Step(9, 1);
  EXPECT_FALSE(Holds());
  Step(1, 1);
  EXPECT_TRUE(Holds());
}

TEST_F(FrameworkCriteriaTest, ASpanOfNothingEndsAtItsEvent) {
  StartWith(R"("CriterionTimeSinceBell")");
  EXPECT_FALSE(Holds());
  // No span is set, so its end is the time of the event. The trigger reports by itself, and no
  // frame has to pass.
  bell->Raise();
  EXPECT_TRUE(Holds());
}

TEST_F(FrameworkCriteriaTest, ASpanIsNoLongerForAClockThatWasSetBack) {
  StartWith("{ CriterionTimeSinceBell: { triggerTimeFromEvent: { seconds: 10 } } }");
  bell->Raise();
  Step();
  CloseAndReopen();
  // Measured by the bare device clock, the saved event would now lie a year ahead and the wait
  // would last as long. The span must still end about 10 seconds after the bell.
  engine::Clock::ShiftDeviceClock(engine::TimeSpan::FromDays(-365));
  Start();
  Step(9, 1);
  EXPECT_FALSE(Holds());
  Step(2, 1);
  EXPECT_TRUE(Holds());
}

TEST_F(FrameworkCriteriaTest, ASpanComesAndGoesWithASaveState) {
  // A reset leads on to the mine, whose screens ask for conditions of their own.
  WriteAsset("scenes/UI_Mine.scene", "[]");
  StartWith("{ CriterionTimeSinceBell: { triggerTimeFromEvent: { seconds: 10 }, defaultIsEnabled: true } }");
  bell->Raise();
  // Taken while the span is running, so this state carries the time of the event.
  const std::string running = Save::SaveStateManager::GetCurrentSaveStateSerialized();
  StartOver();
  // The new game has no event, and the default answers again.
  EXPECT_TRUE(Holds());

  // A new run has none of the timers that the bell started, so the wait below has to come from the
  // loaded state.
  CloseAndReopen();
  Start();
  LoadSaveState(running);
  Step(9, 1);
  EXPECT_FALSE(Holds());
  Step(2, 1);
  EXPECT_TRUE(Holds());
}

TEST_F(FrameworkCriteriaTest, ARemoteSpanThatGrowsMeanwhileIsWaitedOut) {
  const auto remote = RemoteTable::Install();
  StartWith(R"({ CriterionTimeSinceBell: { useRemote: true, remoteTriggerTimeFromEvent: ["span", { seconds: 5 }] } })");
  bell->Raise();
  Step();
  // Arrives while the timer for 5 seconds is running. When that ends, the criterion finds the span
  // not yet over and waits again, so it is off after 19 seconds and on after 21.
  remote->Deliver({{"span", R"({"seconds":20})"}});
  Step(19, 1);
  EXPECT_FALSE(Holds());
  Step(2, 1);
  EXPECT_TRUE(Holds());
}

}  // namespace
}  // namespace Zorv::Conditions
