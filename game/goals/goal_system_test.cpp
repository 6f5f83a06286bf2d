// The rules of goals, their handlers, rewards and prompts, without a floor.
#include "game/goals/goal_system.h"

#include "engine/scene/scenes.h"
#include "engine/storage/preferences.h"
#include "engine/text/strings.h"
#include "engine/types/describe.h"
#include "engine/types/enums.h"
#include "game/cosmetics/packs/cosmetic_pack_handler.h"
#include "game/cosmetics/wardrobe/cosmetic_manager.h"
#include "game/data/store/rows_of.h"
#include "game/economy/boosts/timed_boost_handler.h"
#include "game/economy/current_level_properties_accessor.h"
#include "game/economy/place/stage_manager.h"
#include "game/economy/place/stage_star_handling.h"
#include "game/economy/upgrades/unlock_manager.h"
#include "game/economy/upgrades/upgrade_manager.h"
#include "game/economy/wallet/currency_wallet.h"
#include "game/events/dailytasks/daily_tasks_manager.h"
#include "game/floor/customers/tip_object.h"
#include "game/floor/investor/investor_offer_handler.h"
#include "game/floor/jobs/job.h"
#include "game/framework/lifecycle/reset_game_handler.h"
#include "game/goals/goal_data_accessor.h"
#include "game/goals/goal_reward_manager.h"
#include "game/goals/goal_tables.h"
#include "game/goals/login_goal_handler.h"
#include "game/rewards/castle_reward_manager.h"
#include "game/rewards/display/pop_off_spawner.h"
#include "game/sats/wallet/vuz_manager.h"
#include "game/save/states/save_state_manager.h"
#include "game/stages/player/player_level_manager.h"
#include "services/remote_config/remote_config_table.h"
#include "testing/game_fixture.h"

namespace Gameplay::Goals {
namespace {

using enum GoalType;
using enum Castle::CastleRewardType;
using namespace Economy;
using Stages::StageManager;
using testing::ElementsAre;
using Stage = CurrentLevelPropertiesAccessor;

// Starts the game on small reward tables and moves goals along by raising the events that the game
// itself would raise. Tables and saved values have to be written before Start, so tests that need
// others write them ahead of StartWith.
class GoalSystemTest : public GameFixture {
 protected:
  GoalSystemTest() {
    // Equal bounds make the amounts certain: 60 seconds of income, 3 gems or 5 points of xp. The
    // gems have a fixed count of 1, so they can be chosen once in a stage.
    WriteAsset("data/goals/GoalRewards.asset", R"({ $type: "DataAssetGoalRewardSelectionOption", data: [
      ["reward_sc", 60, 60], ["reward_hc", 3, 3, true, 1], ["reward_xp", 5, 5]] })");
    // Repeats gems, then coins. The xp row isn't in the sequence.
    WriteAsset("data/goals/GoalRewardSequence.asset", R"({ $type: "DataAssetGoalRewardSequence", data:
      [true, ["reward_hc", "reward_sc"]] })");
    // Stages count from 0, so this is the second, the first one with goals.
    engine::Preferences::SetString("Current Stage", "1");
  }

  // Takes the sequence as a JSON list and adds the flag that makes it repeat, so no weights are
  // needed. The load at the end is what starts or restores a goal.
  void StartWith(const std::string& sequence, std::string_view roots = kDispatcher) {
    WriteAsset("data/goals/GoalSequence.asset",
               R"({ $type: "DataAssetGoalSequence", data: [)" + sequence + ", true] }");
    Start(roots);
    LoadStage();
  }
  // Raises the event without loading a scene, which is enough to run OnLoad.
  static void LoadStage() { StageManager::OnStageSceneLoaded().Raise(); }
  // Adds the whole requirement on top of any progress, so one call fills the goal and a second
  // overfills it.
  static void Finish() {
    GoalSystem::ProgressGoal(GoalSystem::CurrentGoalType(), static_cast<float>(GoalSystem::RequiredAmount()));
  }
  static double Amount(CurrencyType currency) { return CurrencyWallet::GetWalletInstance(currency)->CurrentAmount(); }
  static double Gems() { return Amount(CurrencyType::HardCurrency); }
  static Castle::CastleRewardType RewardKind() { return GoalRewardManager::CurrentReward().value().RewardType(); }

  // Without a reward manager in the scene no goal could be paid. The controller turns reward_hc
  // into gems, which most of the payment checks read.
  static constexpr std::string_view kDispatcher = R"([{ name: "Rewards", CastleRewardManager: {},
      CastleRewardCurrencyController: { rewardType: "reward_hc", currencyToAward: "HardCurrency" } }])";
};

