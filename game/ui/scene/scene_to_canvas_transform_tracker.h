// Keeps an element of an overlay canvas over an object of the world.
#pragma once

#include "engine/scene/component.h"

class SceneToCanvasTransformTracker : public engine::Component {
 public:
  void SetTarget(engine::Ref<engine::Object> newTarget) { target = std::move(newTarget); }

  engine::Ref<engine::Object> target;

  static void Describe(engine::TypeOf<SceneToCanvasTransformTracker>& type);

 private:
  // After the camera has moved, or it would trail a drag by a frame.
  void AfterUpdate() override;
};
