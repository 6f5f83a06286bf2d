/*
 * Gives a box its shape in the world and describes its fields.
 */
#include "engine/colliders/box_collider.h"

#include "engine/scene/object.h"
#include "engine/types/describe.h"

namespace engine {

Shape BoxCollider::WorldShape() const {
  // Abs keeps the half sizes from turning negative when the scale mirrors the object.
  return TurnedBox{Owner().PointToWorld(center), Abs(Scaled(size, Owner().Scale())) / 2, Owner().Rotation()};
}

void BoxCollider::Describe(TypeOf<BoxCollider>& type) {
  type.Base<Collider>().Field("center", &BoxCollider::center).Field("size", &BoxCollider::size);
}
static const Registered<BoxCollider> registered;

}  // namespace engine
