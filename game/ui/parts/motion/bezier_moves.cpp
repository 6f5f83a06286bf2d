/*
 * Finds a curve's anchor by id through a static event, and raises positions along the curve from
 * it to a target. A lookup raises the event with a pointer to an empty result, which a started
 * helper with the same id fills in. The lerp keeps that answer and uses it in its frames while
 * `animating` is set.
 */
#include "game/ui/parts/motion/bezier_moves.h"

#include "engine/input/screen.h"
#include "engine/random/random.h"
#include "engine/types/describe.h"

namespace Game::UI {

BezierPoint* BezierPointLookupHelper::GetBezierPoint(const std::string& id) {
  BezierPoint* found = nullptr;
  OnRequestLookupPoint().Raise(id, &found);
  return found;
}

void BezierPointLookupHelper::RequestLookup(const std::string& targetId, BezierPoint** point) const {
  // Runs on every subscribed helper, so one with another id must leave `point` as it is.
  if (targetId == id) *point = bezierPoint.Get();
}

void BezierPointLookupHelper::WhenStarted() {
  OnRequestLookupPoint() += {this, &BezierPointLookupHelper::RequestLookup};
}

void BezierPointLookupHelper::Describe(engine::TypeOf<BezierPointLookupHelper>& type) {
  type.Base<engine::Component>()
      .Field("id", &BezierPointLookupHelper::id)
      .Field("bezierPoint", &BezierPointLookupHelper::bezierPoint);
}
static const engine::Registered<BezierPointLookupHelper> bezierPointLookupHelper;

BezierPoint* AnimatableBezierPathLerp::OriginPoint() {
  // A null answer is not final: the next call raises the lookup again, so the anchor may start
  // later.
  if (!originPoint) originPoint = BezierPointLookupHelper::GetBezierPoint(pointId);
  return originPoint.Get();
}

void AnimatableBezierPathLerp::EachFrame() {
  if (!animating || !OriginPoint()) return;
  onSetPosition.Raise(BezierCurve::InterpolatePos(TempBezier(*originPoint), target->Position(), currentLerp));
}

void AnimatableBezierPathLerp::Describe(engine::TypeOf<AnimatableBezierPathLerp>& type) {
  type.Base<engine::Component>()
      .Field("pointId", &AnimatableBezierPathLerp::pointId)
      .Field("originPoint", &AnimatableBezierPathLerp::originPoint)
      .Field("target", &AnimatableBezierPathLerp::target)
      .Field("onSetPosition", &AnimatableBezierPathLerp::onSetPosition)
      .Field("currentLerp", &AnimatableBezierPathLerp::currentLerp)
      .Field("animating", &AnimatableBezierPathLerp::animating);
}
static const engine::Registered<AnimatableBezierPathLerp> animatableBezierPathLerp;

}  // namespace Game::UI
