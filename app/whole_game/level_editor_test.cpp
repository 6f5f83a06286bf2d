// The level editor, by mouse and keys.
#include "app/first_scene.h"
#include "app/look.h"
#include "app/player.h"
#include "engine/assets/resources.h"
#include "engine/draw/camera.h"
#include "engine/input/input_feed.h"
#include "engine/input/screen.h"
#include "engine/storage/files.h"
#include "engine/storage/folders.h"
#include "engine/ui/tap_point.h"
#include "game/leveleditor/grid/level_editor_grid_manager.h"
#include "game/leveleditor/input/level_editor_input_manager.h"
#include "game/leveleditor/level/level_editor_save_manager.h"
#include "game/leveleditor/manager/level_editor_manager.h"
#include "game/leveleditor/placeables/level_editor_placeable_object_manager.h"
#include "game/leveleditor/walls/level_editor_wall_input_module.h"
#include "game/localisation/localization_language_manager.h"
#include "testing/game_fixture.h"

namespace LevelEditor {
namespace {

using namespace engine;
using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::UnorderedElementsAre;

using Cell = LevelEditorCoordinate;
using Mode = LevelEditorInputMode;

// Works the level editor as a user would, with pointer and keys sent through InputFeed and names
// looked up on the screen. The helpers turn grid cells into pixels, so tests speak of cells, and
// each helper steps some frames so that the editor has dealt with the input. Results are read from
// what the managers would save, from the files written, or from the texts in sight. A test begins
// in a fresh editor, and the current mode decides what a click or a drag does.
class LevelEditorTest : public GameFixture {
 protected:
  void SetUp() override {
    // The size is set before the scene starts. The test at the edge of the view counts on a width
    // of 1280.
    InputFeed::Resize(1280, 800);
    app::StartIn("LevelEditor");
    Step(3);
  }

  // Goes by the camera as it is now, so a pixel must not be kept once the view has moved or
  // zoomed.
  static Vec2 PixelOf(Cell cell) {
    return ToVec2(
        Camera::Main()->WorldToScreenPoint(LevelEditorGridManager::Instance().GetPositionForCoordinate(cell)));
  }
  static void Press(Key key) {
    InputFeed::PressKey(key);
    Step(2);
  }
  static void Tap(std::string_view name) {
    InputFeed::Tap(FindTapPoint(name));
    Play(0.6);
  }
  static void Click(Cell cell) {
    // The pointer arrives a frame before the tap, so the editor already knows which cell is under
    // it.
    InputFeed::Move(PixelOf(cell));
    Step();
    InputFeed::Tap(PixelOf(cell));
    Step(3);
  }
  // Leaves the button down, so a test can press keys in the middle of a drag. Release has to
  // follow.
  static void Grab(Cell from, Cell to) {
    InputFeed::Press(PixelOf(from));
    Step(2);
    InputFeed::Move(PixelOf(to));
    Step(2);
  }
  static void Release() {
    InputFeed::Release();
    Step(2);
  }
  static void Place(std::string_view type, Cell cell) {
    // Pressed only when another mode is on. Afterwards the editor stays in Create, or in Linking
    // after a portal, so tests press Escape before they select or drag objects.
    if (CurrentMode() != Mode::Create) Press(Key::C);
    Tap("Options/" + std::string(type));
    Click(cell);
  }
  static void Type(std::string text) {
    // Clears the field first, so the text replaces the old name and isn't added to it.
    Tap("ClearName");
    Tap("TextInput");
    InputFeed::Type(std::move(text));
    Step(2);
  }

