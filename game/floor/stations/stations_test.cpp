// Tests of stations, their spawners and covers, the items that they make, and the pointer that leads to them.
#include "engine/ui/label.h"
#include "game/floor/jobs/floor_fixture_test.h"
#include "game/floor/jobs/prompt_manager.h"
#include "game/floor/parts/item_slot.h"
#include "game/floor/stations/level_up_reward_popup.h"
#include "game/goals/goal_prompt_manager.h"

namespace Gameplay {
namespace {

using Economy::UpgradeManager;
using testing::ElementsAre;
using testing::IsEmpty;

// Loads a floor for each test and records the clicked stations, with null for a tap that met none,
// and the items handed to Collect's callback.
class StationsTest : public FloorFixture {
 protected:
  StationsTest() {
    LoadFloor();
    ItemStation::ItemStationClickedEvent() += [this](ItemStation* station) { clicked.push_back(station); };
  }

  engine::Action<Item&> Collect() {
    return [this](Item& item) { made.push_back(&item); };
  }
  // A part under a switched-off parent counts as not shown, even if the part itself is on.
  static bool Shows(const engine::Component& thing, std::string_view part) {
    return thing.Owner().FindBelow(part)->IsActiveInHierarchy();
  }
  static PromptManager& BuildPrompts() {
    return Build(R"({ template: "ui/Canvas", PromptManager: { promptVisual: "Pointer", tracker: "Tracker" }, children: [
      { name: "Tracker", active: false, UiRect: {}, SceneToCanvasTransformTracker: {} },
      { name: "Pointer", active: false, FollowTransform: { followTransform: "Tracker" } }] })")
        .Require<PromptManager>();
  }

  std::vector<ItemStation*> clicked;
  std::vector<Item*> made;
};

TEST_F(StationsTest, OnlyBuiltProductsWithAFreeSpawnerAreOffered) {
  // Nothing is built yet, but product 0 is still offered, although no spawner can be had for it.
  EXPECT_THAT(Items().GetAvailableItemIds(), ElementsAre(0));
  EXPECT_EQ(Items().GetRandomSpawner(), nullptr);

  BuildSpawners(0, 1);
  BuildSpawners(1, 2);
  EXPECT_THAT(Items().GetAvailableItemIds(), ElementsAre(0, 1));
  // Product 0 has one spawner and product 1 has two, and the weighted list names product 1 twice.
  EXPECT_THAT(Items().GetWeightedItemIds(), ElementsAre(0, 1, 1));
  EXPECT_EQ(Items().GetMaxUnlockedId(), 1);
  EXPECT_EQ(Items().GetHighestItemValue(), ItemManager::GetItemValue(1));

  // This takes the only spawner of product 0 and the first of product 1, so slot 1 of product 1 is
  // the only free one left.
  Spawner(0, 0).Reserve(true);
  Spawner(1, 0).Reserve(true);
  EXPECT_THAT(Items().GetAvailableItemIds(), ElementsAre(1));
  EXPECT_EQ(Items().GetSpawnerForItem(0), nullptr);
  EXPECT_EQ(Items().GetSpawnerForItem(1), &Spawner(1, 1));
}

TEST_F(StationsTest, WithoutTheFirstStationABusyOneStillHasOrders) {
  BuildSpawners(1, 1);
  // No spawner is free now and product 0 isn't built, but the list must still name product 1
  // rather than be empty or fall back to 0.
  Spawner(1, 0).Reserve(true);
  EXPECT_THAT(Items().GetAvailableItemIds(), ElementsAre(1));
}

TEST_F(StationsTest, ARunTakesTheProcessTimeOverTheSpeed) {
  BuildSpawners(0, 1);
  ItemSpawner& spawner = Spawner(0, 0);
  std::vector<double> progress;
  // Speed 2 halves the time and value 3 triples the price. If an item took 4 seconds, the run
  // would last 2, and the checks would fall at 1.9 and 2.1 seconds.
  spawner.UseSpawner(Collect(), [&](double fraction) { progress.push_back(fraction); }, 2, 3, false, false);
  Play(spawner.SpawnTime() / 2 - 0.1);
  EXPECT_TRUE(spawner.InUse());
  EXPECT_THAT(made, IsEmpty());

  Play(0.2);
  EXPECT_FALSE(spawner.InUse());
  ASSERT_EQ(made.size(), 1);
  EXPECT_EQ(made[0]->ItemValue(), 3 * ItemManager::GetItemValue(0));
  EXPECT_GT(progress.front(), 0);
  // The last step may overshoot, so the final fraction is only required to reach 1.
  EXPECT_GE(progress.back(), 1);
}

