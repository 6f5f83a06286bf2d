// Challenges: whatever happens in one, the mine is as it was.
#include "app/keen/keen_player.h"
#include "app/whole_game/playing_fixture_test.h"
#include "engine/input/input_feed.h"
#include "engine/random/random.h"
#include "engine/scene/object.h"
#include "engine/scene/scenes.h"
#include "game/castle/castle_manager.h"
#include "game/castle/gated_content/gated_content_manager.h"
#include "game/challenges/mode/challenge_data_accessor.h"
#include "game/challenges/mode/challenge_manager.h"
#include "game/economy/current_level_properties_accessor.h"
#include "game/economy/global_buff_manager.h"
#include "game/economy/place/stage_rules.h"
#include "game/economy/place/stage_star_handling.h"
#include "game/economy/upgrades/unlock_manager.h"
#include "game/economy/upgrades/upgrade_manager.h"
#include "game/floor/jobs/prompt_manager.h"
#include "game/framework/conditions/condition_manager.h"
#include "game/sats/requests/add_batch_manager.h"
#include "game/sats/wallet/vuz_manager.h"
#include "game/save/save_manager.h"
#include "game/save/serialization/serializer.h"
#include "game/save/states/save_state_manager.h"
#include "game/stages/player/player_level_manager.h"

namespace app {
namespace {

using namespace Gameplay::Economy;
using Gameplay::Challenges::BoosterInfo;
using Gameplay::Challenges::ChallengeManager;
using Gameplay::Stages::GameplayMode;
using Gameplay::Stages::StageManager;
using Gameplay::Stages::StageStarHandling;
using Stage = CurrentLevelPropertiesAccessor;
using Zorv::Save::SaveManager;
using Mine = std::map<std::string, std::string>;

// All that a run has a copy of, as the mine has it, and where the player is.
Mine TheMine() {
  const auto& values = SaveManager::ManagedSaveValueInstanceLookup();
  Mine mine;
  for (const auto& [key, value] : values) {
    // A value belongs to the mine if the registry also has it under its key with "Challenge" or
    // "Challenge_easy01" at the end. A value that gets such a copy later is compared without being
    // listed here.
    const bool isOfTheMine = values.contains(key + "Challenge") || values.contains(key + "Challenge_easy01");
    // What is under way runs on meanwhile.
    if ((!isOfTheMine && key != "Current Stage") || key == "Timer Dictionary") continue;
    // Kept as text, so that values of different types fit into one map and compare alike.
    if (value->RunPopulatedCheck())
      mine[key] = Zorv::Serialization::Serializer::Serialize(value->TryGetValueAsObject());
  }
  // After a save, what was empty is there with nothing in it.
  std::erase_if(mine,
                [](const auto& entry) { return std::set<std::string>{"0", "0.0", "[]", "{}"}.contains(entry.second); });
  return mine;
}

// Searches both ways, since a key may be missing on either side. A key that is on one side only
// gives one entry, and a changed value gives two: coins that go from 5 to 7 are listed once with 5
// and once with 7. An empty list means that the mines are equal.
std::vector<std::string> Changes(const Mine& before, const Mine& after) {
  std::vector<std::string> changes;
  for (const Mine* mine : {&before, &after}) {
    for (const auto& [key, value] : *mine) {
      // The address tells which of the two is being walked, so that the other one is searched.
      const Mine& other = mine == &before ? after : before;
      const auto found = other.find(key);
      if (found == other.end() || found->second != value) changes.push_back(key + " " + value);
    }
  }
  return changes;
}

// Remembers the mine on the way into a run and compares it on the way back. A test has to ask for
// this with WatchSwitches, after it has entered the mine; the others drive runs without the
// comparison.
class ChallengeTest : public PlayingFixture {
 protected:
  // Into a mine with levels, spawners under way and workers in their boxes.
  static void EnterAGrownMine() {
    EnterAt(5);
    // Adds what is missing from the present level, so the products end at 12, 13 and 14 whatever
    // EnterAt has left. A later test relies on the 12.
    for (int product = 0; product < 3; ++product)
      UpgradeManager::AddProductLevels(product, 12 + product - UpgradeManager::GetProductUpgradeLevel(product));
    for (int unlock = 0; unlock < 4; ++unlock) UnlockManager::AddUnlock(unlock);
    Wallet(CurrencyType::SoftCurrency).SetCurrency(1234567);
    Play(1);
  }
  // The mine as each switch leaves and finds it.
  void WatchSwitches() {
    // The event comes after the mode has changed, so a challenge mode means that the mine has just
    // been left, and any other that it is back. The handler writes to this fixture, so it must not
    // be called once the test is over.
    GameplayMode::OnSwitched() += [this] {
      if (GameplayMode::IsChallenge()) {
        left = TheMine();
      } else {
        EXPECT_THAT(Changes(left, TheMine()), testing::IsEmpty());
        ++returns;
      }
    };
  }
  // Selecting comes first, because loading takes whatever is selected. After the four seconds the
  // run's stage stands, but the run still waits for BeginRun or Begin.
  static void StartRun(const std::string& id) {
    ChallengeManager::SelectChallenge(id);
    ChallengeManager::LoadChallenge();
    Play(4);
  }
  // Starts the run without its button. It does nothing when the run has already begun, so it can
  // be called at any moment of one.
  static void Begin() {
    if (ChallengeManager::HasStartedNewChallenge()) ChallengeManager::RequestGameplayStart();
  }

