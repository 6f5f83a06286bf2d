// How wide or how high a scene wants a rectangle.
#pragma once

#include "engine/types/type_of.h"

namespace engine {

// A scene writes a number, "fill" (the room that there is) or "fit" (what the content needs).
struct Extent {
  // Auto fits along the direction of a row or column that holds the rectangle, and fills everywhere else.
  enum class Rule { Auto, Fixed, Fill, Fit };

  Rule rule = Rule::Auto;
  float units = 0;

  static void Describe(TypeOf<Extent>& type);
};

}  // namespace engine
