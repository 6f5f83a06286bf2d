/*
 * Finds the two keys around a time and blends their colours.
 */
#include "engine/math/gradient.h"

#include <algorithm>

namespace engine {

Color Gradient::Evaluate(float time) const {
  if (keys.empty()) return Color::White();
  // Strictly later, so at a sharp edge the last key's colour wins.
  const auto to = std::ranges::find_if(keys, [time](const GradientKey& key) { return key.time > time; });
  if (to == keys.begin()) return to->color;
  const GradientKey& from = *(to - 1);
  if (to == keys.end()) return from.color;
  return Lerp(from.color, to->color, InverseLerp(from.time, to->time, time));
}

}  // namespace engine
