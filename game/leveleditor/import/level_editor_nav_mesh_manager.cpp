/*
 * Describes the floor of a level as boxes, one to walk on and a closed one for each wall, and
 * gives the result to the navigation manager.
 */
#include "game/leveleditor/import/level_editor_nav_mesh_manager.h"

#include "game/floor/movement/navigation_manager.h"

namespace LevelEditor::LevelEditorNavMeshManager {

using engine::Vec3;

namespace {
constexpr float kFloorCellSize = 0.05f;
constexpr float kWalkerRadius = 0.1f;
}  // namespace

engine::FloorData GenerateNavMesh(const std::vector<Vec3>& wallPositions, float cellSize, Vec3 levelSize) {
  // This is the fine grid of the floor itself. The cellSize passed in only sizes the walls.
  engine::FloorData floor{.cellSize = kFloorCellSize, .clearance = kWalkerRadius};
  // People walk on its top, which is the ground for cells of any size.
  floor.boxes.push_back({.center = {0, -levelSize.y / 2, 0}, .size = levelSize});
  for (const Vec3 wall : wallPositions) {
    // Centred on the wall's position, so it reaches half a cell to each side.
    floor.boxes.push_back({.center = wall, .size = Vec3::One() * cellSize, .area = engine::kNotWalkableArea});
  }
  return floor;
}

void SetupNavManager(const std::vector<Vec3>& wallPositions, float cellSize, Vec3 levelSize) {
  Gameplay::Navigation::NavigationManager::Instance().SetNavData(GenerateNavMesh(wallPositions, cellSize, levelSize));
}

}  // namespace LevelEditor::LevelEditorNavMeshManager
