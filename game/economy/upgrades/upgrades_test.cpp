// Tests of levels, unlocks and their timers: through time, restarts, challenges and changes of stage.
#include <set>

#include "engine/input/input_feed.h"
#include "engine/storage/preferences.h"
#include "engine/ui/tap_point.h"
#include "game/challenges/mode/challenge_manager.h"
#include "game/economy/current_level_properties_accessor.h"
#include "game/economy/place/stage_manager.h"
#include "game/economy/upgrades/localization_global_unlocks_manager.h"
#include "game/economy/upgrades/process_timer_manager.h"
#include "game/economy/upgrades/unlock_manager.h"
#include "game/economy/upgrades/upgrade_manager.h"
#include "game/economy/wallet/currency_wallet.h"
#include "game/framework/lifecycle/scene_helper.h"
#include "game/save/save_manager.h"
#include "game/ui/screens/on_demand.h"
#include "testing/game_fixture.h"

namespace Gameplay::Economy {
namespace {

using Stage = CurrentLevelPropertiesAccessor;
using Stages::StageManager;
using Timers = ProcessTimerManager;
using testing::ElementsAre;
using testing::IsEmpty;

class UpgradesTest : public GameFixture {
 protected:
  // The scene holds the screen that offers to skip a timer, because the two tests of that offer
  // need it to open.
  UpgradesTest() {
    Start(R"([{ template: "ui/Canvas", children: [
      { name: "Offer", OnDemand: "screens/SkipTimer", SkipTimerScreenHandler: { screen: "." } }] }])");
    Step(3);
  }

  // Closes the game and opens it again as if that many seconds had passed, so timers may end in
  // between. The steps give the saves and timers time to load.
  void Restart(double secondsLater) {
    CloseAndReopen(secondsLater);
    Start();
    Step(5);
  }

  // Raises by hand the events of a stage change. OnStageChanged clears the saves, so it has to
  // come before OnReloadGame, which fits them to the new stage and raises the events of a load.
  static void NextStage() {
    StageManager::ApplyStageComplete();
    StageManager::OnStageChanged().Raise();
    StageManager::OnReloadGame().Raise();
  }

  static void SwitchTo(const std::string& variant) {
    Zorv::Save::SaveManager::SetMultiSaveGroupVariant("GameplayType", variant);
    Stages::GameplayMode::OnSwitched().Raise();
  }

  // Takes the first unlock that needs at least 5 seconds, so that it is still pending after a
  // short restart. The stage must have such an unlock.
  static int BuyTimedUnlock() {
    int index = 0;
    while (Stage::GetUnlockTime(index) < 5) ++index;
    UnlockManager::AddUnlock(index);
    return index;
  }

  static bool OffersSkip() {
    return Zorv::Lifecycle::SceneHelper::GetComponentInScene<Zorv::UI::OnDemand>()->IsDisplaying();
  }
};

// Five unlocks of three kinds are bought, some for the whole stage and some for one product, to
// check how the totals are joined.
TEST_F(UpgradesTest, UnlocksAddUpOrMultiplyByTheirKind) {
  const auto row = [](const char* kind, double value, const char* product = "") {
    ::Data::DataStageUnlock unlock;
    unlock.globalUpgradeID = kind, unlock.unlockValue = value, unlock.productID = product;
    return unlock;
  };
  Stage::OverrideData({}, {},
                      {row("valueBoost", 1), row("valueBoost", 2, "product01"), row("serveSpeed", 0.25),
                       row("serveSpeed", 0.5), row("productSpeed", 0.5, "product02")});
  for (int index = 0; index < 5; ++index) UnlockManager::AddUnlock(index);

  // The expected numbers need a valueBoost to count as 1 plus the value in its row: 2 for the
  // stage, and 2 * 3 = 6 for product01. The serveSpeed rows add up to 0.25 + 0.5 = 0.75, and
  // productSpeed takes its 0.5 as it is. A kind without unlocks gives its neutral value, 1 or 0,
  // and an unknown one -1.
  const std::tuple<const char*, const char*, double> cases[] = {{"valueBoost", "", 2},
                                                                {"valueBoost", "product01", 6},
                                                                {"valueBoost", "product02", 2},
                                                                {"serveSpeed", "", 0.75},
                                                                {"productSpeed", "product01", 1},
                                                                {"productSpeed", "product02", 0.5},
                                                                {"staffAdd", "", 0},
                                                                {"noSuchKind", "", -1}};
  for (const auto& [kind, product, value] : cases) {
    EXPECT_EQ(UnlockManager::GetUpgradeValue(kind, product), value) << kind << " " << product;
  }
}

