// Tests of a new player's first week: its days, what it pays, and its offers.
#include "engine/scene/component.h"
#include "engine/storage/preferences.h"
#include "engine/time/clock.h"
#include "engine/time/time.h"
#include "game/data/store/data_accessor.h"
#include "game/economy/place/stage_manager.h"
#include "game/economy/wallet/currency_wallet.h"
#include "game/events/starter/starter_event_manager.h"
#include "game/events/starter/starter_event_offers_handler.h"
#include "game/events/starter/starter_event_payloads.h"
#include "game/framework/lifecycle/scene_loader.h"
#include "game/rewards/castle_reward_manager.h"
#include "game/rewards/paid_goods.h"
#include "game/rewards/tasks/simple_task_progress_trigger.h"
#include "ids/reward_type_id.h"
#include "testing/condition_fixture.h"
#include "testing/remote_table.h"

namespace Zorv::StarterEvent {
namespace {

using engine::TimeSpan;
using Game::StarterEvent::StarterEventOffersHandler;
using Game::Tasks::SimpleTaskProgressTrigger;
using Gameplay::Economy::CurrencyWallet;
using testing::ElementsAre;
using enum StarterEventState;
using Event = StarterEventManager;

// Of three days. Its tasks count by hand, and pay gems.
class StarterEventTest : public Conditions::ConditionFixture {
 protected:
  StarterEventTest() {
    // Each condition hangs on a lever, so a test meets "Begin" with Pull("begin", true). The
    // "sats" lever decides whether a promised reward is sats or gems.
    WriteConditions(R"(["Begin", "ALL", { CriterionLever: "begin" }], ["Open", "ALL", { CriterionLever: "open" }],
                       ["SatsSystemEnabled", "ALL", { CriterionLever: "sats" }])");
    WriteAsset("Zorv/StarterEventSettings.asset",
               R"({ $type: "StarterEventSettings", eventStartConditionID: "Begin" })");
    // One task for each day, each worth 10 points, so the first two reach the rungs at 10 and 20.
    // They need 2, 2 and 5 steps, and only the third counts before its day. All share one task
    // type, so a single trigger moves every one that is tracking.
    WriteTasks(
        R"([1, 1, "one", true, false, "hcspend_action_offlineincome", "", 2, "reward_taskpoints", "7Day", 10, "reward_hc", "", 5],
      [1, 2, "two", true, false, "hcspend_action_offlineincome", "", 2, "reward_taskpoints", "7Day", 10, "reward_hc", "", 7],
      [1, 3, "three", true, true, "hcspend_action_offlineincome", "", 5, "reward_taskpoints", "7Day", 10, "", "", 0])");
    WriteAsset("data/events/StarterLadder.asset", R"({ $type: "DataAssetStarterEventRewardsLadder", data: [
      [1, false, true, 10, "reward_hc", "", 50], [2, false, true, 20, "reward_hc", "", 60]] })");
  }

  // Replaces the whole table, so a task that isn't in the rows is gone. Call it before Open, which
  // starts the game that reads it.
  void WriteTasks(const std::string& rows) {
    WriteAsset("data/events/StarterTasks.asset", R"({ $type: "DataAssetStarterEventTasks", data: [)" + rows + "] }");
  }

  // In a scene that can grant.
  void Open(const char* isEnabled = "true") {
    remote = RemoteTable::Install();
    Start(R"([{ template: "ui/Canvas", children: [{ template: "rewards/Dispatcher" }] }])");
    Step();
    // With nullptr the remote switch stays unanswered, which isn't the same as "false": unanswered
    // leaves the event Pending, while "false" ends it.
    if (isEnabled) Fetch(isEnabled);
    // Subscribed last, so changes during the start and the first fetch aren't recorded in states.
    Event::OnEventStateUpdated() += [this](StarterEventState state) { states.push_back(state); };
  }
  void Fetch(const std::string& isEnabled) {
    // Both switches get the same value, so the tests don't depend on which of them is read.
    remote->Deliver({{"starter_event_enabled", isEnabled}, {"debug_starter_event_enabled", isEnabled}});
  }
  void Begin() {
    Open();
    Pull("begin", true);
    // A failed ASSERT leaves only this helper, and the test that called it runs on.
    ASSERT_EQ(Event::CurrentStarterEventState(), Active);
  }
  void PassHours(double hours) {
    // The clock jumps at once; the little more than a second played after it lets the event's
    // countdown tick and notice the new time.
    engine::Clock::Pass(TimeSpan::FromHours(hours).TotalSeconds());
    Play(1.1);
  }

