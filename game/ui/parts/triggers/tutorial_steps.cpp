// More ways in which a scene completes a step of the tutorial, or goes back to one.
#include "engine/types/describe.h"
#include "engine/ui/button.h"
#include "engine/ui/label.h"
#include "game/ui/tutorial/tutorial_manager.h"

namespace Gameplay::Tutorial {
namespace {

using engine::Button;
using engine::Ref;

// For scenes that can't refer to the manager.
class TutorialCompleteTrigger : public engine::Component {
 public:
  // Without a manager the call does nothing, so a scene can be wired to this whether or not a
  // tutorial is present.
  void TryCompleteStep(const std::string& stepId) {
    if (const auto manager = TutorialManager::Instance()) manager->TryComplete(stepId);
  }

  static void Describe(engine::TypeOf<TutorialCompleteTrigger>& type) {
    type.Base<engine::Component>().Operation("TryCompleteStep", &TutorialCompleteTrigger::TryCompleteStep);
  }
};
const engine::Registered<TutorialCompleteTrigger> tutorialCompleteTrigger;

// Winds the tutorial back when the player leaves the screen that a step is about.
class TutorialButtonBackstepListener : public engine::Component {
 public:
  static void Describe(engine::TypeOf<TutorialButtonBackstepListener>& type) {
    type.Base<engine::Component>()
        .Field("targetButtons", &TutorialButtonBackstepListener::targetButtons)
        .Field("stepToGoTo", &TutorialButtonBackstepListener::stepToGoTo)
        .Field("stepBeforeToPopulate", &TutorialButtonBackstepListener::stepBeforeToPopulate);
  }

 private:
  // Subscribes on every enabling, and WhenDisabled takes the same handlers off again; otherwise a
  // second enabling would make one click wind back twice. Each entry of targetButtons must refer
  // to a button by now.
  void WhenEnabled() override {
    for (const auto& button : targetButtons) button->OnClick() += {this, &TutorialButtonBackstepListener::OnClick};
  }

  void WhenDisabled() override {
    for (const auto& button : targetButtons) {
      // A button can be destroyed before this listener is disabled, and its reference then tests
      // false.
      if (button) button->OnClick() -= {this, &TutorialButtonBackstepListener::OnClick};
    }
  }

  // The manager must exist by the time of the click, unlike in TryCompleteStep, which can do
  // without one.
  void OnClick() { TutorialManager::Instance()->ForceTutorialStepBackwards(stepToGoTo, stepBeforeToPopulate); }

  std::vector<Ref<Button>> targetButtons;
  std::string stepToGoTo;
  std::string stepBeforeToPopulate;
};
const engine::Registered<TutorialButtonBackstepListener> tutorialButtonBackstepListener;

// Counts taps towards a goal, and shows "2/5".
class TutorialCounter : public engine::Component {
 public:
  void IncrementTicks() {
    // Taps don't count while the object, or a parent of it, is inactive.
    if (!Owner().IsActiveInHierarchy() || hasTriggered) return;
    // With ticksRequired at 2, the first tap shows "1/2". The second raises the event, sets the
    // count back and shows "0/2". Listeners run before the reset and before the display is
    // written. A goal of 0 or less is reached by the first tap.
    if (++ticks >= ticksRequired) {
      onReachedRequiredTaps.Raise();
      ticks = 0;
      SetEnabled(false);
    }
    ShowProgress();
  }

  static void Describe(engine::TypeOf<TutorialCounter>& type) {
    type.Base<engine::Component>()
        .Field("ticksRequired", &TutorialCounter::ticksRequired)
        .Field("hasTriggered", &TutorialCounter::hasTriggered)
        .Field("progressDisplay", &TutorialCounter::progressDisplay)
        .Field("onReachedRequiredTaps", &TutorialCounter::onReachedRequiredTaps)
        .Operation("IncrementTicks", &TutorialCounter::IncrementTicks);
  }

 private:
  // Writes the starting text, such as "0/5", so that the label doesn't keep the scene's
  // placeholder until the first tap.
  void WhenStarted() override { ShowProgress(); }
  void ShowProgress() const { progressDisplay->SetText(std::to_string(ticks) + "/" + std::to_string(ticksRequired)); }

  int ticksRequired = 0;
  bool hasTriggered = false;
  Ref<engine::Label> progressDisplay;
  engine::SceneEvent<> onReachedRequiredTaps;
  // Not a field for the scene, so a new counter starts at 0. Hiding the object leaves the count as
  // it is.
  int ticks = 0;
};
const engine::Registered<TutorialCounter> tutorialCounter;

}  // namespace
}  // namespace Gameplay::Tutorial