TEST_F(GoalSystemTest, ANewPlayerHasNoGoalOnTheFirstStageEvenAfterARestart) {
  engine::Preferences::SetString("Current Stage", "0");
  StartWith(R"(["Upgrade"])");
  // The second run finds no goal id in the save and must again stop at the check of the stage.
  CloseAndReopen();
  StartWith(R"(["Upgrade"])");
  EXPECT_FALSE(GoalSystem::HasGoal());
  // Moves the player to stage 1, where the next load may start the first goal.
  StageManager::ApplyStageComplete();
  StageManager::OnStageChanged().Raise();
  LoadStage();
  EXPECT_EQ(GoalSystem::CurrentGoalType(), Upgrade);
}

TEST_F(GoalSystemTest, AGoalPaysOnceThoughItIsOverfilledAndTheGameRestarts) {
  StartWith(R"(["ServeCustomers", "Upgrade"])");
  const double gems = Gems();
  // Progress of another kind than the current goal must change nothing.
  GoalSystem::ProgressGoal(CollectTips, 1000);
  EXPECT_EQ(Gems(), gems);
  Finish();
  // Overfills a goal that is already paid; the saved flag stops a second payment.
  Finish();
  EXPECT_EQ(Gems(), gems + 3);

  CloseAndReopen();
  // The load restores the paid goal, finds the flag set and goes on to the next entry.
  StartWith(R"(["ServeCustomers", "Upgrade"])");
  EXPECT_EQ(GoalSystem::CurrentGoalType(), Upgrade);
  EXPECT_EQ(Gems(), gems + 3);
}

TEST_F(GoalSystemTest, AGoalThatIsReachedOnTheMapIsPaidInTheMine) {
  StartWith(R"(["ServeCustomers", "Upgrade"])");
  const double gems = Gems();
  const auto travelTo = [](const std::string& dispatcher) {
    engine::Scenes::Get<Castle::CastleRewardManager>()->Owner().Destroy();
    Step();
    Build(dispatcher);
  };
  // Takes off the brackets of the list, since Build gets the single object.
  const std::string mine(kDispatcher.substr(1, kDispatcher.size() - 2));
  // This manager reports that the mine isn't there, so a full goal is kept instead of paid.
  travelTo(engine::Replace(mine, "CastleRewardManager: {}", "CastleRewardManager: { isAwayFromMine: true }"));
  Finish();
  // Even a load must neither pay the full goal nor replace it while the player is away.
  StageManager::OnStageLoadStarted().Raise();
  EXPECT_EQ(Gems(), gems) << "The map could pay, but who would see it?";
  travelTo(mine);
  // One load pays the waiting goal and then starts the next, which is why both are checked after
  // it.
  LoadStage();
  EXPECT_EQ(Gems(), gems + 3);
  EXPECT_EQ(GoalSystem::CurrentGoalType(), Upgrade);
}

