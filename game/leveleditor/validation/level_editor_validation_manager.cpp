/*
 * Answers two questions: whether one cell meets a set of demands, and whether the whole layout is
 * valid. The first reads the grid and the spawn points at once. The second is put to listeners
 * through an event, either directly or at the end of a frame in which somebody raised the flag.
 */
#include "game/leveleditor/validation/level_editor_validation_manager.h"

#include <algorithm>

#include "engine/types/describe.h"
#include "game/leveleditor/grid/level_editor_grid_manager.h"
#include "game/leveleditor/one_in_scene.h"
#include "game/leveleditor/placeables/level_editor_placeable_object_manager.h"

namespace LevelEditor {

using enum LevelEditorGridValidationType;

namespace {
// One spawn point at least, and a way from each.
bool IsReachedFromAll(LevelEditorCoordinate cell, std::initializer_list<std::string_view> spawnTypes) {
  // The way is asked from the spawn to the cell, and one spawn without a way settles the answer.
  // With no spawn of the given types the loops find nothing, and the answer is false.
  LevelEditorGridManager& grid = LevelEditorGridManager::Instance();
  bool hasSpawn = false;
  for (const std::string_view type : spawnTypes) {
    for (const auto* spawn : LevelEditorPlaceableObjectManager::Instance().GetAllObjectsWithObjectId(type)) {
      if (!grid.GetTraversable(spawn->Coordinate(), cell)) return false;
      hasSpawn = true;
    }
  }
  return hasSpawn;
}
}  // namespace

LevelEditorValidationManager& LevelEditorValidationManager::Instance() {
  return OneInScene<LevelEditorValidationManager>();
}

bool LevelEditorValidationManager::CheckValidation(LevelEditorCoordinate cell, LevelEditorGridValidationType type) {
  const LevelEditorGridManager& grid = LevelEditorGridManager::Instance();
  // Each demand is one bit, so 24 asks for RequireNoSolid (16) and RequireStaffAccess (8)
  // together, and None skips every test and gives true.
  if (Includes(type, RequireEmpty) && !grid.GetGridSlotClear(cell, true)) return false;
  if (Includes(type, RequireNoSolid) && !grid.GetGridSlotClear(cell, false)) return false;
  if (Includes(type, RequireNotReserved) && grid.IsReserved(cell)) return false;
  if (Includes(type, RequireCustomerAccess) && !IsReachedFromAll(cell, {ObjectTypes::kCustomerSpawn})) return false;
  // Both kinds of staff spawn share one list: a single spawn of either kind is enough, but all
  // that exist must reach the cell.
  return !Includes(type, RequireStaffAccess) ||
         IsReachedFromAll(cell, {ObjectTypes::kStaffSpawn, ObjectTypes::kIapStaffSpawn});
}

bool LevelEditorValidationManager::ValidationState() {
  // Cleared before the events, so that a listener that flags again while they run gets another
  // look at a later AfterUpdate.
  revalidateFlag = false;
  bool isValid = true;
  // Listeners share this one variable by reference. It starts as true, so a layout to which nobody
  // objects is valid.
  requestValidate.Raise(isValid);
  onValidated.Raise(isValid);
  return isValid;
}

void LevelEditorValidationManager::AfterUpdate() {
  if (revalidateFlag) RequestValidate();
}

void Describe(engine::TypeOf<LevelEditorGridValidationType>& type) { type.Flags(); }

void LevelEditorValidationManager::Describe(engine::TypeOf<LevelEditorValidationManager>& type) {
  type.Base<engine::Component>();
}
static const engine::Registered<LevelEditorValidationManager> registered;

}  // namespace LevelEditor