  static Mode CurrentMode() { return LevelEditorInputManager::Instance().CurrentMode(); }
  // Objects in the form in which they would be saved, and in the order in which they were placed.
  static const std::vector<LevelEditorPlaceableData> Objects() {
    return LevelEditorPlaceableObjectManager::Instance().SaveObjects();
  }
  static std::vector<Cell> Walls() { return LevelEditorWallManager::Instance().SaveWalls(); }
  static std::string FileOf(const std::string& save) {
    return Files::ReadText(LevelEditorSaveManager::SaveDirectory() + save + ".txt");
  }
};

TEST_F(LevelEditorTest, AScriptDrawsAMineAndWhatIsSavedAgainIsTheSameToTheByte) {
  // The script lies outside the assets, so its path is built from the folder above the one that
  // holds the palette.
  const auto root = std::filesystem::canonical(Resources::Locate("palette.asset")).parent_path().parent_path();
  app::Play(app::ParseScript(Files::ReadText(root / "app/scripts/draw_level.txt")));
  EXPECT_EQ(FileOf("small mine"), FileOf("small mine, again"));

  const auto level = *LevelEditorSaveManager::LoadData("small mine");
  EXPECT_TRUE(level.levelValidated);
  EXPECT_GE(level.objectsData.size(), 10U);
  EXPECT_GE(level.wallsData.size(), 20U);
}

TEST_F(LevelEditorTest, AClickPlacesWhatWasChosenAndADragLooksAround) {
  Place("StaffSpawn", {44, 50});
  Press(Key::E);
  Click({46, 50});
  Press(Key::Q);
  // One turn right gave 90. Two turns left make that -90, which is kept as 270.
  Press(Key::Q);
  Click({48, 50});
  Click({48, 50});  // It is taken.
  // In Create mode a drag moves the view; the count of three below shows that it placed nothing.
  Grab({50, 50}, {51, 50});
  Release();

  const auto placed = Objects();
  ASSERT_EQ(placed.size(), 3U);
  EXPECT_EQ(placed[0].yRotation, 0);
  EXPECT_EQ(placed[1].yRotation, 90);
  EXPECT_EQ(placed[2].yRotation, 270);
  EXPECT_EQ(placed[2].coordinate, (Cell{48, 50}));
}

TEST_F(LevelEditorTest, AnObjectIsDraggedToWhereItMayStand) {
  Place("CustomerSpawn", {44, 50});
  Place("StaffSpawn", {48, 50});
  Press(Key::Escape);

  Grab({44, 50}, {46, 48});
  Press(Key::C);  // Not now.
  EXPECT_EQ(CurrentMode(), Mode::Standard);
  Release();
  EXPECT_EQ(Objects()[0].coordinate, (Cell{46, 48}));

  // The cell is taken by the other object, so the dragged one goes back to where it was.
  Grab({46, 48}, {48, 50});
  Release();
  EXPECT_EQ(Objects()[0].coordinate, (Cell{46, 48}));

  Grab({46, 48}, {45, 45});
  // Escape ends the drag at once and restores the old cell. The release that follows must not drop
  // the object after all.
  Press(Key::Escape);
  EXPECT_EQ(Objects()[0].coordinate, (Cell{46, 48}));
  Release();
  Press(Key::Delete);  // Nothing is selected.
  EXPECT_EQ(Objects().size(), 2U);

  Click({48, 50});
  EXPECT_THAT(app::Look().texts, Contains("Miner"));
  Press(Key::Delete);
  EXPECT_EQ(Objects().size(), 1U);
}

TEST_F(LevelEditorTest, APressChoosesWhatStandsInFront) {
  Place("StaffSpawn", {50, 51});
  Place("Station", {50, 50});
  Press(Key::Escape);
  Click({50, 51});  // The station's board hides the miner's feet.
  EXPECT_THAT(app::Look().texts, Contains("Station"));
}

TEST_F(LevelEditorTest, APortalAsksForItsPartner) {
  Place("Portal", {44, 50});
  EXPECT_EQ(CurrentMode(), Mode::Linking);
  // A portal without a partner isn't kept: leaving Linking removes the first one too.
  Press(Key::Escape);
  EXPECT_EQ(CurrentMode(), Mode::Create);
  EXPECT_THAT(Objects(), IsEmpty());

  Place("Portal", {44, 50});
  Click({48, 50});
  EXPECT_EQ(CurrentMode(), Mode::Create);
  const auto portals = Objects();
  ASSERT_EQ(portals.size(), 2U);
  // Each portal keeps the other's id, so the link can be followed from both ends.
  EXPECT_EQ(portals[0].metaData[0].serializedValue, portals[1].uniqueId);
  EXPECT_EQ(portals[1].metaData[0].serializedValue, portals[0].uniqueId);
}

TEST_F(LevelEditorTest, WallsAreDrawnInFourShapes) {
  Press(Key::W);
  Click({44, 50});
  Grab({45, 50}, {47, 50});  // This drags the view.
  Release();
  EXPECT_THAT(Walls(), ElementsAre(Cell{44, 50}));

  Tap("Options/Line");
  Grab({44, 46}, {47, 47});
  Release();
  // The line has one cell for each column, and it changes row halfway: 44 and 45 lie in row 46, 46
  // and 47 in row 47.
  EXPECT_THAT(Walls(), ElementsAre(Cell{44, 50}, Cell{44, 46}, Cell{45, 46}, Cell{46, 47}, Cell{47, 47}));

  Tap("Options/Frame");
  Grab({50, 50}, {53, 52});
  Release();
  // The frame is 4 by 3 cells, 12 in all, less the 2 inside it: 10 more walls.
  EXPECT_EQ(Walls().size(), 5U + 10U);

  Tap("Options/Block");
  Grab({50, 50}, {53, 52});
  // Drops the block while it is being drawn. The mode stays, so Escape here gives up the drag and
  // not the tool.
  Press(Key::Escape);
  Release();
  EXPECT_EQ(Walls().size(), 15U);
  EXPECT_EQ(CurrentMode(), Mode::Walls);

  InputFeed::Move(PixelOf({43, 45}));
  // The right button erases in the chosen shape. The block from {43, 45} to {50, 50} covers the
  // five walls drawn first and the frame's corner at {50, 50}, so 15 - 6 = 9 are left.
  InputFeed::PressRightButton();
  Step(2);
  InputFeed::Move(PixelOf({50, 50}));
  Step(2);
  InputFeed::ReleaseRightButton();
  Step(2);
  EXPECT_EQ(Walls().size(), 9U);
}

TEST_F(LevelEditorTest, NoWallIsDrawnWhereSomebodyWillStand) {
  Place("Counter", {50, 50});
  Press(Key::Escape);
  Press(Key::W);
  Tap("Options/Block");
  Grab({49, 49}, {51, 51});
  Release();
  // Of the block's nine cells, the three with x = 50 stay free: the counter's own and those on
  // either side of it.
  EXPECT_THAT(Walls(), ElementsAre(Cell{49, 49}, Cell{49, 50}, Cell{49, 51}, Cell{51, 49}, Cell{51, 50}, Cell{51, 51}));
}

TEST_F(LevelEditorTest, TheViewFollowsWhatIsDraggedToTheEdge) {
  Place("Counter", {50, 50});
  Press(Key::Escape);
  InputFeed::Press(PixelOf({50, 50}));
  Step(2);
  // Five pixels short of the right edge. The pointer then rests there, and the view has to move on
  // by itself beneath it.
  InputFeed::Move({1275, 400});
  Play(3);
  Release();
  EXPECT_GT(Objects()[0].coordinate.x, 74);
  // The pointer is still at the edge, but nothing is held any more. Even after 30 seconds the view
  // must not have gone past its limit.
  Play(30);
  EXPECT_LE(Camera::Main()->Owner().Position().x, 36.3F);
}

TEST_F(LevelEditorTest, ALevelIsInSightOnceItIsLoaded) {
  LevelEditorLevelData level = LevelEditorManager::Instance().Save();
  // Two walls far apart, so the view has to move and zoom out to show both.
  level.wallsData = {{3, 4}, {33, 50}};
  LevelEditorManager::Instance().LoadLevel(level);
  for (const Cell corner : level.wallsData) {
    // The bounds are drawn in by 90 pixels, so the corners must be well inside the screen and not
    // just touch its edge.
    EXPECT_TRUE(Screen::Bounds().Expanded(-90).Contains(PixelOf(corner)))
        << PixelOf(corner).x << " " << PixelOf(corner).y;
  }
  // Read right after loading and again a second later: the zoom is set at once and doesn't glide
  // there.
  const float zoom = Camera::Main()->OrthographicSize();
  Play(1);
  EXPECT_EQ(Camera::Main()->OrthographicSize(), zoom);
}

TEST_F(LevelEditorTest, ASaveIsFoundByAPartOfItsNameAndAsksBeforeItIsOverwritten) {
  for (const std::string name : {"Old mine", "Mine of gold", "River"}) LevelEditorSaveManager::Instance().Save(name);
  Place("Counter", {50, 50});
  Press(Key::Escape);
  // Taken after the counter was placed but before any save, so the file is still the one without
  // it.
  const std::string before = FileOf("Old mine");

  Tap("TopBar/Save");
  // Capitals don't matter, nor where in the name the letters stand: both "Old mine" and "Mine of
  // gold" match.
  Type("MIN");
  EXPECT_THAT(app::Look().texts, Contains("Old mine"));
  EXPECT_THAT(app::Look().texts, Contains("Mine of gold"));
  // Such a name would lead out of the folder of saves, so the button is off and a text says why.
  Type("../x");
  EXPECT_THAT(app::Look().disabled, Contains("Panel/Save"));
  EXPECT_THAT(app::Look().texts, Contains("A file can't have this name."));

  Type("old m");
  Tap("ExistingSave");
  Tap("Panel/Save");
  // Cancel must leave the file untouched and the panel open, as the next tap on Save needs it.
  Tap("ConfirmOverwrite/Panel/Answers/Cancel");
  EXPECT_EQ(FileOf("Old mine"), before);
  Tap("Panel/Save");
  Tap("ConfirmOverwrite/Panel/Answers/Confirm");
  EXPECT_NE(FileOf("Old mine"), before);
  EXPECT_EQ(LevelEditorManager::Instance().CurrentLevelName(), "Old mine");
}

// Whoever plays it plays the file.
TEST_F(LevelEditorTest, WhatWasChangedIsToBeSavedBeforeItIsPlayed) {
  const auto nextStep = [](const char* words) {
    Step(2);
    EXPECT_THAT(app::Look().texts, Contains(HasSubstr(words)));
  };
  // This level comes from the game's own assets and has no save yet, so the first hint is to save
  // it.
  const std::string level = Files::ReadText(Resources::Locate("levels/mine_mouth.txt"));
  LevelEditorManager::Instance().LoadLevel(LevelEditorLevelData::FromText(level));
  nextStep("save it");
  LevelEditorSaveManager::Instance().Save("mine");
  nextStep("Play it with: ./play --level \"mine\" --data \"/");
  LevelEditorWallManager::Instance().AddCoordinates({{0, 0}});
  nextStep("save it");
  // Taking the wall away again makes the level equal to its file, and the hint to play returns
  // without another save.
  LevelEditorWallManager::Instance().RemoveWalls({{0, 0}});
  nextStep("Play it");

  Tap("TopBar/Load");
  // With its file gone, the unchanged level needs saving again.
  Tap("SaveSlot/Delete");
  Tap("ConfirmDelete/Panel/Answers/Confirm");
  Press(Key::Escape);
  Play(0.4);
  nextStep("save it");
}

TEST_F(LevelEditorTest, ASaveThatFailsSaysSoAndStaysOpen) {
  // A folder that isn't empty has the very name of the file, so writing it must fail, whoever runs
  // the test.
  std::filesystem::create_directories(LevelEditorSaveManager::SaveDirectory() + "taken.txt/by a folder");
  Tap("TopBar/Save");
  Type("taken");
  Tap("Panel/Save");
  EXPECT_THAT(app::Look().texts, Contains(HasSubstr("could not be saved")));
  // A save that failed must not give the level its name.
  EXPECT_EQ(LevelEditorManager::Instance().CurrentLevelName(), "Untitled");
  TakeErrors();
}

TEST_F(LevelEditorTest, ADamagedLevelIsToldAndLeavesTheDrawing) {
  Place("Counter", {50, 50});
  Press(Key::Escape);
  // The text breaks off in the middle of a key, so it can't be parsed.
  Files::WriteText(LevelEditorSaveManager::SaveDirectory() + "torn.txt", R"({"objectsData":[{"obj)");

  Tap("TopBar/Load");
  Tap("SaveSlot/Load");
  Tap("ConfirmLoad/Panel/Answers/Confirm");
  EXPECT_THAT(app::Look().texts, Contains(HasSubstr("damaged")));
  // The counter is still there: the drawing isn't cleared before the new level has been read.
  EXPECT_EQ(Objects().size(), 1U);
  TakeErrors();

  // A save that can't be loaded can still be deleted, and it was the only one.
  Tap("SaveSlot/Delete");
  Tap("ConfirmDelete/Panel/Answers/Confirm");
  EXPECT_THAT(app::Look().texts, Contains("There are no saved levels yet."));
}

TEST_F(LevelEditorTest, TheSheetsTellWhereTheyLieOrWhyTheyDont) {
  const auto enter = [](const std::string& stageId) {
    Tap("StageId");
    InputFeed::Type(stageId);
    Step(2);
  };
  const Files::Path folder = Folders::Root() / "LevelEditor" / "Sheets";
  // A file stands where the folder should be, so the export can't create it.
  Files::WriteText(folder, "Something else has the folder's name.");
  Tap("TopBar/Sheets");
  enter("stage11");
  Tap("ExportMenu/Panel/Export");
  EXPECT_THAT(app::Look().texts, Contains(HasSubstr("could not be saved")));
  TakeErrors();

  Files::Delete(folder);
  // The stage's id is still in the field after the failure, so the second try needs no typing.
  Tap("ExportMenu/Panel/Export");
  EXPECT_THAT(app::Look().texts, Contains(HasSubstr(folder.string())));
  EXPECT_TRUE(Files::Exists(folder / "stage11_Unlocks.csv"));
  // This id would lead out of the folder of sheets; it is refused before anything is exported.
  enter("/..");
  EXPECT_THAT(app::Look().texts, Contains("A stage can't have this id."));
  EXPECT_THAT(app::Look().disabled, Contains("Export"));
}

TEST_F(LevelEditorTest, EverythingIsReadInBothLanguages) {
  for (const std::string language : {"en-US", "de-DE"}) {
    // The language changes while the editor is open, so texts already on the screen have to follow
    // it and still fit.
    Zorv::Localization::LocalizationLanguageManager::SetCurrentLanguage(language);
    for (const Key mode : {Key::C, Key::W}) {
      Press(mode);
      Play(0.3);
      EXPECT_THAT(app::Look().misfits, IsEmpty());
      Press(Key::Escape);
    }
    for (const std::string screen : {"Clear", "Load", "Save", "Sheets"}) {
      Tap("TopBar/" + screen);
      EXPECT_THAT(app::Look().misfits, IsEmpty());
      Press(Key::Escape);
      // Lets the closed panel go before the next one is opened and looked at.
      Play(0.4);
    }
  }
}

}  // namespace
}  // namespace LevelEditor
