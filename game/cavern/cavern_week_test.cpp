// Tests of what makes the cavern a weekly event: the ladder, geodes, and a new week that begins anew.
#include "engine/input/input_feed.h"
#include "engine/platform/billing.h"
#include "engine/platform/platform.h"
#include "engine/platform/system_overlay.h"
#include "engine/scene/scenes.h"
#include "engine/storage/preferences.h"
#include "engine/time/clock.h"
#include "engine/ui/button.h"
#include "engine/ui/label.h"
#include "engine/ui/tap_point.h"
#include "game/cavern/cc_event_manager.h"
#include "game/cavern/cc_fuel_handler.h"
#include "game/cavern/cc_reward_ladder_controller.h"
#include "game/cavern/cc_rewards_helper.h"
#include "game/cavern/geodes/cc_geode_controls.h"
#include "game/cavern/geodes/cc_geode_reward_controller.h"
#include "game/cavern/menu/cc_event_popups.h"
#include "game/cavern/rewards/cc_current_ladder_cosmetic_rewards.h"
#include "game/cavern/rewards/cc_minigame_reward_controller.h"
#include "game/cavern/rewards/cc_reward_ladder_display.h"
#include "game/cavern/rewards/post_cc_event_rewards.h"
#include "game/cavern/store/cc_store_tables.h"
#include "game/cavern/upgrades/cc_upgrade_manager.h"
#include "game/economy/place/stage_manager.h"
#include "game/economy/wallet/currency_wallet.h"
#include "game/framework/conditions/condition_manager.h"
#include "game/framework/lifecycle/reset_game_handler.h"
#include "game/save/save_manager.h"
#include "services/remote_config/remote_config_table.h"
#include "testing/game_fixture.h"

