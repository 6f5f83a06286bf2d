/*
 * Fixes both ends of a flight when StartLerp is called; a routine then places the object along the
 * curve frame by frame and raises the two completion events, onLerpComplete first. The target must
 * be set before StartLerp, which reads its position just once, so a target that moves later isn't
 * followed.
 */
#include "game/ui/flights/bezier_moves.h"

#include "engine/input/screen.h"
#include "engine/random/random.h"
#include "engine/scene/object.h"
#include "engine/time/time.h"
#include "engine/types/describe.h"

namespace Game::UI {

using engine::Random;
using engine::Screen;

void LerpBezierToTarget::StartLerp() {
  const float height = Screen::Size().y;
  startPoint = {Owner().Position(), Random::Range(minAngle, maxAngle), startDistanceMultiplier * height};
  endPoint = {target->Position(), Random::Range(minAngle, maxAngle), endDistanceMultiplier * height};
  startDistance = Distance(startPoint.Point, endPoint.Point);
  StartRoutine(Move());
}

// A distance of 500 on a screen 1000 high, at a speed of 2, takes 0.25 seconds.
float LerpBezierToTarget::LerpTime() const { return isFixedTime ? duration : startDistance / Screen::Size().y / speed; }

engine::Routine LerpBezierToTarget::Move() {
  // With a time of 0, as when object and target share a place and the time isn't fixed, the loop
  // is skipped, so nothing is divided by 0 and the events are raised straight away.
  for (float elapsed = 0; elapsed < LerpTime();) {
    Owner().SetPosition(BezierCurve::InterpolatePos(startPoint, endPoint, pathCurve.Evaluate(elapsed / LerpTime())));
    elapsed += engine::Time::Delta();
    co_await engine::NextFrame{};
  }
  onLerpComplete.Raise();
  OnCompleteEvent.Raise();
}

void LerpBezierToTarget::Describe(engine::TypeOf<LerpBezierToTarget>& type) {
  type.Base<engine::Component>()
      .Field("target", &LerpBezierToTarget::target)
      .Field("minAngle", &LerpBezierToTarget::minAngle)
      .Field("maxAngle", &LerpBezierToTarget::maxAngle)
      .Field("isFixedTime", &LerpBezierToTarget::isFixedTime)
      .Field("duration", &LerpBezierToTarget::duration)
      .Field("speed", &LerpBezierToTarget::speed)
      .Field("startDistanceMultiplier", &LerpBezierToTarget::startDistanceMultiplier)
      .Field("endDistanceMultiplier", &LerpBezierToTarget::endDistanceMultiplier)
      .Field("pathCurve", &LerpBezierToTarget::pathCurve)
      .Field("onLerpComplete", &LerpBezierToTarget::onLerpComplete)
      .Operation("SetTarget", &LerpBezierToTarget::SetTarget)
      .Operation("StartLerp", &LerpBezierToTarget::StartLerp);
}
static const engine::Registered<LerpBezierToTarget> lerpBezierToTarget;

}  // namespace Game::UI
