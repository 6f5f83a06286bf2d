/*
 * Leads the player through chains of tutorial steps, one current step at a time, and keeps the
 * progress in the save. The saved list of completed ids and the saved current id are the record;
 * tutorialActive and the queue of buffered steps only decide whether a requested step starts now
 * or later. Completing a step notes it in the save first, then raises its events, then looks along
 * NextStep for the next open step, then in the queue, and otherwise goes idle. Changes of the
 * current step are announced through AnnounceStep, which switches the dependent objects on and
 * off.
 */
#include "game/ui/tutorial/tutorial_manager.h"

#include <algorithm>
#include <set>

#include "engine/base/static.h"
#include "game/analytics/analytics_manager.h"
#include "game/framework/lifecycle/scene_loader.h"
#include "game/save/saved.h"

namespace Gameplay::Tutorial {
namespace {

using namespace Zorv::Save;

StaticSaved<TutorialManager, SaveValueListString> saveCompletedSteps("CompletedTutorialStepsSaveKey", SaveOnChange());
// Unset means that the tutorial has never begun, while "" means that it is idle. WhenStarted
// starts the first step only when it is unset.
StaticSaved<TutorialManager, SaveValueString> saveCurrentStep("CurrentTutorialStepSaveKey", SaveOnChange());

struct State {
  engine::Ref<TutorialManager> instance;
};
constinit engine::Static<State> state;

// In the order of completion. It may hold ids that are no longer steps.
std::vector<std::string> completedSteps() { return saveCompletedSteps->Value(); }

// Leaves the list alone if the id is in it, so each id is added once and keeps its first place.
void NoteCompleted(const std::string& stepId) {
  std::vector<std::string> steps = completedSteps();
  if (std::ranges::count(steps, stepId) > 0) return;
  steps.push_back(stepId);
  saveCompletedSteps->SetValue(std::move(steps));
}

// Tells whether it was complete.
bool TakeBack(const std::string& stepId) {
  std::vector<std::string> steps = completedSteps();
  if (std::erase(steps, stepId) == 0) return false;
  saveCompletedSteps->SetValue(std::move(steps));
  return true;
}

// Raises completion for the step and for those before it that haven't raised theirs yet. With a,
// b, c in a chain and only c forced, the events go out for c, b, a, but the save gains nothing
// here: IsStepComplete stays false for a and b unless they were noted themselves.
void CompleteWithPrerequisites(TutorialStep& step) {
  step.CompleteStep();
  std::set<const TutorialStep*> passed{&step};  // A chain may be a ring.
  for (TutorialStep* before = step.Prerequisite; before && passed.insert(before).second;
       before = before->Prerequisite) {
    if (!before->OnCompleteTriggered) before->CompleteStep();
  }
}

}  // namespace

void TutorialStep::CompleteStep() {
  // Set before the events, so that a handler that comes back to CompleteWithPrerequisites doesn't
  // raise this step again as a prerequisite.
  OnCompleteTriggered = true;
  events.CompleteActions.Raise();
  OnCompleteStep().Raise(ID);
}

engine::Ref<TutorialManager> TutorialManager::Instance() { return state->instance; }

bool TutorialManager::HasCompletedBasicTutorial() {
  return Instance() && Instance()->IsStepComplete(Instance()->finalBasicTutorialStep);
}

std::string TutorialManager::CurrentStep() const { return saveCurrentStep->Value().value_or(""); }

// An id that is saved but no longer a step counts as not complete. Callers rely on this: where it
// returns true, they use FindStep's result without a null check.
bool TutorialManager::IsStepComplete(const std::string& stepId) const {
  return FindStep(stepId) && std::ranges::count(saveCompletedSteps->Value(), stepId) > 0;
}

void TutorialManager::WhenCreated() {
  // The first manager stays, and a later one removes itself before it gathers any steps.
  if (state->instance) return DestroyComponent();
  state->instance = this;
  // The dictionary and the Prerequisite links keep addresses of the list's elements, so all chains
  // are gathered before any address is taken.
  for (TutorialChain* chain : Owner().AllBelow<TutorialChain>(engine::Include::Inactive)) {
    std::ranges::move(chain->steps, std::back_inserter(tutorialSteps));
  }
  for (TutorialStep& step : tutorialSteps) {
    if (!stepDictionary.emplace(step.ID, &step).second) {
      throw engine::Error("Two tutorial steps have the id \"" + step.ID + "\".");
    }
  }
  for (TutorialStep& step : tutorialSteps) {
    // Prerequisite is derived from NextStep. If two steps name the same next one, the later in the
    // list becomes its prerequisite.
    if (TutorialStep* next = FindStep(step.NextStep)) next->Prerequisite = &step;
  }
}

void TutorialManager::WhenStarted() {
  // A duplicate that is being removed must not replay or change the shared save.
  if (state->instance != this) return;
  // Scene objects don't remember earlier sessions, so the completion events of saved steps are
  // raised again to restore what they had set up.
  for (const std::string& stepId : completedSteps()) {
    if (TutorialStep* step = FindStep(stepId)) CompleteWithPrerequisites(*step);
  }
  if (!saveCurrentStep->Value()) SetCurrentTutorialStep(engine::First(tutorialSteps).ID);
  ResetUnfinishedSections();

  if (const TutorialStep* step = FindStep(CurrentStep())) {
    // A resumed step starts afresh, with its StartActions. If the line for an unset save has just
    // started it, the call finds it active and current, and merely announces it.
    step->SkipOnReturn ? CompleteTutorialStep(true) : SetCurrentTutorialStep(step->ID);
  } else if (!CurrentStep().empty()) {
    // The saved step no longer exists, so there is no place to resume from, and the rest is
    // completed.
    ForceFullTutorialComplete();
  }

  // The active scene is loaded already, so it is wired by hand; the subscription takes care of
  // later ones.
  WireDependentObjects(engine::Scenes::Active());
  Zorv::Lifecycle::SceneLoader::LoadedSceneAction() += {this, &TutorialManager::WireDependentObjects};
  OnTutorialInitialised().Raise();
}

// A section left halfway is played again from its root. With root s1, then s2 and the end s3, and
// s1 and s2 saved, both are taken back and s1 becomes current. Finished sections are collected in
// a pass of their own, because the end step may stand anywhere in the list.
void TutorialManager::ResetUnfinishedSections() {
  std::set<std::string> finished;
  for (const TutorialStep& step : tutorialSteps) {
    if (step.IsEndOfThisTutorialSection && IsStepComplete(step.ID)) finished.insert(step.TutorialSectionName);
  }
  for (const TutorialStep& step : tutorialSteps) {
    if (step.TutorialSectionName.empty() || finished.contains(step.TutorialSectionName)) continue;
    if (TakeBack(step.ID) && step.IsRootOfThisTutorialSection) saveCurrentStep->SetValue(step.ID);
  }
}

void TutorialManager::WireDependentObjects(const engine::Scene& scene) {
  // The manager's own scene may differ from the loaded one. Inactive objects are included because
  // UpdateActivity switches objects off, and those must still hear when their step comes.
  for (const engine::Scene& home : {scene, Owner().GetScene()}) {
    for (auto* dependent : home.All<TutorialDependentObject>(engine::Include::Inactive)) {
      OnTutorialStepChange.Resubscribe({dependent, &TutorialDependentObject::UpdateActivity});
    }
  }
  AnnounceStep();
}

// Starts the step if nothing is active, and otherwise queues it once. While a is active, a request
// for b leaves a current and b waiting. A request for the step that is already current only
// announces it again.
void TutorialManager::SetCurrentTutorialStep(const std::string& stepId, bool fromTriggerNext) {
  const TutorialStep* step = FindStep(stepId);
  const bool isComplete = IsStepComplete(stepId);
  if (isComplete && !step->WaitForNextStepTrigger) return;

  if (!step || (isComplete && step->NextStep.empty())) {
    // The id is unknown, or its step is complete and waits for a trigger that has nothing to lead
    // to.
    GoIdle();
  } else if (isComplete) {
    // Complete, but still waiting for its trigger: it becomes current again without a second round
    // of StartActions.
    saveCurrentStep->SetValue(stepId);
  } else if (!tutorialActive || fromTriggerNext) {
    // Saved and marked active before StartActions, so that a handler which completes the step or
    // requests another finds the new state.
    saveCurrentStep->SetValue(stepId);
    tutorialActive = true;
    step->events.StartActions.Raise();
  } else if (stepId != CurrentStep() && std::ranges::count(bufferedSteps, stepId) == 0) {
    bufferedSteps.push_back(stepId);
  }
  AnnounceStep();
}

void TutorialManager::TryComplete(const std::string& stepId) {
  if (!stepId.empty() && stepId == CurrentStep()) CompleteTutorialStep(false);
}

// Notes the step before raising its events, so that handlers already see it as complete. With
// loading set, steps are being skipped on return and no analytics are sent.
void TutorialManager::CompleteTutorialStep(bool loading) {
  TutorialStep* step = FindStep(CurrentStep());
  if (!step) return;
  NoteCompleted(step->ID);
  step->events.EndActions.Raise();
  step->CompleteStep();

  // A step that waits for its trigger stays current and active, so requests made meanwhile are
  // queued until TriggerNextStep.
  if (!step->WaitForNextStepTrigger) {
    // Without this the next step would be queued behind the finished one instead of started.
    tutorialActive = false;
    if (const std::string next = FirstOpenStepFrom(step->NextStep); !next.empty()) {
      SetCurrentTutorialStep(next);
      const TutorialStep* current = FindStep(CurrentStep());
      // Skips a whole run of SkipOnReturn steps. The current step is read anew because the
      // StartActions may have moved on from next.
      if (loading && current && current->SkipOnReturn) CompleteTutorialStep(true);
    } else if (!StartQueuedStep()) {
      GoIdle();
      OnTutorialComplete().Raise();
      AnnounceStep();
    }
  }
  if (!loading) Zorv::Analytics::AnalyticsManager::SendAnalyticEvent("tutorial_step", {{"step", step->ID}});
}

void TutorialManager::CompleteLesson(const std::string& stepId) {
  if (IsStepComplete(stepId)) return;
  stepId == CurrentStep() ? CompleteTutorialStep(false) : ForceTutorialStepCompleted(stepId);
}

void TutorialManager::TryTriggerNext(const std::string& fromStepId) {
  if (fromStepId == CurrentStep()) TriggerNextStep();
}

// Does nothing until the waiting step is complete, so an early trigger is lost and not remembered.
void TutorialManager::TriggerNextStep() {
  const TutorialStep* step = FindStep(CurrentStep());
  if (!step || !step->WaitForNextStepTrigger || !IsStepComplete(step->ID)) return;
  if (const std::string next = FirstOpenStepFrom(step->NextStep); !next.empty()) {
    // The waiting step left tutorialActive set, so fromTriggerNext is needed to start the next one
    // and not queue it.
    return SetCurrentTutorialStep(next, true);
  }
  GoIdle();
  // StartQueuedStep announces by itself, so only the idle outcome is announced here.
  if (!StartQueuedStep()) AnnounceStep();
}

// Completes a step out of turn, without raising its EndActions. If a is active and c is forced, a
// goes on and the step after c is queued. If the forced step is the current one, the next starts
// at once.
void TutorialManager::ForceTutorialStepCompleted(const std::string& stepId) {
  TutorialStep* step = FindStep(stepId);
  if (!step) return;
  if (!IsStepComplete(stepId)) {
    NoteCompleted(stepId);
    if (stepId == CurrentStep()) GoIdle();
    if (const std::string next = FirstOpenStepFrom(step->NextStep); FindStep(next)) {
      SetCurrentTutorialStep(next);
    } else if (!tutorialActive && !StartQueuedStep()) {
      AnnounceStep();
    }
  }
  // Runs even if the step was complete before, so its completion events are raised on every call.
  CompleteWithPrerequisites(*step);
}

void TutorialManager::ForceFullTutorialComplete() {
  for (const TutorialStep& step : tutorialSteps) {
    // Forcing the current step starts the one after it, so StartActions may be raised for steps
    // that are forced a moment later.
    if (!IsStepComplete(step.ID)) ForceTutorialStepCompleted(step.ID);
  }
  // What is current now is no step any more, or waits for a trigger that leads nowhere.
  if (CurrentStep().empty()) return;
  GoIdle();
  AnnounceStep();
}

// Takes back the step and the unbroken run of completed steps after it. With a, b, c complete in
// the chain a, b, c, d, going back to b takes back b and c and stops at d. A ring ends too, since
// a step can't be taken back twice.
void TutorialManager::ForceTutorialStepBackwards(const std::string& stepId, const std::string& previousStepId) {
  const TutorialStep* step = FindStep(stepId);
  if (!step) return;
  TakeBack(stepId);
  saveCurrentStep->SetValue("");
  for (const TutorialStep* later = FindStep(step->NextStep); later && TakeBack(later->ID);) {
    later = FindStep(later->NextStep);
  }
  // Raises the completion events of the step before once more, without noting it in the save.
  if (TutorialStep* previous = FindStep(previousStepId)) previous->CompleteStep();
  tutorialActive = false;
  SetCurrentTutorialStep(stepId);
}

TutorialStep* TutorialManager::FindStep(const std::string& stepId) const {
  const auto found = stepDictionary.find(stepId);
  return found == stepDictionary.end() ? nullptr : found->second;
}

// Passes over steps that were forced complete ahead of their turn. Empty at the chain's end.
std::string TutorialManager::FirstOpenStepFrom(std::string stepId) const {
  // Bounded, because completed steps may form a ring. With a and b complete and c open, a leads to
  // c. A complete step that waits for its trigger is returned as well, and so is an unknown id; ""
  // comes straight back.
  for (std::size_t passed = 0; passed <= tutorialSteps.size(); ++passed) {
    if (!IsStepComplete(stepId) || FindStep(stepId)->WaitForNextStepTrigger) return stepId;
    stepId = FindStep(stepId)->NextStep;
  }
  return "";
}

// Call it only with tutorialActive cleared, or SetCurrentTutorialStep puts the step back in the
// queue. Steps completed while they waited are dropped first.
bool TutorialManager::StartQueuedStep() {
  std::erase_if(bufferedSteps, [this](const std::string& stepId) { return IsStepComplete(stepId); });
  if (bufferedSteps.empty()) return false;
  const std::string stepId = bufferedSteps.front();
  // Removed before it starts, since its StartActions may queue further steps.
  bufferedSteps.pop_front();
  SetCurrentTutorialStep(stepId);
  return true;
}

// Leaves the announcement to the caller, who may have a queued step to start first.
void TutorialManager::GoIdle() {
  tutorialActive = false;
  saveCurrentStep->SetValue("");
}

void TutorialManager::AnnounceStep() const {
  // Listeners may change the step during this call, which leads to an announcement within this
  // one.
  OnTutorialStepChange.Raise(CurrentStep());
  TutorialStepChangeAction().Raise();
}

// A listener before this one may have moved the tutorial on already, and then the id is stale.
void TutorialDependentObject::UpdateActivity(const std::string& currentStepId) {
  const auto manager = TutorialManager::Instance();
  Owner().SetActive((manager ? manager->CurrentStep() : currentStepId) == activeStepID);
}

void TutorialStepEvents::Describe(engine::TypeOf<TutorialStepEvents>& type) {
  type.Field("StartActions", &TutorialStepEvents::StartActions)
      .Field("EndActions", &TutorialStepEvents::EndActions)
      .Field("CompleteActions", &TutorialStepEvents::CompleteActions);
}

void TutorialStep::Describe(engine::TypeOf<TutorialStep>& type) {
  // Prerequisite and OnCompleteTriggered are not described, as they are worked out at run time.
  type.Field("ID", &TutorialStep::ID)
      .Field("NextStep", &TutorialStep::NextStep)
      .Field("events", &TutorialStep::events)
      .Field("WaitForNextStepTrigger", &TutorialStep::WaitForNextStepTrigger)
      .Field("SkipOnReturn", &TutorialStep::SkipOnReturn)
      .Field("TutorialSectionName", &TutorialStep::TutorialSectionName)
      .Field("IsRootOfThisTutorialSection", &TutorialStep::IsRootOfThisTutorialSection)
      .Field("IsEndOfThisTutorialSection", &TutorialStep::IsEndOfThisTutorialSection);
}

void TutorialManager::Describe(engine::TypeOf<TutorialManager>& type) {
  type.Base<engine::Component>()
      .Field("tutorialSteps", &TutorialManager::tutorialSteps)
      .Field("finalBasicTutorialStep", &TutorialManager::finalBasicTutorialStep)
      .Field("OnTutorialStepChange", &TutorialManager::OnTutorialStepChange)
      .Operation("SetCurrentTutorialStep", &TutorialManager::RequestStep)
      .Operation("TryComplete", &TutorialManager::TryComplete)
      .Operation("CompleteLesson", &TutorialManager::CompleteLesson)
      .Operation("TryTriggerNext", &TutorialManager::TryTriggerNext)
      .Operation("TriggerNextStep", &TutorialManager::TriggerNextStep)
      .Operation("ForceTutorialStepCompleted", &TutorialManager::ForceTutorialStepCompleted)
      .Operation("ForceFullTutorialComplete", &TutorialManager::ForceFullTutorialComplete);
}
static const engine::Registered<TutorialManager> tutorialManager;

void TutorialChain::Describe(engine::TypeOf<TutorialChain>& type) {
  // WhenCreated moves these steps into the manager, so afterwards they are to be looked up there
  // and not in the chain.
  type.Base<engine::Component>().Field("steps", &TutorialChain::steps);
}
static const engine::Registered<TutorialChain> tutorialChain;

void TutorialDependentObject::Describe(engine::TypeOf<TutorialDependentObject>& type) {
  type.Base<engine::Component>().Field("activeStepID", &TutorialDependentObject::activeStepID);
}
static const engine::Registered<TutorialDependentObject> tutorialDependentObject;
}  // namespace Gameplay::Tutorial
