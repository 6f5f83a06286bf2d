/*
 * Splits a path of timed positions into one curve per axis, and plays it by moving a timer and
 * raising events with the result. The keyframes are the source and the axis curves are derived
 * from them, so MakeCurves must run whenever the keyframes are replaced. All three curves get the
 * same key times, which is why the first alone can give the start and end.
 */
#include "game/ui/parts/motion/animation_curve_vector3.h"

#include <algorithm>

#include "engine/time/time.h"
#include "engine/types/describe.h"

namespace Game::UI {

using engine::Vec3;

void KeyframeVector3::Describe(engine::TypeOf<KeyframeVector3>& type) {
  type.Field("time", &KeyframeVector3::time).Field("position", &KeyframeVector3::position);
}

void AnimationCurveVector3::Initialize(std::vector<KeyframeVector3> newKeyframes) {
  keyframes = std::move(newKeyframes);
  MakeCurves();
}

void AnimationCurveVector3::MakeCurves() {
  // Starting from empty curves also drops earlier smoothing, so tangents must be smoothed again
  // after Initialize.
  axisCurves = {};
  for (const auto& [time, position] : keyframes) {
    axisCurves[0].keys.push_back({time, position.x});
    axisCurves[1].keys.push_back({time, position.y});
    axisCurves[2].keys.push_back({time, position.z});
  }
}

Vec3 AnimationCurveVector3::Evaluate(float time) const {
  return {axisCurves[0].Evaluate(time), axisCurves[1].Evaluate(time), axisCurves[2].Evaluate(time)};
}

Vec3 AnimationCurveVector3::GetHeading(float time) const {
  constexpr float kStep = 0.02f;
  // At the end there is no later stretch to measure, so the step is taken backwards: with an end
  // of 2 it compares 1.98 with 2.
  if (time >= EndTime()) return Normalized(Evaluate(EndTime()) - Evaluate(EndTime() - kStep));
  return Normalized(Evaluate(time + kStep) - Evaluate(time));
}

void AnimationCurveVector3::SmoothAllTangents(float weight, const std::vector<int>& axesLeftOut) {
  for (int axis = 0; axis < 3; ++axis) {
    // Axes count as 0 for x, 1 for y and 2 for z; leaving out 1 keeps the tangents of y as they
    // are.
    if (std::ranges::count(axesLeftOut, axis) > 0) continue;
    for (std::size_t key = 0; key < keyframes.size(); ++key) axisCurves.at(axis).SmoothTangents(key, weight);
  }
}

void AnimationCurveVector3::SmoothTangent(int keyIndex, float weight) {
  for (engine::Curve& curve : axisCurves) curve.SmoothTangents(keyIndex, weight);
}

void AnimationCurveVector3::Describe(engine::TypeOf<AnimationCurveVector3>& type) {
  // Only the keyframes are described, so the curves have to be rebuilt once they have been read.
  type.Field("Keyframes", &AnimationCurveVector3::keyframes).AfterRead(&AnimationCurveVector3::MakeCurves);
}

void PlayerAnimationCurveVector3::Play() {
  if (!AnimationCurve) return;
  timer = StartTime();
  isPlaying = true;
}

// The share is of the span from start to end: from 1 to 3, a share of 0.5 gives 2. It leaves
// isPlaying alone, so a running playback goes on from there.
void PlayerAnimationCurveVector3::SetNormalizedTime(float share) {
  timer = engine::Lerp(StartTime(), EndTime(), share);
  UpdateCurve();
}

// Needs a curve, as value() throws without one.
void PlayerAnimationCurveVector3::UpdateCurve() const {
  vector3UpdatedEvent.Raise(AnimationCurve.value().Evaluate(timer));
  fractionCompleteUpdatedEvent.Raise(engine::InverseLerp(StartTime(), EndTime(), timer));
}

void PlayerAnimationCurveVector3::EachFrame() {
  if (!isPlaying) return;
  timer += engine::Time::Delta() * Speed;
  UpdateCurve();
  if (Speed > 0 ? timer <= EndTime() : timer >= StartTime()) return;
  // The state is settled before the event is raised, so a listener that calls Play starts a new
  // run that isn't undone here.
  isPlaying = false;
  timer = Speed > 0 ? EndTime() : StartTime();
  animationCompleteEvent.Raise();
}

void PlayerAnimationCurveVector3::Describe(engine::TypeOf<PlayerAnimationCurveVector3>& type) {
  type.Base<engine::Component>()
      .Field("AnimationCurve", &PlayerAnimationCurveVector3::AnimationCurve)
      .Field("Speed", &PlayerAnimationCurveVector3::Speed)
      .Field("vector3UpdatedEvent", &PlayerAnimationCurveVector3::vector3UpdatedEvent)
      .Field("fractionCompleteUpdatedEvent", &PlayerAnimationCurveVector3::fractionCompleteUpdatedEvent)
      .Field("animationCompleteEvent", &PlayerAnimationCurveVector3::animationCompleteEvent)
      .Operation("Play", &PlayerAnimationCurveVector3::Play)
      .Operation("SetNormalizedTime", &PlayerAnimationCurveVector3::SetNormalizedTime)
      .Operation("UpdateCurve", &PlayerAnimationCurveVector3::UpdateCurve);
}
static const engine::Registered<PlayerAnimationCurveVector3> playerAnimationCurveVector3;

}  // namespace Game::UI
