// Tells the designer what the layout still lacks before somebody can play it, and then how.
#include <algorithm>

#include "engine/types/describe.h"
#include "game/leveleditor/level/level_editor_save_manager.h"
#include "game/leveleditor/manager/level_editor_manager.h"
#include "game/leveleditor/placeables/level_editor_counter.h"
#include "game/leveleditor/placeables/level_editor_placeable_object_manager.h"
#include "game/leveleditor/placeables/level_editor_portal.h"
#include "game/leveleditor/placeables/level_editor_station.h"
#include "game/leveleditor/validation/level_editor_validation_manager.h"
#include "game/leveleditor/walls/level_editor_wall_manager.h"
#include "game/localisation/labels/localization_handler_text.h"
#include "loc_ids/level_editor.h"

namespace LevelEditor {

namespace {

using Loc = LocIdsLevelEditor;

LevelEditorPlaceableObjectManager& Objects() { return LevelEditorPlaceableObjectManager::Instance(); }
bool Has(std::string_view type) { return !Objects().GetAllObjectsWithObjectId(type).empty(); }

bool HasCounterFromTheStart() {
  return std::ranges::any_of(Objects().GetAllObjectsOfType<LevelEditorCounter>(), &LevelEditorCounter::DefaultBuilt);
}
template <class Kind>
bool AreComplete() {
  return std::ranges::all_of(Objects().GetAllObjectsOfType<Kind>(), &LevelEditorPlaceable::IsComplete);
}

LevelEditorLevelData Drawing() {
  return {.objectsData = Objects().SaveObjects(), .wallsData = LevelEditorWallManager::Instance().SaveWalls()};
}

// In the order in which one draws a stage.
std::string_view NextStep(bool isLayoutValid, bool isSaved) {
  if (!Has(ObjectTypes::kCounter)) return Loc::LevelEditorNextCounter;
  if (!Has(ObjectTypes::kStation)) return Loc::LevelEditorNextStation;
  if (!Has(ObjectTypes::kCustomerSpawn)) return Loc::LevelEditorNextCustomers;
  if (!Has(ObjectTypes::kStaffSpawn)) return Loc::LevelEditorNextMiner;
  if (!AreComplete<LevelEditorStation>()) return Loc::LevelEditorNextProduct;
  if (!AreComplete<LevelEditorPortal>()) return Loc::LevelEditorNextPartner;
  if (!isLayoutValid) return Loc::LevelEditorNextWay;
  if (!HasCounterFromTheStart()) return Loc::LevelEditorNextBuilt;
  return isSaved ? Loc::LevelEditorNextPlay : Loc::LevelEditorNextSave;
}

}  // namespace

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
    LevelEditorValidationManager::Instance().onValidated += {this, &LevelEditorNextStep::Show};
    Refresh();
  }
  void Refresh() { LevelEditorValidationManager::Instance().FlagForRevalidate(); }
  // The level was saved, loaded or cleared just now, and has its name from there.
  void RememberDrawing() {
    namedDrawing = Drawing();
    Refresh();
  }
  // Whoever plays a level plays its file.
  void Show(bool isLayoutValid) {
    const std::string& name = LevelEditorManager::Instance().CurrentLevelName();
    const bool isSaved = LevelEditorSaveManager::GetFileExists(name) && Drawing() == namedDrawing;
    text->AssignText(NextStep(isLayoutValid, isSaved), {name});
  }

  engine::Ref<Zorv::Localization::LocalizationHandlerText> text;
  LevelEditorLevelData namedDrawing;
};
static const engine::Registered<LevelEditorNextStep> registered;

}  // namespace LevelEditor
