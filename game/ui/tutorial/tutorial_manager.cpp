#include "game/ui/tutorial/tutorial_manager.h"

#include <algorithm>

#include "engine/base/static.h"
#include "game/save/saved.h"

namespace Gameplay::Tutorial {
namespace {

using namespace Zorv::Save;

StaticSaved<TutorialManager, SaveValueListString> saveCompletedSteps("CompletedTutorialStepsSaveKey", SaveOnChange());
StaticSaved<TutorialManager, SaveValueString> saveCurrentStep("CurrentTutorialStepSaveKey");

struct State {
  engine::Ref<TutorialManager> instance;
};
constinit engine::Static<State> state;

}  // namespace

engine::Ref<TutorialManager> TutorialManager::Instance() { return state->instance; }

void TutorialManager::WhenCreated() {
  if (state->instance) return DestroyComponent();
  state->instance = this;
}

void TutorialManager::WhenStarted() {
  if (state->instance != this) return;
  const bool isNewPlayer = !saveCurrentStep->Value();
  const TutorialStep* step = isNewPlayer ? &engine::First(tutorialSteps) : FindStep(CurrentStep());
  // A completed step is stored at once and the current one only with the next save, so after a kill it may lag behind.
  for (std::size_t passed = 0; step && IsStepComplete(step->ID) && passed < tutorialSteps.size(); ++passed) {
    step = FindStep(step->NextStep);
  }
  SetCurrentTutorialStep(step ? step->ID : "");
  OnTutorialInitialised().Raise();
}

std::string TutorialManager::CurrentStep() const { return saveCurrentStep->Value().value_or(""); }

bool TutorialManager::IsStepComplete(const std::string& stepId) const {
  return FindStep(stepId) && std::ranges::count(saveCompletedSteps->Value(), stepId) > 0;
}

void TutorialManager::SetCurrentTutorialStep(const std::string& stepId) {
  const bool isStep = FindStep(stepId) != nullptr;
  if (IsStepComplete(stepId) || (isStep && tutorialActive)) return;
  tutorialActive = isStep;
  saveCurrentStep->SetValue(isStep ? stepId : "");
  AnnounceStep();
}

void TutorialManager::TryComplete(const std::string& stepId) {
  const TutorialStep* step = FindStep(stepId);
  if (!step || stepId != CurrentStep()) return;
  std::vector<std::string> completedSteps = saveCompletedSteps->Value();
  if (!IsStepComplete(stepId)) completedSteps.push_back(stepId);
  saveCompletedSteps->SetValue(std::move(completedSteps));
  tutorialActive = false;
  if (!step->NextStep.empty()) return SetCurrentTutorialStep(step->NextStep);

  saveCurrentStep->SetValue("");
  OnTutorialComplete().Raise();
  AnnounceStep();
}

const TutorialStep* TutorialManager::FindStep(const std::string& stepId) const {
  const auto step = std::ranges::find(tutorialSteps, stepId, &TutorialStep::ID);
  return step == tutorialSteps.end() ? nullptr : &*step;
}

void TutorialManager::AnnounceStep() const {
  OnTutorialStepChange.Raise(CurrentStep());
  TutorialStepChangeAction().Raise();
}

void TutorialStep::Describe(engine::TypeOf<TutorialStep>& type) {
  type.Field("ID", &TutorialStep::ID).Field("NextStep", &TutorialStep::NextStep);
}

void TutorialManager::Describe(engine::TypeOf<TutorialManager>& type) {
  type.Base<engine::Component>()
      .Field("tutorialSteps", &TutorialManager::tutorialSteps)
      .Field("OnTutorialStepChange", &TutorialManager::OnTutorialStepChange)
      .Operation("SetCurrentTutorialStep", &TutorialManager::SetCurrentTutorialStep)
      .Operation("TryComplete", &TutorialManager::TryComplete);
}
static const engine::Registered<TutorialManager> registered;

}  // namespace Gameplay::Tutorial
