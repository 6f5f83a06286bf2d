// Tests of the day's tasks: what is drawn, what counts, what a claim pays, and when the day ends.
#include <set>

#include "engine/random/random.h"
#include "engine/storage/preferences.h"
#include "engine/time/time.h"
#include "game/data/store/data_accessor.h"
#include "game/data/store/rows_of.h"
#include "game/economy/wallet/currency_wallet.h"
#include "game/events/dailytasks/daily_tasks_data_accessor.h"
#include "game/events/dailytasks/daily_tasks_manager.h"
#include "game/events/dailytasks/draw_daily_tasks.h"
#include "game/goals/base_goal_handler.h"
#include "game/goals/goal_tables.h"
#include "game/rewards/castle_reward_manager.h"
#include "testing/consenting_fixture.h"
#include "testing/remote_table.h"

namespace Gameplay::DailyTasks {
namespace {

using engine::TimeSpan;
using Goals::GoalType;
using testing::Each;
using testing::ElementsAre;
using testing::IsEmpty;
using enum DailyTaskState;
using Manager = DailyTasksManager;

// Begin writes the tables before it starts the game, so whatever a test wants otherwise, such as
// the config asset or a preference, it sets before it calls Begin. A test that reopens the game
// calls Begin again.
class DailyTasksTest : public ConsentingFixture {
 protected:
  // Three tasks, the second of which has two steps.
  void Begin(const std::string& rows = R"([1, "login", true, true, 1, "reward_sc", 1, "reward_hc", 1],
      [2, "serve_customers", true, true, 10, "reward_hc", 3, "reward_sats", 4],
      [3, "serve_customers", true, true, 20, "reward_hc", 5, "no_such_reward", 6],
      [4, "upgrade", true, true, 5, "reward_hc", 7, "reward_hc", 8])") {
    // A row gives its order, taskID, isActive, eachDay and taskAmount, then type and amount of the
    // free reward and of the premium one. The manager's calls take the place among the active
    // tasks, which starts at 0, so the default row 4 is task 3.
    WriteAsset("data/events/DailyTasks.asset", R"({ $type: "DataAssetDailyTasks", enableRemoteUpdates: true,
        remoteJsonData: "daily_tasks", data: [)" + rows +
                                                   "] }");
    // With a single criterion in each, ALL and ANY come to the same: the flag in the config alone
    // opens the daily tasks here.
    WriteAsset("conditions/events.asset", R"({ $type: "ConditionsData", conditions: [
        ["DailyTasksActive", "ALL", "CriterionDailyTasksEnabled"], ["EventsUnlocked", "ANY", "CriterionDailyTasksEnabled"],
        ["ChecklistEventShowNotification", "ALL", "CriterionAnyChecklistTaskReady"],
        ["CrystalCavernsEventRewardsReady", "ALL", "CriterionAnyChecklistTaskReady"]] })");
    remote = RemoteTable::Install();
    StartAndConsent();
    Build(R"({ template: "rewards/Dispatcher" })");
    Step(3);
  }
  // Raises the event by which goals hear of progress, so that no customer has to be served and
  // nothing upgraded.
  static void Do(GoalType type, float amount) {
    Goals::BaseGoalHandler::OnAnyTrackedIncrement().Raise(type, 0, amount, {});
  }
  static double Gems() { return Economy::CurrencyWallet::Gems().CurrentAmount(); }
  // In the order of the active tasks, with one entry for each step: a task of two steps stands
  // here twice.
  static std::vector<std::string> Ids() {
    std::vector<std::string> ids;
    for (const DataDailyTask& task : Manager::ActiveTasks()) ids.push_back(task.TaskId());
    return ids;
  }

  std::shared_ptr<RemoteTable> remote;
};

