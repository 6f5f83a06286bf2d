#include "engine/loop/loop.h"
#include "engine/storage/files.h"
#include "game/leveleditor/editor_fixture_test.h"
#include "game/leveleditor/level/level_editor_save_manager.h"
#include "game/leveleditor/placeables/level_editor_counter.h"
#include "game/leveleditor/placeables/level_editor_portal.h"
#include "game/leveleditor/placeables/level_editor_station.h"

namespace LevelEditor {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using testing::SizeIs;

class LevelEditorSaves : public EditorFixture {
 protected:
  static LevelEditorSaveManager& Saves() { return LevelEditorSaveManager::Instance(); }
  static engine::Files::Path File(const std::string& name) { return LevelEditorSaveManager::SaveDirectory() + name; }
  static std::string Text(const std::string& name) { return engine::Files::ReadText(File(name)); }
};

TEST_F(LevelEditorSaves, ALevelComesBackAsItWas) {
  Put<LevelEditorCounter>("Counter", {5, 5}).SetDefaultBuilt(true);
  Put<LevelEditorStation>("Station", {12, 12}).SetProduct("product05");
  auto& west = Put<LevelEditorPortal>("Portal", {20, 5});
  auto& east = Put<LevelEditorPortal>("Portal", {25, 15});
  west.Link(east.UniqueId());
  east.Link(west.UniqueId());
  Put("CustomerSpawn", {2, 2}).SetRotation(90);
  ASSERT_TRUE(Saves().Save("first"));
  EXPECT_EQ(Editor().CurrentLevelName(), "first");

  Editor().ClearLevel();
  EXPECT_EQ(Editor().CurrentLevelName(), "Untitled");
  EXPECT_THAT(Objects().SaveObjects(), IsEmpty());
  ASSERT_TRUE(Saves().Load("first"));
  ASSERT_TRUE(Saves().Save("second"));
  EXPECT_EQ(Text("second.txt"), Text("first.txt"));
  EXPECT_THAT(Saves().SaveFiles(), ElementsAre("first.txt", "second.txt"));
  Saves().DeleteSave("first");
  EXPECT_THAT(Saves().SaveFiles(), ElementsAre("second.txt"));
}

TEST_F(LevelEditorSaves, WritesTheFileThatItsReadersKnow) {
  Put("StaffSpawn", {3, 4});
  ASSERT_TRUE(Saves().Save("plain"));
  EXPECT_THAT(
      Text("plain.txt"),
      testing::MatchesRegex(R"(\{"objectsData":\[\{"objectType":"StaffSpawn","coordinate":\{"x":3,"y":4\},)"
                            R"("uniqueId":"[0-9A-Z]{6}","yRotation":0(\.0)?,"metaData":\[\]\}\],"wallsData":\[\],)"
                            R"("minBound":\{"x":.*,"y":.*,"z":.*\},"maxBound":\{.*\},"gridSize":0.725,)"
                            R"("levelValidated":true\})"));
}

TEST_F(LevelEditorSaves, KeepsWhatItDoesntKnow) {
  engine::Files::WriteText(File("old.txt"), R"({"objectsData":[{"objectType":"Dragon","coordinate":{"x":7,"y":7},
    "uniqueId":"DRAGON","metaData":[{"tag":"breath","serializedValue":"hot"}]}],"gridSize":1})");
  ASSERT_TRUE(Saves().Load("old")) << "Missing lists are empty.";
  const std::vector<LevelEditorPlaceableData> objects = Editor().Save().objectsData;
  ASSERT_THAT(objects, SizeIs(1));
  EXPECT_EQ(objects.front().GetHasMetaData("breath")->serializedValue, "hot");
}

TEST_F(LevelEditorSaves, KeepsTwoObjectsWithOneId) {
  engine::Files::WriteText(File("twins.txt"), R"({"objectsData":[
    {"objectType":"StaffSpawn","coordinate":{"x":3,"y":3},"uniqueId":"TWIN01"},
    {"objectType":"StaffSpawn","coordinate":{"x":5,"y":3},"uniqueId":"TWIN01"}]})");
  ASSERT_TRUE(Saves().Load("twins"));
  const std::vector<LevelEditorPlaceableData> objects = Editor().Save().objectsData;
  ASSERT_THAT(objects, SizeIs(2));
  EXPECT_NE(objects.at(0).uniqueId, objects.at(1).uniqueId);
}

TEST_F(LevelEditorSaves, ADamagedFileOrANameThatLeadsAwayChangesNothing) {
  Put("Counter", {5, 5});
  engine::Files::WriteText(File("torn.txt"), R"({"objectsData":[{"objectTy)");
  EXPECT_FALSE(Saves().Load("torn"));
  EXPECT_FALSE(Saves().Save("../../escaped"));
  EXPECT_THAT(TakeErrors(), SizeIs(2));
  EXPECT_FALSE(Saves().Load("absent"));
  EXPECT_FALSE(Saves().GetFileExists("../../preferences"));
  EXPECT_THAT(Objects().SaveObjects(), SizeIs(1));
  EXPECT_EQ(Editor().CurrentLevelName(), "Untitled");
}

TEST_F(LevelEditorSaves, TheDrawingSurvivesAKill) {
  Step();
  Put("Counter", {5, 5});
  Play(61);
  KillAndReopen();
  Open();
  Step();
  EXPECT_THAT(Objects().SaveObjects(), SizeIs(1));
  EXPECT_THAT(Saves().SaveFiles(), IsEmpty());

  Put("Counter", {9, 5});
  Leave(1);
  KillAndReopen();
  Open();
  Step();
  EXPECT_THAT(Objects().SaveObjects(), SizeIs(2));
}

TEST_F(LevelEditorSaves, ADamagedAutosaveIsSetAside) {
  engine::Files::WriteText(File("_autosave.txt"), "{");
  Step();
  EXPECT_THAT(TakeErrors(), SizeIs(1));
  CloseAndReopen();
  EXPECT_TRUE(engine::Files::Exists(File("_autosave.txt.damaged-1")));
  EXPECT_TRUE(engine::Files::Exists(File("_autosave.txt")));
}

}  // namespace
}  // namespace LevelEditor
