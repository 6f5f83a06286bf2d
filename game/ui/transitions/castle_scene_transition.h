// The fade that covers a change of scene.
#pragma once

#include "engine/base/event.h"
#include "engine/scene/component.h"

namespace engine {
class CanvasGroup;
}

namespace Gameplay::Castle {

// It outlives every scene, and runs in real time.
class CastleSceneTransition : public engine::Component {
 public:
  // Runs the action under the cover. During a fade the call is dropped, and its action with it.
  static void FadeTransition(engine::Action<> action);
  static bool IsTransitioning();
  // When the cover has lifted.
  static inline engine::StaticEvent<> OnTransitionComplete;

  static void Initialise();
  static void Describe(engine::TypeOf<CastleSceneTransition>& type);

 private:
  void BeginTransition(engine::Action<> action);
  engine::Routine Transition(engine::Action<> action);
  engine::Routine Fade(float from, float to);

  float fadeTime = 1;
  float transitionDelay = 1;  // Under the cover, after the action.
  engine::Ref<engine::CanvasGroup> fadeGroup;
  bool transitioning = false;
};

}  // namespace Gameplay::Castle
