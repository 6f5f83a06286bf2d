// Questions about an object's place in the tree.
#pragma once

#include <string>

#include "engine/scene/object.h"

namespace Zorv::Helper {

namespace SceneObjectHelper {

// "root/child/leaf"; empty for none.
inline std::string GetHierarchyPath(const engine::Object* object) { return object ? object->Path() : ""; }

}  // namespace SceneObjectHelper

namespace ComponentExtensions {

// The search among active objects begins at the component's own; the one that includes inactive ones, at its parent.
template <class T>
T* GetComponentInParent(const engine::Component& component, bool includeInactive) {
  const engine::Object& own = component.Owner();
  for (const engine::Object* object = includeInactive ? own.Parent() : &own; object; object = object->Parent()) {
    T* found = object->Get<T>();
    if (found && (includeInactive || object->IsActiveInHierarchy())) return found;
  }
  return nullptr;
}

}  // namespace ComponentExtensions

}  // namespace Zorv::Helper
