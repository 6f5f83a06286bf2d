// Keeps an editor camera over the floors that it is there to show.
#pragma once

#include <vector>

#include "engine/draw/mesh_renderer.h"

namespace LevelEditor {

// The point that a camera may look at in place of that one: itself, if it lies on one of the floors. Without any floor
// that is the world's origin.
engine::Vec3 NearestPointInBounds(const std::vector<engine::Ref<engine::MeshRenderer>>& boundsRenderers,
                                  engine::Vec3 lookPoint);

}  // namespace LevelEditor
