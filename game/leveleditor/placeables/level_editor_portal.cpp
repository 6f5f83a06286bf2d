/*
 * Joins two portals by a link on the grid and keeps it right while they are moved or deleted. Each
 * stores the other's id, and Target() accepts a partner only if that one names this portal back,
 * so linking cells, drawing the arc and deleting both together begin to work once the second side
 * is set.
 */
#include "game/leveleditor/placeables/level_editor_portal.h"

#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "game/leveleditor/grid/level_editor_grid_manager.h"
#include "game/leveleditor/input/level_editor_link_preview.h"
#include "game/leveleditor/input/level_editor_linker_input_module.h"
#include "game/leveleditor/placeables/level_editor_placeable_object_manager.h"
#include "game/leveleditor/validation/level_editor_validation_manager.h"

namespace LevelEditor {

LevelEditorPlaceableData LevelEditorPortal::ObjectData() const {
  LevelEditorPlaceableData record = LevelEditorPlaceable::ObjectData();
  record.metaData.emplace_back(Tags::kTarget, targetPortal);
  return record;
}

void LevelEditorPortal::Place(LevelEditorCoordinate cell) {
  LevelEditorPlaceable::Place(cell);
  LevelEditorInputManager& input = LevelEditorInputManager::Instance();
  // In a mode other than Create it is placed without starting to link.
  if (input.CurrentMode() != LevelEditorInputMode::Create) return;
  if (auto* linker =
          dynamic_cast<LevelEditorLinkerInputModule*>(input.SetModuleActive(LevelEditorInputMode::Linking))) {
    linker->SetLinking(*this);
  }
}

// Of a pair A and B, the call for A finds that B names nobody yet and links nothing; the call for
// B then joins both.
void LevelEditorPortal::PostLoad(const LevelEditorPlaceableData& record) {
  if (const LevelEditorMetaData* target = record.GetHasMetaData(Tags::kTarget)) Link(target->serializedValue);
}

void LevelEditorPortal::Link(const std::string& uniqueIdOfOther) {
  targetPortal = uniqueIdOfOther;
  SetCellsLinked(true);
  ShowLink();
  LevelEditorValidationManager::Instance().FlagForRevalidate();
}

// One that leads elsewhere is no partner: a file that was edited by hand may name it all the same.
LevelEditorPortal* LevelEditorPortal::Target() const {
  LevelEditorPlaceable* named = LevelEditorPlaceableObjectManager::Instance().TryGetObject(targetPortal);
  auto* target = dynamic_cast<LevelEditorPortal*>(named);
  return target && target != this && target->targetPortal == UniqueId() ? target : nullptr;
}

// Always between the cells where the two stand now.
void LevelEditorPortal::SetCellsLinked(bool areLinked) {
  const LevelEditorPortal* target = Target();
  if (!target) return;
  LevelEditorGridManager& grid = LevelEditorGridManager::Instance();
  if (areLinked) {
    grid.LinkCoordinates(Coordinate(), target->Coordinate());
  } else {
    grid.RemoveLink(Coordinate(), target->Coordinate());
  }
}

// One arc for the pair, drawn by whichever moved last.
void LevelEditorPortal::ShowLink() {
  const LevelEditorPortal* target = Target();
  if (!target) return;
  // Takes the positions as shown, so the arc follows a drag although the link on the grid stays at
  // the old cells.
  linkPreview->ShowLink(Owner().Position(), target->Owner().Position());
  target->linkPreview->HideLink();
}

void LevelEditorPortal::Move(LevelEditorCoordinate cell) {
  // Has to come before the base changes Coordinate(): on a move from (5, 5) to (6, 8), RemoveLink
  // must still be given (5, 5).
  SetCellsLinked(false);
  LevelEditorPlaceable::Move(cell);
  SetCellsLinked(true);
  ShowLink();
}

void LevelEditorPortal::Drag(LevelEditorCoordinate cell) {
  LevelEditorPlaceable::Drag(cell);
  ShowLink();
}

void LevelEditorPortal::Delete() {
  LevelEditorPortal* target = Target();
  SetCellsLinked(false);
  LevelEditorPlaceable::Delete();
  // This portal has left the registry by now, so the partner's own Target() is null and its Delete
  // doesn't come back here.
  if (target) target->Delete();
}

void LevelEditorPortal::Describe(engine::TypeOf<LevelEditorPortal>& type) {
  type.Base<LevelEditorPlaceable>().Implements<ILevelEditorLinkable>().Field("linkPreview",
                                                                             &LevelEditorPortal::linkPreview);
}
static const engine::Registered<LevelEditorPortal> registered;

}  // namespace LevelEditor
