// Carries an object along a curve, as far as a clip says.
#pragma once

#include "engine/math/vector.h"
#include "engine/scene/component.h"
#include "engine/scene/scene_event.h"

class AnimateOnPath : public engine::Component {
 public:
  // The first shows its own object, and the second hides it.
  void RunAnim();
  void Complete();
  engine::Vec3 GetPosOnCurve(float pos) const;

  engine::Ref<engine::Object> targetObj;
  engine::SceneEvent<> onBegin;
  engine::SceneEvent<> onReachDestination;

  static void Describe(engine::TypeOf<AnimateOnPath>& type);

 private:
  void EachFrame() override;

  engine::Ref<engine::Object> originPos;
  engine::Ref<engine::Object> originHandle;
  engine::Ref<engine::Object> pathObj;  // What is carried.
  float lerpPos = 0;
};
