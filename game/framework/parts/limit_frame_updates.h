// Lets work be done in one frame out of so many.
#pragma once

#include "engine/scene/component.h"
#include "engine/scene/scene_event.h"

namespace Zorv::General::Optimisation {

class LimitFrameUpdates : public engine::Component {
 public:
  static void Describe(engine::TypeOf<LimitFrameUpdates>& type);

  engine::SceneEvent<> hitProcessFrameEvent;
  // True at the end of a process frame, false at the end of the next.
  engine::SceneEvent<bool> enableFrameUpdateEvent;

 protected:
  virtual void OnEnableFrameUpdate(bool /*enable*/) {}

 private:
  void WhenCreated() override;
  void AfterUpdate() override;

  int inactiveFramesBeforeUpdate = 0;
  int currentFrameCounter = 0;
  bool useRandomStartSeed = false;
  bool justUpdated = false;
};

// Keeps another component switched on for just that frame.
class LimitComponentUpdateFrames : public LimitFrameUpdates {
 public:
  static void Describe(engine::TypeOf<LimitComponentUpdateFrames>& type);

 private:
  void OnEnableFrameUpdate(bool enable) override { limitComponent->SetEnabled(enable); }

  engine::Ref<engine::Component> limitComponent;
};

}  // namespace Zorv::General::Optimisation