TEST_F(StationsTest, AnInstantPerfectItemComesAtOnceAndItsObjectIsUsedAgain) {
  BuildSpawners(0, 1);
  ItemSpawner& spawner = Spawner(0, 0);
  // An instant use must not report a run, so any call of this listener fails the test.
  spawner.OnUseStatusChanged += [] { ADD_FAILURE() << "a run began"; };
  // Reserved first, so that the check below proves that the instant use frees the spawner.
  spawner.Reserve(true);
  EXPECT_FALSE(spawner.UseSpawner(Collect(), {}, 1, 2, true, true).IsRunning());
  EXPECT_FALSE(spawner.InUse());
  ASSERT_EQ(made.size(), 1);
  EXPECT_EQ(made[0]->ItemValue(), 2 * ItemManager::GetItemValue(0) * Tables::PerfectValueMultiplier());

  made[0]->ResetItem();
  Step();
  // The reset item must come back as the same object rather than a new one.
  EXPECT_EQ(&spawner.SpawnItem(1, false), made[0]);
  // One child shows that reuse doesn't pile a second model on the first.
  EXPECT_EQ(made[0]->Owner().FindChild("Model")->Children().size(), 1);
}

TEST_F(StationsTest, AShelfShowsOnlyItsFirstItem) {
  BuildSpawners(0, 1);
  BuildSpawners(1, 1);
  auto& shelf = Build(R"({ name: "Shelf", ItemSlot: { storedItemParent: "." } })").Require<ItemSlot>();
  Item& first = Spawner(0, 0).SpawnItem(1, false);
  Item& second = Spawner(1, 0).SpawnItem(1, false);
  shelf.AddItem(first);
  shelf.AddItem(second);
  shelf.RemoveItem(first.ItemId());
  EXPECT_FALSE(shelf.HasItem(first.ItemId()));
  EXPECT_TRUE(shelf.HasItem(second.ItemId()));
  // Taking away the visible item doesn't bring the second one into view.
  EXPECT_FALSE(second.Owner().IsActiveSelf());
}

TEST_F(StationsTest, ATapSelectsTheStationOrNone) {
  // Neither product is built, but only product 1 wears a lock, because product 0 is exempt.
  EXPECT_FALSE(Shows(Station(0), "Lock"));
  EXPECT_TRUE(Shows(Station(1), "Lock"));
  Tap(Spawner(1, 0));
  // The item manager's object lies below no station, so this tap is the null in the list.
  Tap(Items());
  EXPECT_THAT(clicked, ElementsAre(&Station(1), nullptr));
}

TEST_F(StationsTest, ASpawnerWaitsUnderItsCoverThroughALoadAndOpensAtATap) {
  UpgradeManager::AddProductLevels(1, 1);
  const std::string timer = UpgradeManager::GetProductSpawnerUnlockTimerId(1, 0);
  ASSERT_TRUE(Timers::CheckTimerExists(timer));
  // The reload makes new stations, so the cover is fetched after it and its state has to come from
  // what was saved.
  LoadFloor();
  HiderObject& cover = Spawner(1, 0).Hider();
  EXPECT_FALSE(Shows(Station(1), "Lock"));
  EXPECT_TRUE(Shows(cover, "Locked"));
  // Level 1 takes the lock off the sign, but the covered spawner still can't be used.
  EXPECT_EQ(Station(1).GetAvailableSpawner(), nullptr);
  EXPECT_GT(cover.TimerDisplay()->LastTimeSpan().TotalSeconds(), 0);

  Tap(cover);
  // One tap may ask more than once, so the test wants at least one request and this timer in each.
  // The station itself isn't selected.
  EXPECT_THAT(skipRequests, testing::AllOf(testing::Not(IsEmpty()), testing::Each(timer)));
  EXPECT_THAT(clicked, IsEmpty());

  // Just past its end the timer leaves the cover ready but shut, and the next tap opens it instead
  // of asking for a skip.
  Play(Timers::GetTimeRemaining(timer) + 0.1);
  EXPECT_TRUE(Shows(cover, "Ready"));
  EXPECT_FALSE(Shows(Spawner(1, 0), "Model"));
  Tap(cover);
  EXPECT_FALSE(Shows(cover, "Box"));
  EXPECT_TRUE(Shows(Spawner(1, 0), "Model"));
  EXPECT_EQ(Station(1).GetAvailableSpawner(), &Spawner(1, 0));
}

