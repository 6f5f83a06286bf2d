/*
 * Checks that levels survive saving, loading, damage and a sudden end of the program. The tests
 * draw through the editor or write raw files into the save folder, go through the save manager,
 * and then compare file texts, object lists and logged errors. EditorFixture supplies the editor,
 * the clock and the reopening. Where a load should fail, a counter put down beforehand shows that
 * the drawing was left alone.
 */
#include "engine/loop/loop.h"
#include "engine/random/random.h"
#include "engine/storage/files.h"
#include "game/leveleditor/editor_fixture_test.h"
#include "game/leveleditor/level/level_editor_save_manager.h"
#include "game/leveleditor/placeables/level_editor_counter.h"
#include "game/leveleditor/placeables/level_editor_portal.h"
#include "game/leveleditor/placeables/level_editor_station.h"
#include "game/leveleditor/walls/level_editor_wall_manager.h"

namespace LevelEditor {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using testing::SizeIs;

class LevelEditorSaves : public EditorFixture {
 protected:
  static LevelEditorSaveManager& Saves() { return LevelEditorSaveManager::Instance(); }
  // Plain joining works because SaveDirectory ends in a separator.
  static engine::Files::Path File(const std::string& name) { return LevelEditorSaveManager::SaveDirectory() + name; }
  static std::string Text(const std::string& name) { return engine::Files::ReadText(File(name)); }
};

TEST_F(LevelEditorSaves, ALevelComesBackAsItWas) {
  Put<LevelEditorCounter>("Counter", {5, 5}).SetDefaultBuilt(true);
  Put<LevelEditorStation>("Station", {12, 12}).SetProduct("product05");
  auto& west = Put<LevelEditorPortal>("Portal", {20, 5});
  auto& east = Put<LevelEditorPortal>("Portal", {25, 15});
  // A link goes one way, so both portals are linked by hand, as the linker input module does it.
  west.Link(east.UniqueId());
  east.Link(west.UniqueId());
  Put("CustomerSpawn", {2, 2}).SetRotation(90);
  ASSERT_TRUE(Saves().Save("first"));
  EXPECT_EQ(Editor().CurrentLevelName(), "first");

  // The drawing is emptied first, so what the second file holds can only have come from the first.
  Editor().ClearLevel();
  EXPECT_EQ(Editor().CurrentLevelName(), "Untitled");
  EXPECT_THAT(Objects().SaveObjects(), IsEmpty());
  ASSERT_TRUE(Saves().Load("first"));
  ASSERT_TRUE(Saves().Save("second"));
  // Equal texts cover everything that is saved at once: ids, links, rotation, product and the
  // order of the objects.
  EXPECT_EQ(Text("second.txt"), Text("first.txt"));
  EXPECT_THAT(Saves().SaveFiles(), ElementsAre("first.txt", "second.txt"));
  Saves().DeleteSave("first");
  EXPECT_THAT(Saves().SaveFiles(), ElementsAre("second.txt"));
}

// Whatever a designer does, the drawing is what its file says: nothing is left on the grid that the file doesn't know.
TEST_F(LevelEditorSaves, ADrawingIsWhatItsFileSays) {
  // The fixed seed gives the same numbers on every run, so a failure can be repeated.
  engine::RandomGenerator random(3);
  const auto anyCell = [&] { return Cell{random.Next(30), random.Next(20)}; };
  const auto anyObject = [&]() -> LevelEditorPlaceable* {
    const auto objects = Objects().GetAllObjectsOfType<LevelEditorPlaceable>();
    // Null when the drawing is empty, which each move below has to allow for.
    return objects.empty() ? nullptr : objects.at(random.Next(static_cast<int>(objects.size())));
  };
  const std::function<void()> moves[] = {
      [&] { Objects().CreateObjectAtCoordinate(Editor().CreateOptions().at(random.Next(6)), anyCell(), 90); },
      [&] { LevelEditorWallManager::Instance().AddCoordinates({anyCell(), anyCell()}); },
      [&] { LevelEditorWallManager::Instance().RemoveWalls({anyCell(), anyCell()}); },
      [&] {
        LevelEditorPlaceable* object = anyObject();
        if (!object) return;
        const Cell start = object->Coordinate();
        const Cell target = anyCell();
        object->BeginDrag();
        object->Drag(target);
        // A drop on a cell that isn't valid goes back to the start, the same rule that the
        // standard input module follows.
        object->EndDrag(object->IsValid() ? target : start);
      },
      [&] {
        if (LevelEditorPlaceable* object = anyObject()) object->Rotate(90);
      },
      [&] {
        LevelEditorPlaceable* object = anyObject();
        // One move in seven tries to create and at most one in fourteen deletes, so the drawing
        // tends to fill up.
        if (object && random.Chance(0.5)) object->Delete();
      },
      [&] {
        auto* first = dynamic_cast<LevelEditorPortal*>(anyObject());
        auto* second = dynamic_cast<LevelEditorPortal*>(anyObject());
        // Both picks can be the same portal, no portal at all, or one that has its partner
        // already; such a move does nothing.
        if (!first || !second || first == second || first->IsComplete() || second->IsComplete()) return;
        first->Link(second->UniqueId());
        second->Link(first->UniqueId());
      },
  };
  const auto usedCells = [&] {
    std::vector<Cell> cells = Grid().UsedCoordinates();
    // Loading may take up the cells in another order than drawing did, and only the set of them
    // matters.
    std::ranges::sort(cells);
    return cells;
  };
  for (int level = 0; level < 20; ++level) {
    // Nothing is cleared between rounds: each one goes on from the level just loaded, so 20 rounds
    // of 100 moves build on each other.
    for (int move = 0; move < 100; ++move) moves[random.Next(std::size(moves))]();
    const LevelEditorLevelData drawn = Editor().Save();
    const std::vector<Cell> cells = usedCells();
    Editor().LoadLevel(drawn);
    EXPECT_EQ(Editor().Save().ToText(), drawn.ToText());
    // The text alone wouldn't show a cell that stayed taken after its object had gone, so the grid
    // is compared as well.
    EXPECT_EQ(usedCells(), cells);
    Step();
  }
  Editor().ClearLevel();
  EXPECT_THAT(usedCells(), IsEmpty());
}

TEST_F(LevelEditorSaves, WritesTheFileThatItsReadersKnow) {
  Put("StaffSpawn", {3, 4});
  ASSERT_TRUE(Saves().Save("plain"));
  // The id is random and the bounds are left open, but keys, their order and the grid size are
  // fixed. A rotation of zero may be written as 0 or 0.0.
  EXPECT_THAT(
      Text("plain.txt"),
      testing::MatchesRegex(R"(\{"objectsData":\[\{"objectType":"StaffSpawn","coordinate":\{"x":3,"y":4\},)"
                            R"("uniqueId":"[0-9A-Z]{6}","yRotation":0(\.0)?,"metaData":\[\]\}\],"wallsData":\[\],)"
                            R"("minBound":\{"x":.*,"y":.*,"z":.*\},"maxBound":\{.*\},"gridSize":0.725,)"
                            R"("levelValidated":true\})"));
}

TEST_F(LevelEditorSaves, KeepsWhatItDoesntKnow) {
  // Dragon is none of the known object types, and the file also lacks a rotation, walls and
  // bounds.
  engine::Files::WriteText(File("old.txt"), R"({"objectsData":[{"objectType":"Dragon","coordinate":{"x":7,"y":7},
    "uniqueId":"DRAGON","metaData":[{"tag":"breath","serializedValue":"hot"}]}],"gridSize":1})");
  ASSERT_TRUE(Saves().Load("old"));
  const std::vector<LevelEditorPlaceableData> objects = Editor().Save().objectsData;
  ASSERT_THAT(objects, SizeIs(1));
  // The tag has to come through a load and a save although nothing in the editor reads it.
  EXPECT_EQ(objects.front().GetHasMetaData("breath")->serializedValue, "hot");
}

