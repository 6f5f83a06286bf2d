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
  if (!includeInactive) return component.Owner().GetAbove<T>();
  const engine::Object* parent = component.Owner().Parent();
  return parent ? parent->GetAbove<T>(engine::Include::Inactive) : nullptr;
}

}  // namespace ComponentExtensions

}  // namespace Zorv::Helper
