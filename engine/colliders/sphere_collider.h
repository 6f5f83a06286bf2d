// A collider in the shape of a ball, which grows with the largest of its object's scales.
#pragma once

#include "engine/colliders/collider.h"

namespace engine {

class SphereCollider : public Collider {
 public:
  explicit SphereCollider(float radius = 0.5f, Vec3 center = {}) : center(center), radius(radius) {}

  Shape WorldShape() const override;

  static void Describe(TypeOf<SphereCollider>& type);

 private:
  Vec3 center;
  float radius;
};

}  // namespace engine
