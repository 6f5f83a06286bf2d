// Base of every screen and popup.
#pragma once

#include "game/ui/transitions/base_transition.h"

namespace Zorv::UI {

// It is in the UiScreenManager's register from the moment it starts to show to the moment it starts to hide.
class UiScreen : public BaseTransition {
 public:
  UiScreen();

  void Display(bool instant) { TransitionIn(instant); }
  void Display(engine::Action<> onTransitionInComplete, bool instant);
  void DisplayEventFriendly() { TransitionIn(false); }
  void Hide(bool instant) { TransitionOut(instant); }
  void Hide(engine::Action<> onTransitionOutComplete, bool instant);
  void HideEventFriendly() { TransitionOut(false); }

  // Shown, or on its way in.
  bool IsDisplaying() const { return isDisplaying; }
  bool IsTransitioning() const { return isTransitioning; }

  bool AndroidBackButtonCloses() const { return androidBackButtonCloses; }
  void SetAndroidBackCloses(bool shouldClose) { androidBackButtonCloses = shouldClose; }

  engine::Event<> beginDisplayAction;
  engine::Event<> beginHideAction;
  engine::Event<> onDestroyAction;
  // The back key, on a screen that it doesn't close.
  engine::SceneEvent<> onBackRefused;

  static void Describe(engine::TypeOf<UiScreen>& type);

 protected:
  // Each time it starts to show or to hide, once its transition is under way.
  virtual void OnDisplay() {}
  virtual void OnHide() {}

  // An override calls these too.
  void WhenDestroyed() override { onDestroyAction.Raise(); }
  void StartTransitionIn(bool instant, engine::Action<> onComplete) override;
  void StartTransitionOut(bool instant, engine::Action<> onComplete) override;

 private:
  void OnScreenTransitionInStart();
  void OnScreenTransitionInComplete();
  void OnScreenTransitionOutStart();
  void OnScreenTransitionOutComplete();

  engine::Ref<BaseTransition> mainTransition;  // Without one it only switches on and off.
  bool androidBackButtonCloses = false;

  bool isDisplaying = false;
  bool isTransitioning = false;
};

// A screen whose id in the focus stack is not its object's name.
class IUIScreenIdOverride {
 public:
  virtual ~IUIScreenIdOverride() = default;
  virtual std::string ScreenId() const = 0;
};

}  // namespace Zorv::UI