  // Plays easy01 far enough for its stars and returns how many sats that brought. It first drops
  // an active challenge and lifts the lock of a failed one, so it can be called repeatedly; what
  // has been paid before is left as it is. The challenge is not deselected at the end, so a caller
  // that wants a fresh one does that itself.
  static int SatsOfATry() {
    if (ChallengeManager::IsChallengeActive()) ChallengeManager::DeselectChallenge();
    ChallengeManager::RemoveFailLock("easy01");
    const int before = Game::Vuz::VuzManager::Satoshis();
    StartRun("easy01");
    Tap("BeginRun");
    // So many coins that thirty levels are never short of money.
    Wallet(CurrencyType::SoftCurrency).SetCurrency(1e15);
    Tap("Station1");
    for (int level = 0; level < 30; ++level) Tap("BuyLevel");
    ChallengeManager::ExitChallengeMode();
    // The mine has to be back before the sats are counted.
    Play(4);
    return Game::Vuz::VuzManager::Satoshis() - before;
  }

  // The mine at the last switch into a run; empty until WatchSwitches has seen one.
  Mine left;
  // How often the mine was compared on its return, so that a test can tell that the comparison
  // took place at all.
  int returns = 0;
};

TEST_F(ChallengeTest, ARunHasItsOwnStageAndGivesTheMineBack) {
  EnterAGrownMine();
  WatchSwitches();
  StartRun("easy01");
  ASSERT_TRUE(ChallengeManager::ModeEnabled());
  // Guards the comparison: two empty mines would also be equal.
  EXPECT_GE(left.size(), 15u);
  EXPECT_EQ(Stage::CurrentStageId(), ChallengeManager::SelectedChallengeInfo().StageId());
  // The mine has level 12 here, so a 0 shows that the run keeps its own levels.
  EXPECT_EQ(UpgradeManager::GetProductUpgradeLevel(0), 0);
  Tap("BeginRun");
  EXPECT_GE(Coins(), Stage::GetProductUpgradeCost(0, 1)) << "also where a twist makes it dearer";
  Play(10);
  ChallengeManager::ExitChallengeMode();
  Play(4);
  // One return means that the handler has compared the mine once, on the way out.
  EXPECT_EQ(returns, 1);
  EXPECT_FALSE(ChallengeManager::ModeEnabled());
  EXPECT_EQ(Stage::CurrentStageId(), StageManager::CurrentStageId());
}

TEST_F(ChallengeTest, ALevelThatWaitsIsOfferedInTheMineAlone) {
  EnterAt(5);
  // Enough experience for a level to wait for the player before the run starts.
  Gameplay::Stages::PlayerLevelManager::Instance().AddXp(1e4);
  StartRun("easy01");
  EXPECT_FALSE(CanTap("TakeLevel"));
  Tap("BeginRun");
  ChallengeManager::ExitChallengeMode();
  // The mine doesn't offer the level straight after the return, so the quiet time has to pass
  // first.
  SitOutTheQuietMinute();
  EXPECT_TRUE(CanTap("TakeLevel"));
}

TEST_F(ChallengeTest, TheArrowLeadsToACrateWhileTheClockRuns) {
  EnterAt(5);
  StartRun("easy01");
  Tap("BeginRun");
  // Builds the first station, so that the arrow has no reason to lead there instead.
  UpgradeManager::AddProductLevels(0, 1);
  Play(5);
  UnlockManager::AddUnlock(Stage::GetIdOfFirstUnlockForType("counterAdd"));
  // Sixteen seconds without a tap are a rest long enough for the arrow, also in a run.
  Play(16);
  EXPECT_TRUE(engine::Scenes::Get<Gameplay::PromptManager>()->Owner().FindBelow("Arrow")->IsActiveInHierarchy());
}

TEST_F(ChallengeTest, TheKeenPlayerGoesOnWithARunThatWaits) {
  EnterAt(5);
  // The level and the opened content together stand in for the progress that leads to challenges,
  // so the castle needn't be played first.
  Gameplay::Stages::PlayerLevelManager::Instance().SetCurrentLevel(6);
  Gameplay::Castle::GatedContentManager::Instance().UnlockContent(Gameplay::Castle::GatedContentType::Challenges);
  StartRun("easy01");
  // Leaves the run after it has begun but before it is decided, so that it waits to be continued.
  for (const char* button : {"BeginRun", "ExitRun", "LeaveRun"}) Tap(button);
  Play(4);
  // Without this, the wait below could end at once, on the run that was never left.
  ASSERT_FALSE(ChallengeManager::ModeEnabled());
  StageManager::LoadCastle();
  Keen::PlayUntil([] { return ChallengeManager::ModeEnabled(); }, 120);
}

TEST_F(ChallengeTest, ATallPhoneShowsTheHallUntilItsFirstVisit) {
  // Resized before the mine is entered, so that its scenes are laid out for the tall window from
  // the start.
  engine::InputFeed::Resize(540, 1200);
  EnterAt(5);
  for (const char* building : {"castle_mirror_hall", "castle_windmill"}) {
    StageManager::LoadCastle();
    Play(2);
    Gameplay::Castle::CastleManager::Instance()->QuickBuild(building);
    Play(5);
  }
  StageManager::LoadCastle();
  Play(2);
  Tap("OpenCastle");
  Play(3);
  // The tap is the check: it throws when the hall is out of reach.
  Tap("EnterHall");
}

TEST_F(ChallengeTest, GemsForBoostersComeBackUnlessTheRunStarts) {
  EnterAt(5);
  Wallet(CurrencyType::HardCurrency).SetCurrency(100);
  Gameplay::Stages::PlayerLevelManager::Instance().SetCurrentLevel(6);
  Gameplay::Castle::GatedContentManager::Instance().UnlockContent(Gameplay::Castle::GatedContentType::Challenges);
  StageManager::LoadCastle();
  Play(3);
  Tap("OpenCastle");
  // The price is taken from the data, so the test still holds when it changes.
  const int gemsLeft = 100 - Gameplay::Challenges::ChallengeDataAccessor::GetChallengeBoosterCost();
  const auto buyABooster = [&] {
    Tap("EasyChallenge/Unlocked/PlayChallenge");
    Tap("SecondBooster/BuyBooster");
    // The gems go at the purchase, not when the run starts; that is why closing has to give them
    // back.
    EXPECT_EQ(Gems(), gemsLeft);
  };
  const auto boostersForSale = [] {
    // Compared by the ending, because each slot puts its own name in front of the button's.
    return std::ranges::count_if(Look().tappable, [](const std::string& name) { return name.ends_with("BuyBooster"); });
  };
  Tap("EnterHall");
  Tap("EasyChallenge/Unlocked/ShowRules");
  EXPECT_EQ(boostersForSale(), 0) << "where nothing can be started";
  PressBack();

  buyABooster();
  // One purchase leaves one other slot for sale.
  EXPECT_EQ(boostersForSale(), 1);
  PressBack();
  // Closing the panel undoes both the purchase and the selection of the challenge.
  EXPECT_EQ(Gems(), 100);
  EXPECT_FALSE(ChallengeManager::IsChallengeSelected());

  buyABooster();
  Tap("StartChallenge");
  Play(4);
  EXPECT_EQ(Gems(), gemsLeft);
  // One was paid for and two are selected, so the other came without gems.
  EXPECT_EQ(ChallengeManager::GetSelectedBoosterIds().size(), 2u);
  EXPECT_FALSE(Zorv::Conditions::ConditionManager::IsConditionEnabled("ChallengesUnseen"));
  KillAndReturn();
  // Once the run has started, the gems stay spent, and the run itself survives the kill.
  EXPECT_EQ(Gems(), gemsLeft);
  EXPECT_TRUE(ChallengeManager::IsChallengeActive());
  EXPECT_TRUE(Zorv::Conditions::ConditionManager::IsConditionEnabled("ChallengeWaits")) << "The map's door tells.";
  BuildFirstStation();
  Play(2);
  Tap("OpenWaitingRun");
  Tap("GoOn");
  Play(4);
  EXPECT_TRUE(ChallengeManager::ModeEnabled());
}

TEST_F(ChallengeTest, OnceAroundByTaps) {
  // Three rows end in 1 and the others in 0, as many as there are slots. The test counts on these
  // three being offered, above all on boost_nestegg and its 10000.
  WriteAsset("data/challenges/Boosters.asset", R"({ $type: "DataAssetChallengeBoosters", data: [
    ["boost_all_earnings", "", 2, "100", 0], ["boost_extra_time", "", 240, "4", 0], ["boost_nestegg", "", 10000, "10k", 1],
    ["boost_spell_cost_modifier", "", 0.75, "25", 0], ["boost_spell_buffs", "", 2, "50", 1],
    ["boost_gen_value_modifier", "", 5, "5", 0], ["boost_first_staff_free", "staffAdd", 1, "", 1],
    ["boost_first_customer_free", "customerAdd", 1, "", 0], ["boost_first_counter_free", "counterAdd", 1, "", 0] ] })");
  EnterAt(5);
  Wallet(CurrencyType::HardCurrency).SetCurrency(500);
  Gameplay::Stages::PlayerLevelManager::Instance().SetCurrentLevel(6);
  Gameplay::Castle::GatedContentManager::Instance().UnlockContent(Gameplay::Castle::GatedContentType::Challenges);
  const auto enterHall = [] {
    StageManager::LoadCastle();
    Play(3);
    EXPECT_TRUE(engine::Scenes::ByName("MineProgressionMap").Find("CastleDot")->IsActiveInHierarchy());
    Tap("OpenCastle");
    Tap("EnterHall");
  };
  const auto leave = [] {
    // Two taps, since leaving a run asks first.
    Tap("ExitRun");
    Tap("LeaveRun");
    Play(4);
  };
  enterHall();
  for (const char* button : {"EasyChallenge/Unlocked/PlayChallenge", "SecondBooster/BuyBooster",
                             "ThirdBooster/BuyBooster", "StartChallenge"})
    Tap(button);
  Play(4);
  Tap("BeginRun");
  // The coins come from boost_nestegg, which puts 10000 into the purse at the start.
  EXPECT_GE(Coins(), 10000);
  Play(5);
  leave();

