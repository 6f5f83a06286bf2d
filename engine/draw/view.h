// What a camera sees at one moment: the way between places in the world and pixels.
#pragma once

#include "engine/math/geometry.h"
#include "engine/math/quaternion.h"

namespace engine {

// A screen point is pixels from the bottom left, with the depth in front of the camera as z.
struct View {
  // Nothing nearer than this is drawn.
  static constexpr float kNearDepth = 0.1F;

  Vec3 position;
  Quat rotation;
  Vec2 pixels;
  bool orthographic = true;
  // Half the height of what is seen, in world units; in perspective, at a depth of 1.
  float halfHeight = 1;

  Vec3 Forward() const { return rotation * Vec3::Forward(); }
  float DepthOf(Vec3 place) const { return Dot(place - position, Forward()); }
  float PixelsPerUnit(float depth) const;
  // The direction in which it looks at a place.
  Vec3 Towards(Vec3 place) const;

  Vec3 ToScreen(Vec3 place) const;
  Vec3 ToWorld(Vec3 screenPoint) const;
  Ray RayThrough(Vec2 pixel) const;
};

}  // namespace engine