namespace Events::CrystalCavern {
namespace {

using namespace engine;
using Gameplay::Castle::CastleReward;
using Gameplay::Castle::CastleRewardType;
using Gameplay::Economy::CurrencyType;
using Gameplay::Economy::CurrencyWallet;
using Gameplay::Events::PostCCEventRewardHandler;
using enum Data::DataEventType;
using Ladder = CCRewardLadderController;

// The fixture runs the game itself rather than mocks: tests fill wallets and collected finds, move
// the clock or restart the game, then read what the controllers, the screen and the list of owed
// rewards make of it. State is meant to survive only through the save and the preferences, so a
// reopening shows whether something was really kept.
class CavernWeekTest : public GameFixture {
 protected:
  // Needed again after each restart, before anything is checked. The time played lets start-up
  // work, such as noticing that a week has passed, finish first.
  void Begin() {
    Start(R"([{ template: "ui/Canvas", children: [{ template: "rewards/Dispatcher" }] }])");
    Play(1.5);
  }
  static CurrencyWallet& Wallet(CurrencyType currency) { return *CurrencyWallet::GetWalletInstance(currency); }
  static double Held(CurrencyType currency) { return Wallet(currency).CurrentAmount(); }
  static void Tap(std::string_view name) {
    InputFeed::Tap(FindTapPoint(name));
    Play(1.5);
  }
  // A reward without a cosmetic gives an empty string, so lists that mix gems and clothes can be
  // walked without a null check.
  static std::string CosmeticIn(const CastleReward& reward) {
    const auto* id = reward.GetHasMetaData("cosmeticId");
    return id ? id->StringValue() : "";
  }
  // Puts a find straight among the collected ones, as if a run had ended well. NoteRun is the
  // other way in and stands for a run whose finish was never confirmed.
  static void BringHome(CastleRewardType type, float count) {
    CCMinigameRewardController::RegisterCollectedReward(type, count);
  }
  // One unit of play is enough to load the scene but not to pay out what was brought home. Tests
  // that need the payout play five more.
  static void OpenWorkshop() {
    Scenes::Load(CCEventManager::CCEventSceneName);
    Play(1);
  }
  static constexpr const char* kHalted = R"({"eventId": {"value": "crystal_caverns"}, "eventState": "Concluded"})";
  // The table is changed before the player leaves, so the return after 100 seconds is what meets
  // the new schedule. The game isn't restarted, which means that state held in memory has to
  // follow as well.
  void Fetch(const std::string& schedule) {
    services::RemoteConfigTable::Set("limited_time_event", schedule);
    Leave(100);
    Play(2);
  }
};

// 130 points reach the rungs 0 and 1. Rung 0 is claimed within the week, so only rung 1 is left to
// be owed, and that is where the 4 gems at the end come from.
TEST_F(CavernWeekTest, ANewWeekBeginsAnewAndStillOwesWhatWasEarned) {
  Begin();
  ASSERT_TRUE(CCEventManager::IsEventActive());
  Wallet(CurrencyType::EventXp).AddCurrency(130);
  Wallet(CurrencyType::EventCurrency).AddCurrency(500);
  CCUpgradeManager::TryLevelUp("grinderPower");
  CCFuelHandler::ExpendFuel(3, {});
  CloseAndReopen(3600);
  Begin();
  EXPECT_EQ(Ladder::GetHighest(MajorEvent), 1);
  EXPECT_EQ(CCUpgradeManager::GetCurrentUpgradeLevel("grinderPower"), 1);
  Ladder::ClaimReward(MajorEvent, 0, false);
  // Rung 1 is still unclaimed here, but it can be collected on the ladder while its week runs. It
  // becomes a debt only once the week is over.
  EXPECT_FALSE(PostCCEventRewardHandler::AnyRewardsToClaim());

  CloseAndReopen(7 * 86400);
  Begin();
  EXPECT_EQ(Held(CurrencyType::EventXp) + Held(CurrencyType::EventCurrency), 0);
  EXPECT_EQ(CCUpgradeManager::GetCurrentUpgradeLevel("grinderPower"), 0);
  EXPECT_EQ(CCFuelHandler::CurrentFuel(), 5);
  // -1 stands for no rung at all, because rungs count from 0.
  EXPECT_EQ(Ladder::GetHighest(MajorEvent), -1);

  // What was left is there until it is fetched, and is paid once.
  CloseAndReopen(60);
  Begin();
  const double gems = Held(CurrencyType::HardCurrency);
  PostCCEventRewardHandler::ClaimAll();
  // The second call must find nothing, or the same 4 gems would be paid twice.
  PostCCEventRewardHandler::ClaimAll();
  EXPECT_EQ(Held(CurrencyType::HardCurrency), gems + 4);
}

// The first is brought home, the second was on the screen when the phone ended the game.
TEST_F(CavernWeekTest, FindsThatWaitAsTheWeekEndsAreOwedAsFarAsTheyAreWorthAnything) {
  Begin();
  // Both ways of keeping finds have to end in the same debt, so one body checks them in turn
  // within the same save.
  for (const bool isBroughtHome : {true, false}) {
    SCOPED_TRACE(isBroughtHome);
    // Gems keep their worth after the week, while event coins belong to the week that ended. Of 4
    // gems and 50 coins only the 4 gems may come back.
    const CCMinigameRewardController::Rewards finds{{CastleRewardType::reward_hc, 4},
                                                    {CastleRewardType::reward_esc, 50}};
    if (isBroughtHome) {
      for (const CastleReward& find : finds) BringHome(find.RewardType(), find.RewardMagnitude());
    } else {
      CCMinigameRewardController::NoteRun(finds);
    }
    // Read anew in each round, since the first round has already added 4.
    const double gems = Held(CurrencyType::HardCurrency);
    CloseAndReopen(7 * 86400);
    Begin();
    // The finds must have moved to the owed rewards and not been copied, or they would be paid out
    // in the workshop too.
    EXPECT_FALSE(CCMinigameRewardController::AnyCollected());
    PostCCEventRewardHandler::ClaimAll();
    PostCCEventRewardHandler::ClaimAll();
    EXPECT_EQ(Held(CurrencyType::HardCurrency), gems + 4);
    EXPECT_EQ(Held(CurrencyType::EventCurrency), 0);
  }
}

// The finish of a run is still open, or the geodes that it has brought.
TEST_F(CavernWeekTest, AWeekThatEndsBeforeAPayoutOwesItWithTheFreeGeode) {
  // Counts single cosmetics among what is owed, which is the form a geode takes once its week is
  // over.
  const auto clothesOwed = [] {
    return std::ranges::count(PostCCEventRewardHandler::CompileRewards(), CastleRewardType::reward_single_cosmetic,
                              &CastleReward::RewardType);
  };
  Begin();
  const double gems = Held(CurrencyType::HardCurrency);
  // Three geodes were found, but just one of them opens for free, so one cosmetic is owed and not
  // three.
  CCMinigameRewardController::NoteRun({{CastleRewardType::reward_hc, 4}, {CastleRewardType::reward_event_geode, 3}});
  // Ends the week directly, without a restart or a move of the clock, so the open run is still in
  // memory.
  CCEventManager::ResetEventData();
  EXPECT_EQ(clothesOwed(), 1);
  // Also clears the list, so the count of 1 further down can't be left over from this half.
  PostCCEventRewardHandler::ClaimAll();
  EXPECT_EQ(Held(CurrencyType::HardCurrency), gems + 4);

  BringHome(CastleRewardType::reward_event_geode, 2);
  OpenWorkshop();
  CCEventManager::ResetEventData();
  // The workshop is open during this reset, and its scene needs time to react before the geodes
  // are counted.
  Play(1);
  EXPECT_EQ(clothesOwed(), 1);
  EXPECT_EQ(CCGeodeRewardController::GeodeCount(), 0);
}

// Starts with 5, adds 10 and spends 1 on a run, which leaves 14. The reset gives that 1 back
// because the run never started, hence 15. The new week must then keep the 15 and not cut it down
// to the usual 5.
TEST_F(CavernWeekTest, FuelThatWasBoughtOutlastsTheWeek) {
  Begin();
  CCFuelHandler::AddFuel(10, {});
  CCFuelHandler::ExpendFuelForRun(1, {});
  CCEventManager::ResetEventData();
  EXPECT_EQ(CCFuelHandler::CurrentFuel(), 15) << "That run never began.";
  CloseAndReopen(7 * 86400);
  Begin();
  EXPECT_EQ(CCFuelHandler::CurrentFuel(), 15);
}

// The event goes off while the workshop is on screen, so its button can still be tapped. The tap
// has to lead out of the scene and leave all 5 fuel in place.
TEST_F(CavernWeekTest, WhoeverWantsToDigAsTheEventIsSwitchedOffComesHomeWithTheFuel) {
  Begin();
  OpenWorkshop();
  Fetch(R"({"eventId": {"value": "crystal_caverns"}, "eventState": "Disabled"})");
  Tap("Dig");
  EXPECT_NE(Scenes::Active().Name(), CCEventManager::CCEventSceneName);
  EXPECT_EQ(CCFuelHandler::CurrentFuel(), 5);
}

TEST_F(CavernWeekTest, WhatTheLadderIsForIsToldOnceAndNotEveryWeek) {
  for (const bool isFirst : {true, false}) {
    Begin();
    // The prompt hands its decision to SetActive on the child, so the child's own active flag is
    // the answer the test reads. It is built in each round because the restart takes the earlier
    // scene with it.
    const Object& prompt = Build(R"({ name: "Prizes", children: [{ name: "Words" }],
      CCRewardInitialClaimPrompt: { onSetShowPrompt: { target: "Words", call: "Object.SetActive" } } })");
    Play(0.1);
    EXPECT_EQ(prompt.FindChild("Words")->IsActiveSelf(), isFirst);
    CloseAndReopen(7 * 86400);
  }
}

// Rewards can depend on the week and on remote overrides, so what is owed later must be what the
// player saw then, not what the new week's table would give.
TEST_F(CavernWeekTest, APrizeThatWasLeftIsPaidAsItWasShown) {
  Begin();
  services::RemoteConfigTable::Set(
      "event_reward_overrides",
      R"([{"level": 5, "premium": true, "reward": "cosmetic_head_crown", "rewardValue": 1}])");
  // Fifteen days are two full weeks and a day, which gives week index 2. The override is set
  // before the restart so that the ladder is built with it.
  CloseAndReopen(15 * 86400);
  Begin();
  ASSERT_EQ(CCEventManager::WeekIndex(), 2);
  Wallet(CurrencyType::EventXp).AddCurrency(3600);
  const auto tiers = Ladder::GetRewards(MajorEvent);
  // Index 4 is level 5, the overridden one, and index 9 is level 10 from the ordinary table. The
  // points given above must reach both, or they would not be owed.
  const std::vector shown{CosmeticIn(*tiers.at(4).TryGetPremiumReward()),
                          CosmeticIn(*tiers.at(9).TryGetPremiumReward())};

  CloseAndReopen(7 * 86400);
  Begin();
  std::vector<std::string> owed;
  for (const CastleReward& reward : PostCCEventRewardHandler::CompileRewards()) owed.push_back(CosmeticIn(reward));
  // Other rungs were reached too and are owed as well, so the list may hold more than these two.
  EXPECT_THAT(owed, testing::IsSupersetOf(shown));
}

TEST_F(CavernWeekTest, AnotherSaveBringsItsOwnPlaceOnTheLadder) {
  Begin();
  Wallet(CurrencyType::EventXp).AddCurrency(130);
  CloseAndReopen(60);
  Begin();
  ASSERT_EQ(Ladder::GetHighest(MajorEvent), 1);
  // The save is replaced while the process lives on. A highest rung cached in a static would still
  // say 1 here unless the ladder lets go of it.
  Zorv::Lifecycle::ResetGameHandler::ResetGame({}, {}, [] { Zorv::Save::SaveManager::Reset(); });
  Play(2);
  EXPECT_EQ(Ladder::GetHighest(MajorEvent), -1);
  EXPECT_FALSE(Ladder::GetAnyRewardsReady(MajorEvent));
}

TEST_F(CavernWeekTest, AWeekThatWasHaltedByHandGoesOn) {
  Begin();
  Wallet(CurrencyType::EventCurrency).AddCurrency(500);
  CCUpgradeManager::TryLevelUp("grinderPower");
  // Copied before the halt overwrites the table, so exactly the same week can be put back.
  const std::string week = services::RemoteConfigTable::Read().at("limited_time_event");
  Fetch(kHalted);
  EXPECT_FALSE(CCEventManager::IsEventActive());
  Fetch(week);
  EXPECT_TRUE(CCEventManager::IsEventActive());
  // A halt is not an end. Had it reset the event, the level would be 0 by now.
  EXPECT_EQ(CCUpgradeManager::GetCurrentUpgradeLevel("grinderPower"), 1);
}

// A second phone that was put away for long has fetched this week's save, and still knows an older table.
TEST_F(CavernWeekTest, AnOldTableLeavesWhatWasEarnedSinceThen) {
  Begin();
  Wallet(CurrencyType::EventCurrency).AddCurrency(500);
  const std::string week = services::RemoteConfigTable::Read().at("limited_time_event");
  // These dates lie before the running week, so the event is inactive under this table. Being
  // inactive must not be taken for a new week, or the 500 coins would be wiped.
  Fetch(R"({"eventId": {"value": "crystal_caverns"}, "eventState": "Active", )"
        R"("startDate": {"day": 23, "month": 12, "year": 2024}, "endDate": {"day": 30, "month": 12, "year": 2024}})");
  EXPECT_FALSE(CCEventManager::IsEventActive());
  Fetch(week);
  EXPECT_TRUE(CCEventManager::IsEventActive());
  EXPECT_EQ(Held(CurrencyType::EventCurrency), 500);
}

TEST_F(CavernWeekTest, PrizesAreAnnouncedOnlyWhileTheWorkshopIsOpen) {
  // The announcement also hangs on the player's stage, so the unlock stage is lowered and the
  // stage scene reported as loaded before the condition is looked at.
  services::RemoteConfigTable::Set("events_unlock_stage", "0");
  Begin();
  Gameplay::Stages::StageManager::OnStageSceneLoaded().Raise();
  const auto isAnnounced = [] {
    return Zorv::Conditions::ConditionManager::IsConditionEnabled("CrystalCavernsEventRewardsReady");
  };
  Wallet(CurrencyType::EventXp).AddCurrency(130);
  EXPECT_TRUE(isAnnounced());
  // Something to fetch exists when the halt comes, so the inactive child below shows that the
  // closed workshop hides it, not that nothing was there.
  BringHome(CastleRewardType::reward_hc, 1);
  const Object& finds = Build(R"({ name: "Finds", children: [{ name: "Way" }],
      CCFindsWaitListener: { onSetAnyFinds: { target: "Way", call: "Object.SetActive" } } })");
  Fetch(kHalted);
  EXPECT_FALSE(isAnnounced());
  EXPECT_FALSE(finds.FindChild("Way")->IsActiveSelf());
}

