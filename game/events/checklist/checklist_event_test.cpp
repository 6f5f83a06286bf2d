// Tests of the week's checklist: what counts for it, what it pays, and a new week that begins anew.
#include <set>

#include "engine/input/input_feed.h"
#include "engine/platform/system_overlay.h"
#include "engine/storage/preferences.h"
#include "engine/time/clock.h"
#include "engine/ui/tap_point.h"
#include "game/economy/place/stage_manager.h"
#include "game/economy/wallet/currency_wallet.h"
#include "game/events/checklist/checklist_current_ladder_cosmetic_rewards.h"
#include "game/events/checklist/checklist_event_currency_wallet.h"
#include "game/events/checklist/checklist_event_manager.h"
#include "game/events/checklist/checklist_event_reward_ladder_controller.h"
#include "game/events/checklist/checklist_event_screen.h"
#include "game/events/checklist/checklist_event_task_manager.h"
#include "game/events/checklist/post_checklist_event_rewards.h"
#include "game/events/checklist/task_point_counter.h"
#include "game/events/schedule/mini_event_manager.h"
#include "game/goals/base_goal_handler.h"
#include "game/rewards/castle_reward_manager.h"
#include "game/save/save_manager.h"
#include "game/ui/screens/ui_screen.h"
#include "services/analytics/analytics_stand_in.h"
#include "services/remote_config/remote_config_table.h"
#include "testing/game_fixture.h"

namespace Gameplay::Events::ChecklistEvent {
namespace {

using Castle::CastleReward;
using Castle::CastleRewardType;
using Economy::CurrencyWallet;
using Goals::GoalType;
using services::RemoteConfigTable;
using testing::ElementsAre;
using testing::UnorderedElementsAre;
using enum ChecklistEventCurrencyType;
using enum ChecklistTaskState;
using enum Data::DataEventType;
using Ladder = BaseEventRewardLadderController;
using Leftovers = PostChecklistEventRewardHandler;
using Points = ChecklistEventCurrencyManager;
using Tasks = ChecklistEventTaskManager;

// Gives each test a small table and ladder of its own. Row 3 is off, so the places are 0 for 10
// customers, 1 for 20 and 2 for the crowd of 5. Thirty points open the first two rungs but not the
// third. A test that needs another stage or table sets it before Begin.
class ChecklistTest : public GameFixture {
 protected:
  ChecklistTest() {
    // The count begins at 0, so "8" is the ninth stage, the first at which progress counts.
    engine::Preferences::SetString("Current Stage", "8");
    WriteAsset("data/events/ChecklistTasks.asset", R"({ $type: "DataAssetMiniEventTasks",
      enableRemoteUpdates: true, remoteJsonData: "mini_event_tasks", data: [
        [1, true, "serve_customers", 10, "reward_taskpoints", 10, "reward_hc", 5],
        [2, true, "serve_customers", 20, "reward_taskpoints", 20],
        [3, false, "login", 1, "reward_taskpoints", 100],
        [4, true, "serve_crowd", 5, "reward_taskpoints", 30] ] })");
    WriteAsset("data/events/ChecklistLadder.asset",
               R"({ $type: "DataAssetEventRewardTiers", eventType: "MiniEvent", data: [
        [1, true, true, 10, "reward_hc", 1, "reward_hc", 10],
        [2, true, true, 20, "reward_sats", 2],
        [3, true, true, 50, "reward_hc", 100] ] })");
  }
  // The stage signal is raised by hand because only a canvas with the reward dispatcher is
  // started. The task manager checks its tasks on it and the ladder reads its balance.
  void Begin() {
    Start(R"([{ template: "ui/Canvas", children: [{ template: "rewards/Dispatcher" }] }])");
    Play(1);
    Stages::StageManager::OnStageSceneLoaded().Raise();
    Play(0.5);
  }
  static void Serve(float customers) {
    // Goes straight to the handlers of tracked goals, with target 0 and no details, so no
    // customers have to be played.
    Goals::BaseGoalHandler::OnAnyTrackedIncrement().Raise(GoalType::ServeCustomers, 0, customers, {});
  }
  static std::vector<float> Progress() {
    std::vector<float> progress;
    for (int task = 0; task < std::ssize(Tasks::ActiveTasks()); ++task)
      progress.push_back(Tasks::GetTaskProgress(task));
    return progress;
  }
  static double Held() { return Points::GetCurrentCurrency(TaskPoint); }
  static double Gems() { return CurrencyWallet::Gems().CurrentAmount(); }
  // As the counter does when the points have flown to it.
  static void Land() { ChecklistEventTaskPointDisplayEffect::OnUpdateAmount().Raise(Held()); }
  // What the next start would read, by its key.
  static std::map<std::string, std::string> SavedValues() {
    std::map<std::string, std::string> values;
    for (const auto& [key, value] : Zorv::Save::SaveManager::AllSaveValueInstancesLookup()) {
      // Saved first, so the string read back is the present value and not that of an earlier save.
      value->Save();
      values[key] = engine::Preferences::GetString(key);
    }
    return values;
  }
};

