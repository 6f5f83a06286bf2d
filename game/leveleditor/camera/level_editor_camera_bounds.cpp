#include "game/leveleditor/camera/level_editor_camera_bounds.h"

#include <optional>

namespace LevelEditor {

using namespace engine;

// A floor is flat, but a camera's look meets it a little above or below.
static Box Thickened(Box box) {
  for (int axis = 0; axis < 3; ++axis) {
    if (box.Size()[axis] < 1e-4F) box.extents[axis] = 0.5F;
  }
  return box;
}

Vec3 NearestPointInBounds(const std::vector<Ref<MeshRenderer>>& boundsRenderers, Vec3 lookPoint) {
  std::optional<Vec3> nearest;
  for (const Ref<MeshRenderer>& renderer : boundsRenderers) {
    const Vec3 closest = Thickened(renderer->WorldBounds()).ClosestPoint(lookPoint);
    if (!nearest || Distance(closest, lookPoint) < Distance(*nearest, lookPoint)) nearest = closest;
  }
  return nearest.value_or(Vec3{});
}

}  // namespace LevelEditor
