/*
 * Lists the children that a layout measures and places, read anew on each call. A child that is
 * inactive, has no rectangle or ignores layouts takes no room.
 */
#include "engine/ui/layout.h"

#include "engine/scene/object.h"
#include "engine/types/describe.h"

namespace engine {

std::vector<UiRect*> Layout::Items() const {
  std::vector<UiRect*> items;
  for (const Object* child : Owner().Children()) {
    UiRect* rect = child->IsActiveSelf() ? child->Get<UiRect>() : nullptr;
    if (rect && !rect->IgnoresLayout()) items.push_back(rect);
  }
  return items;
}

void Layout::Describe(TypeOf<Layout>& type) { type.Base<UiComponent>().Field("padding", &Layout::padding); }
static const Registered<Layout> registered;

}  // namespace engine
