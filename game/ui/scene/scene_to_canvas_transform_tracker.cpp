/*
 * Places its own object at the screen point where the main camera sees the target, once in
 * SetTarget and then after each update.
 */
#include "game/ui/scene/scene_to_canvas_transform_tracker.h"

#include "engine/draw/camera.h"
#include "engine/scene/object.h"
#include "engine/types/describe.h"

using namespace engine;

void SceneToCanvasTransformTracker::SetTarget(Ref<Object> newTarget) {
  target = std::move(newTarget);
  Follow();
}

void SceneToCanvasTransformTracker::Follow() {
  // Without a target or a main camera the object stays where it was last put, and isn't hidden.
  if (!target) return;
  if (const Camera* camera = Camera::Main()) Owner().SetPosition(camera->WorldToScreenPoint(target->Position()));
}

void SceneToCanvasTransformTracker::Describe(TypeOf<SceneToCanvasTransformTracker>& type) {
  // Before those that follow it in turn.
  type.Base<Component>()
      .Mark(StepOrder{-1})
      .Field("target", &SceneToCanvasTransformTracker::target)
      .Operation("SetTarget", &SceneToCanvasTransformTracker::SetTarget);
}
static const Registered<SceneToCanvasTransformTracker> registered;
