/*
 * Finds the object's rectangle on first use and remembers it, so later calls skip the search.
 */
#include "engine/ui/ui_component.h"

#include "engine/scene/object.h"
#include "engine/types/describe.h"

namespace engine {

UiRect& UiComponent::GetRect() const {
  if (!ownRect) ownRect = UiRect::Of(Owner());
  return *ownRect;
}

void UiComponent::Describe(TypeOf<UiComponent>& type) { type.Base<Component>().Abstract(); }
static const Registered<UiComponent> registered;

}  // namespace engine
