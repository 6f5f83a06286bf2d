// Points on quadratic and cubic Bezier curves, and the anchors that such curves hang from.
#pragma once

#include "engine/math/vector.h"
#include "engine/scene/component.h"

namespace Game::UI {

// An anchor in a scene: its object, and a second one as its handle.
class BezierPoint : public engine::Component {
 public:
  engine::Vec3 Point() const;
  engine::Vec3 Handle() const;

  static void Describe(engine::TypeOf<BezierPoint>& type);

 private:
  engine::Ref<engine::Object> handle;
};

struct TempBezier {
  TempBezier(engine::Vec3 point, engine::Vec3 handle) : point(point), handle(handle) {}
  // As it stands at this moment.
  TempBezier(const BezierPoint& anchor) : TempBezier(anchor.Point(), anchor.Handle()) {}  // NOLINT(*-explicit-*)

  engine::Vec3 point;
  engine::Vec3 handle;
};

// An anchor on the screen.
struct BezierHolder {
  BezierHolder() = default;
  // The angle is in degrees, clockwise from straight up.
  BezierHolder(engine::Vec3 position, float angle, float distance);

  engine::Vec3 Point;
  engine::Vec3 Handle;
};

// A curve runs from t = 0 to 1, and on beyond both.
namespace BezierCurve {

engine::Vec3 GetBezier(float t, engine::Vec3 p0, engine::Vec3 p1, engine::Vec3 p2);
engine::Vec3 GetCubicBezier(float t, engine::Vec3 p0, engine::Vec3 p1, engine::Vec3 p2, engine::Vec3 p3);

// Quadratic: the end's handle isn't used.
engine::Vec3 InterpolatePos(engine::Vec3 p0, engine::Vec3 p1, engine::Vec3 p2, float t);
engine::Vec3 InterpolatePos(const TempBezier& start, engine::Vec3 end, float t);
engine::Vec3 InterpolatePos(const TempBezier& start, const TempBezier& end, float t);
engine::Vec3 InterpolatePos(const BezierHolder& start, const BezierHolder& end, float t);

// Cubic: through both handles.
engine::Vec3 InterpolatePos(const BezierPoint& start, const BezierPoint& end, float t);
engine::Vec3 InterpolateCubicPos(const TempBezier& start, const TempBezier& end, float t);
engine::Vec3 InterpolateCubicPos(const BezierHolder& start, const BezierHolder& end, float t);

}  // namespace BezierCurve

}  // namespace Game::UI
