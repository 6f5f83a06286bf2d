// Where a script or a test has to press to tap an object.
#pragma once

#include <string_view>

#include "engine/math/vector.h"

namespace engine {

class Object;

// The object whose path ends in `name` ("Buy" or "Shop/Buy"), in the loaded scenes and the persistent one. Namesakes
// that are off or let the pointer through don't count. Throws an Error when it is unknown, ambiguous or off.
Object& FindTapTarget(std::string_view name);

// The middle of a pixel at which the real hit test reaches it, as near the object's middle as can be: through the UI
// for an object on a canvas, else through the main camera onto a collider at or below it. Throws an Error that says why
// there is none.
Vec2 TapPointOf(Object& target);
inline Vec2 FindTapPoint(std::string_view name) { return TapPointOf(FindTapTarget(name)); }

}  // namespace engine
