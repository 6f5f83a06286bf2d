// Copies objects by their described fields. For the engine alone; the game calls Object::Copy.
#pragma once

#include <vector>

#include "engine/scene/loose_ends.h"

namespace engine {

class Object;

// The parent must be off, so that no step runs on a half-made copy. The copy's loose ends are added to the list.
Object& CopyTree(const Object& original, Object& parent, std::vector<LooseEnd>& looseEnds);

}  // namespace engine
