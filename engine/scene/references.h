// Finds what a reference in an asset file means. assets/README.md lists the forms. What can't be found is an error.
#pragma once

#include <string_view>

namespace engine {

class Object;
class Trackable;
struct Type;

// The class in "Icon:Image" and "Label.SetText".
const Type& ClassInScenes(std::string_view name);

// Both give none for a reference that leads out of a template, as long as `here` is in no scene.
// For a field of type Ref<T>.
Trackable* ResolveReference(Object* here, std::string_view text, const Type& referenceType);
// For the target of a call: an object, or its component of that class.
Trackable* ResolveTarget(Object* here, std::string_view text, const Type& targetClass);

}  // namespace engine