TEST_F(StationsTest, AMinerUnwrapsWhatThePlayerLeavesShut) {
  UpgradeManager::AddProductLevels(1, 1);
  Play(Timers::GetTimeRemaining(UpgradeManager::GetProductSpawnerUnlockTimerId(1, 0)) + 0.1);
  ItemSpawner& spawner = Spawner(1, 0);
  spawner.UseSpawner(Collect(), {}, 1, 1, false, false);
  // The start of a run leaves the cover shut; it opens by the time the item is made.
  EXPECT_FALSE(spawner.Hider().Revealed());
  Play(spawner.SpawnTime() + 0.1);
  EXPECT_EQ(made.size(), 1);
  EXPECT_TRUE(spawner.Hider().Revealed());
  EXPECT_TRUE(Shows(spawner, "Model"));
}

TEST_F(StationsTest, ASkipOpensTheCoverAndAnUnknownSlotIsIgnored) {
  UpgradeManager::AddProductLevels(1, 1);
  Step(2);
  Timers::SkipTimer(UpgradeManager::GetProductSpawnerUnlockTimerId(1, 0));
  // Product 1 has no slot 7, so its station drops the event and the count below stays at 1.
  UpgradeManager::SpawnerUnlocked().Raise(1, 7, true);
  Step(2);
  // No tap came before this: a skipped timer opens the cover by itself.
  EXPECT_TRUE(Shows(Spawner(1, 0), "Model"));
  EXPECT_EQ(Station(1).GetAvailableSpawnerCount(), 1);
}

TEST_F(StationsTest, ThePointerLeadsToTheFirstStationAndToACoverUntilItIsOpened) {
  PromptManager& prompts = BuildPrompts();
  // Just over the wait before the pointer appears, which the next test places between 9.5 and 10.5
  // seconds.
  Play(10.1);
  EXPECT_EQ(prompts.PromptTarget(), &Station(0).Owner());
  Tap(Station(0));
  EXPECT_EQ(prompts.PromptTarget(), nullptr);

  UpgradeManager::AddProductLevels(1, 1);
  Play(Timers::GetTimeRemaining(UpgradeManager::GetProductSpawnerUnlockTimerId(1, 0)) + 0.1);
  // The target must hold through nine refreshes, not only the first.
  for (int time = 0; time < 9; ++time) {
    prompts.RefreshPrompt();
    EXPECT_EQ(prompts.PromptTarget(), &Spawner(1, 0).Hider().Owner());
  }
  Spawner(1, 0).Hider().Reveal(false);
  prompts.RefreshPrompt();
  EXPECT_NE(prompts.PromptTarget(), &Spawner(1, 0).Hider().Owner());
}

TEST_F(StationsTest, ThePointerRestsDuringAGoalsPromptAndAFullPeriodAfterIt) {
  const PromptManager& prompts = BuildPrompts();
  Play(15);
  Goals::GoalPromptManager::OnPromptMission().Raise(Goals::GoalType::None, 0);
  // This is longer than the pointer's wait, so a count that went on during the goal's prompt would
  // bring the pointer too early below.
  Play(12);
  Goals::GoalPromptManager::OnClearMissionPrompt().Raise();
  Play(9.5);
  EXPECT_EQ(prompts.PromptTarget(), nullptr);
  // That makes 10.5 seconds since the prompt was cleared, enough for one full wait.
  Play(1);
  EXPECT_NE(prompts.PromptTarget(), nullptr);
}

TEST_F(StationsTest, APopupTellsItsRewardAndGoesBackAfterItsTime) {
  auto& popup = Build(R"({ name: "Popup", Label: {}, CanvasGroup: {}, TransitionCanvasGroupFade: { canvasGroup: "." },
                           LevelUpRewardPopup: { rewardLabel: ".", fader: "." } })")
                    .Require<LevelUpRewardPopup>();
  int returns = 0;
  popup.LifespanEndAction() += [&] { ++returns; };
  popup.ShowLevelReward({"speedBoost", 0.25}, 2);
  // A quarter of the time is told as four times the speed: 1 / 0.25 = 4.
  EXPECT_THAT(popup.Owner().Require<engine::Label>().Text(), testing::HasSubstr("4"));
  Play(1.9);
  EXPECT_EQ(returns, 0);
  // At 3.9 seconds both the 2 seconds of display and the fade are over, and the popup must have
  // reported its end exactly once.
  Play(2);
  EXPECT_EQ(returns, 1);
}

}  // namespace
}  // namespace Gameplay