  // Each raise is one step for every task that is tracking, so Progress(2) completes a task that
  // asks for 2.
  static void Progress(int steps) {
    for (int i = 0; i < steps; ++i) {
      SimpleTaskProgressTrigger::TaskProgressTriggered().Raise("hcspend_action_offlineincome");
    }
  }
  static std::vector<double> Progresses() {
    std::vector<double> progresses;
    for (const auto& task : Event::EventTasks()) progresses.push_back(task->Progress());
    return progresses;
  }
  // Beyond those that every player begins with.
  static double Gems() { return CurrencyWallet::Gems().CurrentAmount() - 20; }

  std::shared_ptr<RemoteTable> remote;
  // What was raised since Open, in order and with repeats. Tests clear it to look at a later
  // stretch.
  std::vector<StarterEventState> states;
};

// The condition alone leaves the event Pending until the remote table answers. The single entry in
// states shows that Active is raised once, not once for each of the two.
TEST_F(StarterEventTest, ItBeginsOnceItsConditionAndTheRemoteSwitchAreOn) {
  Open(nullptr);
  Pull("begin", true);
  EXPECT_EQ(Event::CurrentStarterEventState(), Pending);
  Fetch("true");
  EXPECT_EQ(Event::CurrentStarterEventState(), Active);
  EXPECT_THAT(states, ElementsAre(Active));
}

// The switch is off before the condition is met, and neither the later "true" nor the condition
// brings the event back.
TEST_F(StarterEventTest, ASwitchThatWasOnceOffEndsItForGood) {
  Open("false");
  Fetch("true");
  Pull("begin", true);
  EXPECT_EQ(Event::CurrentStarterEventState(), Inactive);
}

TEST_F(StarterEventTest, ADayLastsTwentyFourHoursFromTheStart) {
  Begin();
  PassHours(12);
  EXPECT_EQ(Event::CurrentDay(), 1);
  // The tolerance of 0.01 hours is 36 seconds, which covers the second or so that PassHours plays.
  EXPECT_NEAR(Event::GetTimeUntilDay(2).TotalHours(), 12, 0.01);
  PassHours(12.01);
  EXPECT_EQ(Event::CurrentDay(), 2);
  PassHours(24);
  EXPECT_EQ(Event::CurrentDay(), 3);
  EXPECT_EQ(Event::CurrentStarterEventState(), Active);
}

// On day 1 a step moves tasks one and three, as three tracks before its day: 1, 0, 1. On day 2 the
// second joins in: 2, 1, 2. After the reopening one step has to add exactly 1, giving 3, 2, 3; a
// task that listened twice would add 2. Two more steps bring the third to its 5, but the claim
// waits for day 3.
TEST_F(StarterEventTest, TasksCountFromTheirDayOnOrBeforeAndOnlyOnceAcrossRuns) {
  Begin();
  Play(1.1);
  Progress(1);
  EXPECT_THAT(Progresses(), ElementsAre(1, 0, 1));
  PassHours(24);
  Progress(1);
  EXPECT_THAT(Progresses(), ElementsAre(2, 1, 2));

  CloseAndReopen();
  Open();
  Progress(1);
  EXPECT_THAT(Progresses(), ElementsAre(3, 2, 3));
  Progress(2);
  EXPECT_FALSE(Event::EventTasks()[2]->CanClaim()) << "Its day is still to come.";
  PassHours(24);
  EXPECT_TRUE(Event::EventTasks()[2]->CanClaim());
}

// The task pays 10 points and 5 gems, and the second request adds nothing. The points reach the
// rung at index 0, which isn't claimed here, so its 50 gems are missing from the total.
TEST_F(StarterEventTest, ATaskPaysOnceAndItsPointsReachARung) {
  Begin();
  Play(1.1);
  Progress(2);
  const auto task = Event::GetTaskHandlersForDay(1).front();
  task->RequestClaim(nullptr, {});
  task->RequestClaim(nullptr, {});
  EXPECT_EQ(Gems(), 5);
  EXPECT_THAT(Event::RewardsLadder().GetUnclaimedRewardIndexes(), ElementsAre(0));
}

