#include "game/economy/upgrades/use_of_coins.h"

#include <algorithm>

#include "engine/time/time.h"
#include "engine/types/describe.h"
#include "game/economy/current_level_properties_accessor.h"
#include "game/economy/place/stage_manager.h"
#include "game/economy/place/stage_star_handling.h"
#include "game/economy/upgrades/unlock_manager.h"
#include "game/economy/upgrades/upgrade_manager.h"
#include "game/economy/wallet/currency_wallet.h"
#include "game/framework/conditions/criterion.h"

namespace Gameplay::Economy {

using Stage = CurrentLevelPropertiesAccessor;

// The price of all that is left to buy, or of so much of it that the amount is reached.
static double PriceOfWhatIsLeft(double enough) {
  double sum = 0;
  // The dearest first: the last product, and its highest level. So mostly a few prices are enough.
  for (int product = Stage::GetCurrentStageProductCount() - 1; product >= 0 && sum < enough; --product) {
    const int reached = UpgradeManager::GetProductUpgradeLevel(product);
    for (int level = Stage::GetMaxLevel(product); level > reached && sum < enough; --level) {
      sum += Stage::GetProductUpgradeCost(product, level);
    }
  }
  for (int unlock = 0; unlock < Stage::GetUnlockCount() && sum < enough; ++unlock) {
    const bool isBought = UnlockManager::IsUnlockUnlocked(unlock) || UnlockManager::IsUnlockPending(unlock);
    if (!isBought) sum += Stage::GetUnlockCost(unlock);
  }
  return sum;
}

double CoinsOfUse(double more) {
  const double purse = CurrencyWallet::Coins().CurrentAmount();
  return std::clamp(PriceOfWhatIsLeft(purse + more) - purse, 0.0, more);
}

}  // namespace Gameplay::Economy

namespace Zorv::Conditions {
namespace {

using Gameplay::Economy::CurrencyWallet;
using Gameplay::Stages::StageStarHandling;

// While the stage still sells what would take the player that long to earn.
class CriterionCoinsOfUse : public Criterion {
 public:
  bool IsEnabled() const override { return isEnabled; }

  static void Describe(engine::TypeOf<CriterionCoinsOfUse>& type) {
    type.Base<Criterion>().Field("secondsOfIncome", &CriterionCoinsOfUse::secondsOfIncome);
  }

 private:
  void OnInitialize(const engine::Action<>& /*onRefreshState*/) override {
    Gameplay::Stages::StageManager::OnStageSceneLoaded() += {this, &CriterionCoinsOfUse::Check};
    StageStarHandling::OnCurrentStarsUpdated() += {this, &CriterionCoinsOfUse::Check};
    Gameplay::Economy::UnlockManager::PendingUnlockAdded() += {this, [this](int) { Check(); }};
    CurrencyWallet::Coins().OnTotalUpdated() += {this, [this](double) {
                                                   // Each sale raises this.
                                                   if (engine::Time::UnscaledNow() >= lastCheck + 1) Check();
                                                 }};
  }

  void Check() {
    lastCheck = engine::Time::UnscaledNow();
    const double coins = Gameplay::Economy::Stage::GetAverageEarningsPerSecond(true) * secondsOfIncome;
    isEnabled = StageStarHandling::HasStarForSale() && Gameplay::Economy::CoinsOfUse(coins) >= coins;
    OnRefreshState();
  }

  double secondsOfIncome = 0;
  double lastCheck = 0;
  bool isEnabled = false;
};
const engine::Registered<CriterionCoinsOfUse> coinsOfUse;

}  // namespace
}  // namespace Zorv::Conditions
