/*
 * Samples a curve at even steps of t and keeps the pieces in a queue that TraversePath uses up, so
 * a path can be walked only once. Each piece measures its own length, which evens out the pace
 * although even steps of t give uneven pieces.
 */
#include "game/ui/flights/bezier_path.h"

namespace Game::UI {

using engine::Vec3;

constexpr float kSegmentsPerUnit = 4;

bool PathSegement::Traverse(float distance, Vec3& position, float& remainder) {
  if (currentDist + distance > length) {
    position = end;
    remainder = currentDist + distance - length;
    return true;
  }
  currentDist += distance;
  position = Lerp(start, end, engine::InverseLerp(0, length, currentDist));
  remainder = 0;
  return false;
}

BezierPath::BezierPath(const TempBezier& start, const TempBezier& end) : startPos(start.point) {
  Cut(end.point, [&](float t) { return BezierCurve::InterpolateCubicPos(start, end, t); });
}

BezierPath::BezierPath(const TempBezier& start, Vec3 end) : startPos(start.point) {
  Cut(end, [&](float t) { return BezierCurve::InterpolatePos(start, end, t); });
}

void BezierPath::Cut(Vec3 endPos, const std::function<Vec3(float)>& pointAt) {
  const float distance = Distance(startPos, endPos);
  // 2.6 units between the ends give 10.4, rounded up to 11 pieces.
  const int count = std::isfinite(distance) ? engine::CeilToInt(distance * kSegmentsPerUnit) : 0;
  const auto cornerAt = [&](int k) { return pointAt(static_cast<float>(k) / static_cast<float>(count)); };
  for (int k = 0; k < count; ++k) pathSegements.emplace(cornerAt(k), cornerAt(k + 1));
  if (count > 0) TakeNextSegment();
}

void BezierPath::TakeNextSegment() {
  currentSegment = pathSegements.front();
  pathSegements.pop();
}

bool BezierPath::TraversePath(float distance, Vec3& position) {
  position = {};
  if (!currentSegment) return true;
  // The distance goes in by value and comes back as the remainder: a step of 0.1 with 0.05 left on
  // this piece goes 0.05 into the next.
  while (currentSegment->Traverse(distance, position, distance)) {
    if (pathSegements.empty()) return true;
    TakeNextSegment();
  }
  return false;
}

}  // namespace Game::UI
