#include "engine/scene/loose_ends.h"

#include <unordered_map>

#include "engine/assets/authored_reader.h"
#include "engine/base/static.h"
#include "engine/scene/object.h"

namespace engine {
namespace {

constinit Static<std::unordered_map<const Component*, LooseEnd>> looseEnds;

}  // namespace

void ReadComponent(Component& component, const Json& fields) {
  const AuthoredReader reader(&component.Owner());
  reader.Read(*component.GetType(), dynamic_cast<void*>(&component), fields);
  if (reader.HasLooseEnds()) (*looseEnds)[&component] = {&component, std::make_shared<Json>(fields)};
}

std::shared_ptr<const Json> FieldsWithLooseEnds(const Component& component) {
  const auto found = looseEnds->find(&component);
  // An entry whose reference is empty is that of an earlier component at the same address.
  return found != looseEnds->end() && found->second.component ? found->second.fields : nullptr;
}

}  // namespace engine
