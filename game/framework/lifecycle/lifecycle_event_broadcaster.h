// The hub: the engine's frames, focus changes and scene starts as events, for code that owns no object.
#pragma once

#include "engine/base/event.h"
#include "engine/scene/component.h"

namespace Zorv::Lifecycle {

struct ApplicationGainFocusInfo {
  float timeAway = 0;  // Real seconds since the focus was lost.
};

// Takes its frame steps before every other component. An error in a handler is logged, and the next is called.
class LifecycleEventBroadcaster : public engine::Component {
 public:
  // Once a run, just before the first SceneStartAction.
  static inline engine::StaticEvent<> FirstSceneStartAction;

  // At the beginning of the frame after each valid scene's load.
  static inline engine::StaticEvent<> SceneStartAction;

  // After the next UpdateAction; once for scenes that started together.
  static inline engine::StaticEvent<> FirstFrameAfterSceneStartAction;

  static inline engine::StaticEvent<> UpdateAction;
  static inline engine::StaticEvent<> LateUpdateAction;
  static inline engine::StaticEvent<> FixedUpdateAction;
  static inline engine::StaticEvent<> OnGUIAction;

  // With whether the game is paused now.
  static inline engine::StaticEvent<bool> ApplicationPauseEarlyAction;
  static inline engine::StaticEvent<bool> ApplicationPauseAction;
  static inline engine::StaticEvent<bool> ApplicationPauseLateAction;

  // With whether the game has the focus now.
  static inline engine::StaticEvent<bool> ApplicationFocusEarlyAction;
  static inline engine::StaticEvent<bool> ApplicationFocusAction;
  static inline engine::StaticEvent<bool> ApplicationFocusLateAction;

  // After the focus tiers of a gain.
  static inline engine::StaticEvent<ApplicationGainFocusInfo> ApplicationGainFocusAction;

  // After a focus loss, when the window is closed. A game that is killed gets none.
  static inline engine::StaticEvent<> ApplicationQuitEarlyAction;
  static inline engine::StaticEvent<> ApplicationQuitAction;
  static inline engine::StaticEvent<> ApplicationQuitLateAction;

  static bool HasStartedFirstScene();
  static void SetHasStartedFirstScene(bool value);
  static bool IsQuitting();
  static engine::Ref<LifecycleEventBroadcaster> Instance();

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
};

}  // namespace Zorv::Lifecycle
