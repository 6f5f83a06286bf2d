// Sources of the buff on all profit.
#include <utility>

#include "engine/loop/hooks.h"
#include "engine/types/describe.h"
#include "game/economy/global_buff_manager.h"
#include "game/framework/conditions/condition_manager.h"

namespace Gameplay::Economy {

using Zorv::Conditions::ConditionManager;

// Lets a boost's events set and remove one source.
class IncomeMultiplierHelper : public engine::Component {
 public:
  // It replaces the source's value, and doesn't add to it.
  void IncrementMultiplier(float amount) { GlobalBuffManager::ApplyBuff(BuffID::BuffAllProfit, multiplierID, amount); }
  void DecrementMultiplier() { GlobalBuffManager::RemoveBuff(BuffID::BuffAllProfit, multiplierID); }

  static void Describe(engine::TypeOf<IncomeMultiplierHelper>& type) {
    type.Base<engine::Component>()
        .Field("multiplierID", &IncomeMultiplierHelper::multiplierID)
        .Operation("IncrementMultiplier", &IncomeMultiplierHelper::IncrementMultiplier)
        .Operation("DecrementMultiplier", &IncomeMultiplierHelper::DecrementMultiplier);
  }

 private:
  std::string multiplierID;
};
static const engine::Registered<IncomeMultiplierHelper> registeredHelper;

// Doubles all profit for the rest of the run, once the player has bought that.
namespace PermanentIncomeMultiplierHandler {
namespace {

constexpr std::string_view PermanentIncomeConditionId = "PermanentBoostPurchased";
constexpr std::string_view PermanentIncomeBoostId = "PermanentBoost";

constinit engine::Static<bool> hasAppliedPermanentBoost;

void OnPurchaseStateChanged(bool isPurchased) {
  if (!isPurchased || std::exchange(*hasAppliedPermanentBoost, true)) return;
  GlobalBuffManager::ApplyBuff(BuffID::BuffAllProfit, PermanentIncomeBoostId, 2);
}

void FollowPurchase() {
  if (!ConditionManager::TryGetCondition(PermanentIncomeConditionId)) return;
  ConditionManager::SubscribeToConditionEnableStateChange(PermanentIncomeConditionId, &OnPurchaseStateChanged, true);
}

const engine::StartupHook hook([] { ConditionManager::WhenReady(&FollowPurchase); });

}  // namespace
}  // namespace PermanentIncomeMultiplierHandler

}  // namespace Gameplay::Economy
