/*
 * Turns points and handles into weighted sums. The overloads only pick which stored points go in,
 * and end in GetBezier or GetCubicBezier. BezierPoint arguments pass through TempBezier, which
 * reads the scene anew on each call, so a curve between moving anchors moves with them.
 */
#include "game/ui/flights/bezier_curve.h"

#include "engine/scene/object.h"
#include "engine/types/describe.h"

namespace Game::UI {

using engine::Vec3;

Vec3 BezierPoint::Point() const { return Owner().Position(); }

Vec3 BezierPoint::Handle() const { return handle->Position(); }

void BezierPoint::Describe(engine::TypeOf<BezierPoint>& type) {
  type.Base<engine::Component>().Field("handle", &BezierPoint::handle);
}
static const engine::Registered<BezierPoint> bezierPoint;

BezierHolder::BezierHolder(Vec3 position, float angle, float distance) : Point(position) {
  const float radians = angle * engine::kDegreesToRadians;
  // Sine goes to x and cosine to y because 0 degrees is up: an angle of 90 and a distance of 100
  // put the handle 100 to the right.
  Handle = position + distance * Vec3{std::sin(radians), std::cos(radians), 0};
}

namespace BezierCurve {

Vec3 GetBezier(float t, Vec3 p0, Vec3 p1, Vec3 p2) {
  const float rest = 1 - t;
  // The weights sum to 1: at t = 0.5 they are 0.25, 0.5 and 0.25.
  return rest * rest * p0 + 2 * rest * t * p1 + t * t * p2;
}

Vec3 GetCubicBezier(float t, Vec3 p0, Vec3 p1, Vec3 p2, Vec3 p3) {
  const float rest = 1 - t;
  return rest * rest * rest * p0 + 3 * rest * rest * t * p1 + 3 * rest * t * t * p2 + t * t * t * p3;
}

Vec3 InterpolatePos(Vec3 p0, Vec3 p1, Vec3 p2, float t) { return GetBezier(t, p0, p1, p2); }

Vec3 InterpolatePos(const TempBezier& start, Vec3 end, float t) { return GetBezier(t, start.point, start.handle, end); }

Vec3 InterpolatePos(const TempBezier& start, const TempBezier& end, float t) {
  return InterpolatePos(start, end.point, t);
}

Vec3 InterpolatePos(const BezierHolder& start, const BezierHolder& end, float t) {
  return GetBezier(t, start.Point, start.Handle, end.Point);
}

// Cubic, unlike the TempBezier overload of the same name, so anchors turned into TempBezier before
// the call give the quadratic curve instead.
Vec3 InterpolatePos(const BezierPoint& start, const BezierPoint& end, float t) {
  return InterpolateCubicPos(start, end, t);
}

Vec3 InterpolateCubicPos(const TempBezier& start, const TempBezier& end, float t) {
  return GetCubicBezier(t, start.point, start.handle, end.handle, end.point);
}

Vec3 InterpolateCubicPos(const BezierHolder& start, const BezierHolder& end, float t) {
  return GetCubicBezier(t, start.Point, start.Handle, end.Handle, end.Point);
}

}  // namespace BezierCurve

}  // namespace Game::UI
