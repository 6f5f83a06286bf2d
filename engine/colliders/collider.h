// Gives an object a solid that rays can hit and others can enter. Colliders have no forces.
#pragma once

#include <optional>
#include <vector>

#include "engine/base/event.h"
#include "engine/colliders/shape.h"
#include "engine/scene/component.h"

namespace engine {

class Collider;

struct RayHit {
  Collider* collider = nullptr;
  float distance = 0;
  Vec3 point;
};

// It counts while it is on, and always stands where its object is at that very moment.
class Collider : public Component {
 public:
  static std::optional<RayHit> Raycast(const Ray& ray);   // The nearest hit.
  static std::vector<RayHit> RaycastAll(const Ray& ray);  // In no order.

  virtual Shape WorldShape() const = 0;
  Vec3 ClosestPoint(Vec3 point) const { return engine::ClosestPoint(WorldShape(), point); }

  // Raised in a fixed step for each collider of another object that touches this one, and didn't in the step before.
  // Contacts are looked for only while somebody listens.
  Event<Collider&>& Entered() { return entered; }

  static void Describe(TypeOf<Collider>& type);

 private:
  void WhenEnabled() override;
  void WhenDisabled() override;
  void FixedStep() override;

  Event<Collider&> entered;
  std::vector<Ref<Collider>> touching;
  std::size_t slot = 0;  // In the list of those that are on.
};

}  // namespace engine