TEST_F(UpgradesTest, WhateverMakesTheMineBusierRaisesAllPrices) {
  for (const char* kind : {"customerAdd", "counterAdd", "serveSpeed", "productSpeed"}) {
    ::Data::DataStageUnlock unlock;
    unlock.globalUpgradeID = kind, unlock.unlockValue = 1;
    // The stage gets this single unlock, so a higher price can come from nothing else.
    Stage::OverrideData({}, {}, {unlock});
    const double before = Stage::GetProductValue(0, 20);
    UnlockManager::AddUnlock(0);
    EXPECT_GT(Stage::GetProductValue(0, 20), before * 1.03) << kind;
    UnlockManager::ClearUnlocks();
    // An exact comparison, because clearing sets the count of unlocks back to 0 and any factor to
    // the power 0 is 1.
    EXPECT_EQ(Stage::GetProductValue(0, 20), before) << kind;
  }
}

TEST_F(UpgradesTest, ATimedUnlockGoesOnWhileTheGameIsClosedAndArrivesOnce) {
  const int index = BuyTimedUnlock();
  Restart(2);
  EXPECT_TRUE(UnlockManager::IsUnlockPending(index));
  // The 2 seconds away must be taken off the wait; the tolerance covers the frames played around
  // the restart.
  EXPECT_NEAR(Timers::GetTimeRemaining(UnlockManager::GetUnlockTimerId(index)), Stage::GetUnlockTime(index) - 2, 1.1);

  // The first restart outlasts the timer and collects the unlock. The second shows that loading
  // again neither lists it twice nor applies its value twice.
  for (int run = 0; run < 2; ++run) {
    Restart(3600);
    EXPECT_THAT(UnlockManager::AllCollectedUnlocks(), ElementsAre(index));
    EXPECT_EQ(UnlockManager::GetUpgradeValue(Stage::GetUnlockGlobalId(index)), Stage::GetUnlockValue(index));
  }
}

TEST_F(UpgradesTest, ARestartDoesNotSkipASpawnersWait) {
  while (Stage::GetProductSpawnerUnlockTime(0, 1) < 5) NextStage();
  // The highest level brings the second spawner for certain, and the stage was chosen so that this
  // one has to wait.
  UpgradeManager::AddProductLevels(0, Stage::GetMaxLevel(0));
  Restart(1);
  EXPECT_FALSE(UpgradeManager::GetProductSpawnerUnlocked(0, 1));

  std::vector<bool> skips;
  // Subscribed after the restart, so that the events raised by the load aren't recorded.
  UpgradeManager::SpawnerUnlocked() += [&](int, int slot, bool skipped) {
    if (slot == 1) skips.push_back(skipped);
  };
  Timers::SkipTimer(UpgradeManager::GetProductSpawnerUnlockTimerId(0, 1));
  EXPECT_TRUE(UpgradeManager::GetProductSpawnerUnlocked(0, 1));
  Step(2);
  // The skip action raises true, and the timer's completion then raises false for the same slot.
  EXPECT_THAT(skips, ElementsAre(true, false));
}

TEST_F(UpgradesTest, ANewStageKeepsNoLevelUnlockOrTimer) {
  UpgradeManager::AddProductLevels(0, 7);
  UnlockManager::AddUnlock(0);
  BuyTimedUnlock();
  NextStage();
  // The hour outlasts the wait of the unlock bought on the old stage, so one left on the pending
  // list would turn up here as collected.
  Restart(3600);
  EXPECT_EQ(UpgradeManager::GetProductUpgradeLevel(0), Stage::GetProductDefaultBuilt(0) ? 1 : 0);
  EXPECT_THAT(UnlockManager::AllCollectedUnlocks(), IsEmpty());
  EXPECT_THAT(UnlockManager::PendingGlobalUpgrades(), IsEmpty());
}

TEST_F(UpgradesTest, AProductThatComesBuiltWorksWithoutARestart) {
  do {
    StageManager::ApplyStageComplete();
    // OnReloadGame is left out on purpose: InitializeSaves doesn't run, and only ClearUpgrades can
    // have made the spawner work.
    StageManager::OnStageChanged().Raise();
  } while (!Stage::GetProductDefaultBuilt(0));
  EXPECT_TRUE(UpgradeManager::GetProductSpawnerUnlocked(0, 0));
  // Level 1 brings only the first spawner, so the second must not be filled in with it.
  EXPECT_FALSE(UpgradeManager::GetProductSpawnerUnlocked(0, 1));
}

TEST_F(UpgradesTest, AChallengeLeavesTheNormalStageAsItWasAndItsOrdersRunning) {
  UpgradeManager::AddProductLevels(0, 7);
  const int level = UpgradeManager::GetProductUpgradeLevel(0);
  const int index = BuyTimedUnlock();

  SwitchTo("Challenge");
  EXPECT_LT(UpgradeManager::GetProductUpgradeLevel(0), level);
  // The same index in both modes means the same timer id, which is where the two could get in each
  // other's way.
  ASSERT_EQ(BuyTimedUnlock(), index);
  // The wait passes for the normal stage's order too, though its unlock can't be collected while
  // the challenge is on.
  Play(Stage::GetUnlockTime(index) + 1);
  EXPECT_TRUE(UnlockManager::IsUnlockUnlocked(index));

  SwitchTo("");
  EXPECT_EQ(UpgradeManager::GetProductUpgradeLevel(0), level);
  // Right after the switch the order is still pending in the normal stage's save. Two steps later
  // it is collected, as its time ran out during the challenge.
  EXPECT_TRUE(UnlockManager::IsUnlockPending(index));
  Step(2);
  EXPECT_THAT(UnlockManager::AllCollectedUnlocks(), ElementsAre(index));
}