  enterHall();
  Tap("GoOn");
  Play(4);
  // Read after the run is back, so that the time spent in the mine and the hall isn't part of the
  // comparison.
  const int seconds = ChallengeManager::GameplayTimeRemaining();
  Play(5);
  EXPECT_NEAR(ChallengeManager::GameplayTimeRemaining(), seconds - 5, 1);
  leave();

  enterHall();
  Tap("GiveUp");
  // A run that was given up has to be taken up again from the hall, through RetryNow.
  for (const char* button : {"EnterHall", "EasyChallenge/Unlocked/RetryNow"}) Tap(button);
  Tap("StartChallenge");
  Play(4);
  // Back is pressed before the run has begun. It must lead to the question about leaving, and a
  // run left this way must still offer BeginRun when it is continued.
  PressBack();
  Photograph("challenge_not_now");
  Tap("LeaveRun");
  Play(4);
  enterHall();
  Tap("GoOn");
  Play(4);
  EXPECT_TRUE(CanTap("BeginRun"));
}

TEST_F(ChallengeTest, WhoHasWonIsToldWhatANewChallengeBrings) {
  EnterAt(5);
  Gameplay::Stages::PlayerLevelManager::Instance().SetCurrentLevel(8);
  Gameplay::Castle::GatedContentManager::Instance().UnlockContent(Gameplay::Castle::GatedContentType::Challenges);
  StartRun("hard01");
  Tap("BeginRun");
  // Wins the run at once, whatever it would have needed.
  StageStarHandling::DebugGetMaxStars();
  Play(2);
  Tap("ChallengeWonScreen/Panel/GoHome");
  Play(4);
  StageManager::LoadCastle();
  Play(3);
  Tap("OpenCastle");
  Tap("EnterHall");
  Photograph("challenge_won");
  EXPECT_EQ(TextOf("HardChallenge/Unlocked/NextOne/NextPrizes/NextPrize/Amount"), "+25");
}

