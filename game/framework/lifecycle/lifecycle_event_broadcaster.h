// The hub: the engine's frames, focus changes and scene starts as events, for code that owns no object.
#pragma once

#include "engine/base/event.h"
#include "engine/base/static.h"
#include "engine/scene/component.h"

namespace Zorv::Lifecycle {

struct ApplicationGainFocusInfo {
  float timeAway = 0;  // Real seconds since the focus was lost.
};

// Takes its frame steps before every other component. An error in a handler is logged, and the next is called.
class LifecycleEventBroadcaster : public engine::Component {
 public:
  // Once a run, just before the first SceneStartAction.
  static engine::Event<>& FirstSceneStartAction() { return state->firstSceneStartAction; }

  // At the beginning of the frame after each valid scene's load.
  static engine::Event<>& SceneStartAction() { return state->sceneStartAction; }

  // After the next UpdateAction; once for scenes that started together.
  static engine::Event<>& FirstFrameAfterSceneStartAction() { return state->firstFrameAfterSceneStartAction; }

  static engine::Event<>& UpdateAction() { return state->updateAction; }
  static engine::Event<>& LateUpdateAction() { return state->lateUpdateAction; }
  static engine::Event<>& FixedUpdateAction() { return state->fixedUpdateAction; }
  static engine::Event<>& OnGUIAction() { return state->onGUIAction; }

  // With whether the game is paused now.
  static engine::Event<bool>& ApplicationPauseEarlyAction() { return state->applicationPauseEarlyAction; }
  static engine::Event<bool>& ApplicationPauseAction() { return state->applicationPauseAction; }
  static engine::Event<bool>& ApplicationPauseLateAction() { return state->applicationPauseLateAction; }

  // With whether the game has the focus now.
  static engine::Event<bool>& ApplicationFocusEarlyAction() { return state->applicationFocusEarlyAction; }
  static engine::Event<bool>& ApplicationFocusAction() { return state->applicationFocusAction; }
  static engine::Event<bool>& ApplicationFocusLateAction() { return state->applicationFocusLateAction; }

  // After the focus tiers of a gain.
  static engine::Event<ApplicationGainFocusInfo>& ApplicationGainFocusAction() {
    return state->applicationGainFocusAction;
  }

  // After a focus loss, when the window is closed. A game that is killed gets none.
  static engine::Event<>& ApplicationQuitEarlyAction() { return state->applicationQuitEarlyAction; }
  static engine::Event<>& ApplicationQuitAction() { return state->applicationQuitAction; }
  static engine::Event<>& ApplicationQuitLateAction() { return state->applicationQuitLateAction; }

  static bool HasStartedFirstScene() { return state->hasStartedFirstScene; }
  static void SetHasStartedFirstScene(bool value) { state->hasStartedFirstScene = value; }
  static bool IsQuitting() { return state->isQuitting; }
  static engine::Ref<LifecycleEventBroadcaster> Instance() { return state->instance; }

  static void Initialize();
  static void Describe(engine::TypeOf<LifecycleEventBroadcaster>& type);

 private:
  static void OnSceneLoaded();
  static void OnSceneStart();

  void EachFrame() override;
  void AfterUpdate() override;
  void FixedStep() override;
  void GuiPass() override;
  void WhenPauseChanged(bool isPaused) override;
  void WhenFocusChanged(bool hasFocus) override;
  void WhenQuitting() override;

  struct State {
    engine::Ref<LifecycleEventBroadcaster> instance;
    bool isQuitting = false;
    bool hasStartedFirstScene = false;
    bool hasJustStartedScene = false;
    float timeFocusLost = 0;

    engine::Event<> firstSceneStartAction;
    engine::Event<> sceneStartAction;
    engine::Event<> firstFrameAfterSceneStartAction;
    engine::Event<> updateAction;
    engine::Event<> lateUpdateAction;
    engine::Event<> fixedUpdateAction;
    engine::Event<> onGUIAction;
    engine::Event<bool> applicationPauseEarlyAction;
    engine::Event<bool> applicationPauseAction;
    engine::Event<bool> applicationPauseLateAction;
    engine::Event<bool> applicationFocusEarlyAction;
    engine::Event<bool> applicationFocusAction;
    engine::Event<bool> applicationFocusLateAction;
    engine::Event<ApplicationGainFocusInfo> applicationGainFocusAction;
    engine::Event<> applicationQuitEarlyAction;
    engine::Event<> applicationQuitAction;
    engine::Event<> applicationQuitLateAction;
  };
  static inline constinit engine::Static<State> state;
};

}  // namespace Zorv::Lifecycle