// Follows task 3, which wants 5 upgrades and pays 7 gems on the free track and 8 on the premium
// one.
TEST_F(DailyTasksTest, ATaskIsDoneClaimedOnceOnEachTrackAndOutlastsAKill) {
  Begin();
  EXPECT_EQ(Manager::GetTaskState(0), Ready) << "The login counts at once.";
  // A claim before the task is done must be refused, and say so by returning false.
  EXPECT_FALSE(Manager::ClaimTaskFree(3));

  Do(GoalType::Upgrade, 3);
  Do(GoalType::Upgrade, 4);
  // 3 + 4 make 7, but progress stops at the 5 that the task asks for.
  EXPECT_EQ(Manager::GetTaskProgress(3).current, 5);
  const double before = Gems();
  EXPECT_TRUE(Manager::ClaimTaskFree(3));
  // One track is paid and the other still waits, so the state stays Ready; it turns to Claimed
  // only after the second claim.
  EXPECT_EQ(Manager::GetTaskState(3), Ready);
  EXPECT_FALSE(Manager::ClaimTaskFree(3));
  EXPECT_TRUE(Manager::ClaimTaskPremium(3));
  EXPECT_EQ(Manager::GetTaskState(3), Claimed);
  // 7 + 8, once each: the refused second claim of the free reward must have paid nothing.
  EXPECT_EQ(Gems(), before + 15);

  Play(16);
  KillAndReopen();
  // The table is the same as before and no progress is raised again, so the claimed state can come
  // from nowhere but what was stored before the kill.
  Begin();
  EXPECT_EQ(Manager::GetTaskState(3), Claimed);
  EXPECT_FALSE(Manager::ClaimTaskFree(3));
}

// Both tracks are claimed on one phone, then again after a wipe. A claim's name must come out the
// same on both, so it may not rest on anything random or kept on the phone, and yet the two tracks
// need names of their own.
TEST_F(DailyTasksTest, ASecondPhoneClaimsTheDaysSatsUnderTheSameName) {
  std::vector<std::string> claims;
  for (int phone = 0; phone < 2; ++phone) {
    Begin(R"([1, "login", true, true, 1, "reward_sats", 1, "reward_sats", 1])");
    // Subscribed anew in each round, after Begin. Were the first round's listener still there in
    // the second, the claims would come to 2 + 4 = 6 instead of 4.
    Castle::CastleRewardManager::OnRewarded() += [&](const Castle::CastleReward& reward) {
      const auto* claim = reward.GetHasMetaData("claim");
      claims.push_back(claim ? claim->StringValue() : "");
    };
    // The && claims the free reward first and the premium one second, which gives the names the
    // fixed order that the last check counts on.
    EXPECT_TRUE(Manager::ClaimTaskFree(0) && Manager::ClaimTaskPremium(0));
    WipePhone();
  }
  ASSERT_EQ(claims.size(), 4);
  EXPECT_NE(claims[0], claims[1]);
  EXPECT_THAT(claims, ElementsAre(claims[0], claims[1], claims[0], claims[1]));
}

// The rows differ in nothing but their order, and a day lasts 21600 seconds, or six hours. Four
// such days touch two dates at most, so a name made of the date, the task's id and its amount
// would repeat, and fewer than 8 would be left in the set.
TEST_F(DailyTasksTest, EqualTasksAndShorterDaysPayTheirSatsEach) {
  WriteAsset("data/events/DailyTasksConfig.asset", R"({ $type: "DataAssetDailyTasksConfig", data: [true, 1, 21600] })");
  Begin(R"([1, "serve_customers", true, true, 1, "reward_sats", 1, "reward_sc", 1],
           [2, "serve_customers", true, true, 1, "reward_sats", 1, "reward_sc", 1])");
  std::set<std::string> claims;
  Castle::CastleRewardManager::OnRewarded() += [&](const Castle::CastleReward& reward) {
    if (const auto* claim = reward.GetHasMetaData("claim")) claims.insert(claim->StringValue());
  };
  for (int day = 0; day < 4; ++day) {
    for (int task = 0; task < 2; ++task) {
      // One customer fills just one step: the first goes to task 0, and the one in the next round
      // to task 1.
      Do(GoalType::ServeCustomers, 1);
      EXPECT_TRUE(Manager::ClaimTaskFree(task));
    }
    Leave(21600);
    Play(1);
  }
  EXPECT_EQ(claims.size(), 8);
}

