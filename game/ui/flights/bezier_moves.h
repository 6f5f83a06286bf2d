// Components that move something along a curve: by themselves, or as an animation tells them.
#pragma once

#include "engine/math/curve.h"
#include "engine/scene/scene_event.h"
#include "game/ui/flights/bezier_curve.h"

namespace Game::UI {

// Flies its object to a target on a randomly bent way, in game time.
class LerpBezierToTarget : public engine::Component {
 public:
  void SetTarget(const engine::Ref<engine::Object>& value) { target = value; }
  void StartLerp();
  // How long the move takes, in seconds.
  float LerpTime() const;

  engine::SceneEvent<> onLerpComplete;
  engine::Event<> OnCompleteEvent;

  static void Describe(engine::TypeOf<LerpBezierToTarget>& type);

 private:
  engine::Routine Move();

  engine::Ref<engine::Object> target;
  float minAngle = 0;
  float maxAngle = 0;
  bool isFixedTime = false;
  float duration = 1;
  float speed = 1;  // This and the handles' lengths count in screen heights.
  float startDistanceMultiplier = 0.15f;
  float endDistanceMultiplier = 0.15f;
  engine::Curve pathCurve = engine::Curve::Linear(0, 0, 1, 1);

  float startDistance = 0;
  BezierHolder startPoint;
  BezierHolder endPoint;
};

}  // namespace Game::UI
