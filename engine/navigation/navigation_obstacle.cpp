/*
 * Turns a box or post, with its object's place, scale and direction, into a flat footprint and
 * sets it as this component's obstacle.
 */
#include "engine/navigation/navigation_obstacle.h"

#include "engine/navigation/navigation.h"
#include "engine/scene/object.h"
#include "engine/types/describe.h"

namespace engine {

void NavigationObstacle::SetBox(Vec3 boxCenter, Vec3 boxSize) {
  center = boxCenter;
  size = boxSize;
  // A positive radius would make TakePlace ignore the box.
  radius = 0;
  TakePlace();
}

void NavigationObstacle::TakePlace() {
  if (!IsActiveAndEnabled()) return;
  const Vec2 scale = OnGround(Abs(Owner().Scale()));
  Footprint footprint{.center = OnGround(Owner().PointToWorld(center))};
  if (radius > 0) {
    // A disc can't be stretched, so the larger scale counts: radius 0.5 with scales 2 and 3 gives
    // 1.5.
    footprint.margin = radius * Max(scale.x, scale.y);
  } else {
    footprint.halfSize = Scaled(OnGround(size), scale) / 2;
    // If the object's right side points straight up or down, it has no direction on the ground and
    // the footprint keeps its default axis.
    if (const Vec2 axis = Normalized(OnGround(Owner().Right())); turns && axis != Vec2{}) footprint.axis = axis;
  }
  Navigation::SetObstacle(*this, footprint);
}

void NavigationObstacle::WhenDisabled() { Navigation::SetObstacle(*this, std::nullopt); }

void NavigationObstacle::Describe(TypeOf<NavigationObstacle>& type) {
  type.Base<Component>()
      .Field("center", &NavigationObstacle::center)
      .Field("size", &NavigationObstacle::size)
      .Field("radius", &NavigationObstacle::radius)
      .Field("turns", &NavigationObstacle::turns)
      .Operation("TakePlace", &NavigationObstacle::TakePlace);
}
static const Registered<NavigationObstacle> registered;

}  // namespace engine
