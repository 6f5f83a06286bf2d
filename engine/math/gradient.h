// Colour gradients.
#pragma once

#include <vector>

#include "engine/math/color.h"

namespace engine {

struct GradientKey {
  float time = 0;
  Color color;

  bool operator==(const GradientKey&) const = default;
};

// Blends from key to key over 0 to 1, alpha included. Two keys at one time make a sharp edge.
struct Gradient {
  std::vector<GradientKey> keys;  // in order of time

  static Gradient Between(Color start, Color end) { return {{{0, start}, {1, end}}}; }

  // Beyond the keys, the colour of the nearest one; without keys, opaque white.
  Color Evaluate(float time) const;

  bool operator==(const Gradient&) const = default;
};

}  // namespace engine
