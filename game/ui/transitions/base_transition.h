// Base of whatever shows and hides a piece of the interface.
#pragma once

#include "engine/base/event.h"
#include "engine/scene/component.h"
#include "engine/scene/scene_event.h"

namespace Zorv::UI {

// A start completes at most once, and never after a newer one has overtaken it.
class BaseTransition : public engine::Component {
 public:
  enum class SyncState { NoSync, In, Out };

  void TransitionIn(bool instant, engine::Action<> onComplete = {});
  void TransitionOut(bool instant, engine::Action<> onComplete = {});
  void EventFriendlyTransition(bool transitionIn) { transitionIn ? TransitionIn(false) : TransitionOut(false); }

  // Taken at the first frame, unless a transition was asked for before.
  SyncState StartSyncState = SyncState::NoSync;

  // The starts come with whether they are instant.
  engine::Event<bool> screenTransitionInStartAction;
  engine::Event<> screenTransitionInCompleteAction;
  engine::Event<bool> screenTransitionOutStartAction;
  engine::Event<> screenTransitionOutCompleteAction;

  engine::SceneEvent<> screenTransitionInStartEvent;
  engine::SceneEvent<> screenTransitionInCompleteEvent;
  engine::SceneEvent<> screenTransitionOutStartEvent;
  engine::SceneEvent<> screenTransitionOutCompleteEvent;

  static void Describe(engine::TypeOf<BaseTransition>& type);

 protected:
  // An override calls these first.
  void WhenCreated() override { SetUpFollowOtherTransition(); }
  void WhenStarted() override;
  void WhenEnabled() override;

  // They call onComplete on arriving. An instant one jumps there, and may leave that call out.
  virtual void StartTransitionIn(bool instant, engine::Action<> onComplete) = 0;
  virtual void StartTransitionOut(bool instant, engine::Action<> onComplete) = 0;

  bool TransitionHasBeenCalled() const { return latestStart > 0; }

 private:
  int BeginStart();
  void CompleteIn(int start, const engine::Action<>& onComplete);
  void CompleteOut(int start, const engine::Action<>& onComplete);
  bool TakeCompletion(int start);
  void EndStart(int start, const engine::Action<>& onComplete);
  void SetTargetActive(bool active);
  void ApplyStartSyncState();

  void SetUpFollowOtherTransition();
  void OnFollowTransitionScreenTransitionInStart(bool instant) { TransitionIn(instant); }
  void OnFollowTransitionScreenTransitionOutStart(bool instant) { TransitionOut(instant); }

  bool applyStartSyncStateOnEnable = false;
  engine::Ref<BaseTransition> followOtherTransition;
  bool disableObjectOnFullyOut = true;
  engine::Ref<engine::Object> disableObject;  // None is its own.

  bool hasProcessedStart = false;
  bool transitionIsActive = false;
  int latestStart = 0;  // Starts are numbered from 1.
  int completedStart = 0;
};

}  // namespace Zorv::UI
