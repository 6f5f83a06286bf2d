// Loads the framework's settings and screens, which lie in "Zorv/" under the name of their class.
#pragma once

#include <concepts>
#include <memory>
#include <string_view>
#include <typeinfo>

#include "engine/assets/asset.h"
#include "engine/base/errors.h"
#include "engine/scene/object.h"

namespace Zorv::Lifecycle::ZorvResourcesHelper {

inline constexpr std::string_view ZorvRelativeResourcesLocation = "Zorv/";
inline constexpr std::string_view ZorvAbsoluteResourcesLocation = "assets/Zorv/";

// The first answer for a class holds for the run, also when it was none.
std::shared_ptr<engine::Asset> LoadObject(const std::type_info& type);
template <std::derived_from<engine::Asset> T>
std::shared_ptr<T> LoadObject() {
  return std::dynamic_pointer_cast<T>(LoadObject(typeid(T)));
}

// For settings that the game can't do without: a missing file is an error.
template <std::derived_from<engine::Asset> T>
T& RequireObject() {
  if (const std::shared_ptr<T> asset = LoadObject<T>()) return *asset;
  throw engine::Error(std::string(ZorvRelativeResourcesLocation) + engine::SimpleName(typeid(T)) + " is missing.");
}

// The root of the template, to be copied; none when there is no such file.
engine::Object* LoadObjectTemplate(const std::type_info& type);
// For a component class: the one on that template's root, or none.
template <std::derived_from<engine::Component> T>
T* LoadObject() {
  const engine::Object* root = LoadObjectTemplate(typeid(T));
  return root ? root->Get<T>() : nullptr;
}

}  // namespace Zorv::Lifecycle::ZorvResourcesHelper
