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

// It counts while it is on, and stands where its object is at that very moment, unless it says that it never moves.
class Collider : public Component {
 public:
  static std::optional<RayHit> Raycast(const Ray& ray);             // The nearest hit.
  static std::vector<RayHit> RaycastAll(const Ray& ray);            // In no order.
  static std::vector<Collider*> InBall(Vec3 center, float radius);  // All that it touches, in no order.

  virtual Shape WorldShape() const = 0;
  // Where contacts and rays meet it.
  Shape PresentShape() const { return keptShape ? *keptShape : WorldShape(); }
  Vec3 ClosestPoint(Vec3 point) const { return engine::ClosestPoint(WorldShape(), point); }

  // Raised in a fixed step for each collider of another object that touches this one, and didn't in the step before;
  // and for each that did and no longer does. Nobody is told of one that was switched off, or that went with its
  // object. Contacts are looked for only while somebody listens.
  Event<Collider&>& Entered() { return ForListener(entered); }
  Event<Collider&>& Left() { return ForListener(left); }

  static void Describe(TypeOf<Collider>& type);

 private:
  void WhenEnabled() override;
  void WhenDisabled() override;
  void FixedStep() override;
  Event<Collider&>& ForListener(Event<Collider&>& event);
  // Those that may touch the shape.
  static std::vector<Collider*> Near(const Shape& shape);
  void TellOfLeavers(const Shape& shape);
  void TellOfNewcomers(const Shape& shape);

  // One of many that stand still says so, and is measured only when it is switched on.
  bool moves = true;
  std::optional<Shape> keptShape;

  Event<Collider&> entered;
  Event<Collider&> left;
  std::vector<Ref<Collider>> touching;
  std::size_t slot = 0;  // In the list of those that are on.
};

}  // namespace engine
