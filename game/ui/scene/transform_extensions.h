// Short ways to move an object.
#pragma once

#include "engine/scene/object.h"

namespace TransformExtensions {

// One coordinate of its place in the world.
inline void SetPosX(engine::Object& object, float x) {
  object.SetPosition({x, object.Position().y, object.Position().z});
}
inline void SetPosY(engine::Object& object, float y) {
  object.SetPosition({object.Position().x, y, object.Position().z});
}
inline void SetPosZ(engine::Object& object, float z) {
  object.SetPosition({object.Position().x, object.Position().y, z});
}

}  // namespace TransformExtensions