// The first step is paid at 10 customers, and then a remote table lowers the steps from 10 and 20
// to 5 and 10. The second now asks for what the first was paid for, so a name made of id and
// amount would be the same for both.
TEST_F(DailyTasksTest, AStepThatIsMadeAsEasyAsThePaidOneBeforeItPaysItsSats) {
  Begin(R"([1, "serve_customers", true, true, 10, "reward_sats", 3, "reward_sc", 1],
           [2, "serve_customers", true, true, 20, "reward_sats", 4, "reward_sc", 1])");
  // As a set, it would hold one name instead of two if both steps claimed under the same one.
  std::set<std::string> claims;
  Castle::CastleRewardManager::OnRewarded() += [&](const Castle::CastleReward& reward) {
    if (const auto* claim = reward.GetHasMetaData("claim")) claims.insert(claim->StringValue());
  };
  Do(GoalType::ServeCustomers, 10);
  EXPECT_TRUE(Manager::ClaimTaskFree(0));
  const auto row = [](int amount) {
    return R"({"taskID": "serve_customers", "isActive": true, "eachDay": true, "freeRewardType": "reward_sats",
               "freeRewardAmount": 4, "taskAmount": )" +
           std::to_string(amount) + "}";
  };
  remote->Deliver({{"daily_tasks", "[" + row(5) + ", " + row(10) + "]"}});
  Do(GoalType::ServeCustomers, 10);
  EXPECT_TRUE(Manager::ClaimTaskFree(1));
  EXPECT_EQ(claims.size(), 2);
}

// Of the 50 customers the first step takes its 10, and the other 40 do not run over into the
// second step, which starts at 0. Only what comes afterwards, here 6, counts for it.
TEST_F(DailyTasksTest, TheStepsOfOneTaskComeOneAfterTheOther) {
  Begin();
  Do(GoalType::ServeCustomers, 50);
  EXPECT_EQ(Manager::GetTaskProgress(1).current, 10) << "What is too much is lost.";
  EXPECT_EQ(Manager::GetTaskProgress(2).current, 0);
  EXPECT_FALSE(Manager::GetIsTaskVisible(2));
  Do(GoalType::ServeCustomers, 6);
  EXPECT_EQ(Manager::GetTaskProgress(2).current, 6);
  Manager::ClaimTaskFree(1);
  EXPECT_TRUE(Manager::GetIsTaskVisible(1));
  EXPECT_TRUE(Manager::GetIsTaskVisible(2));
  // Both rewards of the login, and the premium one of the first step, whose free one was just
  // claimed: 2 + 1.
  EXPECT_EQ(Manager::RewardsWaiting(), 3);
}

TEST_F(DailyTasksTest, ANewDayComesAtMidnight) {
  Begin();
  EXPECT_EQ(Manager::NextStatusUpdate().TimeOfDay(), TimeSpan());
  Do(GoalType::Upgrade, 5);
  Manager::ClaimTaskFree(3);

  // Measured on the trusted clock, in local time. Leaving until 5 seconds before midnight and
  // playing for 1 puts the first check 4 seconds before the day ends; 5 more put the second one a
  // second after it.
  const TimeSpan untilMidnight = Manager::NextStatusUpdate() - engine::Time::TrustedLocalNow();
  Leave(untilMidnight.TotalSeconds() - 5);
  Play(1);
  EXPECT_TRUE(Manager::GetFreeClaimed(3));
  Play(5);
  EXPECT_FALSE(Manager::GetFreeClaimed(3));
  // The new day's login counts at once too, though the player was in the game all along and did
  // not log in again.
  EXPECT_EQ(Manager::GetTaskState(0), Ready);
  EXPECT_NEAR((Manager::NextStatusUpdate() - engine::Time::TrustedLocalNow()).TotalHours(), 24, 0.1);
}

