/*
 * Checks placed objects against the registry and the grid: who may hold a cell, how they turn and
 * are dragged, and what goes with what when one is deleted. The tests put objects down or load
 * them from records, change them, then ask the registry, the grid or the saved records for the
 * outcome. Where two halves must be cut off from each other, column 10 is blocked over 20 rows, so
 * that a way across proves a portal link.
 */
#include "game/leveleditor/editor_fixture_test.h"
#include "game/leveleditor/placeables/level_editor_counter.h"
#include "game/leveleditor/placeables/level_editor_portal.h"
#include "game/leveleditor/placeables/level_editor_processor.h"
#include "game/leveleditor/placeables/level_editor_station.h"
#include "game/leveleditor/placeables/level_editor_unique_identifier_manager.h"

namespace LevelEditor {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using testing::SizeIs;

using LevelEditorPlaceables = EditorFixture;

TEST_F(LevelEditorPlaceables, HoldOneCellEach) {
  LevelEditorPlaceable& spawn = Put("StaffSpawn", {4, 4});
  EXPECT_EQ(Objects().CreateObjectAtCoordinate("Counter", {4, 4}), nullptr);
  EXPECT_EQ(Objects().CreateObjectAtCoordinate("Dragon", {5, 5}), nullptr);

  // Dragging has to move the entry by cell: afterwards (4, 4) is free for a counter and (8, 8) is
  // refused.
  DragTo(spawn, {8, 8});
  EXPECT_EQ(Objects().GetObjectAtCoordinate({8, 8}), &spawn);
  EXPECT_NE(Objects().CreateObjectAtCoordinate("Counter", {4, 4}), nullptr);
  EXPECT_EQ(Objects().CreateObjectAtCoordinate("Counter", {8, 8}), nullptr);
}

// The panel of a station may take away the very place to work at that is chosen, and the designer deletes that then.
TEST_F(LevelEditorPlaceables, AreDeletedOnce) {
  LevelEditorPlaceable& first = Put("StaffSpawn", {5, 5});
  first.Delete();
  LevelEditorPlaceable& second = Put("StaffSpawn", {5, 5});
  // By now the second object holds the cell and the place in the registry that the first one left,
  // so a repeated Delete must touch neither.
  first.Delete();
  EXPECT_EQ(Objects().GetObjectAtCoordinate({5, 5}), &second);
}

// The four take places 0 to 3. Deleting columns 1 and 3 frees places 0 and 2, the new object at
// column 9 gets 2, and place 0 stays empty, which leaves 2, 9, 4.
TEST_F(LevelEditorPlaceables, TakeThePlaceInTheLevelOfTheLastThatWasRemoved) {
  for (int x = 1; x < 5; ++x) Put("StaffSpawn", {x, 1});
  Objects().GetObjectAtCoordinate({1, 1})->Delete();
  Objects().GetObjectAtCoordinate({3, 1})->Delete();
  Put("StaffSpawn", {9, 1});
  std::vector<int> columns;
  for (const LevelEditorPlaceableData& record : Objects().SaveObjects()) columns.push_back(record.coordinate.x);
  EXPECT_THAT(columns, ElementsAre(2, 9, 4));
}

TEST_F(LevelEditorPlaceables, TurnUntilTheyStandWell) {
  LevelEditorPlaceable& spawn = Put("StaffSpawn", {4, 4});
  spawn.Rotate(90);
  EXPECT_EQ(spawn.ObjectData().yRotation, 90);
  // From 90 this goes to 0 and then to 270, as -90 wraps round.
  spawn.Rotate(-90);
  spawn.Rotate(-90);
  EXPECT_NEAR(spawn.ObjectData().yRotation, 270, 1e-3);
  Grid().RegisterStateFlag({4, 4}, LevelEditorGridState::Blocked);
  spawn.Rotate(90);
  EXPECT_NEAR(spawn.ObjectData().yRotation, 270, 1e-3) << "Nowhere well, so it stays.";

  LevelEditorPlaceable& counter = Put("Counter", {9, 9});
  counter.Rotate(90);
  EXPECT_EQ(counter.ObjectData().yRotation, 0) << "Nobody could see which way it is turned.";
  // Loading is checked as well, since it goes past both Rotate and CreateObjectAtCoordinate.
  Objects().LoadObjects({{.objectType = "Counter", .coordinate = {15, 9}, .uniqueId = "TURNED", .yRotation = 90}});
  EXPECT_EQ(Objects().TryGetObject("TURNED")->ObjectData().yRotation, 0);
}

TEST_F(LevelEditorPlaceables, StandSideBySideButNotInEachOther) {
  Put("Counter", {5, 5});
  Put("Station", {16, 12});  // Miners will stand on (15, 9), (17, 9) and (19, 9).
  for (const Cell wall : {Cell{24, 5}, Cell{26, 5}}) Grid().RegisterStateFlag(wall, LevelEditorGridState::Blocked);
  LevelEditorPlaceable& other = Put("Counter", {12, 5});
  // A single drag serves all the cases: without EndDrag its own cell stays (12, 5), and IsValid
  // judges the cell it is shown on.
  other.BeginDrag();
  // Two columns from the counter at (5, 5) fits and one doesn't. It is the same beside the miner
  // at (15, 9): column 13 fits, 14 doesn't.
  const std::pair<Cell, bool> cases[] = {
      {{7, 5}, true},
      {{3, 5}, true},
      {{6, 5}, false},
      {{5, 6}, false},
      {{5, 4}, false},
      {{5, 8}, true},
      {{16, 9}, false},
      {{14, 9}, false},
      {{13, 9}, true},
      {{17, 8}, false},
      {{25, 5}, true},  // Between the ends of a
                        // fence.
      {{24, 5}, false},
      {{24, 6}, false},
  };
  for (const auto& [cell, fits] : cases) {
    other.Drag(cell);
    EXPECT_EQ(other.IsValid(), fits) << cell.x << ", " << cell.y;
  }
}

TEST_F(LevelEditorPlaceables, PortalsAreLinkedWhereverTheyStand) {
  for (int row = 0; row < 20; ++row) Grid().RegisterStateFlag({10, row}, LevelEditorGridState::Blocked);
  auto& west = Put<LevelEditorPortal>("Portal", {5, 5});
  auto& east = Put<LevelEditorPortal>("Portal", {15, 5});
  EXPECT_FALSE(IsLayoutValid()) << "They lead nowhere.";
  // One call isn't enough: until the other portal names this one back, Target() finds no partner
  // and no cells are linked.
  west.Link(east.UniqueId());
  east.Link(west.UniqueId());
  EXPECT_TRUE(IsLayoutValid());
  EXPECT_TRUE(Grid().GetTraversable({4, 5}, {16, 5}));

  DragTo(west, {6, 8});
  DragTo(east, {17, 9});
  auto& first = Put<LevelEditorPortal>("Portal", {5, 5});
  auto& second = Put<LevelEditorPortal>("Portal", {15, 5});
  // The new pair isn't linked yet, so only the link that moved along with west and east can lead
  // across.
  EXPECT_TRUE(Grid().GetTraversable({6, 8}, {17, 9}));
  first.Link(second.UniqueId());
  second.Link(first.UniqueId());

  west.Delete();
  EXPECT_EQ(Objects().GetAllObjectsOfType<LevelEditorPortal>(), (std::vector{&first, &second}));
  EXPECT_TRUE(Grid().GetTraversable({4, 5}, {16, 5})) << "The other pair stays linked.";
  second.Delete();
  EXPECT_THAT(Objects().SaveObjects(), IsEmpty());
  EXPECT_FALSE(Grid().GetTraversable({4, 5}, {16, 5}));
}

TEST_F(LevelEditorPlaceables, APortalThatNamesAnothersPartnerCutsNoLink) {
  const auto portal = [](const char* id, int x, const char* target) {
    return LevelEditorPlaceableData{
        .objectType = "Portal", .coordinate = {x, 5}, .uniqueId = id, .metaData = {{"target", target}}};
  };
  for (int row = 0; row < 20; ++row) Grid().RegisterStateFlag({10, row}, LevelEditorGridState::Blocked);
  // THIRD names WEST, which is paired with EAST, and LOOP names itself. Neither is named back by
  // another portal, so both stay incomplete.
  Objects().LoadObjects(
      {portal("THIRD", 2, "WEST"), portal("WEST", 5, "EAST"), portal("EAST", 15, "WEST"), portal("LOOP", 20, "LOOP")});
  EXPECT_TRUE(Grid().GetTraversable({4, 5}, {16, 5}));
  EXPECT_FALSE(Objects().TryGetObject("THIRD")->IsComplete());
  EXPECT_FALSE(Objects().TryGetObject("LOOP")->IsComplete());
  Objects().TryGetObject("THIRD")->Delete();
  EXPECT_TRUE(Grid().GetTraversable({4, 5}, {16, 5}));
}

TEST_F(LevelEditorPlaceables, StationsComeWithTheirPlacesToWork) {
  auto& coal = Put<LevelEditorStation>("Station", {10, 10});
  auto& copper = Put<LevelEditorStation>("Station", {20, 10});
  EXPECT_EQ(coal.ProductId(), "product01");
  EXPECT_EQ(copper.ProductId(), "product02");
  ASSERT_THAT(coal.Processors(), SizeIs(3));
  EXPECT_FALSE(coal.AddProcessor());

  const Cell before = coal.Processors().at(1)->Coordinate();
  DragTo(coal, {12, 13});
  EXPECT_EQ(coal.Processors().at(1)->Coordinate(), (before + Cell{2, 3}));

  coal.BeginDrag();
  // The places in front lie two rows below the sign's number, so row 1 would put them on row -1.
  coal.Drag({12, 1});
  EXPECT_FALSE(coal.IsValid()) << "The places to work at would lie beyond the grid.";
  coal.EndDrag({12, 13});

  coal.Processors().at(0)->Delete();
  EXPECT_THAT(coal.Processors(), SizeIs(2));
  // The first call goes from two to one; the second does nothing, as RemoveProcessor leaves the
  // last one alone.
  coal.RemoveProcessor();
  coal.RemoveProcessor();
  ASSERT_THAT(coal.Processors(), SizeIs(1));
  coal.Processors().at(0)->Delete();
  // Two stations with three places each made 8 objects; the copper sign and its three remain.
  EXPECT_THAT(Objects().SaveObjects(), SizeIs(4)) << "The last one takes its station with it.";

  copper.Delete();
  EXPECT_THAT(Objects().SaveObjects(), IsEmpty());
  EXPECT_THAT(Grid().UsedCoordinates(), IsEmpty());
}

TEST_F(LevelEditorPlaceables, AStationDoesWithoutPlacesThatItsFileOnlyNames) {
  Objects().LoadObjects({{.objectType = "Station",
                          .coordinate = {10, 10},
                          .uniqueId = "COAL",
                          .metaData = {{"productId", "product01"}, {"processors", "GONE1,HERE,GONE2"}}},
                         {.objectType = "Processor", .coordinate = {9, 8}, .uniqueId = "HERE"}});
  auto& coal = dynamic_cast<LevelEditorStation&>(*Objects().TryGetObject("COAL"));
  // The list names three, but only HERE exists, so there is room for another. Cell (9, 8) is taken
  // by HERE, so the new one has to stand elsewhere.
  EXPECT_TRUE(coal.AddProcessor());
  coal.RemoveProcessor();
  // GONE1 and GONE2 are still listed, but no object answers to them, so the station goes with its
  // last real place.
  Objects().TryGetObject("HERE")->Delete();
  EXPECT_THAT(Objects().SaveObjects(), IsEmpty());
}

TEST_F(LevelEditorPlaceables, CountersKeepTheirNumbers) {
  Put("Counter", {3, 3});
  auto& second = Put<LevelEditorCounter>("Counter", {6, 3});
  EXPECT_EQ(second.ObjectIndex(), 1);
  second.SetDefaultBuilt(true);
  const LevelEditorPlaceableData record = second.ObjectData();
  ASSERT_NE(record.GetHasMetaData("defaultBuilt"), nullptr);
  EXPECT_EQ(record.GetHasMetaData("defaultBuilt")->serializedValue, "True");
}

TEST_F(LevelEditorPlaceables, GetIdsOfTheirOwn) {
  std::set<std::string> ids;
  // The set drops doubles, so its size shows them. Six characters out of 36 give about 2.18
  // billion ids, which makes a double among 2000 random draws rarer than one run in a thousand.
  for (int draw = 0; draw < 2000; ++draw) ids.insert(LevelEditorUniqueIdentifierManager::GetNewId());
  EXPECT_THAT(ids, SizeIs(2000));
  EXPECT_THAT(ids, testing::Each(testing::MatchesRegex("[0-9A-Z]{6}")));
}

}  // namespace
}  // namespace LevelEditor