TEST_F(ChecklistTest, AChainTakesOneTaskAfterTheOther) {
  Begin();
  ASSERT_TRUE(ChecklistEventManager::IsOpenToPlayer());
  Serve(4);
  EXPECT_THAT(Progress(), ElementsAre(4, 0, 0)) << "One task alone has it, though others would fit.";
  // 4 and 9 make 13, of which 10 are kept; task 1 gets none of the other 3.
  Serve(9);
  EXPECT_THAT(Progress(), ElementsAre(10, 0, 0)) << "What is over is lost.";
  EXPECT_FALSE(Tasks::GetIsTaskVisible(1));
  Serve(3);
  EXPECT_THAT(Progress(), ElementsAre(10, 3, 0)) << "One that waits to be claimed doesn't hold up the next.";

  const double gems = Gems();
  // Refused, as task 1 stands at 3 of 20. The second call for task 0 is refused too, so its 10
  // points and 5 gems come once.
  Tasks::CompleteTask(1);
  Tasks::CompleteTask(0);
  Tasks::CompleteTask(0);
  EXPECT_EQ(Held(), 10);
  EXPECT_EQ(Gems(), gems + 5);
  EXPECT_TRUE(Tasks::GetIsTaskVisible(1));
  EXPECT_FALSE(Tasks::AnyTaskReady());
}

// The three rows share the order 1, so the sats names of the last two would be the same without a
// suffix. The first pays points alone and gets no claim.
TEST_F(ChecklistTest, TasksOfOneOrderPayTheirSatsEach) {
  RemoteConfigTable::Set(
      "mini_event_tasks",
      R"([{"order": 1, "isActive": true, "taskID": "serve_customers", "taskAmount": 1, "reward1Type": "reward_taskpoints", "reward1Amount": 1}, )"
      R"({"order": 1, "isActive": true, "taskID": "serve_crowd", "taskAmount": 1, "reward1Type": "reward_sats", "reward1Amount": 5}, )"
      R"({"order": 1, "isActive": true, "taskID": "serve_town", "taskAmount": 1, "reward1Type": "reward_sats", "reward1Amount": 7}])");
  Begin();
  std::vector<std::string> claims;
  Castle::CastleRewardManager::OnRewarded() += [&](const CastleReward& reward) {
    if (const auto* claim = reward.GetHasMetaData("claim")) claims.push_back(claim->StringValue());
  };
  // Each of the three goals takes served customers, but one increment goes to one task. Serving
  // one and claiming at once brings them on in turn.
  for (int task = 0; task < 3; ++task) {
    Serve(1);
    Tasks::CompleteTask(task);
  }
  const std::string name = "task " + ChecklistEventManager::EventStart().ToString("yyyy-MM-dd") + " 1";
  // The first sats claim has the plain name and the second ends in " 2", though the task is at
  // place 2 and the third in the table.
  EXPECT_THAT(claims, ElementsAre(name, name + " 2"));
}

TEST_F(ChecklistTest, TasksThatChangeTheirOrderInMidWeekPayTheirSatsEach) {
  const auto serve = [](int firstOrder, int secondOrder) {
    const auto row = [](const std::string& task, int order) {
      return R"({"isActive": true, "taskAmount": 1, "reward1Type": "reward_sats", "reward1Amount": 5, "taskID": ")" +
             task + R"(", "order": )" + std::to_string(order) + "}";
    };
    RemoteConfigTable::Set("mini_event_tasks",
                           "[" + row("serve_customers", firstOrder) + ", " + row("serve_crowd", secondOrder) + "]");
  };
  serve(1, 2);
  Begin();
  std::set<std::string> claims;
  Castle::CastleRewardManager::OnRewarded() += [&](const CastleReward& reward) {
    if (const auto* claim = reward.GetHasMetaData("claim")) claims.insert(claim->StringValue());
  };
  Serve(1);
  Tasks::CompleteTask(0);
  // The places stay and only the orders change. Task 0 was paid under order 1, which task 1 now
  // bears, so its plain name would repeat a paid one; the saved claims keep them apart.
  serve(2, 1);
  // A remote value set while the game runs reaches the tasks here after a leave and a return.
  Leave(120);
  Play(1);
  Serve(1);
  Tasks::CompleteTask(1);
  EXPECT_EQ(claims.size(), 2);
}

