// Criteria on the tutorial.
#include "engine/types/describe.h"
#include "game/framework/conditions/criterion.h"
#include "game/framework/lifecycle/scene_loader.h"
#include "game/ui/tutorial/tutorial_manager.h"

namespace Zorv::Conditions {

namespace {

using Gameplay::Tutorial::TutorialManager;
using Lifecycle::SceneLoader;

// Stores its answer when the tutorial starts and at each step change, of whichever manager a scene brings.
class TutorialCriterion : public Criterion {
 public:
  // Gives the stored answer and works nothing out: it is false until the first Check that reports
  // true.
  bool IsEnabled() const override { return isEnabled; }
  std::string CriterionSearchGroupCategory() const override { return "Tutorial"; }

 protected:
  // The events subscribed to here are static and so need no manager. The step event belongs to a
  // manager, so OnSceneLoaded attaches to it once a scene has brought one.
  void Follow(engine::Event<>& furtherEvent) {
    TutorialManager::OnTutorialInitialised() += {this, &TutorialCriterion::Check};
    furtherEvent += {this, &TutorialCriterion::Check};
    SceneLoader::LoadedSceneAction() += {this, &TutorialCriterion::OnSceneLoaded};
  }

  // Undoes StopFollowingSteps. The manager's scene is loaded already, so it attaches at once
  // instead of waiting for the next load.
  void FollowStepsAgain() {
    SceneLoader::LoadedSceneAction() += {this, &TutorialCriterion::OnSceneLoaded};
    OnSceneLoaded();
  }

  // The static events from Follow stay subscribed, so Check still runs after this, only less
  // often.
  void StopFollowingSteps(TutorialManager& manager) {
    SceneLoader::LoadedSceneAction() -= {this, &TutorialCriterion::OnSceneLoaded};
    manager.OnTutorialStepChange -= {this, &TutorialCriterion::Check};
  }

  // Stores the answer before the refresh, so that whoever reads IsEnabled in response gets the new
  // one.
  void Report(bool answer) {
    isEnabled = answer;
    OnRefreshState();
  }

 private:
  virtual void Check() = 0;

  // The same manager may be met at load after load, hence Resubscribe instead of a plain +=.
  void OnSceneLoaded() {
    if (const auto manager = TutorialManager::Instance()) {
      manager->OnTutorialStepChange.Resubscribe({this, &TutorialCriterion::Check});
    }
  }

  bool isEnabled = false;
};

class CriterionTutorialActive : public TutorialCriterion {
  void OnInitialize(const engine::Action<>& /*onRefreshState*/) override {
    Follow(TutorialManager::OnTutorialComplete());
  }
  void Check() override { Report(TutorialManager::IsTutorialActive()); }
};
const engine::Registered<CriterionTutorialActive> tutorialActive;

class CriterionTutorialStepActive : public TutorialCriterion {
 public:
  static void Describe(engine::TypeOf<CriterionTutorialStepActive>& type) {
    type.Base<Criterion>().Field("tutorialId", &CriterionTutorialStepActive::tutorialId);
  }

 private:
  void OnInitialize(const engine::Action<>& /*onRefreshState*/) override {
    // AnnounceStep raises both this event and the manager's own, so once a scene load has attached
    // the latter, one step change runs Check twice.
    Follow(TutorialManager::TutorialStepChangeAction());
  }

  void Check() override {
    // Without a manager the last answer stands. While the tutorial is idle the current step is "",
    // which no filled-in tutorialId matches.
    if (const auto manager = TutorialManager::Instance()) Report(manager->CurrentStep() == tutorialId);
  }

  std::string tutorialId;
};
const engine::Registered<CriterionTutorialStepActive> tutorialStepActive;

class CriterionTutorialStepComplete : public TutorialCriterion {
 public:
  static void Describe(engine::TypeOf<CriterionTutorialStepComplete>& type) {
    type.Base<Criterion>().Field("tutorialId", &CriterionTutorialStepComplete::tutorialId);
  }

 private:
  void OnInitialize(const engine::Action<>& /*onRefreshState*/) override {
    Follow(TutorialManager::OnTutorialComplete());
  }

  void Check() override {
    const auto manager = TutorialManager::Instance();
    if (!manager) return;
    const bool isComplete = manager->IsStepComplete(tutorialId);
    // A completed step seldom changes back, so the step changes are no longer worth following.
    if (isComplete) StopFollowingSteps(*manager);
    // Another save state has taken the step back.
    if (!isComplete && IsEnabled()) FollowStepsAgain();
    // Must come last: until here IsEnabled still holds the previous answer, and the line above
    // needs it to notice the change from complete to incomplete. That change happens only after a
    // StopFollowingSteps, so the step changes are never subscribed to twice.
    Report(isComplete);
  }

  std::string tutorialId;
};
const engine::Registered<CriterionTutorialStepComplete> tutorialStepComplete;

}  // namespace

}  // namespace Zorv::Conditions
