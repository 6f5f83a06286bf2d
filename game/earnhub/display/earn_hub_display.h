// The base of the hub's own screens: it moves in and out, and tells when.
#pragma once

#include "engine/base/event.h"
#include "engine/scene/component.h"

namespace engine {
class Animator;
class Button;
}  // namespace engine

namespace Zorv::EarningHub::UI {

class EarnHubTweenAnimator;

// Sits beside the animator. The clips call its operations at their ends.
class EarningsHubDisplayAnimationEventListener : public engine::Component {
 public:
  engine::Event<> DisplayAnimationCompletedAction;
  engine::Event<> HideAnimationCompletedAction;

  static void Describe(engine::TypeOf<EarningsHubDisplayAnimationEventListener>& type);
};

class EarnHubDisplay : public engine::Component {
 public:
  // Once, when the hub has chosen it.
  void InitializeDisplay();
  // Opens or closes it, whatever it is doing.
  void Toggle(bool open);
  // What a press on a closing button does: nothing unless it is open and not yet closing.
  void OnCloseButtonPressed();

  // From the end of the way in to the end of the way out.
  bool IsDisplaying() const { return isDisplaying; }
  bool IsClosing() const { return isClosing; }
  bool IsClosed() const { return !isDisplaying && !isOpening; }
  // From a press that closes it to the end of the way out.
  bool IsProcessingInput() const { return isProcessingInput; }

  engine::Event<> OpenStarted;
  engine::Event<> OpenComplete;
  engine::Event<> CloseStarted;
  engine::Event<> CloseComplete;

  static void Describe(engine::TypeOf<EarnHubDisplay>& type);

 protected:
  // Each comes just before its event.
  virtual void OnEarnHubInitialized() {}
  virtual void OnDisplayOpenStarted() {}
  virtual void OnDisplayOpenCompleted() {}
  virtual void OnDisplayCloseStarted() {}
  virtual void OnDisplayCloseCompleted() {}

 private:
  void OnDisplayAnimationCompleted();
  void OnHideAnimationCompleted();

  bool animateIn = false;  // By the animator; otherwise by the hub's tweens.
  engine::Ref<engine::Animator> displayAnimator;
  engine::Ref<EarningsHubDisplayAnimationEventListener> eventListener;
  engine::Ref<EarnHubTweenAnimator> earnHubTweenAnimator;
  engine::Ref<engine::Button> backgroundCloseButton;  // All that lies beside the panel.
  engine::Ref<engine::Button> closeButton;

  bool isOpening = false;
  bool isClosing = false;
  bool isDisplaying = false;
  bool isProcessingInput = false;
};

}  // namespace Zorv::EarningHub::UI
