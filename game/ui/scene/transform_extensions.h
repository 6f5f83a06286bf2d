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

// It takes the other's place, rotation and scale in the world, and keeps its parent.
inline void SyncTo(engine::Object& object, const engine::Object& other) {
  object.SetPosition(other.Position());
  object.SetRotation(other.Rotation());
  const engine::Vec3 wanted = other.Scale();
  const engine::Vec3 inherited = object.Parent() ? object.Parent()->Scale() : engine::Vec3{1, 1, 1};
  const auto share = [](float whole, float part) { return part == 0 ? 0 : whole / part; };
  object.SetLocalScale({share(wanted.x, inherited.x), share(wanted.y, inherited.y), share(wanted.z, inherited.z)});
}

}  // namespace TransformExtensions
