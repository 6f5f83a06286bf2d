// Keeps walkers off a piece of the floor.
#pragma once

#include "engine/math/vector.h"
#include "engine/scene/component.h"

namespace engine {

// A box, or with a radius a post, that blocks the ground under it while it is on. There may be thousands, so none
// watches its object: it takes its place when it is enabled, when it starts, and when it is told to.
class NavigationObstacle : public Component {
 public:
  void SetBox(Vec3 boxCenter, Vec3 boxSize);
  void TakePlace();

  static void Describe(TypeOf<NavigationObstacle>& type);

 private:
  void WhenEnabled() override { TakePlace(); }
  void WhenStarted() override { TakePlace(); }
  void WhenDisabled() override;

  Vec3 center;
  Vec3 size = Vec3::One();
  float radius = 0;
  bool turns = true;  // Off, its sides stay along the world's axes, whichever way its object looks.
};

}  // namespace engine
