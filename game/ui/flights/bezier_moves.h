// Components that move something along a curve: by themselves, or as an animation tells them.
#pragma once

#include <string>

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

// Lets an anchor be found by its id, from any scene or template.
class BezierPointLookupHelper : public engine::Component {
 public:
  // Where several have that id, the one that started last.
  static BezierPoint* GetBezierPoint(const std::string& id);
  void RequestLookup(const std::string& targetId, BezierPoint** point) const;

  static inline engine::StaticEvent<std::string, BezierPoint**> OnRequestLookupPoint;

  static void Describe(engine::TypeOf<BezierPointLookupHelper>& type);

 private:
  void WhenStarted() override;

  std::string id;
  engine::Ref<BezierPoint> bezierPoint;
};

// Reports the point between an anchor and a target that a clip has got to: it animates `currentLerp` and `animating`.
class AnimatableBezierPathLerp : public engine::Component {
 public:
  // The scene's, or else the one with `pointId`. May be none.
  BezierPoint* OriginPoint();

  engine::SceneEvent<engine::Vec3> onSetPosition;

  static void Describe(engine::TypeOf<AnimatableBezierPathLerp>& type);

 private:
  void EachFrame() override;

  std::string pointId;
  engine::Ref<BezierPoint> originPoint;
  engine::Ref<engine::Object> target;
  float currentLerp = 0;
  bool animating = false;
};

}  // namespace Game::UI
