/*
 * Keeps a balance for each currency in the save state and tells listeners of its changes. The
 * wallets hold no amount themselves: AmountOf finds the saved value, and SetCurrency rounds what
 * is left after earning or spending before it is stored. LoadWallet fills a balance that has no
 * value yet and gives back spends that were not confirmed. Such spends leave the balance at once,
 * while their sum stays in a saved table until they are confirmed or refunded.
 */
#include "game/economy/wallet/currency_wallet.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <map>
#include <utility>

#include "engine/loop/hooks.h"
#include "engine/math/scalar.h"
#include "engine/platform/run_figures.h"
#include "game/analytics/analytics_manager.h"
#include "game/analytics/events/economy_events.h"
#include "game/economy/current_level_properties_accessor.h"
#include "game/framework/lifecycle/scene_loader.h"
#include "game/save/saved.h"

namespace Gameplay::Economy {
namespace {

using namespace Zorv::Save;
using Zorv::Analytics::AnalyticsManager;

constexpr const char* kCurrencyName = "currency";

// The only currency with several saved amounts; AmountOf takes the one that is current.
StaticSaved<CurrencyWallet, MultiSaveValueOf<SaveValueDouble>> softCurrency("SavedAmountSoftCurrency",
                                                                            MultiSaveGroup::GameplayType);
StaticSaved<CurrencyWallet, SaveValueDouble> hardCurrency("SavedAmountHardCurrency");
StaticSaved<CurrencyWallet, SaveValueDouble> eventCurrency("SavedAmountEventCurrency");
StaticSaved<CurrencyWallet, SaveValueDouble> eventXp("SavedAmountEventXp");
// By the currency's name.
StaticSaved<CurrencyWallet, SaveValueDictionaryStringDouble> unconfirmedTransactionValues("UnconfirmedSpends");

struct State {
  std::array<CurrencyWallet, 4> walletLookup{
      CurrencyWallet(CurrencyType::SoftCurrency), CurrencyWallet(CurrencyType::HardCurrency),
      CurrencyWallet(CurrencyType::EventCurrency), CurrencyWallet(CurrencyType::EventXp)};
  // Functions and not numbers, so the amount is worked out when a wallet is filled. A currency
  // without an entry starts at 0.
  std::map<CurrencyType, double (*)()> startingAmounts{
      {CurrencyType::SoftCurrency, &CurrentLevelPropertiesAccessor::GetStageStartingSoftCurrency},
      {CurrencyType::HardCurrency, &CurrentLevelPropertiesAccessor::DefaultHc}};
};
constinit engine::Static<State> state;

SaveValueDouble& AmountOf(CurrencyType currency) {
  if (currency == CurrencyType::SoftCurrency) return softCurrency->CurrentSaveValue();
  if (currency == CurrencyType::HardCurrency) return *hardCurrency;
  return currency == CurrencyType::EventCurrency ? *eventCurrency : *eventXp;
}

double StartingAmountOf(CurrencyType currency) {
  const auto amount = state->startingAmounts.find(currency);
  return amount == state->startingAmounts.end() ? 0 : amount->second();
}

// Without a decimal point, as long as every digit is exact.
engine::Json Figure(CurrencyType currency) {
  const double amount = CurrencyWallet::GetWalletInstance(currency)->CurrentAmount();
  return std::abs(amount) < 0x1p53 ? engine::Json(static_cast<std::int64_t>(amount)) : engine::Json(amount);
}

}  // namespace

void CurrencyWallet::Initialise() {
  for (CurrencyWallet& wallet : state->walletLookup) {
    Zorv::Lifecycle::SceneLoader::LoadedFirstValidSceneOrResetGameCompleteAction() +=
        {&wallet, &CurrencyWallet::LoadWallet};
  }
  engine::RunFigures::Collecting() += [](engine::Json& figures) {
    figures.Set("coins", Figure(CurrencyType::SoftCurrency));
    figures.Set("gems", Figure(CurrencyType::HardCurrency));
  };
}
static const engine::StartupHook hook(&CurrencyWallet::Initialise);

CurrencyWallet* CurrencyWallet::GetWalletInstance(CurrencyType currency) {
  const auto wallet = std::ranges::find(state->walletLookup, currency, &CurrencyWallet::currencyToHold);
  return wallet == state->walletLookup.end() ? nullptr : &*wallet;
}

void CurrencyWallet::SetStartingAmount(CurrencyType currency, double (*amount)()) {
  state->startingAmounts[currency] = amount;
}

void CurrencyWallet::LoadWallet() {
  SaveValueDouble& amount = AmountOf(currencyToHold);
  // Asks IsPopulated and doesn't compare with 0, since a player may have spent everything.
  if (!amount.IsPopulated()) amount.SetValue(StartingAmountOf(currencyToHold));
  RefundPendingTransactions();
}

double CurrencyWallet::CurrentAmount() const { return AmountOf(currencyToHold).Value(); }

// The subtraction may round down. Adding the result would then leave the balance just under the
// price, so the next larger number is taken.
double CurrencyWallet::MissingFor(double price) const {
  const double missing = price - CurrentAmount();
  return CurrentAmount() + missing < price ? std::nextafter(missing, price) : missing;
}

std::string CurrencyWallet::SaveValueVariant() const { return engine::EnumName(currencyToHold); }

// A negative, infinite or NaN amount becomes 0: nothing is added, but the earn event and the
// updates still go out.
void CurrencyWallet::AddCurrency(double amount, Categories categories) {
  // A purse that has once held an infinite amount never gets rid of it.
  amount = amount > 0 && std::isfinite(CurrentAmount() + amount) ? amount : 0;
  SetCurrency(CurrentAmount() + amount);
  AnalyticsManager::SendAnalyticEvent(Zorv::Analytics::AnalyticsEventCurrencyEarn(
      SaveValueVariant(), kCurrencyName, amount, CurrentAmount(), std::move(categories)));
  onCollectedCurrency.Raise(amount);
  RefreshWallet();
}

// The check is written as a negation so that a NaN amount, for which both comparisons are false,
// is turned away too. On false nothing has changed and no listener is told.
bool CurrencyWallet::RemoveCurrency(double amount, Categories categories, bool awaitConfirmation) {
  // A price below 0, as a remote table may have it by mistake, would pay whoever buys.
  if (!(amount >= 0 && CurrentAmount() >= amount)) return false;
  SetCurrency(CurrentAmount() - amount);

  // Built now even if it is sent later, so it carries the balance right after this spend.
  const auto report = std::make_shared<Zorv::Analytics::AnalyticsEventCurrencySpend>(
      SaveValueVariant(), kCurrencyName, amount, CurrentAmount(), std::move(categories));
  if (awaitConfirmation) {
    // Spends add up: 30 and then 20 leave 50 to refund.
    unconfirmedTransactionValues->Value()[SaveValueVariant()] += amount;
    onConfirmPendingTransactions += [this, report, amount] {
      AnalyticsManager::SendAnalyticEvent(report);
      onRemovedCurrency.Raise(amount);
    };
  } else {
    AnalyticsManager::SendAnalyticEvent(report);
  }

  onTotalUpdated.Raise(CurrentAmount());
  if (!awaitConfirmation) onRemovedCurrency.Raise(amount);
  CurrencyUpdatedAction().Raise();
  return true;
}

void CurrencyWallet::SetCurrency(double amount) {
  // Stores whole numbers, and 0 for what is negative; a half goes to the even neighbour, so 2.5
  // becomes 2 and 3.5 becomes 4.
  AmountOf(currencyToHold).SetValue(engine::RoundHalfEven(std::max(amount, 0.0)));
}

void CurrencyWallet::ClearWallet() {
  SetCurrency(0);
  RefreshWallet();
}

void CurrencyWallet::BeginAnew() {
  SetCurrency(StartingAmountOf(currencyToHold));
  RefreshWallet();
}

void CurrencyWallet::RefreshWallet() const {
  onTotalUpdated.Raise(CurrentAmount());
  CurrencyUpdatedAction().Raise();
}

// Reading removes the entry, so the same spend can't be refunded twice; with nothing held the sum
// is 0.
double CurrencyWallet::TakeUnconfirmedTransactionValue() const {
  auto& held = unconfirmedTransactionValues->Value();
  const std::string currency = SaveValueVariant();
  const double sum = held.contains(currency) ? held.at(currency) : 0;
  held.erase(currency);
  return sum;
}

void CurrencyWallet::ConfirmPendingTransactions() {
  // The sum isn't needed: the money left the balance when it was spent, and only the note of it
  // has to go.
  TakeUnconfirmedTransactionValue();
  // The list is emptied before it runs, so a spend made by one of its listeners waits for the next
  // confirmation.
  std::exchange(onConfirmPendingTransactions, {}).Raise();
}

void CurrencyWallet::RefundPendingTransactions() {
  // Gives back without an earn event; clearing the list below means that the spend isn't reported
  // either.
  AmountOf(currencyToHold).SetValue(CurrentAmount() + TakeUnconfirmedTransactionValue());
  onConfirmPendingTransactions.Clear();
  RefreshWallet();
}

}  // namespace Gameplay::Economy