TEST_F(CavernWeekTest, AWeekThatEndsWhileSomebodyDigsElsewhereOwesWhatIsAnnounced) {
  Begin();
  Wallet(CurrencyType::EventXp).AddCurrency(130);
  CloseAndReopen(60);
  // An update of the game has made the second tier easier to reach.
  Preferences::SetString("PostCCFreeRewardCache", "[]");
  Preferences::SetString("PostCCPremiumRewardCache", "[]");
  Begin();
  // Time passes with the game open, so the change of week must be noticed during play and not only
  // at a start.
  Clock::Pass(7 * 86400);
  Play(3);
  EXPECT_EQ(Ladder::GetHighest(MajorEvent), -1) << "The next week has begun.";
  EXPECT_TRUE(PostCCEventRewardHandler::AnyRewardsToClaim());
}

TEST_F(CavernWeekTest, AWeekThatEndsInTheWorkshopSendsThePlayerHomeWithTheNextWeeksWallets) {
  // Written before the game starts so that the week's defaults are read from it. The coin default
  // of 30 differs from 0, which tells a wallet set to its default from one merely emptied.
  WriteAsset("data/cavern/EventGlobals.asset", R"({ $type: "DataAssetCCEventGlobals",
    data: { fuelDefault: 5, fuelSoftCap: 5, fuelHCCost: 15, fuelRegenSeconds: 1200, eSCDefault: 30, eXPDefault: 0 } })");
  Begin();
  OpenWorkshop();
  Wallet(CurrencyType::EventCurrency).AddCurrency(500);
  CCEventManager::ResetEventData();
  Play(1);
  EXPECT_NE(Scenes::Active().Name(), CCEventManager::CCEventSceneName);
  // The 500 coins are gone and the new week's 30 are there.
  EXPECT_EQ(Held(CurrencyType::EventCurrency), 30);
}

