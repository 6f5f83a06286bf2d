/*
 * Checks what the create menu offers, how the lookups answer for known and unknown ids, and that
 * an additively loaded scene comes in once. The catalogue tests use the editor's fixture under
 * another name, while the scene test writes its own assets and starts from its own scene.
 */
#include "engine/scene/scenes.h"
#include "game/leveleditor/editor_fixture_test.h"
#include "game/leveleditor/manager/level_editor_processor_manager.h"

namespace LevelEditor {
namespace {

using testing::ElementsAre;

using LevelEditorCatalogue = EditorFixture;

TEST_F(LevelEditorCatalogue, OffersWhatIsPlacedByHand) {
  // ElementsAre compares the order too, so a reordered catalogue fails here.
  EXPECT_THAT(Editor().CreateOptions(),
              ElementsAre("Counter", "Station", "Portal", "CustomerSpawn", "StaffSpawn", "IAPStaffSpawn"));
  std::string name;
  std::shared_ptr<engine::Sprite> icon;
  EXPECT_FALSE(Editor().TryGetDisplayInfo("Processor", name, icon));
  EXPECT_EQ(name, "Place to work");
  EXPECT_NE(icon, nullptr);
  // The variables still hold what "Processor" left in them, so this also shows that a miss
  // overwrites both.
  EXPECT_FALSE(Editor().TryGetDisplayInfo("Dragon", name, icon));
  EXPECT_EQ(name, "Undefined");
  EXPECT_EQ(icon, nullptr);
}

TEST_F(LevelEditorCatalogue, KnowsTheGamesProducts) {
  const LevelEditorProcessorManager& products = LevelEditorProcessorManager::Instance();
  EXPECT_EQ(products.DefaultId(), products.ItemIds().front());
  std::string name;
  EXPECT_TRUE(products.TryGetItemName(products.DefaultId(), name));
  EXPECT_EQ(name, "Coal");
  EXPECT_FALSE(products.TryGetItemName("product99", name));
  EXPECT_EQ(name, "Undefined");
}

class TestLoadSceneAdditiveTest : public GameFixture {};

TEST_F(TestLoadSceneAdditiveTest, LoadsTheOtherSceneOnce) {
  WriteAsset("scenes/SceneList.asset", R"({ $type: "SceneList", scenes: ["", "Cellar"] })");
  WriteAsset("scenes/Cellar.scene", R"([{ name: "Barrel" }])");
  Start(R"([{ name: "Bench", TestLoadSceneAdditive: {} }])");
  Step(2);
  // Cellar is second in the scene list, which makes its index 1.
  EXPECT_NE(engine::Scenes::ByIndex(1).Find("Barrel"), nullptr);
  Build(R"({ name: "Second", TestLoadSceneAdditive: {} })");
  Step(2);
  // The first scene and Cellar make two; a second load by the new object would make three.
  EXPECT_THAT(engine::Scenes::Loaded(), testing::SizeIs(2));
}

}  // namespace
}  // namespace LevelEditor