TEST_F(ChecklistTest, ATaskPaysGemsToWhoeverMayHaveNoSats) {
  RemoteConfigTable::Set("mini_event_tasks", R"([{"order": 1, "isActive": true, "taskID": "serve_customers",)"
                                             R"("taskAmount": 1, "reward1Type": "reward_sats", "reward1Amount": 5}])");
  Begin();
  // Off comes first and on second, so the reward is seen to turn into gems and to come back as
  // sats from the same row.
  for (const bool isOn : {false, true}) {
    RemoteConfigTable::Set("sats_system_enabled", isOn ? "true" : "false");
    Leave(120);
    Play(1);
    EXPECT_EQ(Tasks::ActiveTasks().at(0).rewards.at(0).RewardType(),
              isOn ? CastleRewardType::reward_sats : CastleRewardType::reward_hc);
  }
  RemoteConfigTable::Set("sats_system_enabled", "false");
  // The rows can't be read, so the task built from the last good table is kept. Its 5 sats still
  // become 5 gems, since sats went off at the same time.
  RemoteConfigTable::Set("mini_event_tasks", "[{");
  Leave(120);
  Play(1);
  TakeErrors();
  EXPECT_THAT(Tasks::ActiveTasks().at(0).rewards, ElementsAre(CastleReward(CastleRewardType::reward_hc, 5)));
}

// The two gates are tried one at a time: first a running event at too low a stage, then a high
// enough stage with the event disabled.
TEST_F(ChecklistTest, NothingCountsBeforeTheNinthStageOrWithoutAnEvent) {
  engine::Preferences::SetString("Current Stage", "7");
  Begin();
  Serve(4);
  EXPECT_THAT(Progress(), ElementsAre(0, 0, 0));

  KillAndReopen();
  engine::Preferences::SetString("Current Stage", "8");
  RemoteConfigTable::Set("mini_event", R"({"eventState": "Disabled"})");
  Begin();
  Serve(4);
  EXPECT_THAT(Progress(), ElementsAre(0, 0, 0));
}

TEST_F(ChecklistTest, ThePointsOpenTheLadderWhenTheyHaveArrived) {
  Begin();
  CloseAndReopen();
  Begin();
  Serve(10);
  Tasks::CompleteTask(0);
  // The wallet holds the 10 points already, but the ladder hasn't been told of them; -1 means that
  // no rung is reached.
  EXPECT_EQ(Ladder::GetHighest(MiniEvent), -1);
  Land();
  EXPECT_EQ(Ladder::GetHighest(MiniEvent), 0);
  // One rung counts as two, because its free prize and its premium prize both wait.
  EXPECT_EQ(Ladder::CountRewardsReady(MiniEvent), 2);
  Play(1);
  // Rungs count from 0 in the code and from 1 in analytics, so rung 0 is "milestone_1".
  EXPECT_EQ(services::AnalyticsStandIn::Events("progression").back().Find("progression2")->AsText(), "milestone_1");
  KillAndReopen();
  Begin();
  EXPECT_EQ(Ladder::CountRewardsReady(MiniEvent), 0) << "A kill takes back what no frame has committed.";
}

TEST_F(ChecklistTest, RemoteRowsWithAFlawLeaveTheWeekAlone) {
  Begin();
  Serve(4);
  // The first value is no JSON at all. The second is sound JSON with an unknown goal in front;
  // dropping just that row would move the customers' task to place 0 with a goal of 2 and show 2
  // for the 4 that were done.
  for (const char* rows :
       {"soon", R"([{"order": 1, "isActive": true, "taskID": "fly", "taskAmount": 1}, )"
                R"({"order": 2, "isActive": true, "taskID": "serve_customers", "taskAmount": 2}])"}) {
    RemoteConfigTable::Set("mini_event_tasks", rows);
    Leave(120);
    Play(1);
    TakeErrors();
    EXPECT_THAT(Progress(), ElementsAre(4, 0, 0)) << rows;
  }
  RemoteConfigTable::Set("mini_event_tasks",
                         R"([{"order": 1, "isActive": true, "taskID": "serve_customers", "taskAmount": 3}])");
  Leave(120);
  Play(1);
  // These rows have no flaw and replace the old ones. The 4 already saved are capped at the new
  // goal of 3, so the task is ready without another customer.
  EXPECT_THAT(Progress(), ElementsAre(3));
  EXPECT_TRUE(Tasks::AnyTaskReady());
}

