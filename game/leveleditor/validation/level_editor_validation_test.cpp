/*
 * Checks validation through the editor fixture: single cells against their demands, whole layouts
 * with their spawns, counters and stations, and the preview under the cursor. Tests place objects
 * or set grid flags directly, then either ask at once or step frames to let the flagged look
 * happen.
 */
#include "engine/scene/object.h"
#include "engine/scene/scenes.h"
#include "game/leveleditor/editor_fixture_test.h"
#include "game/leveleditor/placeables/level_editor_station.h"
#include "game/leveleditor/validation/level_editor_cursor_preview.h"

namespace LevelEditor {
namespace {

using Type = LevelEditorGridValidationType;

class LevelEditorValidation : public EditorFixture {
 protected:
  // Blocks column x from firstRow to lastRow, both included. It writes to the grid itself, so the
  // wall manager knows nothing of these walls.
  static void Wall(int x, int firstRow, int lastRow) {
    for (int y = firstRow; y <= lastRow; ++y) Grid().RegisterStateFlag({x, y}, LevelEditorGridState::Blocked);
  }
  static bool Check(Cell cell, Type type) { return LevelEditorValidationManager::CheckValidation(cell, type); }
};

TEST_F(LevelEditorValidation, AsksThatAllCanGetThere) {
  EXPECT_FALSE(Check({5, 5}, Type::RequireCustomerAccess)) << "There are no customers.";
  Put("StaffSpawn", {2, 2});
  Put("IAPStaffSpawn", {20, 2});
  EXPECT_TRUE(Check({5, 3}, Type::RequireStaffAccess));
  // Column 10 now parts the spawn at x = 20 from the cell at x = 5. The spawn at x = 2 is on the
  // cell's own side, which is not enough, as every spawn needs a way.
  Wall(10, 0, 19);
  EXPECT_FALSE(Check({5, 3}, Type::RequireStaffAccess)) << "Not from the other side of the wall.";
}

TEST_F(LevelEditorValidation, TellsReservedFromSolid) {
  // This state counts against RequireEmpty but not against RequireNoSolid.
  Grid().RegisterStateFlag({4, 4}, LevelEditorGridState::Validation);
  EXPECT_FALSE(Check({4, 4}, Type::RequireEmpty));
  EXPECT_TRUE(Check({4, 4}, Type::RequireNoSolid));
  EXPECT_TRUE(Check({4, 4}, Type::None));
}

TEST_F(LevelEditorValidation, LooksOnceAFrameAndShowsWhereItIsWrong) {
  Put("StaffSpawn", {3, 12});
  Put("CustomerSpawn", {3, 2});
  LevelEditorPlaceable& counter = Put("Counter", {8, 7});
  int looks = 0;
  LevelEditorValidationManager::Instance().requestValidate += [&] { ++looks; };
  // Three objects were placed, yet the frame ends with one look.
  Step();
  EXPECT_EQ(looks, 1);
  EXPECT_TRUE(IsLayoutValid());

  const engine::Object* customerSign = counter.Owner().FindBelow("Customer")->FindBelow("Unreached");
  EXPECT_FALSE(customerSign->IsActiveSelf());
  // Row 4 cuts off the customers at row 2 from the counter at row 7. The staff at row 12 are on
  // the counter's side, so only the customers' sign may show.
  for (int x = 0; x < 30; ++x) Grid().RegisterStateFlag({x, 4}, LevelEditorGridState::Blocked);
  EXPECT_FALSE(IsLayoutValid());
  EXPECT_TRUE(customerSign->IsActiveSelf());
  EXPECT_FALSE(counter.Owner().FindBelow("Miner")->FindBelow("Unreached")->IsActiveSelf());

  counter.Delete();
  looks = 0;
  // The first frame uses up the flag, so the two after it add no look.
  Step(3);
  EXPECT_EQ(looks, 1);
  EXPECT_TRUE(IsLayoutValid()) << "What was deleted asks for nothing.";
}

TEST_F(LevelEditorValidation, ALevelIsValidWhateverWasThereBefore) {
  const LevelEditorLevelData empty = Editor().Save();
  Put("Counter", {8, 7});
  // Lets the counter's own look pass before the listener is added, so that only answers from the
  // loading are collected.
  Step();
  std::vector<bool> answers;
  LevelEditorValidationManager::Instance().onValidated += [&](bool isValid) { answers.push_back(isValid); };
  Editor().LoadLevel(empty);
  Step();
  EXPECT_THAT(answers, testing::ElementsAre(true));
}

TEST_F(LevelEditorValidation, NothingIsAskedOnceTheEditorIsLeft) {
  Put("Counter", {8, 7});
  Put("Station", {16, 12});
  engine::Scenes::Load("Passage");
  Step(2);
  EXPECT_THAT(Logged(engine::LogLevel::Error), testing::IsEmpty());
}

TEST_F(LevelEditorValidation, AStationNeedsAProductOfItsOwn) {
  Put("StaffSpawn", {3, 4});
  auto& coal = Put<LevelEditorStation>("Station", {8, 12});
  auto& copper = Put<LevelEditorStation>("Station", {20, 12});
  EXPECT_TRUE(IsLayoutValid());
  // Two stations with one product make the layout invalid, and so does a station with an empty
  // product further down.
  copper.SetProduct(coal.ProductId());
  EXPECT_FALSE(IsLayoutValid());
  copper.SetProduct("product09");
  EXPECT_TRUE(IsLayoutValid());
  coal.SetProduct("");
  EXPECT_FALSE(IsLayoutValid());
}

TEST_F(LevelEditorValidation, APreviewShowsWhatFits) {
  auto& preview = Editor().TryGetCursorTemplate("Counter")->Owner().Copy().Require<LevelEditorCursorPreview>();
  preview.Move({5, 5});
  EXPECT_TRUE(preview.Validate());
  Put("Counter", {8, 5});
  preview.Move({7, 5});
  EXPECT_FALSE(preview.Validate());
  // The turn is expected to leave the preview's own object at 0 about the y axis.
  preview.SetRotation(90);
  EXPECT_EQ(preview.Owner().Euler().y, 0);
}

}  // namespace
}  // namespace LevelEditor
