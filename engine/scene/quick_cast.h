// A dynamic_cast for those who ask thousands of components a frame: it remembers what each class has turned out to be.
#pragma once

#include <cstddef>
#include <typeinfo>
#include <unordered_map>

#include "engine/base/static.h"
#include "engine/scene/component.h"

namespace engine {

template <class T>
const T* QuickCast(const Component& component) {
  constexpr std::ptrdiff_t kIsNone = -1;
  // How far into an object of that class its T lies.
  static constinit Static<std::unordered_map<const std::type_info*, std::ptrdiff_t>> offsets;
  const auto* start = reinterpret_cast<const std::byte*>(&component);
  const auto [known, isNew] = offsets->try_emplace(&typeid(component), kIsNone);
  if (isNew) {
    const T* found = dynamic_cast<const T*>(&component);
    if (found) known->second = reinterpret_cast<const std::byte*>(found) - start;
  }
  return known->second == kIsNone ? nullptr : reinterpret_cast<const T*>(start + known->second);
}

}  // namespace engine