// A week's end finds one task claimed and one ready, and one rung claimed. Wherever the game is killed on the way, what
// was left is paid once, and nothing else has changed.
class WeekEndTest : public ChecklistTest, public testing::WithParamInterface<int> {
 protected:
  // Does nothing unless the step is the one this run was given, so the same test body serves each
  // place of the kill.
  void KillAt(int step) {
    if (GetParam() != step) return;
    KillAndReopen();
    Begin();
  }
};

TEST_P(WeekEndTest, LeftoversArePaidOnce) {
  Begin();
  Serve(10);
  Tasks::CompleteTask(0);
  Land();
  Ladder::ClaimReward(MiniEvent, 0, false);
  Serve(20);
  // Closed in good order before the first kill, so what was done so far is saved and the kill
  // can't take it back.
  CloseAndReopen();
  Begin();
  KillAt(1);
  ASSERT_EQ(Tasks::CountTasksReady(), 1);
  EXPECT_FALSE(Leftovers::AnyRewardsToClaim());
  // Taken after task 0 and the first free prize were paid, so only leftovers can raise the amount
  // from here.
  const double gems = Gems();

  // Eight days are longer than the week, so the game opens in the next one.
  CloseAndReopen(8 * 86400);
  Begin();
  KillAt(2);
  EXPECT_EQ(Held(), 0);
  EXPECT_THAT(Progress(), ElementsAre(0, 0, 0));
  EXPECT_EQ(Ladder::GetHighest(MiniEvent), -1);
  // The 10 points claimed and the 20 of the ready task make 30, which open two rungs. Left are the
  // 2 sats of the second and the 10 gems of the first one's premium prize; its free gem was
  // claimed, and task 1 pays only points.
  EXPECT_THAT(Leftovers::CompileRewards(),
              ElementsAre(CastleReward(CastleRewardType::reward_sats, 2, {{"satSource", "EventMedium"}}),
                          CastleReward(CastleRewardType::reward_hc, 10)));
  // Listing what is left must not pay it.
  EXPECT_EQ(Gems(), gems);

  Leftovers::ClaimAll();
  CloseAndReopen();
  Begin();
  KillAt(3);
  // The leftovers were claimed before, so this must find nothing; paid twice, they would come to
  // 20.
  Leftovers::ClaimAll();
  EXPECT_EQ(Gems(), gems + 10);
}
// The range gives 0 to 3. No step is numbered 0, so that run goes through without a kill and the
// others stop at one step each.
INSTANTIATE_TEST_SUITE_P(Kills, WeekEndTest, testing::Range(0, 4));

TEST_F(ChecklistTest, APrizeThatATableReplacedIsLeftAsItWasShown) {
  RemoteConfigTable::Set("mini_event_reward_overrides",
                         R"([{"level": 1, "premium": false, "reward": "reward_hc", "rewardValue": 7}])");
  Begin();
  Serve(10);
  Tasks::CompleteTask(0);
  CloseAndReopen(8 * 86400);
  Begin();
  // The override puts 7 gems in place of the first free prize of 1, and the premium prize adds 10.
  // The points never landed on the ladder, yet their rung is owed. The task's own 5 gems were paid
  // when it was claimed.
  EXPECT_THAT(Leftovers::CompileRewards(), ElementsAre(CastleReward(CastleRewardType::reward_hc, 17)));
}

