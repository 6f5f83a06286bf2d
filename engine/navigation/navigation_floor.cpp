/*
 * Lays the component's boxes on the shared floor when it is enabled or given new data, and takes
 * them away when it is disabled.
 */
#include "engine/navigation/navigation_floor.h"

#include "engine/navigation/navigation.h"
#include "engine/scene/object.h"
#include "engine/types/describe.h"

namespace engine {

void NavigationFloor::SetData(FloorData value) {
  data = std::move(value);
  if (IsActiveAndEnabled()) Lay();
}

void NavigationFloor::WhenDisabled() { Navigation::SetFloor(*this, std::nullopt); }

void NavigationFloor::Lay() const {
  // Works on a copy, so the stored boxes stay relative and laying them again doesn't add the
  // position twice.
  FloorData placed = data;
  for (FloorBox& box : placed.boxes) box.center += Owner().Position();
  Navigation::SetFloor(*this, std::move(placed));
}

void NavigationFloor::Describe(TypeOf<NavigationFloor>& type) {
  type.Base<Component>().Field("data", &NavigationFloor::data);
}
static const Registered<NavigationFloor> registered;

}  // namespace engine