TEST_F(ChallengeTest, ASaveFromElsewhereEndsTheRunAndBringsItsOwnMine) {
  EnterAGrownMine();
  // Brings the save up to date before it is copied as text, so that it holds the mine as it is
  // now.
  SaveManager::SaveAll();
  const std::string save = Zorv::Save::SaveStateManager::GetCurrentSaveStateSerialized();
  StartRun("easy01");
  Begin();
  Play(5);
  // Loaded in the middle of a run, when the values in play are the run's and not those the save
  // brings.
  ASSERT_TRUE(Zorv::Save::SaveStateManager::LoadSaveState(save, {0, std::nullopt}));
  Play(4);
  EXPECT_FALSE(ChallengeManager::ModeEnabled() || ChallengeManager::IsChallengeActive());
  EXPECT_EQ(Stage::CurrentStageId(), StageManager::CurrentStageId());
  // The level and the coins are those that EnterAGrownMine gave; the coins may have grown, as the
  // mine goes on earning.
  EXPECT_EQ(UpgradeManager::GetProductUpgradeLevel(0), 12);
  EXPECT_GE(Coins(), 1234567);
}

TEST_F(ChallengeTest, TimeAwayCountsForTheMineAndNotInTheRun) {
  EnterAGrownMine();
  StartRun("easy01");
  Begin();
  // Thirty levels make the run earn well, so that eight hours of it would show clearly in the
  // coins.
  UpgradeManager::AddProductLevels(0, 30);
  Play(1);
  const double coins = Coins();
  const int seconds = ChallengeManager::GameplayTimeRemaining();
  Leave(8 * 3600);
  Play(1);
  EXPECT_FALSE(CanTap("CollectEarnings"));
  // Eight hours of earnings would go far beyond twice the coins, while the seconds that are really
  // played stay below.
  EXPECT_LT(Coins(), coins * 2);
  // The run's clock stands still during the absence; the 3 allows for the seconds played around
  // it.
  EXPECT_NEAR(ChallengeManager::GameplayTimeRemaining(), seconds, 3);
  ChallengeManager::ExitChallengeMode();
  Play(4);
  // The same eight hours wait in the mine and are offered once the run is left.
  EXPECT_TRUE(CanTap("CollectEarnings"));
}

