// A path through space as timed positions, and a component that plays one.
#pragma once

#include <array>
#include <optional>
#include <vector>

#include "engine/math/curve.h"
#include "engine/math/vector.h"
#include "engine/scene/component.h"
#include "engine/scene/scene_event.h"

namespace Game::UI {

struct KeyframeVector3 {
  float time = 0;
  engine::Vec3 position;

  static void Describe(engine::TypeOf<KeyframeVector3>& type);
};

// Until its tangents are smoothed it comes to rest at every keyframe.
class AnimationCurveVector3 {
 public:
  AnimationCurveVector3() = default;
  explicit AnimationCurveVector3(std::vector<KeyframeVector3> keyframes) { Initialize(std::move(keyframes)); }
  void Initialize(std::vector<KeyframeVector3> newKeyframes);

  const std::vector<KeyframeVector3>& Keyframes() const { return keyframes; }
  const std::array<engine::Curve, 3>& AxisCurves() const { return axisCurves; }
  float StartTime() const { return axisCurves[0].StartTime(); }
  float EndTime() const { return axisCurves[0].EndTime(); }

  engine::Vec3 Evaluate(float time) const;
  // A share of the end time, not of the span from the start.
  engine::Vec3 EvaluateWithNormalizedTime(float share) const { return Evaluate(engine::Clamp01(share) * EndTime()); }
  // Of length 1, or 0 where it stands still.
  engine::Vec3 GetHeading(float time) const;
  engine::Vec3 FinalHeading() const { return GetHeading(EndTime()); }

  void SmoothAllTangents(float weight, const std::vector<int>& axesLeftOut = {});
  void SmoothTangent(int keyIndex, float weight);

  static void Describe(engine::TypeOf<AnimationCurveVector3>& type);

 private:
  void MakeCurves();

  std::vector<KeyframeVector3> keyframes;
  std::array<engine::Curve, 3> axisCurves;
};

class PlayerAnimationCurveVector3 : public engine::Component {
 public:
  // From the first keyframe; nothing without a curve.
  void Play();
  void SetNormalizedTime(float share);
  void UpdateCurve() const;

  std::optional<AnimationCurveVector3> AnimationCurve;
  float Speed = 1;  // Below 0 it plays backwards.

  engine::SceneEvent<engine::Vec3> vector3UpdatedEvent;
  engine::SceneEvent<float> fractionCompleteUpdatedEvent;
  engine::SceneEvent<> animationCompleteEvent;

  static void Describe(engine::TypeOf<PlayerAnimationCurveVector3>& type);

 private:
  void EachFrame() override;
  float StartTime() const { return AnimationCurve.value().StartTime(); }
  float EndTime() const { return AnimationCurve.value().EndTime(); }

  float timer = 0;
  bool isPlaying = false;
};

}  // namespace Game::UI