// The device's clock is moved while the trusted one runs on. Setting it ahead by more than a day
// must not end the day early, and setting it back must neither hold up the next day nor cut it
// short.
TEST_F(DailyTasksTest, WhoeverSetsTheDevicesClockWaitsForTheNextDayAllTheSame) {
  Begin();
  Do(GoalType::Upgrade, 5);
  Manager::ClaimTaskFree(3);
  engine::Clock::ShiftDeviceClock(TimeSpan::FromHours(25));
  Play(1);
  EXPECT_TRUE(Manager::GetFreeClaimed(3));

  // As the day ends, the device shows a minute to midnight.
  const TimeSpan untilTheEnd = Manager::NextStatusUpdate() - engine::Time::TrustedLocalNow();
  // The shifts add up: 25 hours less 1 hour and 1 minute leave the device 23:59 ahead. A day
  // reckoned by its clock would thus end a minute after it began, instead of the 24 hours checked
  // below.
  engine::Clock::ShiftDeviceClock(TimeSpan::FromHours(-1) - TimeSpan::FromMinutes(1));
  Leave(untilTheEnd.TotalSeconds());
  Play(1);
  EXPECT_FALSE(Manager::GetFreeClaimed(3));
  EXPECT_NEAR((Manager::NextStatusUpdate() - engine::Time::TrustedLocalNow()).TotalHours(), 24, 0.1);
}

// From +14 to -12 the local clock goes back 26 hours, which is more than a day, so the date there
// is an earlier one. Neither that date nor the return to the later one may bring a fresh set of
// tasks.
TEST_F(DailyTasksTest, AroundTheWorldAndBackNoDayComesTwice) {
  Begin();
  // The zone changes between closing the game and starting it again, and wherever the player is,
  // the day must still end at a midnight of that place.
  const auto travelTo = [this](int offset) {
    CloseAndReopen(60);
    engine::Clock::SetZone({.id = "Far", .standardOffset = TimeSpan::FromHours(offset)});
    Begin();
    EXPECT_EQ(Manager::NextStatusUpdate().TimeOfDay(), TimeSpan());
  };
  travelTo(14);
  Do(GoalType::Upgrade, 5);
  Manager::ClaimTaskFree(3);
  travelTo(-12);
  EXPECT_TRUE(Manager::GetFreeClaimed(3));
  travelTo(14);
  EXPECT_TRUE(Manager::GetFreeClaimed(3));
}

// The first start stores a day that lies 1000 days ahead, and then the clock is set right. Once
// the day that runs after that has ended, the next must end at the very next midnight of the
// trusted clock.
TEST_F(DailyTasksTest, AClockThatWasYearsAheadCostsNoTasks) {
  const engine::DateTime today = engine::Time::UtcNow();
  engine::Clock::SetUtc(today.AddDays(1000));
  Begin();
  CloseAndReopen(60);
  engine::Clock::SetUtc(today);
  Begin();
  Leave((Manager::NextStatusUpdate() - engine::Time::TrustedLocalNow()).TotalSeconds());
  Play(1);
  EXPECT_EQ(Manager::NextStatusUpdate(), engine::Time::TrustedLocalNow().Date().AddDays(1));
}