TEST_F(ChallengeTest, NoTimeIsSoldToWhoOnlyWaitsForTheLastStars) {
  EnterAt(5);
  Wallet(CurrencyType::HardCurrency).SetCurrency(100);
  FinishStage();  // The next one doesn't begin before the challenge.
  StartRun("easy01");
  Tap("BeginRun");
  ChallengeManager::DebugEndChallengeEarly();
  Play(2);
  // While a star can still be bought, more time is offered and the gems pay for it.
  Tap("Answers/BuyTime");
  // Adds unlocks by number from 0 until no star is for sale. From then on the remaining stars come
  // without a purchase, so more time would bring nothing.
  for (int unlock = 0; StageStarHandling::HasStarForSale(); ++unlock) UnlockManager::AddUnlock(unlock);
  ChallengeManager::DebugEndChallengeEarly();
  Play(2);
  ASSERT_TRUE(Shows("Time is up!"));
  EXPECT_FALSE(CanTap("BuyTime"));
  // The loss isn't final: the stars still under way arrive within the 40 seconds and turn it into
  // a win.
  Play(40);
  EXPECT_TRUE(Shows("You did it!"));
}

TEST_F(ChallengeTest, EveryTwistChangesTheRunAndNoneStaysWithTheMine) {
  WriteAsset("data/challenges/Difficulties.asset", R"({ $type: "DataAssetChallengeStageConfigurations", data: [
    ["easy01", 0.5, 600, 7, 5, "reward_hc", 10], ["medium01", 0.6, 600, 7, 6, "reward_hc", 1],
    ["hard01", 0.75, 600, 7, 8, "reward_hc", 1] ] })");
  EnterAt(5);
  const auto walkingPace = [] {
    return GlobalBuffManager::GetBuff("buffStaffWalkSpeed", true) *
           GlobalBuffManager::GetBuff("buffCustomerWalkSpeed", true);
  };
  const double paceInTheMine = walkingPace();
  StartRun("easy01");
  // Two twists slow the walking and multiply: 0.85 times 0.8 leaves 0.68 of the mine's pace.
  EXPECT_NEAR(walkingPace(), paceInTheMine * 0.85 * 0.8, 1e-6);
  const auto targetOf = [](std::string_view debuff) {
    const auto& debuffs = ChallengeManager::SelectedChallengeInfo().Debuffs();
    // The twist has to be among those of the run, since the result of the search is dereferenced
    // unchecked.
    return std::ranges::find(debuffs, debuff, &Gameplay::Challenges::DebuffInfo::DebuffId)->TargetGenerator;
  };
  const auto prices = [&] {
    // Five figures in a fixed order: the cost of a level, a process time, and the first unlock of
    // three kinds. The factors below follow the same order.
    std::vector<double> prices{Stage::GetProductUpgradeCost(targetOf("debuff_gen_cost_modifier"), 40),
                               Stage::GetProductProcessTime(targetOf("debuff_gen_speed_modifier"), 1)};
    for (const char* kind : {"staffAdd", "customerAdd", "counterAdd"}) {
      prices.push_back(Stage::GetUnlockCost(Stage::GetIdOfFirstUnlockForType(kind)));
    }
    return prices;
  };
  const std::vector<double> twisted = prices();
  // Takes the twists away within the same run, so that stage and levels stay equal and the
  // quotient shows the twists alone. The twisted prices must be read before this.
  StageRules::Set({});
  const std::vector<double> plain = prices();
  const double factors[] = {1.5, 1.5, 2, 2, 2};
  // Prices are whole coins, so the cheap ones round away from their factor.
  for (std::size_t i = 0; i < plain.size(); ++i) EXPECT_NEAR(twisted[i] / plain[i], factors[i], 0.1) << i;
  ChallengeManager::ExitChallengeMode();
  Play(4);
  // Exactly equal, not just near: the mine's pace is restored and not worked out backwards.
  EXPECT_EQ(walkingPace(), paceInTheMine);
}

