// A collider in the shape of a box, turned and scaled with its object.
#pragma once

#include "engine/colliders/collider.h"

namespace engine {

class BoxCollider : public Collider {
 public:
  explicit BoxCollider(Vec3 size = Vec3::One(), Vec3 center = {}) : center(center), size(size) {}

  void SetBox(Vec3 boxCenter, Vec3 boxSize) { center = boxCenter, size = boxSize; }

  Shape WorldShape() const override;

  static void Describe(TypeOf<BoxCollider>& type);

 private:
  Vec3 center;
  Vec3 size;
};

}  // namespace engine
