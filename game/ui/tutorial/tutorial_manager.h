// The tutorial's steps, and how far the player has come.
#pragma once

#include <string>
#include <vector>

#include "engine/base/event.h"
#include "engine/scene/component.h"
#include "engine/scene/scene_event.h"

namespace Gameplay::Tutorial {

struct TutorialStep {
  std::string ID;
  std::string NextStep;  // Empty for the last of a chain.

  static void Describe(engine::TypeOf<TutorialStep>& type);
};

// Leads along a chain of steps.
// TODO(ui): steps have no scene actions, sections or triggers, and none waits in a queue.
class TutorialManager : public engine::Component {
 public:
  // None in a scene without a tutorial.
  static engine::Ref<TutorialManager> Instance();
  static bool IsTutorialActive() { return Instance() && Instance()->tutorialActive; }

  // Empty while no step is current.
  std::string CurrentStep() const;
  // False for an id that is no step of this manager.
  bool IsStepComplete(const std::string& stepId) const;

  // Starts a step, unless it is complete or another is running. An id that is no step leaves none current.
  void SetCurrentTutorialStep(const std::string& stepId);
  // Completes the step if it is the current one, and starts the one that follows it.
  void TryComplete(const std::string& stepId);

  // With the current step; empty when the tutorial ends.
  engine::SceneEvent<std::string> OnTutorialStepChange;

  // After OnTutorialStepChange.
  static inline engine::StaticEvent<> TutorialStepChangeAction;
  // At the end of the manager's start.
  static inline engine::StaticEvent<> OnTutorialInitialised;
  // When the last step of a chain is completed.
  static inline engine::StaticEvent<> OnTutorialComplete;

  static void Describe(engine::TypeOf<TutorialManager>& type);

 private:
  void WhenCreated() override;
  void WhenStarted() override;
  const TutorialStep* FindStep(const std::string& stepId) const;
  void AnnounceStep() const;

  std::vector<TutorialStep> tutorialSteps;  // A new player starts with the first.
  bool tutorialActive = false;
};

}  // namespace Gameplay::Tutorial
