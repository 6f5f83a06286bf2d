#include "engine/scene/component_kind.h"

#include <unordered_map>

#include "engine/scene/component.h"
#include "engine/types/registry.h"
#include "engine/types/type.h"

namespace engine {
namespace {

// Never dropped, as the types aren't: what they remember of a run are its components, which leave with their objects.
struct Known {
  std::vector<ComponentKind*> kinds;
  std::unordered_map<const std::type_info*, ComponentKind*> byId;
};
Known& KnownKinds() {
  static auto* known = new Known();
  return *known;
}

}  // namespace

ComponentKind& ComponentKind::Of(const Component& component) {
  Known& known = KnownKinds();
  ComponentKind*& kind = known.byId[&typeid(component)];
  if (!kind) {
    const Type* type = TypeRegistry::Find(typeid(component));
    const StepOrder* mark = type ? type->FindMark<StepOrder>() : nullptr;
    kind = new ComponentKind{.number = known.kinds.size(), .type = type, .stepOrder = mark ? mark->order : 0};
    known.kinds.push_back(kind);
  }
  return *kind;
}

const std::vector<ComponentKind*>& ComponentKind::All() { return KnownKinds().kinds; }

}  // namespace engine