TEST_F(UpgradesTest, ASkipCostsAGemForEachStretchBegunAndEndsTheTimer) {
  bool isComplete = false;
  // One second more than a full stretch, so two stretches are begun and the skip costs 2 of the 5
  // gems, which leaves 3.
  Timers::CreateTimer("cellar", static_cast<float>(Stage::SecondsPerHCConversionRate() + 1),
                      [&] { isComplete = true; });
  CurrencyWallet::Gems().SetCurrency(5);
  Timers::RequestTimerSkip("cellar");
  Play(0.5);
  engine::InputFeed::Tap(engine::FindTapPoint("SkipForGems"));
  Step(4);
  EXPECT_FALSE(isComplete) << "The second of two quick taps on what is waited for spends nothing.";
  // After this further second the same tap counts, so the first was refused for coming too soon
  // and not for its place on the screen.
  Play(1);
  engine::InputFeed::Tap(engine::FindTapPoint("SkipForGems"));
  Step(4);
  EXPECT_TRUE(isComplete);
  EXPECT_EQ(CurrencyWallet::Gems().CurrentAmount(), 3);
  EXPECT_FALSE(OffersSkip());
}

TEST_F(UpgradesTest, TheOfferToSkipClosesWithItsTimer) {
  Timers::CreateTimer("cellar", 1);
  Timers::RequestTimerSkip("cellar");
  Play(0.5);
  EXPECT_TRUE(OffersSkip());
  // By now 1.5 seconds have been played and the timer of 1 second is over, so the screen must have
  // closed by itself.
  Play(1);
  EXPECT_FALSE(OffersSkip());
}

TEST_F(UpgradesTest, EveryUnlockHasTextsAndKeepsItsNameOverARestart) {
  const auto headers = [] {
    std::vector<std::string> texts;
    for (int index = 0; index < Stage::GetUnlockCount(); ++index) {
      texts.push_back(LocalizationGlobalUnlocksManager::GetHeaderText(index));
      EXPECT_THAT(LocalizationGlobalUnlocksManager::GetSubheaderText(index), testing::Not(testing::HasSubstr("()")));
    }
    return texts;
  };
  // NextStage runs after the ninth round as well, so the part below the loop works on the stage
  // after those nine.
  for (int stage = 0; stage < 9; ++stage, NextStage()) {
    headers();
    std::multiset<int> faces;
    for (int index = 0; index < Stage::GetUnlockCount(); ++index) {
      if (Stage::GetUnlockGlobalId(index) != "staffAdd") continue;
      // There are more names than faces, so the remainder tells which face a name gets.
      faces.insert(LocalizationGlobalUnlocksManager::GetNameIndex(index) %
                   LocalizationGlobalUnlocksManager::WorkerFaces);
    }
    // Up to 8 workers must all look different; from 9 on a face may appear twice, but not three
    // times.
    for (const int face : faces) EXPECT_LE(faces.count(face), faces.size() > 8 ? 2u : 1u) << "Stage " << stage;
  }

  const std::vector<std::string> before = headers();
  std::set<std::string> workers;
  for (int index = 0; index < Stage::GetUnlockCount(); ++index) {
    // insert reports false for a text that is already in the set, so two workers with the same
    // name fail here.
    if (Stage::GetUnlockGlobalId(index) == "staffAdd") EXPECT_TRUE(workers.insert(before[index]).second);
  }
  Restart(1);
  EXPECT_EQ(headers(), before);
}

TEST_F(UpgradesTest, AWorkerHasAFaceAlsoWhenTheSavedNameIsDamaged) {
  NextStage();
  CloseAndReopen();
  // Written while the game is closed, so that the next start reads these values. One lies below
  // the range of names and the other far above it.
  engine::Preferences::SetString("GlobalUnlockLocBookmarksStaffAdd", R"({"Staff 1":-1,"Staff 2":4000})");
  Start();
  Step(5);
  int workers = 0;
  for (int index = 0; index < Stage::GetUnlockCount(); ++index) {
    if (Stage::GetUnlockGlobalId(index) != "staffAdd") continue;
    ++workers;
    // Both bad numbers have to be brought back into the range from 0 to 39, or the worker would
    // have no name to show.
    EXPECT_THAT(LocalizationGlobalUnlocksManager::GetNameIndex(index), testing::AllOf(testing::Ge(0), testing::Lt(40)));
    EXPECT_FALSE(LocalizationGlobalUnlocksManager::GetHeaderText(index).empty());
  }
  // Makes sure that the loop really met workers, as without any it would pass having checked
  // nothing.
  EXPECT_GE(workers, 2);
}

}  // namespace
}  // namespace Gameplay::Economy