// One task pays sats twice, 3 and 4, so each phone makes two claims. Within a phone the names must
// differ, and across phones they must repeat in the same order.
TEST_F(StarterEventTest, ASecondPhoneClaimsATasksSatsUnderTheSameNames) {
  WriteTasks(
      R"([1, 1, "one", true, false, "hcspend_action_offlineincome", "", 1, "reward_sats", "", 3, "reward_sats", "", 4])");
  std::vector<std::string> claims;
  for (int phone = 0; phone < 2; ++phone) {
    Begin();
    Gameplay::Castle::CastleRewardManager::OnRewarded() += [&](const Gameplay::Castle::CastleReward& reward) {
      const auto* claim = reward.GetHasMetaData("claim");
      claims.push_back(claim ? claim->StringValue() : "");
    };
    Progress(1);
    Event::GetTaskHandlersForDay(1).front()->RequestClaim(nullptr, {});
    // Leaves the second run nothing of the first, so the names can agree only if they derive from
    // the table.
    WipePhone();
  }
  // Asserted before the claims are indexed. A listener left over from the first phone would also
  // show here, as it would record the second phone's claims twice.
  ASSERT_EQ(claims.size(), 4);
  EXPECT_NE(claims[0], claims[1]);
  EXPECT_THAT(claims, ElementsAre(claims[0], claims[1], claims[0], claims[1]));
}

// Switching off, on and off again shows that the promise follows the condition at the moment and
// isn't fixed when the week begins. The amount is kept, so 8 sats become 8 gems.
TEST_F(StarterEventTest, WhoeverMayHaveNoSatsIsPromisedGems) {
  WriteAsset("data/events/StarterLadder.asset", R"({ $type: "DataAssetStarterEventRewardsLadder", data: [
      [1, false, true, 10, "reward_sats", "", 8]] })");
  Begin();
  const auto promised = [] { return Event::RewardsLadder().Rewards().front().RewardInfo().RewardType(); };
  for (const auto& [maySats, type] : {std::pair{false, "reward_hc"}, {true, "reward_sats"}, {false, "reward_hc"}}) {
    Pull("sats", maySats);
    EXPECT_EQ(promised(), type);
  }
  // Points are added straight to the ladder without any task, so the 8 gems can only come from the
  // rung.
  Event::RewardsLadder().AddProgress(10);
  EXPECT_TRUE(Event::RewardsLadder().TryClaimReward(0, nullptr, {}));
  EXPECT_EQ(Gems(), 8);
}

// The finished task owes 5 gems, and its 10 points reach the rung that pays 50. The switch going
// off doesn't cancel that: after the reopening the event is Concluded until the claim is made, and
// then Inactive. The "true" in between doesn't revive the week.
TEST_F(StarterEventTest, WhatWasReachedIsPaidWhenTheSwitchGoesOff) {
  Begin();
  Play(1.1);
  Progress(2);
  Fetch("false");
  Fetch("true");
  CloseAndReopen();
  Open("false");
  EXPECT_EQ(Event::CurrentStarterEventState(), Concluded);
  Event::ClaimAllUnclaimedRewards(nullptr, {});
  EXPECT_EQ(Gems(), 5 + 50);
  EXPECT_EQ(Event::CurrentStarterEventState(), Inactive);
}

TEST_F(StarterEventTest, WhatIsLeftAtTheEndIsPaidOnceWhateverKillComesBetween) {
  Begin();
  Play(1.1);
  Progress(2);
  PassHours(24);
  Progress(2);
  // Three days away, given in seconds, on top of the day already played, which is past the end at
  // 72 hours.
  CloseAndReopen(3 * 24 * 3600);
  states.clear();
  Open();
  ASSERT_EQ(Event::CurrentStarterEventState(), Concluded);
  const auto waiting = Event::GetAllUnclaimedRewards();
  ASSERT_EQ(waiting.size(), 2);
  // Rewards are added up by kind, and gems are the second entry. They already include the rungs'
  // 50 and 60, though the 20 points that reach those rungs haven't been claimed yet.
  EXPECT_EQ(waiting[1].RewardAmount(), 5 + 7 + 50 + 60);

  // Both tasks, and the two rungs that their points then reach.
  Event::ClaimAllUnclaimedRewards(nullptr, {});
  EXPECT_EQ(Gems(), 5 + 7 + 50 + 60);
  // Only Inactive is recorded, because the change to Concluded came during Open, before the
  // subscription.
  EXPECT_THAT(states, ElementsAre(Inactive));
  Step();
  // Killed one step after the payment: by then the claim has to be on record, or the reopened game
  // would pay again.
  KillAndReopen();
  Open();
  Event::ClaimAllUnclaimedRewards(nullptr, {});
  EXPECT_EQ(Gems(), 5 + 7 + 50 + 60);
  EXPECT_EQ(Event::CurrentStarterEventState(), Inactive);
}

