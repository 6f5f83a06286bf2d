// A set of object layers.
#pragma once

#include <cstdint>

#include "engine/types/type_of.h"

namespace engine {

// In a file: a list of layers, [0, 5], or "Everything". Layers are taken modulo 32.
struct LayerMask {
  static constexpr LayerMask Everything() { return {~0U}; }
  static constexpr LayerMask Of(int layer) { return {1U << (layer & 31)}; }

  constexpr bool Contains(int layer) const { return (bits & Of(layer).bits) != 0; }
  bool operator==(const LayerMask&) const = default;

  static void Describe(TypeOf<LayerMask>& type);

  std::uint32_t bits = 0;
};

}  // namespace engine
