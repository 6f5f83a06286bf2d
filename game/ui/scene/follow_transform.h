// Makes one object follow another.
#pragma once

#include "engine/math/vector.h"
#include "engine/scene/component.h"
#include "engine/scene/scene_event.h"

namespace Zorv::General {

// It is on while it has a target.
class FollowTransform : public engine::Component {
 public:
  void SetFollowTarget(engine::Ref<engine::Object> followTarget);
  engine::Object* Target() const { return followTransform.Get(); }
  engine::Vec3 Offset() const { return offset; }
  void SetOffset(engine::Vec3 updatedOffset) { offset = updatedOffset; }

  // Right onto the target, on every axis and without the offset.
  void MatchTarget();
  // One step, now.
  void ProcessUpdate();
  void Initialize();

  // After every step.
  engine::SceneEvent<> updatedEvent;
  engine::Event<> updatedAction;

  static void Describe(engine::TypeOf<FollowTransform>& type);

 private:
  void WhenCreated() override { Initialize(); }
  void EachFrame() override;
  void AfterUpdate() override;

  engine::Ref<engine::Object> thisTransform;  // What is moved: its own object, unless the scene names another.
  engine::Ref<engine::Object> followTransform;
  bool lateUpdate = true;
  bool lerp = false;
  float lerpMovementStrength = 1;
  float lerpRotationStrength = 1;
  bool matchRotation = false;
  bool followX = true;
  bool followY = true;
  bool followZ = true;
  engine::Vec3 offset;
};

}  // namespace Zorv::General