// The table changes between closing and opening. Nothing was done for task "one", so it leaves
// nothing behind, and "another" is the only task, which two steps make claimable.
TEST_F(StarterEventTest, AWeekThatHasBegunGetsTheTasksOfANewVersion) {
  Begin();
  Play(1.1);
  CloseAndReopen();
  WriteTasks(
      R"([1, 1, "another", true, false, "hcspend_action_offlineincome", "", 2, "reward_taskpoints", "7Day", 10, "reward_hc", "", 5])");
  Open();
  Progress(2);
  ASSERT_EQ(Event::EventTasks().size(), 1);
  EXPECT_TRUE(Event::EventTasks().front()->CanClaim());
}

// Task "one" is finished but not collected. "another" takes that over and pays its 5 gems;
// "yet_another" then takes over a task that was already collected, so its claim pays nothing and
// the total stays 5.
TEST_F(StarterEventTest, WhatWasDoneForATaskThatANewVersionReplacesIsPaidOnce) {
  Begin();
  Play(1.1);
  Progress(2);
  for (const char* replacement : {"another", "yet_another"}) {
    CloseAndReopen();
    WriteTasks(
        R"([1, 1, ")" + std::string(replacement) +
        R"(", true, false, "hcspend_action_offlineincome", "", 2, "reward_taskpoints", "7Day", 10, "reward_hc", "", 5])");
    Open();
    Event::EventTasks().front()->RequestClaim(nullptr, {});
    EXPECT_EQ(Gems(), 5);
  }
}

// The task's 10 points reach all three rungs, at 5, 7 and 10. The first and third pay the same
// variant and add up to 1 + 2 = 3, while the other variant stays apart with 1.
TEST_F(StarterEventTest, WhatIsLeftIsAddedUpByItsKindAndVariant) {
  WriteAsset("data/events/StarterLadder.asset", R"({ $type: "DataAssetStarterEventRewardsLadder", data: [
      [1, false, true, 5, "reward_cosmetic_pack", "cosmetic_pack01", 1], [2, false, true, 7, "reward_cosmetic_pack", "cosmetic_pack02", 1],
      [3, false, true, 10, "reward_cosmetic_pack", "cosmetic_pack01", 2]] })");
  Begin();
  Play(1.1);
  Progress(2);
  std::vector<std::pair<std::string, double>> packs;
  for (const auto& reward : Event::GetAllUnclaimedRewards()) {
    // The list also holds the task's own points and gems, which don't matter here.
    if (reward.RewardType() == "reward_cosmetic_pack") packs.emplace_back(reward.Variant(), reward.RewardAmount());
  }
  EXPECT_THAT(packs, ElementsAre(std::pair("cosmetic_pack01", 3), std::pair("cosmetic_pack02", 1)));
}

// No task was done, so the week skips Concluded. Inactive is raised twice, which is why listeners
// to the state have to cope with repeats.
TEST_F(StarterEventTest, AWeekWithNothingLeftEndsAtOnce) {
  Begin();
  states.clear();
  PassHours(72.1);
  EXPECT_THAT(states, ElementsAre(Inactive, Inactive));
}

// The condition rests on the stage reached, here 3. After StartOver the event has to be Pending,
// so neither the old state nor the old stage may carry over.
TEST_F(StarterEventTest, ANewGameDoesntBeginTheWeekThatTheOldOneHadReached) {
  WriteConditions(R"(["Begin", "ALL", { CriterionStageReached: ["first_week_stage", 3] }])");
  engine::Preferences::SetString("Current Stage", "3");
  Open();
  Gameplay::Stages::StageManager::OnStageSceneLoaded().Raise();
  ASSERT_EQ(Event::CurrentStarterEventState(), Active);
  StartOver();
  EXPECT_EQ(Event::CurrentStarterEventState(), Pending);
}

// The reset signal comes three times. One timer ticks at most 4 times in 3.5 seconds, wherever in
// the second it starts; timers that piled up would exceed that.
TEST_F(StarterEventTest, AGameResetLeavesOneTimer) {
  Begin();
  for (int i = 0; i < 3; ++i) Lifecycle::SceneLoader::LoadedFirstValidSceneOrResetGameCompleteAction().Raise();
  int ticks = 0;
  Event::OnDayCountdownSecondsUpdated() += [&ticks] { ++ticks; };
  Play(3.5);
  EXPECT_LE(ticks, 4);
}

// The offers.

