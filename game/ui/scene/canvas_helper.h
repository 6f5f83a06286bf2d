// Finds the place on a canvas that lies over a place in the world.
#pragma once

#include "engine/math/vector.h"

namespace engine {
class Camera;
class Canvas;
}  // namespace engine

namespace Zorv::General::CanvasHelper {

// A position to give to an object on that canvas.
engine::Vec3 ConvertWorldToRelativeCanvasPosition(const engine::Camera& worldCamera, engine::Vec3 worldPosition,
                                                  const engine::Canvas& canvas);

}  // namespace Zorv::General::CanvasHelper