TEST_F(CavernWeekTest, WhatARunBroughtOpensTheLadderThereAndThen) {
  Begin();
  BringHome(CastleRewardType::reward_exp, 130);
  OpenWorkshop();
  EXPECT_EQ(Ladder::GetHighest(MajorEvent), -1) << "It is still on its way.";
  Play(5);
  EXPECT_EQ(Ladder::GetHighest(MajorEvent), 1);
}

TEST_F(CavernWeekTest, PrizesOfBothTracksAreCollectedAndThenTheButtonGoes) {
  Begin();
  BringHome(CastleRewardType::reward_exp, 42000);
  OpenWorkshop();
  Play(5);
  const int last = Ladder::GetHighest(MajorEvent);
  // The highest rung is an index, so the loop includes it. Only the free track is claimed, which
  // leaves the premium prizes for the button.
  for (int tier = 0; tier <= last; ++tier) Ladder::ClaimReward(MajorEvent, tier, /*premium=*/false);
  EXPECT_TRUE(Ladder::GetAnyRewardsReady(MajorEvent)) << "The second prizes wait.";
  Tap("CollectPrize");
  EXPECT_FALSE(Ladder::GetAnyRewardsReady(MajorEvent));
  // Finding a tap point throws when there is none, which is how the test sees that the button has
  // gone.
  EXPECT_ANY_THROW(FindTapPoint("CollectPrize"));
}