// First comes a text that is no table, then one of three rows for a day of four tasks. The running
// day keeps its tasks, also those that the new table lacks, while the open steps take their new
// amounts: 10 becomes 15, and 20 becomes 30.
TEST_F(DailyTasksTest, ATableThatMakesNoSenseLeavesTheRunningDayAlone) {
  Begin();
  Do(GoalType::Upgrade, 5);
  const auto row = [](const std::string& id, int amount) {
    return R"({"order":1,"taskID":")" + id + R"(","isActive":true,"eachDay":true,"taskAmount":)" +
           std::to_string(amount) + R"(,"freeRewardType":"reward_hc","freeRewardAmount":9})";
  };
  remote->Deliver({{"daily_tasks", "soon"}});
  TakeErrors();
  EXPECT_EQ(Manager::GetTaskState(3), Ready);
  // Fewer rows than the day has tasks, and one that names no goal.
  remote->Deliver({{"daily_tasks", "[" + row("fly_home", 3) + "," + row("serve_customers", 15) + "," +
                                       row("serve_customers", 30) + "]"}});
  EXPECT_THAT(Ids(), ElementsAre("login", "serve_customers", "serve_customers", "upgrade"));
  EXPECT_EQ(Manager::ActiveTasks()[1].TaskAmount(), 15);
  EXPECT_EQ(Manager::ActiveTasks()[2].TaskAmount(), 30);
  EXPECT_EQ(Manager::GetTaskState(3), Ready);
}

// With "unlock" in front, each row moves down a place, and the one at index 2, where the day has
// its step of 20, now asks for 10. The day must therefore find its rows by task and step, not by
// place.
TEST_F(DailyTasksTest, ATableThatGetsANewRowOrAsksForMoreLeavesWhatTheDayPromised) {
  Begin();
  Do(GoalType::Upgrade, 5);
  const auto before = Ids();
  const auto row = [](const std::string& id, int amount) {
    return R"({"taskID":")" + id + R"(","taskAmount":)" + std::to_string(amount) + "}";
  };
  const std::string rows =
      row("serve_customers", 10) + "," + row("serve_customers", 20) + "," + row("upgrade", 50) + "]";
  for (const std::string& first : {row("unlock", 1) + "," + row("login", 1), row("login", 1)}) {
    remote->Deliver({{"daily_tasks", "[" + first + "," + rows}});
    EXPECT_EQ(Ids(), before);
    EXPECT_EQ(Manager::ActiveTasks()[1].TaskAmount(), 10);
    EXPECT_EQ(Manager::ActiveTasks()[2].TaskAmount(), 20) << "It is the second step.";
    EXPECT_EQ(Manager::GetTaskState(0), Ready);
    // The upgrade was done at 5, and the 50 that the new table asks for does not undo it.
    EXPECT_EQ(Manager::GetTaskState(3), Ready);
    // The delivered rows name no reward, so the 7 gems of the table that the day began with still
    // stand.
    EXPECT_EQ(Manager::GetReward(3, false)->RewardMagnitude(), 7);
  }
}

TEST_F(DailyTasksTest, ADayHasAsManyTasksAsItShouldAndNoneThatOverlap) {
  StartAndConsent();
  Step(3);
  // No table is written in this test, so the draws are made from the game's own, and a change to
  // its rows can fail the checks below.
  const auto table = Zorv::Data::DataAccessor::GetData<DataAssetDailyTasks>()->Data();
  std::set<std::string> seen;
  for (int seed = 0; seed < 300; ++seed) {
    engine::Random::Seed(seed);
    const auto tasks = DrawDailyTasks(table, 4, true, true);
    ASSERT_EQ(tasks.size(), 4);
    EXPECT_EQ(tasks[0].TaskId(), "login");
    std::set<GoalType> kinds;
    int gems = 0;
    for (const DataDailyTask& task : tasks) {
      seen.insert(task.TaskId());
      // The goal needs no check, since DrawDailyTasks leaves out rows that yield none.
      kinds.insert(task.TryGenerateGoal()->GoalType());
      for (const bool premium : {false, true}) {
        const auto reward = task.TryGetReward(premium);
        if (reward->RewardType() == Castle::CastleRewardType::reward_hc)
          gems += static_cast<int>(reward->RewardMagnitude());
      }
    }
    EXPECT_EQ(kinds.size(), 4);
    // Both tracks of all four tasks together, the most gems that one day may pay.
    EXPECT_LE(gems, 15);
  }
  // Holds only if each row has an id of its own and came up in at least one of the 300 draws. The
  // seeds are fixed so that the draws can be repeated.
  EXPECT_EQ(seen.size(), table.size()) << "Each has its day.";
  EXPECT_GE(seen.size(), 16);
}