// The goal began at level 10 and the product is at 13, so 3 of the required 5 are done. The values
// are JSON text, hence the quotes within the kind.
TEST_F(GoalSystemTest, AnUpgradeGoalOfAnOlderSaveGetsItsProgressFromTheLevels) {
  for (const auto& [key, value] : {std::pair("Current Goal Id", "0"),
                                   {"Current Goal Type", R"("Upgrade")"},
                                   {"Goal Start Level", "10"},
                                   {"RequiredAmount", "5"},
                                   {"Product Levels", "[13]"}}) {
    engine::Preferences::SetString(key, value);
  }
  StartWith(R"(["Upgrade"])");
  std::vector<int> progress;
  // Subscribed after the load, so just the one event from the check below is recorded.
  GoalSystem::OnGoalProgress() += [&](int now) { progress.push_back(now); };
  GoalSystem::CheckGoalComplete();
  EXPECT_THAT(progress, ElementsAre(3));
}

TEST_F(GoalSystemTest, AnUpgradeGoalTakesTheCheapestProductAndIsFilledBeforeTheStageEnds) {
  StartWith(R"(["Upgrade", "Upgrade", "Upgrade"])");
  EXPECT_EQ(GoalSystem::CurrentGoalId(), 0);
  // Levels of product 1 don't fill a goal that is about product 0.
  UpgradeManager::AddProductLevels(1, Stage::GetMaxLevel(1) - 3);
  EXPECT_FALSE(GoalSystem::CheckGoalComplete());
  for (int product = 0; product < Stage::GetCurrentStageProductCount(); ++product) {
    // Raises product 0 along with the others, which fills the goal and leaves product 1 as the one
    // with levels to gain.
    if (product != 1) UpgradeManager::AddProductLevels(product, Stage::GetMaxLevel(product));
  }
  EXPECT_TRUE(GoalSystem::CheckGoalComplete());

  GoalSystem::StartNewMission();
  EXPECT_EQ(GoalSystem::CurrentGoalId(), 1);
  // The goal asks for no more than the levels that product 1 can still take.
  EXPECT_EQ(GoalSystem::RequiredAmount(), 2);
  UpgradeManager::AddProductLevels(1, 2);
  // No product is left to upgrade and the sequence names no other kind, so a whole pass ends in
  // None.
  GoalSystem::StartNewMission();
  EXPECT_FALSE(GoalSystem::HasGoal());
}

TEST_F(GoalSystemTest, NoUnlockGoalIsSetWhileAllThatAreLeftWaitOnTheirTimers) {
  StartWith(R"(["Unlock", "Unlock", "ServeCustomers"])");
  // Adds them all, yet the assertion below shows that they aren't all there: some still wait on
  // their timers.
  for (int unlock = 0; unlock < Stage::GetUnlockCount(); ++unlock) UnlockManager::AddUnlock(unlock);
  ASSERT_FALSE(UnlockManager::HasAllUnlocks());
  GoalSystem::StartNewMission();
  // The search starts at the second Unlock, passes over it as unavailable and takes the third
  // entry.
  EXPECT_EQ(GoalSystem::CurrentGoalType(), ServeCustomers);
}

// The first two goals share the gems, and the third gets the coins. The fourth would be gems again
// by the sequence, but their limit of 1 is used up, so it gets coins too.
TEST_F(GoalSystemTest, RewardsKeepTheirLimitAndEachStageBeginsThemAnew) {
  StartWith(R"(["ServeCustomers"])");
  std::vector kinds{RewardKind()};
  for (int goal = 1; goal < 4; ++goal) {
    GoalSystem::StartNewMission();
    kinds.push_back(RewardKind());
  }
  EXPECT_THAT(kinds, ElementsAre(reward_hc, reward_hc, reward_sc, reward_sc));

  // Stands for the last star. The mine is there, so the goals end at once.
  Stages::StageStarHandling::OnTotalReached().Raise();
  EXPECT_FALSE(GoalSystem::HasGoal());
  LoadStage();
  // The index is back at 0 and the load has counted one new goal.
  EXPECT_EQ(GoalSystem::GoalIndex(), 1);
  EXPECT_EQ(RewardKind(), reward_hc) << "the last stage's coins must not be paid in this one";
}

