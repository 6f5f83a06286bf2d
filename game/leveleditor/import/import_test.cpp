/*
 * Loads small levels that are put together in code, and reads the results back from the scene's
 * objects and from the layout manager's markers. All tests start from a level of ten by ten cells
 * of size 1, so the centre of a cell lies at its coordinate less 4.5: cell {5, 5} stands at (0.5,
 * 0, 0.5). Tests that load a level call Start() first.
 */
#include <algorithm>

#include "engine/navigation/navigation_link.h"
#include "engine/scene/scenes.h"
#include "game/floor/stations/item_station.h"
#include "game/leveleditor/import/level_editor_post_import_layout_manager.h"
#include "game/leveleditor/import/level_editor_scene_import_handler.h"
#include "testing/game_fixture.h"

namespace LevelEditor {
namespace {

using engine::Vec3;
using MarkerType = LevelEditorPostImportMarkerType;
using testing::ElementsAre;

class ImportTest : public GameFixture {
 protected:
  // Ten cells wide and deep, with its corner on cell (0, 0).
  static LevelEditorLevelData Level(std::vector<LevelEditorPlaceableData> objects) {
    return {.objectsData = std::move(objects), .minBound = {0, -0.5f, 0}, .maxBound = {10, 0.5f, 10}, .gridSize = 1};
  }
  static std::vector<std::string> NamesBelow(const char* root) {
    std::vector<std::string> names;
    // The names keep the order of the children, on which ElementsAre relies. The root must exist.
    for (const engine::Object* child : engine::Scenes::Active().Find(root)->Children()) names.push_back(child->Name());
    return names;
  }
};

TEST_F(ImportTest, TheMiddleOfALevelLiesOnTheOrigin) {
  LevelEditorLevelData level = Level({});
  // Half a cell in from the corner, less half the width of the level: 0 + 0.5 - 5 = -4.5.
  EXPECT_EQ(LevelEditorSceneImportHandler::GetPositionForCoord({0, 0}, level), Vec3(-4.5f, 0, -4.5f));
  level.gridSize = 0;
  // A grid size of 0 has to give the same place as a size of 1.
  EXPECT_EQ(LevelEditorSceneImportHandler::GetPositionForCoord({0, 0}, level), Vec3(-4.5f, 0, -4.5f));
}

TEST_F(ImportTest, EachPairOfPortalsIsJoinedOnce) {
  Start();
  const auto portal = [](const char* id, const char* target) {
    return LevelEditorPlaceableData{.objectType = "Portal", .uniqueId = id, .metaData = {{"target", target}}};
  };
  // LOST names a partner that isn't there, so it is made but gets no linker. B and D come after
  // partners whose links already cover them.
  LevelEditorSceneImportHandler::Load(
      Level({portal("A", "B"), portal("B", "A"), portal("LOST", "NOWHERE"), portal("C", "D"), portal("D", "C")}));
  EXPECT_THAT(NamesBelow("Portals"),
              ElementsAre("Portal", "Portal", "Portal", "Portal", "Portal", "PortalLinker_0", "PortalLinker_1"));
  EXPECT_EQ(engine::Scenes::All<engine::NavigationLink>().size(), 2);
}

TEST_F(ImportTest, MarksWherePeopleStand) {
  Start();
  LevelEditorSceneImportHandler::Load(Level({{.objectType = "Counter", .coordinate = {5, 5}},
                                             {.objectType = "IAPStaffSpawn", .coordinate = {2, 2}},
                                             {.objectType = "Dragon", .coordinate = {3, 3}}}));
  // The counter isn't turned and looks south from z = 0.5, so customers stand at -0.5 and staff at
  // 1.5. The other two records add no marker.
  EXPECT_THAT(LevelEditorPostImportLayoutManager::Instance().Markers(),
              ElementsAre(LevelEditorPostImportMarker{MarkerType::Customer, {0.5f, 0, -0.5f}, 1},
                          LevelEditorPostImportMarker{MarkerType::Staff, {0.5f, 0, 1.5f}, 1}));
}

TEST_F(ImportTest, AStationsSpawnersStandWhereItsPlacesToWorkAtWereDrawn) {
  Start();
  const auto processor = [](const char* id, int x) {
    return LevelEditorPlaceableData{.objectType = "Processor", .coordinate = {x, 7}, .uniqueId = id};
  };
  LevelEditorSceneImportHandler::Load(Level({{.objectType = "Station",
                                              .coordinate = {5, 5},
                                              .uniqueId = "S",
                                              .metaData = {{"productId", "product01"}, {"processors", "P1,GONE,P2"}}},
                                             processor("P1", 2),
                                             processor("P2", 8)}));
  Step();
  std::vector<Vec3> places;
  // Inactive ones count too, since the clean-up after the import switches the places to work at
  // off.
  for (const auto* spawner : engine::Scenes::All<Gameplay::ItemSpawner>(engine::Include::Inactive)) {
    places.push_back(spawner->Owner().Position());
  }
  // GONE was never drawn and is passed over. The others stand at 2 - 4.5 = -2.5 and 8 - 4.5 = 3.5.
  EXPECT_THAT(places, ElementsAre(Vec3(-2.5f, 0, 2.5f), Vec3(3.5f, 0, 2.5f)));
  EXPECT_THAT(LevelEditorPostImportLayoutManager::Instance().Markers(),
              ElementsAre(LevelEditorPostImportMarker{MarkerType::Staff, {-2.5f, 0, 1.5f}, 1},
                          LevelEditorPostImportMarker{MarkerType::Staff, {3.5f, 0, 1.5f}, 1}));
}

}  // namespace
}  // namespace LevelEditor
