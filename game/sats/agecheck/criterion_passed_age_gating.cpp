// The criterion that the player is old enough to earn sats. Until the remote values say how old that is, everybody is.
#include "engine/types/describe.h"
#include "game/framework/conditions/criterion.h"
#include "game/sats/agecheck/age_check_handler.h"
#include "game/ui/tutorial/tutorial_manager.h"

namespace Zorv::AgeCheck {

using Gameplay::Tutorial::TutorialManager;

class CriterionPassedAgeGating : public Conditions::Criterion {
 public:
  bool IsEnabled() const override {
    return !AgeCheckHandler::IsInitialized() || AgeCheckHandler::IsUserOfAge(AgeLimitType::SatoshiEarnings);
  }
  std::string CriterionSearchGroupCategory() const override { return "Age-Gating"; }

 private:
  void OnInitialize(const engine::Action<>& onRefreshState) override {
    AgeCheckHandler::Initialized().Resubscribe(onRefreshState);
    AgeCheckHandler::Assigned().Resubscribe(onRefreshState);
    TutorialManager::TutorialStepChangeAction().Resubscribe(onRefreshState);
    // A player from before the age gate is known by a tutorial that was finished long ago, and changes no more.
    TutorialManager::OnTutorialInitialised().Resubscribe(onRefreshState);
  }
};
static const engine::Registered<CriterionPassedAgeGating> registered;

}  // namespace Zorv::AgeCheck