// Each event remembers what it has shown.
TEST_F(CavernWeekTest, TheChecklistsBestPrizeIsntTheCaverns) {
  Begin();
  CCCurrentLadderCosmeticRewards::RegisterSetItemForRarity("ultimate", 0, "cosmetic_head_crown");
  // The two keys differ only in the word "list", and what the ladder registers must be found under
  // the first alone.
  EXPECT_EQ(CCRewardsHelper::TryGetCosmeticListItem("cosmetic_list_ultimate", 0), "cosmetic_head_crown");
  EXPECT_EQ(CCRewardsHelper::TryGetCosmeticListItem("cosmetic_ultimate", 0), std::nullopt);
}

TEST_F(CavernWeekTest, WhoComesBackInANewWeekIsToldOnceThatAllBeginsAnew) {
  Begin();
  BringHome(CastleRewardType::reward_exp, 130);
  // Loads the workshop again on each call, so a greeting that was dismissed gets a real chance to
  // come back.
  const auto isGreeted = [] {
    OpenWorkshop();
    Play(5);
    return Scenes::Active().Find("BeginWeek")->IsActiveInHierarchy();
  };
  EXPECT_FALSE(isGreeted()) << "A newcomer has lost nothing.";
  CloseAndReopen(7 * 86400);
  Begin();
  EXPECT_TRUE(isGreeted());
  // 130 points reach index 1, which the player reads as level 2.
  EXPECT_THAT(Scenes::Active().Find("LastWeek")->Require<Label>().Text(), testing::EndsWith(" 2"));
  Tap("BeginWeek");
  EXPECT_FALSE(isGreeted());
}

