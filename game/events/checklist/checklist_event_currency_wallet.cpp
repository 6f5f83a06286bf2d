/*
 * Keeps one currency's balance in the save and tells listeners of its changes. WhenStarted binds
 * the saved value and reads it; ReadBalance then marks the wallet as initialised and runs whatever
 * was waiting. Earning and setting go through WhenInitialised and so may be called early, while
 * spending is refused until then. Earning and spending share Change and are sent to analytics,
 * with the balance after the change.
 */
#include "game/events/checklist/checklist_event_currency_wallet.h"

#include <utility>

#include "engine/types/describe.h"
#include "engine/types/enums.h"
#include "game/analytics/analytics_manager.h"
#include "game/analytics/events/economy_events.h"
#include "game/framework/lifecycle/scene_loader.h"
#include "game/save/save_manager.h"

namespace Gameplay::Events::ChecklistEvent {

using Wallet = ChecklistEventCurrencyWallet;
using Zorv::Analytics::AnalyticsManager;

constexpr const char* AmountSaveKey = "CurrencyWalletCurrentAmount";
constexpr const char* kAnalyticsName = "event_task_points";

// All wallets use the same save key, and the currency's name keeps their entries apart.
std::string Wallet::SaveValueVariant() const { return engine::EnumName(currency); }

// Gives 0 while the saved value is not yet bound, so it can be asked before the wallet has
// started.
double Wallet::CurrentAmount() const { return saveCurrentAmount ? saveCurrentAmount->Value() : 0; }

void Wallet::WhenStarted() {
  // No scene that loads has filled it.
  Zorv::Save::SaveManager::InitializeManagedSaveValuesOnObject(*this);
  ReadBalance();
  // Another save brings another balance.
  Zorv::Lifecycle::SceneLoader::LoadedFirstValidSceneOrResetGameCompleteAction() += {this, &Wallet::ReadBalance};
}

// Runs at the start and again after each load or reset of the game. Only the first run finds
// waiting operations.
void Wallet::ReadBalance() {
  // A save without this balance gets an explicit 0.
  if (!saveCurrentAmount->IsPopulated()) saveCurrentAmount->SetValue(0);
  onCurrencyTotalChange.Raise(CurrentAmount());
  initialised = true;
  // The flag is set by now, so an operation that calls the wallet again runs at once. The list is
  // emptied before the loop, which keeps a later load from applying the same earnings twice.
  for (const auto& operation : std::exchange(onInitialise, {})) operation();
  OnCurrencyInitialised().Raise(currency, CurrentAmount());
}

void Wallet::WhenInitialised(std::function<void()> operation) {
  initialised ? operation() : onInitialise.push_back(std::move(operation));
}

// The balance is written before the events are raised, so listeners already read the new one. The
// amount is below 0 for spending.
void Wallet::Change(double amount) {
  saveCurrentAmount->SetValue(CurrentAmount() + amount);
  onCurrencyTotalChange.Raise(CurrentAmount());
  onCurrencyChangeDelta.Raise(amount);
}

void Wallet::AddCurrency(double amount, const Categories& categories) {
  // Copies the amount and categories, as the caller's may be gone when a waiting operation runs.
  WhenInitialised([this, amount, categories] {
    Change(amount);
    AnalyticsManager::SendAnalyticEvent(Zorv::Analytics::AnalyticsEventCurrencyEarn(
        kAnalyticsName, kAnalyticsName, amount, CurrentAmount(), categories));
  });
}

// Never waits, because the caller needs the answer at once. With 10 in the wallet, spending 10
// leaves 0, and spending 11 returns false.
bool Wallet::SpendCurrency(double amount, const Categories& categories) {
  if (!initialised || !CanAfford(amount)) return false;
  Change(-amount);
  AnalyticsManager::SendAnalyticEvent(Zorv::Analytics::AnalyticsEventCurrencySpend(
      kAnalyticsName, kAnalyticsName, amount, CurrentAmount(), categories));
  return true;
}

// Raises no delta and sends no analytics.
void Wallet::SetCurrentAmount(double amount) {
  WhenInitialised([this, amount] {
    saveCurrentAmount->SetValue(amount);
    onCurrencyTotalChange.Raise(amount);
    OnCurrencyInitialised().Raise(currency, amount);
  });
}

void Wallet::Describe(engine::TypeOf<Wallet>& type) {
  type.Base<engine::Component>().Implements<Zorv::Save::ISaveValueVariant>().Field(
      "saveCurrentAmount", &Wallet::saveCurrentAmount, Zorv::Save::ManagedSaveValueAttribute(AmountSaveKey));
}
static const engine::Registered<Wallet> registered;

}  // namespace Gameplay::Events::ChecklistEvent