// The new week's table asks for less than was done, or for more; it comes to who plays on, to who returns, and to who
// opens the game again.
TEST_F(ChecklistTest, ANewWeekWithOtherTasksLeavesWhatTheOldOneOwes) {
  // With 5 asked, the 10 customers of the old week would finish the new task; with 50, the old
  // task would seem unfinished. Either mistake would change what is owed.
  for (const char* amount : {"5", "50"}) {
    for (const char* meanwhile : {"plays on", "leaves", "closes"}) {
      SCOPED_TRACE(std::string(amount) + " " + meanwhile);
      // Set inside the loop because each round ends by wiping the phone.
      engine::Preferences::SetString("Current Stage", "8");
      Begin();
      Serve(10);
      RemoteConfigTable::Set(
          "mini_event_tasks",
          R"([{"order": 1, "isActive": true, "taskID": "serve_customers", "reward1Type": "reward_hc", )"
          R"("reward1Amount": 70, "taskAmount": )" +
              std::string(amount) + "}]");
      if (meanwhile == std::string("plays on")) engine::Clock::Pass(8 * 86400);
      if (meanwhile == std::string("leaves")) Leave(8 * 86400);
      if (meanwhile == std::string("closes")) {
        CloseAndReopen(8 * 86400);
        Begin();
      }
      Play(1);
      // The old task's 5 gems, the free prize of 1 and the premium prize of 10 make 16. The new
      // task's 70 must not be among them.
      EXPECT_THAT(Leftovers::CompileRewards(), ElementsAre(CastleReward(CastleRewardType::reward_hc, 16)));
      RemoteConfigTable::Remove("mini_event_tasks");
      WipePhone();
    }
  }
}

TEST_F(ChecklistTest, WhatIsLeftInSatsIsPaidInGemsToWhoeverMayHaveNone) {
  Begin();
  Serve(10);
  // A second call is needed, because what exceeds the first task's 10 would be lost; together they
  // finish both customer tasks.
  Serve(20);
  RemoteConfigTable::Set("sats_system_enabled", "false");
  CloseAndReopen(8 * 86400);
  Begin();
  Play(1);
  // Both tasks bring 30 points and so two rungs: 5 gems from task 0, 1 and 10 from the first rung,
  // and 2 in place of the sats of the second. They come as one reward of 18.
  EXPECT_THAT(Leftovers::CompileRewards(), ElementsAre(CastleReward(CastleRewardType::reward_hc, 18)));
}

TEST_F(ChecklistTest, AWeekClearsItsOwnValuesAndNoOthers) {
  Begin();
  Serve(10);
  Tasks::CompleteTask(0);
  Land();
  Ladder::ClaimReward(MiniEvent, 0, false);
  // Clearing a value that is still at its default would leave no trace in the comparison, so this
  // and the next lines fill the ones that play so far hasn't touched.
  ChecklistCurrentLadderCosmeticRewards::RegisterSetItemForRarity("epic", 1, "cosmetic_head_tophat");
  Build("{ name: \"Mine\", ChecklistEventShowIntroListener: {}, ChecklistFirstTimeExperiencePrompt: {} }");
  Play(0.1);
  ChecklistEventScreen::OnScreenOpened().Raise();
  const auto before = SavedValues();
  MiniEventManager::ClearSpecificEventSavedValues();
  const auto after = SavedValues();
  std::vector<std::string> cleared;
  for (const auto& [key, value] : before) {
    // A value counts as cleared when its saved string differs. The lookup with at() throws if a
    // key has vanished, so a lost key can't pass unseen.
    if (after.at(key) != value) cleared.push_back(key);
  }
  EXPECT_THAT(cleared,
              UnorderedElementsAre("Checklist Event Start", "Checklist Event End", "Checklist Event Task Progress",
                                   "Checklist Event Tasks Complete", "Checklist Current Ladder Cosmetics",
                                   "Checklist Prompt Has Seen", "Checklist Analytics Highest Reward",
                                   "CurrencyWalletCurrentAmountTaskPoint",
                                   "Reward Ladder Claimed TiersMiniEvent-checklist_event"));
}