TEST_F(CavernWeekTest, ThePrizesOpenWhereThePlayerStands) {
  Begin();
  BringHome(CastleRewardType::reward_exp, 700);
  OpenWorkshop();
  Play(5);
  // Both tracks of the first five rungs are taken, so the player's place is at index 5. That row
  // must have its display, while row 0, far above, has none.
  for (const int tier : {0, 1, 2, 3, 4}) {
    for (const bool premium : {false, true}) Ladder::ClaimReward(MajorEvent, tier, premium);
  }
  Tap("LadderBar");
  Play(2);
  const auto rows = Scenes::All<CCRewardTier>();
  EXPECT_TRUE(rows.at(5)->HasTierDisplay());
  EXPECT_FALSE(rows.at(0)->HasTierDisplay());
}

// Of three geodes one is cracked for free, which leaves 2. Cracking both takes 20 of the 25 gems
// and leaves 5, and leaving them costs nothing but gives them up. Either way none remain.
TEST_F(CavernWeekTest, OneGeodeOpensForNothingAndTheRestForGemsOrNever) {
  for (const bool buys : {true, false}) {
    Begin();
    // Sets the balance instead of adding to it, so the second round doesn't depend on what the
    // first one spent.
    Wallet(CurrencyType::HardCurrency).SetCurrency(25);
    BringHome(CastleRewardType::reward_event_geode, 3);
    OpenWorkshop();
    // They wait for whoever closes the game there.
    CloseAndReopen();
    Begin();
    OpenWorkshop();
    Tap("CrackFree");
    EXPECT_EQ(CCGeodeRewardController::GeodeCount(), 2);
    Tap("CloseGeodes");
    const auto tellsOdds = [](const Label* label) { return label->Text().starts_with("1×: Common"); };
    EXPECT_TRUE(std::ranges::any_of(Scenes::All<Label>(), tellsOdds)) << "Now it costs gems.";
    Tap(buys ? "CrackAll" : "LeaveGeodes");
    // Only a purchase opens the screen with the contents, so only then is there something to
    // close.
    if (buys) Tap("CloseGeodes");
    EXPECT_EQ(CCGeodeRewardController::GeodeCount(), 0);
    EXPECT_EQ(Held(CurrencyType::HardCurrency), buys ? 5 : 25);
    Tap("Dig");
    KillAndReopen();
  }
}