// A remote table may ask for any.
TEST_F(DailyTasksTest, EveryGoalHasItsWords) {
  StartAndConsent();
  // Goes through the aliases rather than the rows of the tasks. A text with "LOC ERROR" is
  // missing, and a bracket left in it would be a placeholder that nobody filled.
  for (const Goals::DataGoalAlias& goal : Zorv::Data::RowsOf<Goals::DataAssetGoalAlias>()) {
    EXPECT_THAT(DailyTasksDataAccessor::GetLocalisedDescription(goal.Alias(), 3),
                testing::Not(testing::ContainsRegex("LOC ERROR|[{(]")));
  }
}

// The count of 4 is a limit that a short table need not reach. The row that is off never comes, so
// two are left with sats, and the upgrade alone without them.
TEST_F(DailyTasksTest, TheCashOutIsDrawnOnlyWhileThereAreSats) {
  StartAndConsent();
  Step(3);
  const std::vector<DataDailyTask> table = {
      {1, "cashout", true, true, 1}, {2, "upgrade", true, false, 5}, {3, "unlock", false, false, 5}};
  EXPECT_EQ(DrawDailyTasks(table, 4, true, true).size(), 2);
  EXPECT_EQ(DrawDailyTasks(table, 4, false, true).size(), 1);
}

// Neither row is drawn without the investor, though their ids differ, because the draw goes by the
// goal behind the id. The first is no task of every day, so both ways of choosing are covered.
TEST_F(DailyTasksTest, NobodyIsSentToAnInvestorWhoDoesNotCome) {
  StartAndConsent();
  Step(3);
  const std::vector<DataDailyTask> table = {{1, "watch_gift_ad", true, false, 1}, {2, "claim_gift", true, true, 3}};
  EXPECT_THAT(DrawDailyTasks(table, 4, true, false), IsEmpty());
  EXPECT_EQ(DrawDailyTasks(table, 4, true, true).size(), 2);
}

TEST_F(DailyTasksTest, NobodyIsSentToAnInvestorWhoIsSwitchedOff) {
  engine::Preferences::SetString("InvestorIsKnown", "true");
  Begin(R"([1, "claim_gift", true, true, 3, "reward_hc", 3, "reward_hc", 4])");
  EXPECT_THAT(Ids(), ElementsAre("claim_gift"));
  remote->Deliver({{"investor", R"({"enabled": false})"}});
  // Draws the day anew, so that the check is about the draw and not about what a delivery does to
  // a running day.
  Manager::ResetTasks();
  EXPECT_THAT(Ids(), IsEmpty());
}

TEST_F(DailyTasksTest, NoTaskIsDrawnThatNobodyCouldDo) {
  StartAndConsent();
  Step(3);
  const std::vector<DataDailyTask> table = {
      {1, "fly_home", true, true, 1}, {2, "upgrade", false, true, 5}, {3, "upgrade", true, true, 9}};
  const auto tasks = DrawDailyTasks(table, 4, true, true);
  ASSERT_EQ(tasks.size(), 1) << "An earlier step that is off would block the later one.";
  EXPECT_EQ(tasks[0].TaskAmount(), 9);
  // The place in the whole table, counting the two rows that were left out, not the place among
  // the tasks drawn.
  EXPECT_EQ(tasks[0].cachedTaskIndex, 2);
}

}  // namespace
}  // namespace Gameplay::DailyTasks
