/*
 * Boots the game on a tiny set of assets and checks which stage events are raised, and in what
 * order. Most tests write the saved counters as preferences, boot, let the boot delay pass and
 * compare the recorded list. Later steps complete a stage, leave or reopen the game, and look at
 * the list again.
 */
#include "game/economy/place/stage_manager.h"

#include "engine/scene/scenes.h"
#include "engine/storage/preferences.h"
#include "game/economy/place/mine_level_mapping.h"
#include "game/framework/lifecycle/reset_game_handler.h"
#include "game/save/save_manager.h"
#include "testing/game_fixture.h"

namespace Gameplay::Stages {
namespace {

using testing::ElementsAre;

// A mine of two stages, whose second shows another scene in every other mine.
class StageBootTest : public GameFixture {
 protected:
  StageBootTest() {
    for (const std::string name : {"Boot", "UI_Mine", "MineProgressionMap", "A", "B", "C"})
      WriteAsset("scenes/" + name + ".scene", "[]");
    // A scene's place in this list is its build index: A, B and C are 3, 4 and 5, at or above the
    // first index that counts as a stage. The stages below name the same numbers.
    WriteAsset("scenes/SceneList.asset", R"({ $type: "SceneList", scenes: ["Boot", "UI_Mine", "", "A", "B", "C"] })");
    WriteAsset("Runtime/MineLevelData.asset", R"({ $type: "MineLevelMapping", mineLevels: [
      { validStageIds: ["stage01"] }, { validStageIds: ["stage02", "stage03"], stageOrder: [0, 1] }] })");
    WriteAsset(
        "Runtime/RuntimeSceneData.asset",
        R"({ $type: "RuntimeSceneMapping", stageDatas: [["stage01", [3], "name_location1"], ["stage02", [4]], ["stage03", [5]]] })");
  }

  // Listeners are added after Boot() but before time passes, so they are in place when the delayed
  // part of the boot raises its events.
  void BootAndListen() {
    heard.clear();
    Boot();
    StageManager::OnStageChanged() += [this] { heard.emplace_back("changed"); };
    StageManager::OnReloadGame() += [this] { heard.emplace_back("reload"); };
    StageManager::OnStageChangeComplete() += [this] { heard.emplace_back("complete"); };
    // Records the loaded scene's own name, so that the list shows which stage was opened and not
    // just that one was.
    StageManager::OnStageSceneLoaded() += [this] { heard.push_back(engine::Scenes::Loaded().back().Name()); };
    // Longer than the one second that the boot scene waits.
    Play(1.2);
  }

  std::vector<std::string> heard;
};

TEST_F(StageBootTest, OnlyABootAfterAResetAnnouncesAReload) {
  BootAndListen();
  EXPECT_EQ(engine::Scenes::Active().Name(), "UI_Mine");
  EXPECT_THAT(heard, ElementsAre("A"));

  Zorv::Lifecycle::ResetGameHandler::ResetGame();
  Play(1.2);
  EXPECT_THAT(heard, ElementsAre("A", "reload", "complete", "A"));
}

TEST_F(StageBootTest, AStageBeyondTheLastLoadedOneIsNewOnce) {
  // Stage 3 is position 1 of mine 1; the order's entry 1 picks stage03, which is scene C. Position
  // 1 is beyond the last loaded 0, so it is new, and the boot then stores 1.
  engine::Preferences::SetString("Current Stage", "3");
  engine::Preferences::SetString("Last Loaded Stage", "0");
  BootAndListen();
  EXPECT_THAT(heard, ElementsAre("changed", "C"));
  EXPECT_TRUE(StageManager::HasOpenedOnNewStage());

  CloseAndReopen();
  BootAndListen();
  EXPECT_THAT(heard, ElementsAre("C"));
  EXPECT_FALSE(StageManager::HasOpenedOnNewStage());
}

TEST_F(StageBootTest, ANegativeStageStartsOver) {
  engine::Preferences::SetString("Current Stage", "-3");
  BootAndListen();
  EXPECT_THAT(heard, ElementsAre("changed", "A")) << "Whoever hears of it drops the old stage's stars and levels.";
  EXPECT_EQ(StageManager::RawCurrentStage(), 0);
}

TEST_F(StageBootTest, ASaveThatWasChangedByHandStartsAtOnce) {
  // Read as 100000, which is position 0 of mine 50000. The queued changes are cut to two, so the
  // list should hold two changes and one scene.
  engine::Preferences::SetString("Current Stage", "999999999");
  engine::Preferences::SetString("Last Loaded Stage", "1");
  engine::Preferences::SetString("Queued Stage Changes", "999999999");
  BootAndListen();
  EXPECT_LT(heard.size(), 5u);
  EXPECT_LT(StageManager::CurrentMine(), 1'000'000);
}

TEST_F(StageBootTest, TheLastStageLeadsOverTheMapIntoTheNextMine) {
  engine::Preferences::SetString("Current Stage", "1");
  BootAndListen();
  heard.clear();
  StageManager::OnMineComplete() += [this] { heard.emplace_back("mine done"); };
  StageManager::OnStageComplete() += [this] { heard.emplace_back("stage done"); };
  StageManager::ApplyStageComplete();
  StageManager::LeaveLevel();
  // A single step isn't enough for the fade, so the change must not have been announced yet.
  Step();
  EXPECT_THAT(std::exchange(heard, {}), ElementsAre("mine done", "stage done"));

  Play(4);
  EXPECT_EQ(engine::Scenes::Active().Name(), "MineProgressionMap");
  EXPECT_THAT(std::exchange(heard, {}), ElementsAre("changed"));

  // The last loaded stage is still 1 while the position is 0, which makes this load a new stage.
  StageManager::LoadCurrentStage();
  Play(0.2);
  EXPECT_THAT(heard, ElementsAre("complete", "changed", "A"));
  EXPECT_TRUE(StageManager::HasOpenedOnNewStage());
  EXPECT_EQ(StageManager::CurrentMine(), 1);
}

TEST_F(StageBootTest, ACompletionIsAnnouncedByTheNextSaveOrElseByTheNextBoot) {
  engine::Preferences::SetString("Current Stage", "4");
  BootAndListen();
  heard.clear();
  StageManager::ApplyStageComplete();
  // The first leave announces the queued change and empties the queue; the second has nothing left
  // to tell.
  Leave(1);
  Leave(1);
  EXPECT_THAT(heard, ElementsAre("changed"));

  StageManager::ApplyStageComplete();
  // The commit stores the queued change without announcing it, so it falls to the next boot.
  ASSERT_TRUE(Zorv::Save::SaveManager::CommitNow());
  KillAndReopen();
  BootAndListen();
  EXPECT_THAT(heard, ElementsAre("changed", "A"));
}

TEST_F(StageBootTest, AGeneratedOrderNeverShowsAStageTwiceInARow) {
  MineLevelData level;
  level.validStageIds = {"a", "b", "c"};
  // The order is seeded from the clock, so the checks below must hold for whatever shuffle comes
  // out.
  level.GenerateStageOrder(40, 1);
  const std::vector<int>& order = level.StageOrder();
  EXPECT_THAT(std::span(order).first(3), ElementsAre(0, 1, 2));
  // Each of the 40 rounds holds every id once.
  EXPECT_EQ(std::ranges::count(order, 2), 40);
  EXPECT_EQ(std::ranges::adjacent_find(order), order.end());
}

}  // namespace
}  // namespace Gameplay::Stages
