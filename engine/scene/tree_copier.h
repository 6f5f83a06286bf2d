// Copies objects by their described fields. For the engine alone; the game calls Object::Copy.
#pragma once

namespace engine {

class Object;

// The parent must be off, so that no step runs on a half-made copy.
Object& CopyTree(const Object& original, Object& parent);

}  // namespace engine
