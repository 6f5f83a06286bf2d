// Components that tie the tutorial's steps to a scene's buttons and events.
#include "engine/types/describe.h"
#include "engine/ui/button.h"
#include "engine/ui/label.h"
#include "game/ui/tutorial/tutorial_manager.h"

namespace Gameplay::Tutorial {
namespace {

using engine::Button;
using engine::Ref;

// Tells at its start whether the step is complete, and again when it completes.
class TutorialStepCompleteListener : public engine::Component {
 public:
  static void Describe(engine::TypeOf<TutorialStepCompleteListener>& type) {
    type.Base<engine::Component>()
        .Field("stepId", &TutorialStepCompleteListener::stepId)
        .Field("onSetActive", &TutorialStepCompleteListener::onSetActive);
  }

 private:
  // IsStepComplete looks in the saved list, so the first answer is right even if the manager's own
  // start comes later. In that case its replay of the saved steps raises true here a second time,
  // so what hangs on onSetActive must bear repeats. Without a manager the answer is false.
  void WhenStarted() override {
    const auto manager = TutorialManager::Instance();
    onSetActive.Raise(manager && manager->IsStepComplete(stepId));
    TutorialStep::OnCompleteStep() += {this, &TutorialStepCompleteListener::OnStepComplete};
  }

  // The event is shared by all steps, hence the comparison of ids.
  void OnStepComplete(const std::string& completed) const {
    if (completed == stepId) onSetActive.Raise(true);
  }

  std::string stepId;
  engine::SceneEvent<bool> onSetActive;
};
const engine::Registered<TutorialStepCompleteListener> tutorialStepCompleteListener;

// A click counts only while tutorialStepID is the current step; TryComplete drops it otherwise.
class TutorialButtonClickListener : public engine::Component {
 public:
  static void Describe(engine::TypeOf<TutorialButtonClickListener>& type) {
    type.Base<engine::Component>()
        .Field("targetButton", &TutorialButtonClickListener::targetButton)
        .Field("tutorialStepID", &TutorialButtonClickListener::tutorialStepID);
  }

 protected:
  std::string tutorialStepID;

 private:
  void WhenEnabled() override { targetButton->OnClick() += {this, &TutorialButtonClickListener::OnClick}; }
  void WhenDisabled() override {
    // The button may be gone before this component is switched off.
    if (targetButton) targetButton->OnClick() -= {this, &TutorialButtonClickListener::OnClick};
  }
  // Virtual, so that the subscription made in WhenEnabled reaches the override of a derived class,
  // which needs no subscription of its own.
  virtual void OnClick() { TutorialManager::Instance()->TryComplete(tutorialStepID); }

  Ref<Button> targetButton;
};
const engine::Registered<TutorialButtonClickListener> tutorialButtonClickListener;

// Completes its step whether or not that is the current one.
class TutorialButtonClickAndForceListener : public TutorialButtonClickListener {
 public:
  static void Describe(engine::TypeOf<TutorialButtonClickAndForceListener>& type) {
    type.Base<TutorialButtonClickListener>();
  }

 private:
  // Once the step is complete, a further click saves nothing new, but still raises the step's
  // completion events again.
  void OnClick() override { TutorialManager::Instance()->ForceTutorialStepCompleted(tutorialStepID); }
};
const engine::Registered<TutorialButtonClickAndForceListener> tutorialButtonClickAndForceListener;

}  // namespace
}  // namespace Gameplay::Tutorial
