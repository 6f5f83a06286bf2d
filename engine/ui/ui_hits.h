// The hit test of the UI.
#pragma once

#include <vector>

#include "engine/math/vector.h"

namespace engine {

class Object;

// The objects that stop the pointer at a pixel of the screen, the topmost first.
std::vector<Object*> UiHitsAt(Vec2 pixel);
// None where the pointer reaches the world.
Object* TopUiHitAt(Vec2 pixel);

// The outermost object at or above this one whose group is not interactable, if there is one.
Object* ShutGroupAbove(Object& object);

}  // namespace engine
