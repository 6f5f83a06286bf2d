// The tutorial's steps, and how far the player has come.
#pragma once

#include <deque>
#include <map>
#include <string>
#include <vector>

#include "engine/base/event.h"
#include "engine/scene/component.h"
#include "engine/scene/scene_event.h"

namespace engine {
class Scene;
}

namespace Gameplay::Tutorial {

struct TutorialStepEvents {
  engine::SceneEvent<> StartActions;
  engine::SceneEvent<> EndActions;
  // Also at every later start of the game, so that the scene can restore what the step changed.
  engine::SceneEvent<> CompleteActions;

  static void Describe(engine::TypeOf<TutorialStepEvents>& type);
};

struct TutorialStep {
  void CompleteStep();
  // With the id, each time a step's complete actions have run.
  static inline engine::StaticEvent<std::string> OnCompleteStep;

  std::string ID;
  std::string NextStep;  // Empty for the last of a chain.
  TutorialStepEvents events;
  bool WaitForNextStepTrigger = false;  // It stays current when it is complete, until TriggerNextStep.
  bool SkipOnReturn = false;            // A game that starts on it completes it at once.

  // A section that is left before its end begins again at its root.
  std::string TutorialSectionName;
  bool IsRootOfThisTutorialSection = false;
  bool IsEndOfThisTutorialSection = false;

  TutorialStep* Prerequisite = nullptr;  // The step that leads to this one.
  bool OnCompleteTriggered = false;      // In this run.

  static void Describe(engine::TypeOf<TutorialStep>& type);
};

// Leads along chains of steps. What a step shows and what ends it is the scene's business, and its listeners'.
class TutorialManager : public engine::Component {
 public:
  // None in a scene without a tutorial.
  static engine::Ref<TutorialManager> Instance();
  static bool IsTutorialActive() { return Instance() && Instance()->TutorialActive(); }
  static bool HasCompletedBasicTutorial();

  bool TutorialActive() const { return tutorialActive; }
  const std::vector<TutorialStep>& TutorialSteps() const { return tutorialSteps; }
  // Empty while no step is current.
  std::string CurrentStep() const;
  // False for an id that is no step of this manager.
  bool IsStepComplete(const std::string& stepId) const;

  // Starts a step that isn't complete, or queues it while another runs. An id that is no step leaves none current.
  void SetCurrentTutorialStep(const std::string& stepId, bool fromTriggerNext = false);
  // Completes the step if it is the current one, and starts the one that follows it.
  void TryComplete(const std::string& stepId);
  void CompleteTutorialStep(bool loading);
  // For a lesson whose aim the player has reached, perhaps before it had its turn.
  void CompleteLesson(const std::string& stepId);
  // Both move on from a completed step that waits for it.
  void TryTriggerNext(const std::string& fromStepId);
  void TriggerNextStep();

  // These report nothing and run no end actions. Another step that is running goes on.
  void ForceTutorialStepCompleted(const std::string& stepId);
  void ForceFullTutorialComplete();
  // Takes back the step and those completed after it, repeats the complete actions of the one before, and starts it.
  void ForceTutorialStepBackwards(const std::string& stepId, const std::string& previousStepId);

  // With the current step; empty when the tutorial ends.
  engine::SceneEvent<std::string> OnTutorialStepChange;

  // After OnTutorialStepChange.
  static inline engine::StaticEvent<> TutorialStepChangeAction;
  // At the end of the manager's start.
  static inline engine::StaticEvent<> OnTutorialInitialised;
  // When the last step of a chain is completed, and none is queued.
  static inline engine::StaticEvent<> OnTutorialComplete;

  static void Describe(engine::TypeOf<TutorialManager>& type);

 private:
  void WhenCreated() override;
  void WhenStarted() override;

  TutorialStep* FindStep(const std::string& stepId) const;
  void RequestStep(const std::string& stepId) { SetCurrentTutorialStep(stepId); }
  std::string FirstOpenStepFrom(std::string stepId) const;
  bool StartQueuedStep();
  void GoIdle();
  void ResetUnfinishedSections();
  void WireDependentObjects(const engine::Scene& scene);
  void AnnounceStep() const;

  std::vector<TutorialStep> tutorialSteps;  // A new player starts with the first.
  std::string finalBasicTutorialStep;

  std::map<std::string, TutorialStep*> stepDictionary;
  std::deque<std::string> bufferedSteps;
  bool tutorialActive = false;
};

// The steps of one feature's lessons. The manager above it takes them in after its own.
class TutorialChain : public engine::Component {
 public:
  std::vector<TutorialStep> steps;

  static void Describe(engine::TypeOf<TutorialChain>& type);
};

// Its object is on exactly while that step is the current one.
class TutorialDependentObject : public engine::Component {
 public:
  void UpdateActivity(const std::string& currentStepId);

  static void Describe(engine::TypeOf<TutorialDependentObject>& type);

 private:
  std::string activeStepID;
};

}  // namespace Gameplay::Tutorial
