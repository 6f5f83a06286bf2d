#include "game/ui/parts/motion/animate_on_path.h"

#include "engine/types/describe.h"
#include "game/ui/services/bezier_curve.h"

void AnimateOnPath::RunAnim() {
  Owner().SetActive(true);
  onBegin.Raise();
}

void AnimateOnPath::Complete() {
  Owner().SetActive(false);
  onReachDestination.Raise();
}

engine::Vec3 AnimateOnPath::GetPosOnCurve(float pos) const {
  const Game::UI::TempBezier origin(originPos->Position(), originHandle->Position());
  return Game::UI::BezierCurve::InterpolatePos(origin, targetObj->Position(), pos);
}

void AnimateOnPath::EachFrame() { pathObj->SetPosition(GetPosOnCurve(lerpPos)); }

void AnimateOnPath::Describe(engine::TypeOf<AnimateOnPath>& type) {
  type.Base<engine::Component>()
      .Field("originPos", &AnimateOnPath::originPos)
      .Field("originHandle", &AnimateOnPath::originHandle)
      .Field("targetObj", &AnimateOnPath::targetObj)
      .Field("pathObj", &AnimateOnPath::pathObj)
      .Field("lerpPos", &AnimateOnPath::lerpPos)
      .Field("onBegin", &AnimateOnPath::onBegin)
      .Field("onReachDestination", &AnimateOnPath::onReachDestination)
      .Operation("RunAnim", &AnimateOnPath::RunAnim)
      .Operation("Complete", &AnimateOnPath::Complete);
}
static const engine::Registered<AnimateOnPath> animateOnPath;
