/*
 * Opens and closes the hub's screen and tells others when each motion starts and ends. Toggle sets
 * the flags, raises the start event and plays either an animator clip or a tween. The end of that
 * motion comes back as an event, which InitializeDisplay has to have subscribed beforehand; there
 * the flags settle and the end event is raised. At each point the hook for derived classes runs
 * before the event.
 */
#include "game/earnhub/display/earn_hub_display.h"

#include "engine/animation/animator.h"
#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "engine/ui/button.h"
#include "game/analytics/analytics_manager.h"
#include "game/earnhub/analytics/earn_hub_events.h"
#include "game/earnhub/earn_hub_audio_manager.h"
#include "game/earnhub/offers/earn_hub_tween_animator.h"

namespace Zorv::EarningHub::UI {
namespace {

constexpr std::string_view kDisplayAnimation = "A_EarningsHub_Display";
constexpr std::string_view kHideAnimation = "A_EarningsHub_Hide";

}  // namespace

void EarnHubDisplay::InitializeDisplay() {
  // Hidden until an opening has finished; OnHideAnimationCompleted hides it again.
  backgroundCloseButton->Owner().SetActive(false);
  for (const auto& button : {backgroundCloseButton, closeButton}) {
    button->OnClick() += {this, &EarnHubDisplay::OnCloseButtonPressed};
  }
  // Chosen once, here: a change of animateIn after this call would play one kind of motion and
  // wait for the end of the other.
  engine::Event<>& opened =
      animateIn ? eventListener->DisplayAnimationCompletedAction : earnHubTweenAnimator->InTweenCompletedAction;
  engine::Event<>& closed =
      animateIn ? eventListener->HideAnimationCompletedAction : earnHubTweenAnimator->OutTweenCompletedAction;
  opened.Resubscribe({this, &EarnHubDisplay::OnDisplayAnimationCompleted});
  closed.Resubscribe({this, &EarnHubDisplay::OnHideAnimationCompleted});
  OnEarnHubInitialized();
}

void EarnHubDisplay::Toggle(bool open) {
  // Set before the hooks and events, so that listeners already see the new direction.
  isOpening = open;
  isClosing = !open;
  if (open) {
    OnDisplayOpenStarted();
    OpenStarted.Raise();
  } else {
    OnDisplayCloseStarted();
    CloseStarted.Raise();
  }

  if (animateIn) {
    // The animator is switched off at the end of each motion, so it has to be enabled again before
    // it plays.
    displayAnimator->SetEnabled(true);
    displayAnimator->Play(open ? kDisplayAnimation : kHideAnimation);
  } else {
    open ? earnHubTweenAnimator->PlayInTween() : earnHubTweenAnimator->PlayOutTween();
  }
}

void EarnHubDisplay::OnDisplayAnimationCompleted() {
  isOpening = false;
  isDisplaying = true;
  isProcessingInput = false;
  if (animateIn) displayAnimator->SetEnabled(false);
  backgroundCloseButton->Owner().SetActive(true);
  OnDisplayOpenCompleted();
  OpenComplete.Raise();
}

void EarnHubDisplay::OnHideAnimationCompleted() {
  isClosing = false;
  isDisplaying = false;
  isProcessingInput = false;
  if (animateIn) displayAnimator->SetEnabled(false);
  backgroundCloseButton->Owner().SetActive(false);
  OnDisplayCloseCompleted();
  CloseComplete.Raise();
}

void EarnHubDisplay::OnCloseButtonPressed() {
  // isDisplaying stays true while the display closes, so isProcessingInput is what stops a second
  // press. Of two quick presses, the first closes and the second returns here; a press during the
  // first opening returns because isDisplaying is still false.
  if (isProcessingInput || !isDisplaying) return;
  EarnHubAudioManager::PlayButtonClick();
  Toggle(false);
  isProcessingInput = true;
  Analytics::AnalyticsManager::SendAnalyticEvent(AnalyticsEventEarnHubInteraction("hub_display_closed"));
}

void EarnHubDisplay::Describe(engine::TypeOf<EarnHubDisplay>& type) {
  type.Base<engine::Component>()
      .Abstract()
      .Field("animateIn", &EarnHubDisplay::animateIn)
      .Field("displayAnimator", &EarnHubDisplay::displayAnimator)
      .Field("eventListener", &EarnHubDisplay::eventListener)
      .Field("earnHubTweenAnimator", &EarnHubDisplay::earnHubTweenAnimator)
      .Field("backgroundCloseButton", &EarnHubDisplay::backgroundCloseButton)
      .Field("closeButton", &EarnHubDisplay::closeButton)
      .Operation("OnCloseButtonPressed", &EarnHubDisplay::OnCloseButtonPressed);
}
static const engine::Registered<EarnHubDisplay> display;

void EarningsHubDisplayAnimationEventListener::Describe(
    engine::TypeOf<EarningsHubDisplayAnimationEventListener>& type) {
  using Listener = EarningsHubDisplayAnimationEventListener;
  // Turns the two named operations into events; with animateIn set, InitializeDisplay listens to
  // them for the end of a motion.
  type.Base<engine::Component>()
      .Operation("OnDisplayAnimationCompleted", [](Listener& self) { self.DisplayAnimationCompletedAction.Raise(); })
      .Operation("OnHideAnimationCompleted", [](Listener& self) { self.HideAnimationCompletedAction.Raise(); });
}
static const engine::Registered<EarningsHubDisplayAnimationEventListener> listener;

}  // namespace Zorv::EarningHub::UI