// Untouched geodes survive a restart, but once the free one is cracked the other two are dropped
// with it. If they stayed, each restart would offer another free one.
TEST_F(CavernWeekTest, ClosingTheGameMakesNoSecondGeodeFree) {
  Begin();
  BringHome(CastleRewardType::reward_event_geode, 3);
  OpenWorkshop();
  Tap("CrackFree");
  CloseAndReopen();
  Begin();
  OpenWorkshop();
  EXPECT_EQ(CCGeodeRewardController::GeodeCount(), 0);
}

// One phone digs on, and the other has the save as it was noted.
TEST_F(CavernWeekTest, OnHoweverManyPhonesAWeekHasItsSatsOnce) {
  // Each sat is a reward of its own with a claim id. Retrieving also empties the collection, so a
  // later call returns only what came after it.
  const auto claims = [] {
    std::vector<std::string> ids;
    for (const CastleReward& sat : CCMinigameRewardController::RetrieveCollectedRewards()) {
      ids.push_back(sat.GetHasMetaData("claim")->StringValue());
    }
    return ids;
  };
  Begin();
  CCMinigameRewardController::NoteRun({{CastleRewardType::reward_sats, 3}});
  // Fixes the save at 3 noted sats. What is brought home afterwards is lost with the kill, as it
  // would be unknown to a second phone.
  ASSERT_TRUE(Zorv::Save::SaveManager::CommitNow());
  BringHome(CastleRewardType::reward_sats, 5);
  BringHome(CastleRewardType::reward_sats, 25);
  const auto dugOn = claims();
  KillAndReopen();

  Begin();
  auto noted = claims();
  ASSERT_EQ(noted.size(), 3u);
  EXPECT_TRUE(std::ranges::equal(noted, std::span(dugOn).first(3)));
  // 3 sats from the save and 27 new ones make 30 again. Their ids must be the same 30 that the
  // first phone gave out, so that a sat claimed on both can be recognised as one.
  BringHome(CastleRewardType::reward_sats, 27);
  std::ranges::copy(claims(), std::back_inserter(noted));
  EXPECT_THAT(noted, testing::UnorderedElementsAreArray(dugOn));
  // Two lists with the same repeats would also match, so this makes sure that the 30 ids differ.
  EXPECT_EQ(std::set(dugOn.begin(), dugOn.end()).size(), 30u);
}

TEST_F(CavernWeekTest, SatsThatWereFoundAreGemsForWhoeverMayHaveNoneByNow) {
  Begin();
  BringHome(CastleRewardType::reward_sats, 3);
  const double gems = Held(CurrencyType::HardCurrency);
  // Switched off after the find, so the sats are already collected when they turn into gems, one
  // for one.
  services::RemoteConfigTable::Set("sats_system_enabled", "false");
  Leave(100);
  Play(2);
  OpenWorkshop();
  EXPECT_EQ(Held(CurrencyType::HardCurrency), gems + 3);
}

