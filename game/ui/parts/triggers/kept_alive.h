// Components that stay on while they keep being told to, and go off `maxDelay` seconds after the last time.
#pragma once

#include "engine/scene/component.h"
#include "engine/scene/scene_event.h"

namespace Game::UI {

// Fades the CanvasGroup beside it.
class CanvasGroupAutoFadeInOut : public engine::Component {
 public:
  void Activate();

  engine::SceneEvent<> onActivate;
  engine::SceneEvent<> onDeactivate;

  static void Describe(engine::TypeOf<CanvasGroupAutoFadeInOut>& type);

 private:
  void EachFrame() override;
  void Fade();

  float maxDelay = 1;
  float fadeRate = 1;

  float currentLerp = 0;
  float lastUpdate = 0;
  bool transitioning = false;
  bool active = false;
};

// Lasts for two frames at least.
class DelayDeactivateEvent : public engine::Component {
 public:
  void Activate();

  engine::SceneEvent<> onActivate;
  engine::SceneEvent<> onDeactivate;

  static void Describe(engine::TypeOf<DelayDeactivateEvent>& type);

 private:
  void EachFrame() override;

  float maxDelay = 1;

  float lastUpdate = 0;
  int lastUpdateFrame = 0;
  bool active = false;
};

// Makes the Particles beside it emit one a frame.
class ParticleAutoStartStop : public engine::Component {
 public:
  void Activate();

  static void Describe(engine::TypeOf<ParticleAutoStartStop>& type);

 private:
  void WhenStarted() override;
  void EachFrame() override;

  float maxDelay = 1;

  float lastUpdate = 0;
  bool active = false;
};

}  // namespace Game::UI
