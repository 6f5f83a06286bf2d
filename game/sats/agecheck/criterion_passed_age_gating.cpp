// The criterion that the player is old enough to earn sats. Who has given no age passes until the tutorial has loaded.
#include "engine/types/describe.h"
#include "game/data/remote_config/remote_config_manager.h"
#include "game/framework/conditions/criterion.h"
#include "game/sats/agecheck/age_check_handler.h"
#include "game/ui/tutorial/tutorial_manager.h"

namespace Zorv::AgeCheck {

using Gameplay::Tutorial::TutorialManager;

class CriterionPassedAgeGating : public Conditions::Criterion {
 public:
  // Whoever has given no age is known by the tutorial, which comes some frames after the conditions.
  bool IsEnabled() const override {
    const bool isUndecided = !AgeCheckHandler::HasAssignedAge() && !TutorialManager::Instance();
    return isUndecided || AgeCheckHandler::IsUserOfAge(AgeLimitType::SatoshiEarnings);
  }
  std::string CriterionSearchGroupCategory() const override { return "Age-Gating"; }

 private:
  void OnInitialize(const engine::Action<>& onRefreshState) override {
    RemoteConfig::RemoteConfigManager::FetchValuesCompleteAction().Resubscribe(onRefreshState);
    AgeCheckHandler::Assigned().Resubscribe(onRefreshState);
    TutorialManager::TutorialStepChangeAction().Resubscribe(onRefreshState);
    // A player from before the age gate is known by a tutorial that was finished long ago, and changes no more.
    TutorialManager::OnTutorialInitialised().Resubscribe(onRefreshState);
  }
};
static const engine::Registered<CriterionPassedAgeGating> registered;

}  // namespace Zorv::AgeCheck
