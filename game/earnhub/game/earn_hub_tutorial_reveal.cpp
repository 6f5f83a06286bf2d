// The hub is revealed by a step of the tutorial, which the remote settings name.
#include "engine/types/describe.h"
#include "game/earnhub/game/remote_game_earnings_hub.h"
#include "game/framework/conditions/criterion.h"
#include "game/framework/lifecycle/lifecycle_event_broadcaster.h"
#include "game/ui/tutorial/tutorial_manager.h"

namespace Game::EarningsHub {

using Gameplay::Tutorial::TutorialManager;

// On once the tutorial step that the remote settings name is complete.
class CriterionEarnHubTutorialRevealStepCompleted : public Zorv::Conditions::Criterion {
 public:
  // Looked up on each call, so a newly named step counts from the next refresh on.
  static std::string Id() { return RemoteGameEarningsHub::Data()->RevealTutorialStep(); }

 private:
  bool IsEnabled() const override {
    // While there is no tutorial manager the answer is no, not an error.
    return TutorialManager::Instance() && TutorialManager::Instance()->IsStepComplete(Id());
  }
  std::string CriterionSearchGroupCategory() const override { return "Earnings Hub"; }
  void OnInitialize(const engine::Action<>& onRefreshState) override {
    TutorialManager::TutorialStepChangeAction() += onRefreshState;
    // Asks again after the scene's start, since an earlier look may have found no manager and said
    // no.
    Zorv::Lifecycle::LifecycleEventBroadcaster::FirstFrameAfterSceneStartAction() += onRefreshState;
  }
};
static const engine::Registered<CriterionEarnHubTutorialRevealStepCompleted> registered;

}  // namespace Game::EarningsHub