TEST_F(GoalSystemTest, ARemoteKindOfRewardJoinsTheOthersInEveryRun) {
  // No limit on the gems here, and a remote table that names a kind missing from the local rows.
  WriteAsset("data/goals/GoalRewards.asset", R"({ $type: "DataAssetGoalRewardSelectionOption",
    enableRemoteUpdates: true, remoteJsonData: "goal_rewards", data: [["reward_sc", 60, 60], ["reward_hc", 3, 3]] })");
  // If this row replaced the local ones instead of joining them, the gems and coins expected below
  // would have no row.
  services::RemoteConfigTable::Set("goal_rewards", R"([{"rewardType": "reward_xp", "minValue": 5, "maxValue": 5}])");
  // The second run starts from what the first one stored.
  for (int run = 1; run <= 2; ++run) {
    SCOPED_TRACE(run);
    StartWith(R"(["ServeCustomers"])");
    Play(1);
    Stages::StageStarHandling::OnTotalReached().Raise();
    LoadStage();
    // After the stage has ended, the sequence must start from gems again.
    EXPECT_EQ(RewardKind(), reward_hc);
    // Two more starts make three goals: the first two share the gems, and the third has the coins.
    for (int goal = 1; goal < 3; ++goal) GoalSystem::StartNewMission();
    EXPECT_EQ(RewardKind(), reward_sc);
    CloseAndReopen();
  }
}

// The remote rows name Upgrade alone, while the local ones have ServeCustomers too. Its handler
// must still exist, as tasks count through it, but may not be chosen for a goal.
TEST_F(GoalSystemTest, AKindThatRemoteRowsLeaveOutIsNoGoalAndStillCountsForTasks) {
  services::RemoteConfigTable::Set("goal_options",
                                   R"([{"goalType": "Upgrade", "allowGenerate": true, "baseRequirement": 5}])");
  WriteAsset("data/goals/GoalOptions.asset", R"({ $type: "DataAssetGoalSelectionOption",
    enableRemoteUpdates: true, remoteJsonData: "goal_options", data: [["Upgrade", true, 5], ["ServeCustomers", true, 10]] })");
  StartWith(R"(["ServeCustomers", "Upgrade"])");
  Play(1);
  // The check is made in a second run, after the remote rows have had a first run to arrive in.
  CloseAndReopen();
  StartWith(R"(["ServeCustomers", "Upgrade"])");
  // An assertion, since the next line uses the pointer.
  ASSERT_TRUE(GoalSystem::TryGetHandler(GoalType::ServeCustomers));
  EXPECT_FALSE(GoalSystem::TryGetHandler(GoalType::ServeCustomers)->AllowGenerate());
}

// The fourth goal pays coins, whose worth depends on the income kept from the moment of choice.
// That income has to come through a restart unchanged.
TEST_F(GoalSystemTest, APromisedRewardStaysWhenTheGameIsClosedAndOpenedAgain) {
  StartWith(R"(["ServeCustomers"])");
  UpgradeManager::AddProductLevels(0, 10);
  for (int goal = 1; goal < 4; ++goal) GoalSystem::StartNewMission();
  ASSERT_EQ(RewardKind(), reward_sc);
  const double promised = GoalRewardSoftCurrencyHelper::GetIncomeForSeconds(60);
  // Raises the income after the promise, so a figure worked out afresh would differ.
  UpgradeManager::AddProductLevels(0, 10);

  CloseAndReopen();
  StartWith(R"(["ServeCustomers"])");
  EXPECT_EQ(RewardKind(), reward_sc);
  // Compared exactly, so the saved figure may not lose any digits.
  EXPECT_EQ(GoalRewardSoftCurrencyHelper::GetIncomeForSeconds(60), promised);
}

