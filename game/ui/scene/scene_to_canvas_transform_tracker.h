// Keeps an element of an overlay canvas over an object of the world.
#pragma once

#include "engine/scene/component.h"

class SceneToCanvasTransformTracker : public engine::Component {
 public:
  // It is there at once, and not only from the next frame on.
  void SetTarget(engine::Ref<engine::Object> newTarget);

  engine::Ref<engine::Object> target;

  static void Describe(engine::TypeOf<SceneToCanvasTransformTracker>& type);

 private:
  // After the camera has moved, or it would trail a drag by a frame.
  void AfterUpdate() override { Follow(); }
  void Follow();
};
