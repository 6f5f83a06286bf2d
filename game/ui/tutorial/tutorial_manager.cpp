#include "game/ui/tutorial/tutorial_manager.h"

#include <algorithm>

#include "game/save/saved.h"

namespace Gameplay::Tutorial {

struct TutorialManager::State {
  Zorv::Save::Saved<Zorv::Save::SaveValueListString> saveCompletedSteps;
  Zorv::Save::Saved<Zorv::Save::SaveValueString> saveCurrentStep;
  engine::Ref<TutorialManager> instance;
  engine::Event<> tutorialStepChangeAction;
  engine::Event<> onTutorialInitialised;
  engine::Event<> onTutorialComplete;
};
constinit engine::Static<TutorialManager::State> TutorialManager::state;

engine::Event<>& TutorialManager::TutorialStepChangeAction() { return state->tutorialStepChangeAction; }
engine::Event<>& TutorialManager::OnTutorialInitialised() { return state->onTutorialInitialised; }
engine::Event<>& TutorialManager::OnTutorialComplete() { return state->onTutorialComplete; }

engine::Ref<TutorialManager> TutorialManager::Instance() { return state->instance; }

void TutorialManager::WhenCreated() {
  if (state->instance) return DestroyComponent();
  state->instance = this;
}

void TutorialManager::WhenStarted() {
  if (state->instance != this) return;
  const bool isNewPlayer = !state->saveCurrentStep->Value();
  const TutorialStep* step = isNewPlayer ? &engine::First(tutorialSteps) : FindStep(CurrentStep());
  // A completed step is stored at once and the current one only with the next save, so after a kill it may lag behind.
  for (std::size_t passed = 0; step && IsStepComplete(step->ID) && passed < tutorialSteps.size(); ++passed) {
    step = FindStep(step->NextStep);
  }
  SetCurrentTutorialStep(step ? step->ID : "");
  OnTutorialInitialised().Raise();
}

std::string TutorialManager::CurrentStep() const { return state->saveCurrentStep->Value().value_or(""); }

bool TutorialManager::IsStepComplete(const std::string& stepId) const {
  return FindStep(stepId) && std::ranges::count(state->saveCompletedSteps->Value(), stepId) > 0;
}

void TutorialManager::SetCurrentTutorialStep(const std::string& stepId) {
  const bool isStep = FindStep(stepId) != nullptr;
  if (IsStepComplete(stepId) || (isStep && tutorialActive)) return;
  tutorialActive = isStep;
  state->saveCurrentStep->SetValue(isStep ? stepId : "");
  AnnounceStep();
}

void TutorialManager::TryComplete(const std::string& stepId) {
  const TutorialStep* step = FindStep(stepId);
  if (!step || stepId != CurrentStep()) return;
  std::vector<std::string> completedSteps = state->saveCompletedSteps->Value();
  if (!IsStepComplete(stepId)) completedSteps.push_back(stepId);
  state->saveCompletedSteps->SetValue(std::move(completedSteps));
  tutorialActive = false;
  if (!step->NextStep.empty()) return SetCurrentTutorialStep(step->NextStep);

  state->saveCurrentStep->SetValue("");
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
      .Operation("TryComplete", &TutorialManager::TryComplete)
      .StaticField("saveCompletedSteps", state, &State::saveCompletedSteps,
                   Zorv::Save::ManagedSaveValueAttribute("CompletedTutorialStepsSaveKey", /*saveOnValueChange=*/true))
      .StaticField("saveCurrentStep", state, &State::saveCurrentStep,
                   Zorv::Save::ManagedSaveValueAttribute("CurrentTutorialStepSaveKey"));
}
static const engine::Registered<TutorialManager> registered;

}  // namespace Gameplay::Tutorial
