// Spreads its children evenly along an arc around its middle.
#pragma once

#include "engine/ui/layout.h"

namespace engine {

// Angles are degrees clockwise from the top. On a full circle the last child doesn't land on the first.
class RadialLayout final : public Layout {
 public:
  Vec2 ContentSize(float width) const override;
  void Arrange() const override;

  static void Describe(TypeOf<RadialLayout>& type);

 private:
  float AngleOf(size_t index, size_t count) const;

  float radius = 100;
  float fromAngle = 0;
  float toAngle = 360;
};

}  // namespace engine