TEST_F(GoalSystemTest, CoinsAreSecondsOfTheIncomeAtTheTimeTheyWereChosen) {
  StartWith(R"(["ServeCustomers"])");
  UpgradeManager::AddProductLevels(0, 10);
  // Taken between the two upgrades, as this is the income at the time when the coins are chosen.
  const double income = Stage::GetAverageEarningsPerSecond(true);
  GoalSystem::StartNewMission();
  // The second of two starts brings the third goal, the first one that pays coins.
  GoalSystem::StartNewMission();
  // Payment at the present income would now be more than the 60 seconds expected.
  UpgradeManager::AddProductLevels(0, 10);
  const double coins = Amount(CurrencyType::SoftCurrency);
  Finish();
  EXPECT_NEAR(Amount(CurrencyType::SoftCurrency), coins + 60 * income, 1);
}

// Raises the game's own events and writes down what the handlers make of them. A kind in brackets
// came through OnTrackedIncrement; one with an amount and tags came through OnAnyTrackedIncrement.
TEST_F(GoalSystemTest, EachHandlerTurnsItsEventIntoIncrements) {
  using namespace Cosmetics;
  StartWith(R"(["Login"])");
  std::string heard;
  BaseGoalHandler::OnTrackedIncrement() += [&](GoalType type, float) { heard += "(" + engine::EnumName(type) + ")"; };
  BaseGoalHandler::OnAnyTrackedIncrement() += [&](GoalType type, int, float amount, const GoalDetails& details) {
    heard += engine::EnumName(type) + engine::ToText(amount);
    for (const DataGoalMetaData& entry : details) heard += " " + entry.Tag() + "=" + entry.StringValue();
  };
  // Asks the stage for the first unlock of that type, so no ids are fixed in the test.
  const auto collect = [](const char* kind) {
    UnlockManager::UnlockAdded().Raise(Stage::GetIdOfFirstUnlockForType(kind));
  };
  // Raises the change twice, because a repeated event without a further stage must not count
  // again.
  const auto moveOn = [](int stages) {
    for (; stages > 0; --stages) StageManager::ApplyStageComplete();
    StageManager::OnStageChanged().Raise();
    StageManager::OnStageChanged().Raise();
  };
  // Pairs an action with the pieces that must be heard, in any order. A withdrawal of 50 counts as
  // 1, since times are counted and not sums. From stage 1, eight moves complete eight floors, and
  // the ninth completes a mine as well.
  const std::pair<std::function<void()>, std::vector<std::string>> cases[] = {
      {[] { Job::OnJobComplete().Raise(JobType::MakeOrder); }, {}},
      {[] { Job::OnJobComplete().Raise(JobType::DeliverOrder); }, {"(ServeCustomers)ServeCustomers1"}},
      {[] { TipObject::onTipCollected().Raise(); }, {"(CollectTips)CollectTips1"}},
      {[] { UpgradeManager::AddProductLevels(1, 5); }, {"Upgrade5"}},
      {[&] { collect("valueBoost"); }, {"Unlock1"}},
      {[&] { collect("staffAdd"); }, {"Unlock1", "(HireStaff)HireStaff1"}},
      {[&] { collect("counterAdd"); }, {"Unlock1", "(BuildCounters)BuildCounters1"}},
      {[] { InvestorOfferHandler::OnOfferClaimed().Raise(false); }, {"(ClaimGift)ClaimGift1 boosted=False"}},
      {[] { TimedBoostHandler::OnActivateBoost().Raise("Ad"); }, {"(ActivateBoost)ActivateBoost1 boostId=Ad"}},
      {[] { Stages::PlayerLevelManager::OnIncrementPlayerLevel().Raise(2); }, {"(LevelUp)LevelUp2"}},
      {[] { Game::Vuz::VuzManager::WithdrawSuccessAction().Raise(50); }, {"(Cashout)Cashout1"}},
      {[] { LoginGoalHandler::RequestProgress(); }, {"Login1"}},
      {[] { DailyTasks::DailyTasksManager::OnSetTasks().Raise(); }, {"Login1"}},
      {[] { CosmeticManager::OnItemRarityLevelUp().Raise("rare", 3); },
       {"(LevelUpCosmetic)LevelUpCosmetic3 itemRarity=rare"}},
      {[] { CosmeticPackHandler::OnPackOpened().Raise("big"); }, {"(OpenCosmeticPack)OpenCosmeticPack1 packId=big"}},
      {[] { CosmeticPackHandler::OnSetOpened().Raise(CosmeticPackSet::standard); }, {}},
      {[] { CosmeticPackHandler::OnSetOpened().Raise(CosmeticPackSet::travel); }, {"OpenSeasonalPack1 packSet=travel"}},
      {[&] { moveOn(8); }, std::vector<std::string>(8, "(CompleteFloor)CompleteFloor1")},
      {[&] { moveOn(1); }, {"(CompleteFloor)CompleteFloor1", "(CompleteMine)CompleteMine1"}},
  };
  for (const auto& [act, wanted] : cases) {
    heard.clear();
    act();
    std::string rest = heard;
    // Takes each piece out once, so equal pieces must be heard as often as they are listed. The
    // assertion comes first because erasing at a position that wasn't found would throw.
    for (const std::string& piece : wanted) {
      ASSERT_THAT(rest, testing::HasSubstr(piece));
      rest.erase(rest.find(piece), piece.size());
    }
    // Whatever remains is an increment that no one expected.
    EXPECT_EQ(rest, "") << heard;
  }
}