TEST_F(LevelEditorSaves, AMissingListIsEmpty) {
  for (const char* text : {"{}", R"({"objectsData":null,"wallsData":null})", R"({"objectsData":[]})"}) {
    // Put down anew in each round, so that an empty result proves that the load replaced the
    // drawing.
    Put("Counter", {5, 5});
    engine::Files::WriteText(File("bare.txt"), text);
    EXPECT_TRUE(Saves().Load("bare")) << text;
    EXPECT_THAT(Objects().SaveObjects(), IsEmpty());
  }
}

TEST_F(LevelEditorSaves, KeepsTwoObjectsWithOneId) {
  engine::Files::WriteText(File("twins.txt"), R"({"objectsData":[
    {"objectType":"StaffSpawn","coordinate":{"x":3,"y":3},"uniqueId":"TWIN01"},
    {"objectType":"StaffSpawn","coordinate":{"x":5,"y":3},"uniqueId":"TWIN01"}]})");
  ASSERT_TRUE(Saves().Load("twins"));
  const std::vector<LevelEditorPlaceableData> objects = Editor().Save().objectsData;
  ASSERT_THAT(objects, SizeIs(2));
  // Neither twin is dropped, and at least one gets a new id. Which one is left open.
  EXPECT_NE(objects.at(0).uniqueId, objects.at(1).uniqueId);
}