TEST_F(ChallengeTest, TheRulesNameWhatIsDugAlsoInALaterMine) {
  // Three rows end in 1, among them boost_gen_value_modifier, on whose being offered the search
  // below relies.
  WriteAsset("data/challenges/Boosters.asset", R"({ $type: "DataAssetChallengeBoosters", data: [
    ["boost_all_earnings", "", 2, "100", 0], ["boost_extra_time", "", 240, "4", 1], ["boost_nestegg", "", 10000, "10k", 1],
    ["boost_spell_cost_modifier", "", 0.75, "25", 0], ["boost_spell_buffs", "", 2, "50", 0],
    ["boost_gen_value_modifier", "", 5, "5", 1], ["boost_first_staff_free", "staffAdd", 1, "", 0],
    ["boost_first_customer_free", "customerAdd", 1, "", 0], ["boost_first_counter_free", "counterAdd", 1, "", 0] ] })");
  EnterAt(15);
  StartRun("easy01");
  Tap("BeginRun");
  Tap("RunRules");
  const auto& boosters = ChallengeManager::SelectedChallengeInfo().AvailableBoosters();
  const auto dearer = std::ranges::find(boosters, "boost_gen_value_modifier", &BoosterInfo::BoosterId);
  // The name is that of the product which this run's booster aims at, and the 5 is the value in
  // the table above.
  EXPECT_THAT(Look().texts,
              testing::Contains(Stage::GetProductName(dearer->TargetGenerator) + " sells for 5 times as much"));
}

