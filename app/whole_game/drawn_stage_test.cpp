// Levels from the editor, played as stages. Each of the game's own leaves a picture.
#include "app/whole_game/full_stage_test.h"
#include "app/whole_game/playing_fixture_test.h"
#include "engine/loop/loop.h"
#include "engine/storage/files.h"
#include "game/economy/place/stage_star_handling.h"
#include "game/floor/customers/customer.h"
#include "game/floor/customers/customer_exit_node.h"
#include "game/floor/customers/customer_serve_node.h"
#include "game/floor/customers/customer_spawn_node.h"
#include "game/floor/stations/item_station.h"
#include "game/leveleditor/import/level_trial.h"
#include "game/leveleditor/level/level_editor_save_manager.h"
#include "game/leveleditor/manager/level_editor_manager.h"

namespace app {
namespace {

using namespace engine;
using namespace Gameplay::Customers;
using Gameplay::ItemSpawner;
using Gameplay::ItemStation;
using LevelEditor::LevelEditorLevelData;
using LevelEditor::LevelEditorSaveManager;

// Plays level files as stages and checks that walkers find their ways, that coins come in and that
// the editor writes a level back unchanged. Enter names the level to LevelTrial before
// OpenFullStage starts the game and buys everything, and keeps the stage's scene for the searches
// that follow. Tests that begin with an empty or an older save name the level first too, and then
// boot. Levels come from the game's resources or are written into the editor's save directory.
class DrawnStageTest : public PlayingFixture {
 protected:
  // With everything bought.
  void Enter(const std::string& level) {
    LevelEditor::LevelTrial::Begin(level);
    scene = OpenFullStage();
  }

  static double Coins() { return Gameplay::Economy::CurrencyWallet::Coins().CurrentAmount(); }

  Scene scene;
};

// The parameter is a level's name, used for its file and for its picture.
class BroughtAlongLevel : public DrawnStageTest, public testing::WithParamInterface<const char*> {};

TEST_P(BroughtAlongLevel, BringsCustomersInAndOutAndMinersToEverything) {
  Enter(GetParam());
  SavePicture(Renderer::DrawFrame(), GetParam());
  const auto counters = scene.All<CustomerServeNode>();
  const auto entrances = scene.All<CustomerSpawnNode>();
  // The lines below take the first counter, which an empty list does not have.
  ASSERT_FALSE(counters.empty() || entrances.empty());
  for (const auto* counter : counters) {
    // Ties each counter's miner side to that of the first, so a way from the first stands for a
    // way from them all.
    EXPECT_TRUE(HasWay(counters.front()->UsePoint(), counter->UsePoint())) << counter->Owner().Path();
    // The counter's own place is on the customers' side and its use point on the miners'. A way
    // between them would let customers walk into the mine.
    EXPECT_FALSE(HasWay(counter->Owner(), counter->UsePoint())) << "the market leads into the mine";
    for (const auto* entrance : entrances) EXPECT_TRUE(HasWay(entrance->Owner(), counter->Owner()));
  }
  for (const auto* spawner : scene.All<ItemSpawner>()) {
    EXPECT_TRUE(HasWay(counters.front()->UsePoint(), spawner->InteractPoint())) << spawner->Owner().Path();
  }
  // They leave where they came in.
  ASSERT_EQ(scene.All<CustomerExitNode>().size(), entrances.size());
  // Taken after the stage was filled, so only the next minute's sales count.
  const double before = Coins();
  Play(60);
  EXPECT_GT(Coins(), before);
}

INSTANTIATE_TEST_SUITE_P(All, BroughtAlongLevel, testing::Values("mine_mouth", "twin_bridges"));

// A wall parts the mine: the station lies beyond it, and a pair of portals leads there.
TEST_F(DrawnStageTest, MinersWalkThroughPortals) {
  // Rows at y 10, 14 and 20 run from x 0 to 14, and the sides close them into two rooms. The
  // single gap, at 7,10, is where the counter stands.
  std::string walls;
  for (int x = 0; x <= 14; ++x) {
    for (const int y : {10, 14, 20}) {
      if (y != 10 || x != 7) walls += R"({"x":)" + std::to_string(x) + R"(,"y":)" + std::to_string(y) + "},";
    }
  }
  for (int y = 11; y < 20; ++y) {
    for (const int x : {0, 14}) walls += R"({"x":)" + std::to_string(x) + R"(,"y":)" + std::to_string(y) + "},";
  }
  // Each entry ends in a comma, and JSON allows none after the last.
  walls.pop_back();
  // Miners start at y 12, below the middle row, and the only station is at y 17, above it. Portals
  // A and B name each other as target, so the way leads there and back. The bounds are in cells of
  // 0.725: 11.6 is 16 cells, and 15.5875 is 21.5.
  Files::WriteText(LevelEditorSaveManager::SaveDirectory() + "parted.txt", R"({"objectsData":[
    {"objectType":"Counter","coordinate":{"x":7,"y":10},"uniqueId":"C","metaData":[{"tag":"defaultBuilt","serializedValue":"True"}]},
    {"objectType":"StaffSpawn","coordinate":{"x":7,"y":12},"uniqueId":"M"},
    {"objectType":"CustomerSpawn","coordinate":{"x":7,"y":2},"uniqueId":"E"},
    {"objectType":"Portal","coordinate":{"x":3,"y":12},"uniqueId":"A","metaData":[{"tag":"target","serializedValue":"B"}]},
    {"objectType":"Portal","coordinate":{"x":11,"y":16},"uniqueId":"B","metaData":[{"tag":"target","serializedValue":"A"}]},
    {"objectType":"Station","coordinate":{"x":6,"y":17},"uniqueId":"S",
     "metaData":[{"tag":"productId","serializedValue":"product01"},{"tag":"processors","serializedValue":"P"}]},
    {"objectType":"Processor","coordinate":{"x":4,"y":17},"uniqueId":"P"}
  ],"wallsData":[)" + walls + R"(],"minBound":{"x":-0.725,"y":-0.3625,"z":0.3625},
    "maxBound":{"x":11.6,"y":0.3625,"z":15.5875},"gridSize":0.725,"levelValidated":true})");
  Enter("parted");
  SavePicture(Renderer::DrawFrame(), "parted_by_a_wall");
  const double before = Coins();
  Play(60);
  // With the only station beyond the wall, coins show that goods came through the portals.
  EXPECT_GT(Coins(), before);
}

