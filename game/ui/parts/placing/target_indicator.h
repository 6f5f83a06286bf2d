// An arrow on the interface that points at something in the world.
#pragma once

#include "engine/math/geometry.h"
#include "engine/scene/component.h"
#include "engine/scene/scene_event.h"

namespace engine {
class Camera;
class Canvas;
class UiRect;
}  // namespace engine

namespace Zorv::General {

struct TargetIndicatorEvents {
  engine::SceneEvent<> targetEnterViewportEvent;
  engine::SceneEvent<> targetLeaveViewportEvent;
  engine::SceneEvent<> displayEvent;
  engine::SceneEvent<> hideEvent;

  static void Describe(engine::TypeOf<TargetIndicatorEvents>& type);
};

// It sits over its target while that is inside the viewport, and at the viewport's edge while it isn't.
class TargetIndicator : public engine::Component {
 public:
  // Both announce whether the target is in the viewport, also when that hasn't changed.
  void SetTarget(const engine::Ref<engine::Object>& target);
  void Refresh();
  void SetWorldCamera(const engine::Ref<engine::Camera>& camera) { worldCamera = camera; }

  // Showing and hiding the arrow itself is left to the events.
  void Display();
  void Hide();
  bool IsDisplaying() const { return isDisplaying; }

  TargetIndicatorEvents events;

  static void Describe(engine::TypeOf<TargetIndicator>& type);

 private:
  void WhenEnabled() override;
  void EachFrame() override;

  bool HasTarget() const { return worldTargetTransform && worldCamera; }
  engine::Vec3 TargetOnCanvas() const;
  engine::Vec3 DirectionToTarget() const;
  engine::Box ScreenBox(const engine::UiRect& rect) const;
  bool IsTargetOnScreen() const;
  void UpdatePosition();
  void UpdateRotation(bool instant);

  engine::Ref<engine::Canvas> canvas;
  engine::Ref<engine::UiRect> indicatorViewport;
  engine::Ref<engine::UiRect> indicator;  // Drawn pointing up.
  engine::Ref<engine::UiRect> from;       // What it points away from.
  engine::Ref<engine::Object> worldTargetTransform;
  engine::Ref<engine::Camera> worldCamera;
  bool pointTowardTarget = true;
  float rotationInterpolateStrength = 5;

  bool isDisplaying = false;
  bool targetIsOnScreen = false;
};

}  // namespace Zorv::General
