/*
 * Pays one gem for each call of AwardGems until a saved count reaches the cap, and sets the count
 * back to zero when the stage changes. The default cap of 0 pays nothing.
 */
#include "game/stages/parts/goal_complete_gem_reward_handler.h"

#include "engine/types/describe.h"
#include "game/economy/place/stage_manager.h"
#include "game/economy/wallet/currency_wallet.h"

namespace Gameplay::Stages {

void GoalCompleteGemRewardHandler::WhenStarted() {
  StageManager::OnStageChanged() += {this, &GoalCompleteGemRewardHandler::ResetCount};
}

void GoalCompleteGemRewardHandler::AwardGems() {
  if (!GemAvailable()) return;
  // Counted before the event is raised, so its listeners see the new count in GemAvailable. With a
  // cap of 3, the third call takes it from 2 to 3 and a fourth returns early.
  count->SetValue(count->Value() + 1);
  Economy::CurrencyWallet::Gems().AddCurrency(1, {"goal_reward"});
  onGemsAwarded.Raise();
}

void GoalCompleteGemRewardHandler::Describe(engine::TypeOf<GoalCompleteGemRewardHandler>& type) {
  using Self = GoalCompleteGemRewardHandler;
  type.Base<engine::Component>()
      .Field("capPerLevel", &Self::capPerLevel)
      .Field("count", &Self::count, Zorv::Save::ManagedSaveValueAttribute("Current Level Gems Earned"))
      .Field("onGemsAwarded", &Self::onGemsAwarded)
      .Operation("AwardGems", &Self::AwardGems);
}
static const engine::Registered<GoalCompleteGemRewardHandler> registered;

}  // namespace Gameplay::Stages
