// Makes a component together with an object of its own.
#pragma once

#include <string>

#include "engine/base/errors.h"
#include "engine/scene/object.h"

namespace Zorv::Helper::InstantiateHelper {

// Without a name the object is called after the class.
template <class T>
T& InstantiateComponent(bool keepAcrossScenes, std::string name = {}) {
  engine::Object& object = engine::Object::Create(name.empty() ? engine::SimpleName(typeid(T)) : std::move(name));
  if (keepAcrossScenes) object.Persist();
  return object.Add<T>();
}

}  // namespace Zorv::Helper::InstantiateHelper
