// Criteria on what the player has to spend.
#include "engine/types/describe.h"
#include "game/economy/place/stage_manager.h"
#include "game/economy/upgrades/unlock_manager.h"
#include "game/economy/wallet/currency_wallet.h"
#include "game/economy/wallet/piggy_bank_handler.h"
#include "game/framework/conditions/criterion.h"
#include "game/framework/lifecycle/lifecycle_event_broadcaster.h"

namespace Zorv::Conditions {

namespace {

using Gameplay::Economy::CurrencyType;
using Gameplay::Economy::CurrencyWallet;
using Gameplay::Economy::PiggyBankHandler;
using Lifecycle::LifecycleEventBroadcaster;

// Off until the first scene has started.
class CriterionCanAffordAnyUnlocks : public Criterion {
 public:
  bool IsEnabled() const override { return isEnabled; }

 private:
  // The subscriptions only trigger Check; until OnFirstSceneStart has run, the result is off,
  // whatever the wallet holds.
  void OnInitialize(const engine::Action<>& /*onRefreshState*/) override {
    LifecycleEventBroadcaster::FirstSceneStartAction() += {this, &CriterionCanAffordAnyUnlocks::OnFirstSceneStart};
    CurrencyWallet::Coins().OnTotalUpdated() += {this, [this](double /*total*/) { Check(); }};
    // A new stage, or a loaded save state, brings its coins before its prices.
    Gameplay::Stages::StageManager::OnStageSceneLoaded() += {this, &CriterionCanAffordAnyUnlocks::Check};
  }

  void OnFirstSceneStart() {
    // Drops its own subscription first, so that a later raise of the same action doesn't come here
    // again.
    LifecycleEventBroadcaster::FirstSceneStartAction() -= {this, &CriterionCanAffordAnyUnlocks::OnFirstSceneStart};
    isInitialised = true;
    Check();
  }

  void Check() {
    const double coins = CurrencyWallet::Coins().CurrentAmount();
    // isInitialised stands first, so the unlock manager isn't asked about prices before the first
    // scene has started.
    isEnabled = isInitialised && Gameplay::Economy::UnlockManager::GetHasAffordableUnlock(coins);
    OnRefreshState();
  }

  bool isEnabled = false;
  bool isInitialised = false;
};
const engine::Registered<CriterionCanAffordAnyUnlocks> canAffordAnyUnlocks;

// The wallet holds no more than that.
class CriterionMaxCurrencyAmount : public Criterion {
 public:
  // currentAmount is the total last announced, and 0 before the first. With a maxAmount of 100 the
  // criterion holds from the start, still holds at exactly 100 and goes off when a total of 101
  // comes in.
  bool IsEnabled() const override { return currentAmount <= maxAmount; }

  static void Describe(engine::TypeOf<CriterionMaxCurrencyAmount>& type) {
    type.Base<Criterion>()
        .Field("currencyType", &CriterionMaxCurrencyAmount::currencyType)
        .Field("maxAmount", &CriterionMaxCurrencyAmount::maxAmount);
  }

 private:
  void OnInitialize(const engine::Action<>& /*onRefreshState*/) override {
    // A currency without a wallet gives null here; nothing is subscribed then, and currentAmount
    // keeps its 0.
    if (CurrencyWallet* wallet = CurrencyWallet::GetWalletInstance(currencyType)) {
      wallet->OnTotalUpdated() += {this, &CriterionMaxCurrencyAmount::OnTotalUpdated};
    }
  }

  void OnTotalUpdated(double total) {
    // Stored before OnRefreshState, since IsEnabled compares this field and doesn't ask the
    // wallet.
    currentAmount = total;
    OnRefreshState();
  }

  CurrencyType currencyType = CurrencyType::SoftCurrency;
  double maxAmount = 0;
  double currentAmount = 0;
};
const engine::Registered<CriterionMaxCurrencyAmount> maxCurrencyAmount;

// Off until the piggy bank first reports a value, since OnInitialize only subscribes; each report
// asks IsFull anew and keeps the answer for IsEnabled.
class CriterionPiggyBankFull : public Criterion {
 public:
  bool IsEnabled() const override { return isEnabled; }

 private:
  void OnInitialize(const engine::Action<>& /*onRefreshState*/) override {
    PiggyBankHandler::OnValueUpdated() += {this, &CriterionPiggyBankFull::Check};
  }

  void Check() {
    isEnabled = PiggyBankHandler::IsFull();
    OnRefreshState();
  }

  bool isEnabled = false;
};
const engine::Registered<CriterionPiggyBankFull> piggyBankFull;

}  // namespace

}  // namespace Zorv::Conditions