TEST_F(ChallengeTest, AStarPaysItsSatOnceHoweverOftenTheRunIsTried) {
  EnterAGrownMine();
  EXPECT_GT(SatsOfATry(), 0);
  // The same star is reached again, but it has been paid for already; after the kill this must
  // still be known.
  EXPECT_EQ(SatsOfATry(), 0);
  KillAndReturn();
  EXPECT_EQ(SatsOfATry(), 0);
  ChallengeManager::DeselectChallenge();
  // Refreshing puts a new challenge under the same id, and its stars pay again.
  ChallengeManager::RefreshChallenge("easy01");
  EXPECT_GT(SatsOfATry(), 0);
}

// Neither those of the challenge that it has, nor those of the next one.
TEST_F(ChallengeTest, AnOlderSaveEarnsNoSatsOfAChallengeAgain) {
  EnterAGrownMine();
  SaveManager::SaveAll();
  // Taken before either challenge is played, so this save knows nothing of their sats.
  const std::string older = Zorv::Save::SaveStateManager::GetCurrentSaveStateSerialized();
  // Plays easy01, renews it and plays its successor, and returns the ledger's figure after both.
  const auto playTwo = [] {
    SatsOfATry();
    ChallengeManager::DeselectChallenge();
    ChallengeManager::RefreshChallenge("easy01");
    SatsOfATry();
    // Sends what is waiting at once; without this and the six seconds the ledger might be read too
    // early.
    Zorv::Security::AddBatchManager::ForceSendAddRequests();
    Play(6);
    return Figure("ledger");
  };

  const std::int64_t once = playTwo();
  EXPECT_GT(once, 0);
  ASSERT_TRUE(Zorv::Save::SaveStateManager::LoadSaveState(older, {0, std::nullopt}));
  Play(6);
  // The older save lets both be won again, but the ledger knows their stars, so its sum stays the
  // same.
  EXPECT_EQ(playTwo(), once);
  // What the game shows must agree with the ledger too, or the player would see sats that aren't
  // there.
  EXPECT_EQ(Figure("sats"), once);
}

TEST_F(ChallengeTest, MagicMayBeStrongerAndCheaperInARun) {
  // The rows that end in 1 are the cheaper spells, the stronger spells and the higher earnings,
  // one for each slot that is activated below.
  WriteAsset("data/challenges/Boosters.asset", R"({ $type: "DataAssetChallengeBoosters", data: [
    ["boost_spell_cost_modifier", "", 0.75, "25", 1], ["boost_spell_buffs", "", 1.5, "50", 1],
    ["boost_all_earnings", "", 1.5, "50", 1], ["boost_nestegg", "", 1, "1", 0], ["boost_gen_value_modifier", "", 3, "3", 0],
    ["boost_extra_time", "", 1, "2", 0], ["boost_first_staff_free", "staffAdd", 1, "", 0],
    ["boost_first_customer_free", "customerAdd", 1, "", 0], ["boost_first_counter_free", "counterAdd", 1, "", 0] ] })");
  EnterAt(5);
  Gameplay::Castle::GatedContentManager::Instance().UnlockContent(Gameplay::Castle::GatedContentType::Spells);
  Wallet(CurrencyType::HardCurrency).SetCurrency(100);
  StartRun("easy01");
  Tap("BeginRun");
  Tap("RunUnlocks");
  Tap("OpenSpellbook");
  Tap("LearnFree");
  for (int slot = 0; slot < 3; ++slot) ChallengeManager::ActivateBooster(slot);
  // The learnt spell gives 1.1 and the booster multiplies it by 1.5, which makes 1.65. The source
  // is named, so the booster for all earnings doesn't count here.
  EXPECT_DOUBLE_EQ(GlobalBuffManager::GetBuffFromSource("buffAllProfit", "IncomeSpell"), 1.1 * 1.5);
  Tap("all_income_boost/Learnt/Improve");
  // The improvement costs 15 gems while the booster that takes a quarter off is at work.
  EXPECT_EQ(Gems(), 85);
  ChallengeManager::ExitChallengeMode();
  Play(4);
  // The improvement was bought for good and stays at 1.15, while the factor of 1.5 ends with the
  // run.
  EXPECT_DOUBLE_EQ(GlobalBuffManager::GetBuffFromSource("buffAllProfit", "IncomeSpell"), 1.15);
}

