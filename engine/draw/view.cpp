/*
 * Converts between world places and screen points with one scale, PixelsPerUnit at the point's
 * depth, which ToWorld divides by where ToScreen multiplied.
 */
#include "engine/draw/view.h"

namespace engine {

float View::PixelsPerUnit(float depth) const {
  const float atDepthOne = pixels.y / (2 * halfHeight);
  if (orthographic) return atDepthOne;
  // A screen 600 high with a halfHeight of 1 has 300 pixels per unit at depth 1 and 100 at depth
  // 3. Depths around 0 are replaced to avoid dividing by zero.
  return atDepthOne / (std::abs(depth) < kTinyLength ? kTinyLength : depth);
}

Vec3 View::Towards(Vec3 place) const { return orthographic ? Forward() : Normalized(place - position); }

Vec3 View::ToScreen(Vec3 place) const {
  const Vec3 seen = rotation.Inverse() * (place - position);
  return ToVec3(pixels / 2 + ToVec2(seen) * PixelsPerUnit(seen.z), seen.z);
}

Vec3 View::ToWorld(Vec3 screenPoint) const {
  const Vec2 aside = (ToVec2(screenPoint) - pixels / 2) / PixelsPerUnit(screenPoint.z);
  return position + rotation * ToVec3(aside, screenPoint.z);
}

Ray View::RayThrough(Vec2 pixel) const {
  return {ToWorld(ToVec3(pixel, kNearDepth)), Towards(ToWorld(ToVec3(pixel, 1)))};
}

}  // namespace engine