// Loading a save jumps to stage 12 and then back to 3. Neither jump may count as floors completed;
// just the one stage finished after each load does.
TEST_F(GoalSystemTest, OnlyTheStagesThatFollowALoadedSaveCount) {
  StartWith(R"(["Login"])");
  std::vector<float> counted;
  BaseGoalHandler::OnAnyTrackedIncrement() += [&](GoalType type, int, float amount, const GoalDetails&) {
    if (type == CompleteFloor) counted.push_back(amount);
  };
  for (const int stage : {12, 3}) {
    // Writes the stage inside the reset, as a loaded save would, and not by completing stages.
    Zorv::Lifecycle::ResetGameHandler::ResetGame(
        {}, {}, [stage] { Zorv::Save::SaveStateManager::LoadSaveValue("Current Stage", engine::Any::Of(stage)); });
    Play(0.5);
    ASSERT_EQ(StageManager::RawCurrentStage(), stage);
    StageManager::ApplyStageComplete();
    StageManager::OnStageChanged().Raise();
    LoadStage();
  }
  // One floor for each of the two loads, and not 11 for the jump from 1 to 12.
  EXPECT_THAT(counted, ElementsAre(1, 1));
}

// Goes through the rows of the real alias table, so a new task goal without words or icon fails
// here.
TEST_F(GoalSystemTest, EveryGoalOfATaskHasItsWordsAndItsIcon) {
  StartWith(R"(["Login"])");
  for (const DataGoalAlias& row : Zorv::Data::RowsOf<DataAssetGoalAlias>()) {
    const DataGoal goal = GoalDataAccessor::TryGenerateGoal(row.Alias(), 4).value();
    const std::string text = BaseGoalHandler::GetDescription(goal.GoalType(), 4, 0, goal.GoalMetaData());
    // A bracket or brace left in the text means that a placeholder wasn't filled.
    EXPECT_EQ(text.find_first_of("({"), std::string::npos) << text;
    EXPECT_TRUE(GoalDataAccessor::TryGetIconTemplateForGoal(goal.GoalType())) << row.Alias();
    // With a target of -1 there is no particular one to name, and the handler must still find
    // words.
    EXPECT_NE(GoalSystem::TryGetHandler(goal.GoalType())->GetDisplayDescription(-1, goal.GoalMetaData()), "None");
  }
  EXPECT_EQ(BaseGoalHandler::GetDescription(ClaimGift, 4, 0, {{"boosted", false}}), "Claim 4 Free Gifts");
  // This is the text for no kind at all, which the loop above uses as the sign of a missing
  // description.
  EXPECT_EQ(BaseGoalHandler::GetDescription(None, 4, 0, {}), "None");
}