TEST_F(CavernWeekTest, ACrateStaysWithWhatIsInItUntilItIsTaken) {
  const auto isThere = [] {
    return std::ranges::any_of(Scenes::All<Button>(), [](const Button* b) { return b->Owner().Name() == "Crate"; });
  };
  // Reads the amount shown in the open crate, or an empty string when no such label is on screen.
  const auto content = [] {
    std::string words;
    for (const Label* label : Scenes::All<Label>()) {
      if (label->Owner().Name() == "Amount" && label->Owner().Parent()->Name() == "Showcase") words = label->Text();
    }
    return words;
  };
  services::RemoteConfigTable::Set("event_free_supply_drop", "true");
  Begin();
  OpenWorkshop();
  EXPECT_FALSE(isThere()) << "The first visit brings none.";
  std::string seen;
  // The crate comes after 5 hours and is opened and closed twice. It must show the same content
  // again at once and 9 hours later, so waiting can't draw a better one. The third time it stays
  // open, ready to be taken.
  for (const int hours : {5, 0, 9}) {
    CloseAndReopen(hours * 3600);
    Begin();
    OpenWorkshop();
    ASSERT_TRUE(isThere());
    Tap("Crate");
    if (seen.empty()) seen = content();
    EXPECT_EQ(content(), seen);
    if (hours < 9) Tap("SupplyDropScreen/Panel/Close");
    EXPECT_EQ(isThere(), hours < 9);
  }
  Tap("TakeDrop");
  // The hours add up to 0, 3 and 5 since the crate was taken. With a wait of four hours only the
  // last visit finds a new one.
  for (const int hours : {0, 3, 2}) {
    CloseAndReopen(hours * 3600);
    Begin();
    OpenWorkshop();
    EXPECT_EQ(isThere(), hours == 2) << "Four hours after it was taken.";
  }
  Tap("Crate");
  Tap("TakeDrop");
  Leave(5 * 3600);
  Play(1);
  EXPECT_TRUE(isThere()) << "Also for whoever left from the workshop.";
}

TEST_F(CavernWeekTest, TheBundleBringsWhatWasShownThoughTheGameWasKilledAndTheTableChanged) {
  Begin();
  OpenWorkshop();
  CCEventPopupRequestBehaviour::RequestOpen(CCEventPopupId::Store, "bundle");
  Play(1);
  const double gems = Held(CurrencyType::HardCurrency);
  const int fuel = CCFuelHandler::CurrentFuel();
  // Changed after the offer was shown but before it is bought, so the purchase must hold on to the
  // contents on screen and not look them up again.
  services::RemoteConfigTable::Set("event_bundle_offer",
                                   R"({"rewards": [{"rewardType": "reward_hc", "rewardAmount": 1}]})");
  Tap("BuyBundle");
  SystemOverlay::Press("Pay");
  // No time is played between the payment and the kill, so the delivery falls to the next start.
  KillAndReopen(60);
  Begin();
  Play(2);
  EXPECT_EQ(Held(CurrencyType::HardCurrency), gems + 280);
  EXPECT_EQ(CCFuelHandler::CurrentFuel(), fuel + 10);
}

TEST_F(CavernWeekTest, CoinsInACrateGrowWithTheMachineFromItsFirstLevelOn) {
  services::RemoteConfigTable::Set("event_scale_esc_supply_drop", "true");
  Begin();
  const auto coins = [] {
    Data::Events::CrystalCavern::DataCCSupplyDrop drop;
    // A single option makes the draw certain, so the amount depends on the machine's level alone:
    // 150 at level 0 and twice that at level 1.
    drop.supplyDropOptions = {{{CastleRewardType::reward_esc, 150}, 1}};
    return drop.SelectReward().RewardMagnitude();
  };
  EXPECT_EQ(coins(), 150);
  CCUpgradeManager::TryLevelUp("grinderSize");
  EXPECT_EQ(coins(), 300);
}

TEST_F(CavernWeekTest, GuaranteedFindsAreNeverTooMany) {
  Begin();
  Data::Events::CrystalCavern::DataCCGeodeControl geode;
  geode.cosmeticContents = 3;
  // Five guaranteed finds don't fit into three places, so the geode grows to 5. With one
  // guaranteed it keeps its 3, and the other two are common, the only rarity with a weight.
  geode.guaranteedEpic = 5;
  geode.weightCommon = 1;
  const auto rarities = [&] {
    int epic = 0;
    for (const CastleReward& reward : geode.GenerateRewards()) {
      epic += reward.GetHasMetaData("rarity")->StringValue() == "epic";
    }
    // Draws a second time for the size, which is fine because size and epic count are fixed by the
    // settings and not by chance.
    return std::pair(geode.GenerateRewards().size(), epic);
  };
  EXPECT_EQ(rarities(), std::pair(std::size_t{5}, 5));
  geode.guaranteedEpic = 1;
  EXPECT_EQ(rarities(), std::pair(std::size_t{3}, 1));
}

}  // namespace
}  // namespace Events::CrystalCavern
