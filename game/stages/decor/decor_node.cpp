/*
 * Picks what stands at a decoration spot. A node asks each of its alternatives whether it suits
 * the theme, hides them all and switches on one of those that do. The caller seeds the shared
 * generator if the choice is to be repeatable.
 */
#include "game/stages/decor/decor_node.h"

#include <algorithm>

#include "engine/random/random.h"
#include "engine/scene/object.h"
#include "engine/types/describe.h"

namespace Gameplay::Stages {

using namespace engine;

// A limited alternative with an empty list suits no theme.
bool DecorObjectInstance::Suits(std::string_view themeId) const {
  return !IsThemeLimited() || std::ranges::find(ValidThemes(), themeId) != ValidThemes().end();
}

void DecorObjectInstance::ThemeIds::Describe(TypeOf<ThemeIds>& type) { type.Field("Ids", &ThemeIds::Ids); }

void DecorObjectInstance::Describe(TypeOf<DecorObjectInstance>& type) {
  type.Base<Component>()
      .Field("themeLimited", &DecorObjectInstance::themeLimited)
      .Field("validThemes", &DecorObjectInstance::validThemes);
}
static const Registered<DecorObjectInstance> registeredInstance;

void DecorNode::Initialise(std::string_view themeId) {
  // The search below the node runs only while the list is empty; what it finds is kept for later
  // calls.
  if (allInstances.empty()) {
    for (DecorObjectInstance* below : Owner().AllBelow<DecorObjectInstance>(Include::Inactive)) {
      allInstances.emplace_back(below);
    }
  }
  std::vector<Object*> candidates;
  for (const Ref<DecorObjectInstance>& alternative : allInstances) {
    // Hidden even if it suits, so that an earlier choice doesn't stay on beside the new one.
    alternative->Owner().SetActive(false);
    if (alternative->Suits(themeId)) candidates.push_back(&alternative->Owner());
  }
  if (!candidates.empty()) candidates[Random::Index(candidates.size())]->SetActive(true);
}

void DecorNode::Describe(TypeOf<DecorNode>& type) {
  type.Base<Component>().Field("allInstances", &DecorNode::allInstances);
}
static const Registered<DecorNode> registeredNode;

}  // namespace Gameplay::Stages