// With no options all handlers are destroyed again when they are created, so there is no kind to
// choose. The description is asked of the class and needs no handler.
TEST_F(GoalSystemTest, AHandlerWithoutAnOptionCountsNothingButStillDescribes) {
  WriteAsset("data/goals/GoalOptions.asset", R"({ $type: "DataAssetGoalSelectionOption", data: [] })");
  StartWith(R"(["Upgrade"])");
  Play(0.1);
  EXPECT_FALSE(GoalSystem::HasGoal());
  EXPECT_EQ(GoalSystem::TryGetHandler(LevelUp), nullptr);
  EXPECT_EQ(BaseGoalHandler::GetDescription(LevelUp, 3, 0, {}), "Level Up 3 Times");
}

// The goal is about product 0, which the first handler has in its list and the second doesn't. The
// key with #2 adds a second component of the same class to one object.
TEST_F(GoalSystemTest, APromptLastsFiveSecondsFromTheLastRequestAndOnlyItsTargetAnswers) {
  StartWith(R"(["Upgrade"])", R"([
    { name: "Own", active: false }, { name: "Other", active: false },
    { name: "Handlers",
      EventGoalPromptHandler: { missionType: "Upgrade", limitTargets: true, targetIndices: [0, 2],
        onSetPromptActive: { target: "Own", call: "Object.SetActive", value: true },
        onSetPromptInactive: { target: "Own", call: "Object.SetActive", value: false } },
      "EventGoalPromptHandler#2": { missionType: "Upgrade", limitTargets: true, targetIndices: [1],
        onSetPromptActive: { target: "Other", call: "Object.SetActive", value: true } } }])");
  const auto isOn = [](const char* name) { return engine::Scenes::Active().Find(name)->IsActiveSelf(); };
  Step();
  GoalSystem::RequestPrompt();
  Play(2);
  GoalSystem::RequestPrompt();
  // 6.8 seconds after the first request but 4.8 after the second, so the prompt is still on only
  // if the second began its time anew.
  Play(4.8);
  EXPECT_TRUE(isOn("Own"));
  EXPECT_FALSE(isOn("Other"));
  // Now 5.2 seconds after the last request.
  Play(0.4);
  EXPECT_FALSE(isOn("Own"));
}

// The second spawn names no target. The flyer must then go to the purse again, and not to the
// target that the scene gave it.
TEST_F(GoalSystemTest, APopOffKeepsTheLastTargetThatItWasGiven) {
  Start(R"([{ name: "Purse", position: [90, 0, 0] },
    { name: "Flights", PopOffSpawner: { popOffObjectPool: "." }, PopOffObjectPool: { template: "Flyer", poolParent: "." },
      children: [{ name: "Flyer", active: false, PopOffObject: { movementControl: "." }, LerpBezierToTarget: {
        target: "Flights", isFixedTime: true, duration: 0.5, onLerpComplete: { call: "PopOffObject.ReturnToPool" } } }] }])");
  const auto& spawner = *engine::Scenes::Get<PopOffSpawner>();
  spawner.Spawn({0, 50, 0}, engine::Scenes::Active().Find("Purse"));
  // Fetched while the first flight is under way. The second spawn is expected to use the same
  // object from the pool.
  const engine::Object& flyer = engine::Scenes::Get<Stages::PopOffObject>()->Owner();
  // Longer than the flight of 0.5 seconds, so the flyer is back in the pool.
  Play(1);
  spawner.Spawn({0, 20, 0});
  // Checked before any time passes: the flyer starts from the new position and not from where the
  // last flight ended.
  EXPECT_NEAR(flyer.Position().x, 0, 0.01);
  Play(1);
  EXPECT_NEAR(flyer.Position().x, 90, 10);
}

}  // namespace
}  // namespace Gameplay::Goals
