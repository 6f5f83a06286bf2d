#include "game/framework/objects/object_pool.h"

#include "engine/types/describe.h"

namespace Zorv::Helper {

constexpr engine::Vec3 kUnscaled{1, 1, 1};

engine::Object& ObjectPool::CopyOf(const engine::Object& original, int number, bool renameInstance) const {
  engine::Object& copy = original.Copy(poolParent.Get(), original.Position(), original.Rotation());
  // From the copy's own scale, which its first steps may have changed.
  const engine::Vec3 wanted = Scaled(copy.LocalScale(), original.Parent() ? original.Parent()->Scale() : kUnscaled);
  const engine::Vec3 above = poolParent ? poolParent->Scale() : kUnscaled;
  // A parent that is shrunk to nothing, as before it pops up, says nothing about the size to come.
  const auto undo = [](float size, float factor) { return factor == 0 ? size : size / factor; };
  copy.SetLocalScale({undo(wanted.x, above.x), undo(wanted.y, above.y), undo(wanted.z, above.z)});

  const std::string index = std::to_string(number);
  copy.SetName(renameInstance ? instanceName + " (" + index + ")" : copy.Name() + index);
  return copy;
}

void ObjectPool::Describe(engine::TypeOf<ObjectPool>& type) {
  type.Base<engine::Component>()
      .Field("instanceName", &ObjectPool::instanceName)
      .Field("poolParent", &ObjectPool::poolParent)
      .Operation("InitializePool", &ObjectPool::InitializePool)
      .Operation("Reset", &ObjectPool::Reset);
}
static const engine::Registered<ObjectPool> registered;

}  // namespace Zorv::Helper
