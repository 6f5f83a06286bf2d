// Lays the floor of an imported level.
#pragma once

#include <vector>

#include "engine/navigation/floor_data.h"

namespace LevelEditor::LevelEditorNavMeshManager {

// As large as the level, round the world's origin, and closed where walls stand.
engine::FloorData GenerateNavMesh(const std::vector<engine::Vec3>& wallPositions, float cellSize,
                                  engine::Vec3 levelSize);
// Gives it to the scene's navigation manager, and makes that when there is none.
void SetupNavManager(const std::vector<engine::Vec3>& wallPositions, float cellSize, engine::Vec3 levelSize);

}  // namespace LevelEditor::LevelEditorNavMeshManager
