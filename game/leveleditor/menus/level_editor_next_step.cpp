// Tells the designer what the layout still lacks before somebody can play it, and then how.
#include <algorithm>

#include "engine/storage/folders.h"
#include "engine/types/describe.h"
#include "game/leveleditor/input/level_editor_input_manager.h"
#include "game/leveleditor/level/level_editor_save_manager.h"
#include "game/leveleditor/level/missing_parts.h"
#include "game/leveleditor/manager/level_editor_manager.h"
#include "game/leveleditor/placeables/level_editor_counter.h"
#include "game/leveleditor/placeables/level_editor_placeable_object_manager.h"
#include "game/leveleditor/placeables/level_editor_portal.h"
#include "game/leveleditor/validation/level_editor_validation_manager.h"
#include "game/leveleditor/walls/level_editor_wall_manager.h"
#include "game/localisation/labels/localization_handler_text.h"
#include "loc_ids/level_editor.h"

namespace LevelEditor {
namespace {

using Loc = LocIdsLevelEditor;

LevelEditorPlaceableObjectManager& Objects() { return LevelEditorPlaceableObjectManager::Instance(); }

bool HasCounterFromTheStart() {
  // False if there are no counters at all.
  return std::ranges::any_of(Objects().GetAllObjectsOfType<LevelEditorCounter>(), &LevelEditorCounter::DefaultBuilt);
}
bool ArePortalsPaired() {
  // True if there are no portals, so a layout that does without them isn't held up.
  return std::ranges::all_of(Objects().GetAllObjectsOfType<LevelEditorPortal>(), &LevelEditorPortal::IsComplete);
}

// Fills in the objects and walls alone. The bounds, grid size and validation state keep their
// defaults, so they make no difference when two drawings are compared.
LevelEditorLevelData Drawing() {
  return {.objectsData = Objects().SaveObjects(), .wallsData = LevelEditorWallManager::Instance().SaveWalls()};
}

std::string_view HintAt(LevelPart missing) {
  // Without a default case, a compiler that warns of unhandled enumerators points to a new
  // LevelPart that has no hint yet.
  switch (missing) {
    case LevelPart::Counter:
      return Loc::LevelEditorNextCounter;
    case LevelPart::Station:
      return Loc::LevelEditorNextStation;
    case LevelPart::CustomerSpawn:
      return Loc::LevelEditorNextCustomers;
    case LevelPart::StaffSpawn:
      return Loc::LevelEditorNextMiner;
    case LevelPart::OwnProducts:
      return Loc::LevelEditorNextProduct;
  }
  return "";
}

// In the order in which one draws a stage.
std::string_view NextStep(const LevelEditorLevelData& drawing, bool isLayoutValid, bool isSaved) {
  // Comes before all else, because a designer in the middle of linking needs to finish that,
  // whatever the layout lacks.
  if (LevelEditorInputManager::Instance().CurrentMode() == LevelEditorInputMode::Linking)
    return Loc::LevelEditorNextLink;
  const std::vector<LevelPart> missing = FindMissingParts(drawing);
  // One hint at a time, in the order that FindMissingParts gives. If a station and then a staff
  // spawn are missing, the station is asked for, and the staff spawn once the station is there.
  if (!missing.empty()) return HintAt(missing.front());
  if (!ArePortalsPaired()) return Loc::LevelEditorNextPartner;
  if (!isLayoutValid) return Loc::LevelEditorNextWay;
  if (!HasCounterFromTheStart()) return Loc::LevelEditorNextBuilt;
  return isSaved ? Loc::LevelEditorNextPlay : Loc::LevelEditorNextSave;
}

// A level lies in the data folder, so whoever plays it names the same one.
std::string FolderToPlayIn() {
  const std::filesystem::path& folder = engine::Folders::Root();
  // A folder such as /tmp/my stage becomes --data "/tmp/my stage" with a space in front, ready to
  // follow other arguments. The quotes hold a path with spaces together.
  return folder == engine::Folders::UsualRoot() ? "" : " --data \"" + folder.string() + "\"";
}

}  // namespace

// Keeps the hint up to date by way of validation: Refresh only asks for a new check, and Show
// writes the text when the result arrives. The hint therefore goes by a finished check and not by
// a guess.
class LevelEditorNextStep : public engine::Component {
 public:
  static void Describe(engine::TypeOf<LevelEditorNextStep>& type) {
    type.Base<engine::Component>()
        .Field("text", &LevelEditorNextStep::text)
        .Operation("Refresh", &LevelEditorNextStep::Refresh)
        .Operation("RememberDrawing", &LevelEditorNextStep::RememberDrawing);
  }

 private:
  void WhenStarted() override {
    // Subscribed before the first Refresh, so that its result can't be missed.
    LevelEditorValidationManager::Instance().onValidated += {this, &LevelEditorNextStep::Show};
    // The mode counts too, as NextStep has a hint of its own for linking.
    LevelEditorInputManager::Instance().onSetMode += {this, [this](LevelEditorInputMode) { Refresh(); }};
    Refresh();
  }
  void Refresh() { LevelEditorValidationManager::Instance().FlagForRevalidate(); }
  // The level was saved, loaded or cleared just now, and has its name from there.
  void RememberDrawing() {
    // Taken before the refresh, so that Show compares with the new drawing and not the previous
    // one.
    namedDrawing = Drawing();
    Refresh();
  }
  // Whoever plays a level plays its file.
  void Show(bool isLayoutValid) {
    const std::string& name = LevelEditorManager::Instance().CurrentLevelName();
    const LevelEditorLevelData drawing = Drawing();
    // It takes both a file of that name and a drawing unchanged since RememberDrawing. If a
    // counter is moved after saving, the file still exists but the drawings differ, so the level
    // counts as unsaved.
    const bool isSaved = LevelEditorSaveManager::GetFileExists(name) && drawing == namedDrawing;
    text->AssignText(NextStep(drawing, isLayoutValid, isSaved), {name, FolderToPlayIn()});
  }

  engine::Ref<Zorv::Localization::LocalizationHandlerText> text;
  // Has no objects or walls until RememberDrawing first runs, so a layout with any counts as
  // unsaved until then.
  LevelEditorLevelData namedDrawing;
};
static const engine::Registered<LevelEditorNextStep> registered;

}  // namespace LevelEditor