TEST_F(DrawnStageTest, ThePlayersStageBeginsAnewAsTheLevel) {
  EnterAt(1);
  // Gives the ordinary stage stars and unlocks, so that anything carried over into the level would
  // show in the star count.
  FillTheStage(Scenes::Loaded().back());
  CloseAndReopen();
  LevelEditor::LevelTrial::Begin("mine_mouth");
  Boot();
  Play(3);
  using Gameplay::Stages::StageStarHandling;
  EXPECT_EQ(Gameplay::Stages::StageManager::CurrentStage(), 1);
  EXPECT_EQ(StageStarHandling::CurrentStars(), 0);
  EXPECT_EQ(StageStarHandling::TotalStarsRequired(), 13);
  EXPECT_THAT(Look().texts, testing::Contains("0/13"));
}

TEST_F(DrawnStageTest, ALevelIsPlayedAtOnceInANewFolder) {
  LevelEditor::LevelTrial::Begin("mine_mouth");
  Boot();
  Play(6);
  EXPECT_TRUE(CanTap("OpenUnlocks")) << Look().ToString();
  EXPECT_FALSE(Gameplay::Tutorial::TutorialManager::IsTutorialActive());
}

TEST_F(DrawnStageTest, ALevelThatNobodyCouldPlayIsRefused) {
  // Writes a level that has objects but neither walls nor bounds.
  const auto save = [](const std::string& name, const std::string& objects) {
    Files::WriteText(LevelEditorSaveManager::SaveDirectory() + name + ".txt", R"({"objectsData":[)" + objects + "]}");
  };
  save("bare", R"({"objectType":"Counter"})");
  const std::string station = R"({"objectType":"Station","metaData":[{"tag":"productId","serializedValue":"product01"},
    {"tag":"processors","serializedValue":"P"}]})";
  // Has the two spawns that the bare one lacks; here two stations sell the same product.
  save("one product twice", R"({"objectType":"Counter"},{"objectType":"StaffSpawn"},{"objectType":"CustomerSpawn"},)" +
                                station + "," + station);
  // Nothing was saved as "missing", and "../bare" is a path out of the folder rather than a name.
  for (const char* name : {"bare", "one product twice", "missing", "../bare"}) {
    EXPECT_THROW(LevelEditor::LevelTrial::Begin(name), Error) << name;
  }
}

// So that a designer who opens and saves one changes nothing but what he draws.
TEST_P(BroughtAlongLevel, IsAsTheEditorWritesIt) {
  const std::string text = Files::ReadText(Resources::Locate("levels/" + std::string(GetParam()) + ".txt"));
  Loop::Start({.firstScene = "LevelEditor"});
  // Lets the editor's scene come up before its manager is asked for.
  Step(2);
  auto& editor = LevelEditor::LevelEditorManager::Instance();
  editor.LoadLevel(LevelEditorLevelData::FromText(text));
  Step(2);
  const LevelEditorLevelData saved = editor.Save();
  EXPECT_TRUE(saved.levelValidated);
  // The whole text is compared, so the order of keys and the way numbers are written count as
  // well.
  EXPECT_EQ(saved.ToText(), text);
}

}  // namespace
}  // namespace app
