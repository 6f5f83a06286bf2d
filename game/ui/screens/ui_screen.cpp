/*
 * Turns the start and end of a transition into two flags and an entry in the UiScreenManager's
 * register. Display and Hide go to BaseTransition; StartTransitionIn and StartTransitionOut pass
 * the work on to mainTransition, or finish at once without one. The constructor subscribes the
 * four handlers that keep the flags.
 */
#include "game/ui/screens/ui_screen.h"

#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "game/ui/screens/ui_screen_manager.h"

namespace Zorv::UI {

// Here and not in WhenCreated, so that they also come first on a screen that has never been on.
UiScreen::UiScreen() {
  screenTransitionInStartAction += {this, &UiScreen::OnScreenTransitionInStart};
  screenTransitionInCompleteAction += {this, &UiScreen::OnScreenTransitionInComplete};
  screenTransitionOutStartAction += {this, &UiScreen::OnScreenTransitionOutStart};
  screenTransitionOutCompleteAction += {this, &UiScreen::OnScreenTransitionOutComplete};
}

void UiScreen::Display(engine::Action<> onTransitionInComplete, bool instant) {
  TransitionIn(instant, std::move(onTransitionInComplete));
}

void UiScreen::Hide(engine::Action<> onTransitionOutComplete, bool instant) {
  TransitionOut(instant, std::move(onTransitionOutComplete));
}

void UiScreen::StartTransitionIn(bool instant, engine::Action<> onComplete) {
  if (mainTransition) {
    mainTransition->TransitionIn(instant, onComplete);
  } else {
    // Switched on before onComplete, so that whoever waits for the end finds it active. On this
    // path OnDisplay runs after the end.
    Owner().SetActive(true);
    onComplete();
  }
  OnDisplay();
}

void UiScreen::StartTransitionOut(bool instant, engine::Action<> onComplete) {
  if (mainTransition) {
    mainTransition->TransitionOut(instant, onComplete);
  } else {
    onComplete();
  }
  OnHide();
}

void UiScreen::OnScreenTransitionInStart() {
  isDisplaying = true;
  isTransitioning = true;
  // Before beginDisplayAction, whose listeners may hide the screen at once: the manager must by
  // then have its removal on beginHideAction, or the entry would stay behind.
  UiScreenManager::RegisterOpenUIScreen(*this);
  beginDisplayAction.Raise();
}

void UiScreen::OnScreenTransitionInComplete() { isTransitioning = false; }

void UiScreen::OnScreenTransitionOutStart() {
  isDisplaying = false;
  isTransitioning = true;
  beginHideAction.Raise();
}

void UiScreen::OnScreenTransitionOutComplete() {
  // If isDisplaying is true here, a new way in has begun, and its own end is to clear the flag.
  if (!isDisplaying) isTransitioning = false;  // The scene's calls come first, and may have shown it again.
}

void UiScreen::Describe(engine::TypeOf<UiScreen>& type) {
  // Display and Hide have overloads, so lambdas pick the form with only a bool.
  type.Base<BaseTransition>()
      .Field("mainTransition", &UiScreen::mainTransition)
      .Field("AndroidBackButtonCloses", &UiScreen::androidBackButtonCloses)
      .Field("onBackRefused", &UiScreen::onBackRefused)
      .Operation("Display", [](UiScreen& screen, bool instant) { screen.Display(instant); })
      .Operation("Hide", [](UiScreen& screen, bool instant) { screen.Hide(instant); })
      .Operation("DisplayEventFriendly", &UiScreen::DisplayEventFriendly)
      .Operation("HideEventFriendly", &UiScreen::HideEventFriendly)
      .Operation("SetAndroidBackCloses", &UiScreen::SetAndroidBackCloses);
}
static const engine::Registered<UiScreen> registered;

}  // namespace Zorv::UI
