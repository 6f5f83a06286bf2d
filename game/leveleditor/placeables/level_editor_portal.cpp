#include "game/leveleditor/placeables/level_editor_portal.h"

#include "engine/types/describe.h"
#include "game/leveleditor/grid/level_editor_grid_manager.h"
#include "game/leveleditor/placeables/level_editor_placeable_object_manager.h"

namespace LevelEditor {

LevelEditorPlaceableData LevelEditorPortal::ObjectData() const {
  LevelEditorPlaceableData record = LevelEditorPlaceable::ObjectData();
  record.metaData.emplace_back(Tags::kTarget, targetPortal);
  return record;
}

void LevelEditorPortal::Place(LevelEditorCoordinate cell) { LevelEditorPlaceable::Place(cell); }

void LevelEditorPortal::PostLoad(const LevelEditorPlaceableData& record) {
  if (const LevelEditorMetaData* target = record.GetHasMetaData(Tags::kTarget)) Link(target->serializedValue);
}

void LevelEditorPortal::Link(const std::string& uniqueIdOfOther) {
  targetPortal = uniqueIdOfOther;
  SetCellsLinked(true);
  ShowLink();
}

LevelEditorPortal* LevelEditorPortal::Target() const {
  return dynamic_cast<LevelEditorPortal*>(LevelEditorPlaceableObjectManager::Instance().TryGetObject(targetPortal));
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

void LevelEditorPortal::ShowLink() {}

void LevelEditorPortal::Move(LevelEditorCoordinate cell) {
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
  if (target && target->Target() == nullptr) target->Delete();
}

void LevelEditorPortal::Describe(engine::TypeOf<LevelEditorPortal>& type) {
  type.Base<LevelEditorPlaceable>().Implements<ILevelEditorLinkable>();
}
static const engine::Registered<LevelEditorPortal> registered;

}  // namespace LevelEditor
