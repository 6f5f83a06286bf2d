/*
 * Keeps one wall object for each drawn cell and the grid's Blocked flag in step with it. Added
 * walls come from a pool or are copied from the template, and removed ones go back to the pool
 * hidden. Adding and removing flag the layout for another look; hiding changes only what is seen.
 */
#include "game/leveleditor/walls/level_editor_wall_manager.h"

#include <unordered_set>

#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "game/leveleditor/grid/level_editor_grid_manager.h"
#include "game/leveleditor/one_in_scene.h"
#include "game/leveleditor/validation/level_editor_validation_manager.h"

namespace LevelEditor {

using engine::Object;

LevelEditorWallManager& LevelEditorWallManager::Instance() { return OneInScene<LevelEditorWallManager>(); }

void LevelEditorWallManager::AddCoordinates(const Cells& cells) {
  LevelEditorGridManager& grid = LevelEditorGridManager::Instance();
  for (const LevelEditorCoordinate cell : cells) {
    // Also catches a cell listed twice in one call. Each wall thus registers its flag once, and
    // the single unregistering in RemoveWalls matches it.
    if (activeWalls.contains(cell)) continue;
    Object& wall = GetNewWall();
    wall.SetPosition(grid.GetPositionForCoordinate(cell));
    activeWalls[cell] = &wall;
    grid.RegisterStateFlag(cell, LevelEditorGridState::Blocked);
  }
  LevelEditorValidationManager::Instance().FlagForRevalidate();
}

void LevelEditorWallManager::RemoveWalls(const Cells& cells) {
  for (const LevelEditorCoordinate cell : cells) {
    const auto wall = activeWalls.find(cell);
    if (wall == activeWalls.end()) continue;
    // Must come before the erase, which ends the life of the entry that the iterator points to.
    AddWallToPool(*wall->second);
    activeWalls.erase(wall);
    LevelEditorGridManager::Instance().UnregisterStateFlag(cell, LevelEditorGridState::Blocked);
  }
  LevelEditorValidationManager::Instance().FlagForRevalidate();
}

LevelEditorWallManager::Cells LevelEditorWallManager::SaveWalls() const {
  Cells cells;
  for (const auto& [cell, wall] : activeWalls) cells.push_back(cell);
  return cells;
}

void LevelEditorWallManager::ClearAllWalls() {
  // The objects are kept for later walls. The map is emptied right after, so that none is both
  // pooled and active.
  for (const auto& [cell, wall] : activeWalls) AddWallToPool(*wall);
  activeWalls.clear();
}

void LevelEditorWallManager::SetWallsHidden(const Cells& cells) {
  const std::unordered_set<LevelEditorCoordinate> hidden(cells.begin(), cells.end());
  // Sets every wall one way or the other, so a wall hidden by the last call comes back if it is
  // not listed now.
  for (const auto& [cell, wall] : activeWalls) wall->SetActive(!hidden.contains(cell));
}

Object& LevelEditorWallManager::GetNewWall() {
  if (wallPool.empty()) return wallTemplate->Copy(wallHolder.Get());
  // The wall that has waited longest is taken first, and has to be shown again because pooling hid
  // it.
  Object& wall = *wallPool.front();
  wallPool.pop_front();
  wall.SetActive(true);
  return wall;
}

void LevelEditorWallManager::AddWallToPool(Object& wall) {
  wall.SetActive(false);
  wallPool.emplace_back(&wall);
}

void LevelEditorWallManager::Describe(engine::TypeOf<LevelEditorWallManager>& type) {
  type.Base<engine::Component>()
      .Field("wallTemplate", &LevelEditorWallManager::wallTemplate)
      .Field("wallHolder", &LevelEditorWallManager::wallHolder);
}
static const engine::Registered<LevelEditorWallManager> registered;

}  // namespace LevelEditor