// Each step is drawn by the seed: start, play, win, lose, leave, go on, give up, load an older save, or be killed.
class ChallengeHistory : public ChallengeTest, public testing::WithParamInterface<int> {
 protected:
  // Gives 0 up to count - 1, as its use as an index needs.
  int Draw(int count) { return dice.Next(count); }

  // One step from the mine. An active challenge is given up one time in four and otherwise
  // continued; without one, a challenge is drawn from the first three ids. Playing 0 to 4 seconds
  // lets a kill fall into the middle of loading.
  void InTheMine() {
    if (ChallengeManager::IsChallengeActive()) {
      if (Draw(4) == 0) return ChallengeManager::DeselectChallenge();
      ChallengeManager::LoadChallenge();
      return Play(Draw(5));
    }
    const std::string& id = ChallengeManager::ChallengeIds()[Draw(3)];
    // A won challenge is renewed and a failed one unlocked, so that any id drawn can be selected.
    if (ChallengeManager::IsChallengeCompleted(id)) ChallengeManager::RefreshChallenge(id);
    ChallengeManager::RemoveFailLock(id);
    ChallengeManager::SelectChallenge(id);
    ChallengeManager::LoadChallenge();
    Play(Draw(5));
  }
  // One step inside a run, which is begun first if it still waits. Winning, losing and leaving
  // have one chance in five each. The remaining two play on and return without leaving, so a run
  // can last for several steps.
  void InTheRun() {
    Begin();
    switch (Draw(5)) {
      case 0:
        StageStarHandling::DebugGetMaxStars();
        EXPECT_TRUE(ChallengeManager::IsChallengeCompleted(ChallengeManager::SelectedChallengeId()));
        break;
      case 1:
        ChallengeManager::DebugEndChallengeEarly();
        // Lets the end of the time take effect before the run is left.
        Play(2);
        break;
      case 2:
        return ChallengeManager::ExitChallengeMode();
      default:
        UpgradeManager::AddProductLevels(Draw(2), 1 + Draw(10));
        // The next unlock comes after those already counted and those still pending: with 2 and 1
        // it is number 3.
        UnlockManager::AddUnlock(UnlockManager::TotalUnlocks() +
                                 static_cast<int>(UnlockManager::PendingGlobalUpgrades().size()));
        return Play(Draw(20));
    }
    ChallengeManager::ExitChallengeMode();
  }
  // Kills the program and starts it again. Whether a run was on is noted beforehand, because the
  // restart ends that mode.
  void BeKilled() {
    const bool wasInRun = ChallengeManager::ModeEnabled();
    KillAndReopen();
    Boot();
    // Compared before any time is played, while the mine can't have changed by itself. If the kill
    // came in the mine, the remembered one may be out of date and isn't used.
    if (wasInRun) EXPECT_THAT(Changes(left, TheMine()), testing::IsEmpty());
    Play(4);
    // Registered again for the restarted program, or its switches would go unchecked.
    WatchSwitches();
  }

  // Seeded by the parameter, so that a failing history can be repeated step by step.
  engine::RandomGenerator dice{GetParam()};
};

TEST_P(ChallengeHistory, LeavesTheMineAsItWas) {
  EnterAGrownMine();
  WatchSwitches();
  for (int step = 0; step < 12; ++step) {
    SCOPED_TRACE(step);
    // The mode at this moment decides, since the step before may have ended in either place.
    ChallengeManager::ModeEnabled() ? InTheRun() : InTheMine();
    if (Draw(5) == 0) BeKilled();
    // Gives a switch that is under way the time to finish before the stage is judged.
    Play(4);
    if (ChallengeManager::ModeEnabled()) {
      EXPECT_EQ(Stage::CurrentStageId(), ChallengeManager::SelectedChallengeInfo().StageId());
      // A run must never be stuck: there are coins to begin with, or a first product that earns
      // them.
      EXPECT_TRUE(Coins() > 0 || UpgradeManager::GetProductUpgradeLevel(0) > 0);
    }
  }
}
// The end of the range is left out, so there are eight histories, with the seeds 1 to 8.
INSTANTIATE_TEST_SUITE_P(Seeds, ChallengeHistory, testing::Range(1, 9));

}  // namespace
}  // namespace app
