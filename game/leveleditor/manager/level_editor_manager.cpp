/*
 * Indexes the catalogue's rows by object type id, answers questions about a type from that index,
 * and clears, loads or gathers the layout by handing each part to the manager that keeps it.
 * WhenCreated has to fill the index before any lookup can find a row, and the lookups share Find.
 * LoadLevel goes through ClearLevel, so listeners to both events hear the clearing first and the
 * loading once the new walls and objects stand.
 */
#include "game/leveleditor/manager/level_editor_manager.h"

#include "engine/types/describe.h"
#include "game/leveleditor/grid/level_editor_grid_manager.h"
#include "game/leveleditor/one_in_scene.h"
#include "game/leveleditor/placeables/data_asset_placeable_info.h"
#include "game/leveleditor/placeables/level_editor_placeable_object_manager.h"
#include "game/leveleditor/validation/level_editor_validation_manager.h"
#include "game/leveleditor/walls/level_editor_wall_manager.h"
#include "game/localisation/localization_manager.h"

namespace LevelEditor {

LevelEditorManager& LevelEditorManager::Instance() { return OneInScene<LevelEditorManager>(); }

void LevelEditorManager::WhenCreated() {
  // The index keeps pointers to these rows, so the catalogue must outlive this manager and must
  // not move its rows.
  for (const LevelEditorPlaceableInfoData& row : Data::DataAssetPlaceableInfo::Catalogue()) {
    // A row without a template stays out of the index, which is why TryGetDisplayInfo can use the
    // template of a row it has found without checking it.
    if (!row.editorObjectTemplate) continue;
    dataLookup.try_emplace(row.ObjectTypeId(), &row);
    if (row.editorObjectTemplate->IncludeInCreateMenu()) createOptions.emplace_back(row.ObjectTypeId());
  }
}

const LevelEditorPlaceableInfoData* LevelEditorManager::Find(std::string_view objectTypeId) const {
  const auto row = dataLookup.find(objectTypeId);
  return row == dataLookup.end() ? nullptr : row->second;
}

const LevelEditorPlaceable* LevelEditorManager::TryGetTemplate(std::string_view objectTypeId) const {
  const LevelEditorPlaceableInfoData* row = Find(objectTypeId);
  return row ? row->editorObjectTemplate.Get() : nullptr;
}

const LevelEditorCursorPreview* LevelEditorManager::TryGetCursorTemplate(std::string_view objectTypeId) const {
  const LevelEditorPlaceableInfoData* row = Find(objectTypeId);
  return row ? row->cursorTemplate.Get() : nullptr;
}

bool LevelEditorManager::TryGetDisplayInfo(std::string_view objectTypeId, std::string& displayName,
                                           std::shared_ptr<engine::Sprite>& displaySprite) const {
  const LevelEditorPlaceableInfoData* row = Find(objectTypeId);
  // Both outputs are written on a miss too, so a caller that reuses its variables doesn't keep the
  // name and sprite of the type it asked for before.
  displayName = row ? Zorv::Localization::LocalizationManager::GetText(row->displayName) : "Undefined";
  displaySprite = row ? row->displaySprite : nullptr;
  return row && row->editorObjectTemplate->IncludeInCreateMenu();
}

void LevelEditorManager::SetCurrentLevelName(std::string name) {
  currentLevelName = std::move(name);
  // The parameter has been moved from by now, so the event has to pass the field.
  onSetLevelName.Raise(currentLevelName);
}

LevelEditorLevelData LevelEditorManager::Save() const {
  LevelEditorGridManager& grid = LevelEditorGridManager::Instance();
  // The values go in by position, so they must stay in the order of the fields of
  // LevelEditorLevelData.
  return {LevelEditorPlaceableObjectManager::Instance().SaveObjects(),
          LevelEditorWallManager::Instance().SaveWalls(),
          grid.GetMinBound(),
          grid.GetMaxBound(),
          grid.GridSize(),
          LevelEditorValidationManager::Instance().ValidationState()};
}

void LevelEditorManager::LoadLevel(const LevelEditorLevelData& level) {
  // Checked before anything is cleared, so a level that is refused leaves the current layout as it
  // was.
  if (level.objectsData.size() > LevelEditorLevelData::kMostObjects)
    throw engine::Error("No level has " + std::to_string(level.objectsData.size()) + " objects.");
  // This also resets the name to kUntitled. A name set before LoadLevel is lost, so set it
  // afterwards.
  ClearLevel();
  LevelEditorWallManager::Instance().LoadWalls(level.wallsData);
  LevelEditorPlaceableObjectManager::Instance().LoadObjects(level.objectsData);
  onLevelLoad.Raise();
}

void LevelEditorManager::ClearLevel() {
  // Raised first, while the walls, the objects and the name are still there for a listener to
  // read.
  onLevelClear.Raise();
  LevelEditorWallManager::Instance().ClearAllWalls();
  LevelEditorPlaceableObjectManager::Instance().ClearObjects();
  LevelEditorGridManager::Instance().ClearGrid();
  SetCurrentLevelName(kUntitled);
}

void LevelEditorManager::Describe(engine::TypeOf<LevelEditorManager>& type) {
  type.Base<engine::Component>()
      .Field("onSetLevelName", &LevelEditorManager::onSetLevelName)
      .Operation("ClearLevel", &LevelEditorManager::ClearLevel);
}
static const engine::Registered<LevelEditorManager> registered;

}  // namespace LevelEditor
