// How messages name an object.
#pragma once

#include "engine/scene/object.h"

namespace SceneObjectExtensions {

// "Canvas/Button/Icon"
inline std::string GetSceneObjectPath(const engine::Object& object) { return object.Path(); }

}  // namespace SceneObjectExtensions