TEST_F(LevelEditorSaves, ADamagedFileOrANameThatLeadsAwayChangesNothing) {
  Put("Counter", {5, 5});
  // In turn: no text, a null level, a list in place of a level, a text cut off midway, and a
  // number where a list belongs. A null list, by contrast, counts as empty.
  for (const char* text : {"", "null", "[]", R"({"objectsData":[{"objectTy)", R"({"objectsData":5})"}) {
    engine::Files::WriteText(File("torn.txt"), text);
    EXPECT_FALSE(Saves().Load("torn")) << text;
    // Each failed load logs exactly one error, and taking it leaves none for the next round to
    // count.
    EXPECT_THAT(TakeErrors(), SizeIs(1)) << text;
  }
  EXPECT_FALSE(Saves().Save("../../escaped"));
  EXPECT_THAT(TakeErrors(), SizeIs(1));
  // A missing file makes Load return early and throws nothing, unlike the bad name in Save above.
  EXPECT_FALSE(Saves().Load("absent"));
  EXPECT_FALSE(Saves().GetFileExists("../../preferences"));
  EXPECT_THAT(Objects().SaveObjects(), SizeIs(1));
  EXPECT_EQ(Editor().CurrentLevelName(), "Untitled");
}

TEST_F(LevelEditorSaves, AFileThatHoldsMoreThanALevelCanIsRefused) {
  Put("Counter", {5, 5});
  LevelEditorLevelData level = Editor().Save();
  // One more than the limit, 1001 copies of the same counter, is the smallest level that is too
  // large.
  level.objectsData.resize(LevelEditorLevelData::kMostObjects + 1, level.objectsData.front());
  engine::Files::WriteText(File("huge.txt"), level.ToText());
  EXPECT_FALSE(Saves().Load("huge"));
  EXPECT_TRUE(Saves().WasTooLarge());
  EXPECT_THAT(TakeErrors(), SizeIs(1));
  // The one counter from before still stands, so the level was refused before anything was
  // cleared.
  EXPECT_THAT(Objects().SaveObjects(), SizeIs(1));
}

TEST_F(LevelEditorSaves, FilesThatNoLevelIsNamedLikeArentListed) {
  // Each of these has the right ending, so only the check of the name can keep the last four out
  // of the list.
  for (const char* name : {"mine.txt", ".hidden.txt", ".txt", "a:b.txt", " .txt"}) {
    engine::Files::WriteText(File(name), "{}");
  }
  EXPECT_THAT(Saves().SaveFiles(), ElementsAre("mine.txt"));
}

TEST_F(LevelEditorSaves, TheDrawingSurvivesAKill) {
  // The save manager has to start before anything is drawn, since it restores the autosave then
  // and allows new ones only afterwards.
  Step();
  Put("Counter", {5, 5});
  // Just over the 60 seconds between autosaves, so one is written with the counter in it.
  Play(61);
  KillAndReopen();
  Open();
  Step();
  EXPECT_THAT(Objects().SaveObjects(), SizeIs(1));
  // The autosave lies in the same folder but isn't offered as a level.
  EXPECT_THAT(Saves().SaveFiles(), IsEmpty());

  Put("Counter", {9, 5});
  // Far too short for the timer, so the second counter can come back only through the autosave
  // made when focus is lost.
  Leave(1);
  KillAndReopen();
  Open();
  Step();
  EXPECT_THAT(Objects().SaveObjects(), SizeIs(2));
}

TEST_F(LevelEditorSaves, ADamagedAutosaveIsSetAside) {
  engine::Files::WriteText(File("_autosave.txt"), "{");
  // The first step runs the restore, which fails on the lone brace, logs it and moves the file
  // aside.
  Step();
  EXPECT_THAT(TakeErrors(), SizeIs(1));
  CloseAndReopen();
  EXPECT_TRUE(engine::Files::Exists(File("_autosave.txt.damaged-1")));
  // Closing writes a new autosave under the usual name, and the damaged text is still there beside
  // it.
  EXPECT_TRUE(engine::Files::Exists(File("_autosave.txt")));
}

}  // namespace
}  // namespace LevelEditor
