// References that lead out of a template (">Name") stay empty in it, and are looked for when a copy enters a scene.
#pragma once

#include <memory>

#include "engine/base/ref.h"

namespace engine {

class Component;
class Json;

// A component with such references, and its fields as they were written.
struct LooseEnd {
  Ref<Component> component;
  std::shared_ptr<const Json> fields;
};

// Reads the component's fields, and remembers them if there are loose ends among them.
void ReadComponent(Component& component, const Json& fields);
// None for a component without loose ends.
std::shared_ptr<const Json> FieldsWithLooseEnds(const Component& component);

}  // namespace engine