class StarterOffersTest : public StarterEventTest {
 protected:
  // Offers without an offerType cost gems, and without an availableCount they sell once.
  // "pack_small" stays closed until the "open" lever is pulled.
  StarterOffersTest() {
    WriteAsset("data/events/StarterOffers.asset", R"({ $type: "DataAssetStarterEventOffer", data: [
      { offerId: "coins_hour", gemCost: 20 },
      { offerId: "boost_x2", gemCost: 25, availableCount: 2 },
      { offerId: "pack_small", gemCost: 30, hasEnableCondition: true, enableConditionId: "Open" },
      { offerId: "piggy_bank", offerType: "IAP", iapId: "com.quillworks.piggyb" }] })");
    // "coins_hour" stands in the rows of days 1 and 3, so the tests can tell whether sales are
    // counted for each day. Day 2 holds only what money buys.
    WriteAsset("data/events/StarterOfferWaterfalls.asset", R"({ $type: "DataAssetStarterEventOfferWaterfall", data: [
      ["day1", ["pack_small", "coins_hour", "boost_x2"]], ["day2", ["piggy_bank"]], ["day3", ["coins_hour"]]] })");
  }
  static std::string Offer() { return StarterEventOffersHandler::ActiveOfferId(); }
  static void Buy() { StarterEventOffersHandler::ProcessActiveOfferPurchased(); }
};

// "pack_small" comes first in its row but is closed, so "coins_hour" is shown. Its one sale leads
// to "boost_x2", which sells twice. Opening the pack in between changes nothing until the next
// sale picks anew.
TEST_F(StarterOffersTest, TheFirstThatIsOpenAndNotSoldOutIsOnOffer) {
  Begin();
  EXPECT_EQ(Offer(), "coins_hour");
  Buy();
  EXPECT_EQ(Offer(), "boost_x2");
  Buy();
  EXPECT_EQ(StarterEventOffersHandler::GetActiveOfferPurchasesRemaining(), 1);
  Pull("open", true);
  EXPECT_EQ(Offer(), "boost_x2") << "Only the next pick finds what has opened meanwhile.";
  Buy();
  EXPECT_EQ(Offer(), "pack_small");
  Buy();
  // Four sales have used up the day: one of "coins_hour", two of "boost_x2" and one of
  // "pack_small".
  EXPECT_FALSE(StarterEventOffersHandler::HasOfferAvailable());
  // Leads to day 3, whose row lists "coins_hour" again. The sale on day 1 doesn't count against
  // it.
  PassHours(48.1);
  EXPECT_EQ(Offer(), "coins_hour") << "Each day sells anew.";
}

// The product belongs to day 2's offer, but its payment arrives on day 3. The receiver is found by
// the product's id and not by what is on offer, so the sale is reported for "piggy_bank" and
// today's "coins_hour" keeps its only sale.
TEST_F(StarterOffersTest, APaymentThatComesADayLateIsForItsOwnOffer) {
  Begin();
  PassHours(24.1);
  ASSERT_EQ(Offer(), "piggy_bank");
  PassHours(24);
  std::vector<std::string> bought;
  StarterEventOffersHandler::OnOfferPurchased() += [&bought](const std::string& id) { bought.push_back(id); };
  Gameplay::Castle::PaidGoods::ReceiverOf("com.quillworks.piggyb")();
  EXPECT_THAT(bought, ElementsAre("piggy_bank"));
  EXPECT_EQ(Offer(), "coins_hour") << "Today's offer isn't used up.";
}

// The same pack goes through both injectors: the one for purchases marks it Instant, the one for
// tasks WaitToOpen. The second call has to act on a pack that already carries a payload.
TEST_F(StarterOffersTest, AnOffersPackOpensAtOnceAndATasksPackWaits) {
  using namespace Game::StarterEvent;
  const MarrowfenStarterEventRewardRequesterInfo button({1, 2, 3}, true);
  RewardSystem::RewardInfo pack(Game::Rewards::RewardTypeId::reward_cosmetic_pack, 1, "cosmetic_pack01");
  EXPECT_TRUE(MarrowfenRewardPurchasingPayloadInjector().RequestAddPayload(pack, nullptr));
  EXPECT_TRUE(pack.Payload().As<Game::Rewards::RewardPayloadCosmetic>()->Instant);
  EXPECT_TRUE(MarrowfenStarterEventRewardPayloadInjector().RequestAddPayload(pack, &button));
  EXPECT_TRUE(pack.Payload().As<Game::Rewards::RewardPayloadCosmetic>()->WaitToOpen);
  RewardSystem::RewardInfo gems(Game::Rewards::RewardTypeId::reward_hc, 1);
  // For gems the payload carries the requester's position, here 1, 2, 3, which in the game is that
  // of the claim button.
  EXPECT_TRUE(MarrowfenStarterEventRewardPayloadInjector().RequestAddPayload(gems, &button));
  EXPECT_EQ(gems.Payload().As<Game::Rewards::BasicRewardPayload>()->Position, engine::Vec3(1, 2, 3));
}

}  // namespace
}  // namespace Zorv::StarterEvent