TEST_F(ChecklistTest, APrizeIsRememberedOnlyAtAPlaceThatAListCanHave) {
  Begin();
  // A negative place and a far too large one are refused, while 2 is kept although 0 and 1 were
  // never set.
  for (const int place : {-1, 2'000'000'000, 2}) {
    ChecklistCurrentLadderCosmeticRewards::RegisterSetItemForRarity("epic", place, "cosmetic_head_tophat");
    EXPECT_EQ(ChecklistCurrentLadderCosmeticRewards::TryGetItemForRarity("epic", place).has_value(), place == 2);
  }
}

TEST_F(ChecklistTest, ANewWeekBeginsInARunningGame) {
  Begin();
  for (int week = 1; week <= 4; ++week) {
    SCOPED_TRACE(week);
    EXPECT_THAT(Progress(), ElementsAre(0, 0, 0));
    Serve(10);
    Tasks::CompleteTask(0);
    Land();
    EXPECT_EQ(Ladder::CountRewardsReady(MiniEvent), 2);
    // Odd weeks end while the player is away and even ones while the game runs on, so both ways
    // into a new week are tried twice.
    const bool playsOn = week % 2 == 0;
    if (playsOn) engine::Clock::Pass(7 * 86400);
    if (!playsOn) Leave(7 * 86400);
    Play(1);
    // Nothing is claimed in between, so the weeks add up: each leaves the first rung's 1 and 10,
    // which makes 11 after the first week and 44 after the fourth. The 5 gems for the task were
    // paid at once.
    EXPECT_THAT(Leftovers::CompileRewards(), ElementsAre(CastleReward(CastleRewardType::reward_hc, 11.0F * week)));
  }
}

// A second phone that was put away for long has fetched this week's save, and still knows an older table.
TEST_F(ChecklistTest, AnOldTableLeavesWhatWasEarnedSinceThen) {
  Begin();
  Build(R"({ name: "Mine", PostChecklistEventRewardListener: {} })");
  Serve(10);
  Tasks::CompleteTask(0);
  Land();
  const std::string week = RemoteConfigTable::Read().at("mini_event");
  const std::string old =
      R"({"eventId": {"value": "checklist_event"}, "eventState": "Active", )"
      R"("startDate": {"day": 19, "month": 12, "year": 2024}, "endDate": {"day": 26, "month": 12, "year": 2024}})";
  // The old table comes first and the true one after it. Under the old one no event runs, but that
  // must not pass for the end of this week.
  for (const std::string& table : {old, week}) {
    RemoteConfigTable::Set("mini_event", table);
    Leave(100);
    Play(2);
    EXPECT_EQ(ChecklistEventManager::IsEventRunning(), table == week);
  }
  // The points and both prizes of the first rung have outlived the old table, and nothing was
  // moved to the leftovers too early.
  EXPECT_EQ(Ladder::CountRewardsReady(MiniEvent), 2);
  EXPECT_FALSE(Leftovers::AnyRewardsToClaim());
  // Now the week does end, which shows that its prizes still become leftovers after the old table
  // came and went.
  Leave(7 * 86400);
  Play(1);
  EXPECT_TRUE(Leftovers::AnyRewardsToClaim());
}

TEST_F(ChecklistTest, TheOfferBringsWhatWasShownThoughTheGameWasKilledAndTheWeekIsOver) {
  RemoteConfigTable::Set("mini_event_offer_amount", "700");
  Begin();
  Build(R"({ template: "ui/Canvas", children: [{ template: "screens/ChecklistOffer" }] })")
      .FindBelow("ChecklistOffer")
      ->Require<Zorv::UI::UiScreen>()
      .Display(/*instant=*/true);
  Play(1);
  const double gems = Gems();
  // Changed once the offer is on the screen, so a purchase that read the amount anew would bring 1
  // instead of 700.
  RemoteConfigTable::Set("mini_event_offer_amount", "1");
  engine::InputFeed::Tap(engine::FindTapPoint("BuyGems"));
  Play(1);
  engine::SystemOverlay::Press("Pay");
  // Killed right after paying, before another frame is played, and opened in a later week; the
  // gems must come from what was kept of the purchase.
  KillAndReopen(8 * 86400);
  Begin();
  Play(2);
  EXPECT_EQ(Gems(), gems + 700);
  EXPECT_EQ(SavedValues().at("Checklist Event Purchased Offer"), "false") << "This week has an offer of its own.";
}

// The cases fit a count of whole weeks cut towards zero from a Monday. Less than seven days to
// either side of it gives 0, so that index spans nearly two weeks. Seven full days after it give 1
// and seven before it give -1, and one minute decides at both edges.
TEST_F(ChecklistTest, ADatesWeekCountsFromAMonday) {
  const auto week = [](int year, int month, int day, int hour, int minute) {
    return ChecklistEventManager::GetWeekIndex({year, month, day, hour, minute, 0, engine::DateTimeKind::Utc});
  };
  EXPECT_EQ(week(2025, 1, 12, 23, 59), 0);
  EXPECT_EQ(week(2025, 1, 13, 0, 0), 1);
  EXPECT_EQ(week(2024, 12, 30, 0, 1), 0);
  EXPECT_EQ(week(2024, 12, 30, 0, 0), -1);
}

}  // namespace
}  // namespace Gameplay::Events::ChecklistEvent
