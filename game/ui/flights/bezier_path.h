// A curve cut into straight pieces, so that it can be walked at an even pace.
#pragma once

#include <functional>
#include <optional>
#include <queue>

#include "game/ui/flights/bezier_curve.h"

namespace Game::UI {

struct PathSegement {
  PathSegement(engine::Vec3 start, engine::Vec3 end) : start(start), end(end), length(Distance(start, end)) {}

  // True when the step leads past its end, with what is left of the step.
  bool Traverse(float distance, engine::Vec3& position, float& remainder);

  engine::Vec3 start;
  engine::Vec3 end;
  float length;
  float currentDist = 0;
};

class BezierPath {
 public:
  // Cubic.
  BezierPath(const TempBezier& start, const TempBezier& end);
  // Quadratic.
  BezierPath(const TempBezier& start, engine::Vec3 end);
  BezierPath(engine::Vec3 startPoint, engine::Vec3 startHandle, engine::Vec3 endPoint)
      : BezierPath(TempBezier(startPoint, startHandle), endPoint) {}

  engine::Vec3 StartPos() const { return startPos; }
  // True at its end. A path that ends where it starts is over at once, and gives the origin.
  bool TraversePath(float distance, engine::Vec3& position);

 private:
  void Cut(engine::Vec3 endPos, const std::function<engine::Vec3(float)>& pointAt);
  void TakeNextSegment();

  engine::Vec3 startPos;
  std::queue<PathSegement> pathSegements;
  std::optional<PathSegement> currentSegment;
};

}  // namespace Game::UI
