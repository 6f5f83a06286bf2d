// Moves along a curve that a clip drives.
#pragma once

#include <string>

#include "engine/scene/scene_event.h"
#include "game/ui/flights/bezier_curve.h"

namespace Game::UI {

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
