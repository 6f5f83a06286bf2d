/*
 * Places a ball in the world from its object's pose and scale.
 */
#include "engine/colliders/sphere_collider.h"

#include "engine/scene/object.h"
#include "engine/types/describe.h"

namespace engine {

Shape SphereCollider::WorldShape() const {
  // Without the signs, since a mirrored object would otherwise yield too small or even a negative
  // radius.
  const Vec3 scale = Abs(Owner().Scale());
  return Sphere{Owner().PointToWorld(center), radius * Max(scale.x, Max(scale.y, scale.z))};
}

void SphereCollider::Describe(TypeOf<SphereCollider>& type) {
  type.Base<Collider>().Field("center", &SphereCollider::center).Field("radius", &SphereCollider::radius);
}
static const Registered<SphereCollider> registered;

}  // namespace engine
