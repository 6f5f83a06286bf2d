/*
 * Opens a link on the shared floor between the places of two objects, and closes it when the
 * component is disabled.
 */
#include "engine/navigation/navigation_link.h"

#include "engine/navigation/navigation.h"
#include "engine/types/describe.h"

namespace engine {

void NavigationLink::Join(Object& startObject, Object& endObject, float crossingCost) {
  start = startObject;
  end = endObject;
  cost = crossingCost;
  if (IsActiveAndEnabled()) Open();
}

void NavigationLink::WhenDisabled() { Navigation::SetLink(*this, std::nullopt); }

void NavigationLink::Open() const {
  if (!start || !end) return;
  const Vec2 from = OnGround(start->Position());
  const Vec2 to = OnGround(end->Position());
  // A negative cost stands for the distance on the ground: ends that lie 3 and 4 apart along the
  // axes cost 5. A cost of 0 is kept and makes the crossing free.
  Navigation::SetLink(*this, FloorLink{from, to, cost < 0 ? Distance(from, to) : cost});
}

void NavigationLink::Describe(TypeOf<NavigationLink>& type) {
  type.Base<Component>()
      .Field("start", &NavigationLink::start)
      .Field("end", &NavigationLink::end)
      .Field("cost", &NavigationLink::cost);
}
static const Registered<NavigationLink> registered;

}  // namespace engine
