/*
 * Creates a wallet for each currency at startup and sends every later call to the wallet of the
 * currency it names. The balances live in the wallets; this code holds only the lookup and passes
 * the wallets' events on with the currency added, so that listeners need not know a wallet. When
 * the event manager reports that the old event's data are cleared, all wallets are set to 0.
 */
#include "game/events/checklist/checklist_event_currency_manager.h"

#include <map>

#include "engine/base/static.h"
#include "engine/loop/hooks.h"
#include "engine/scene/object.h"
#include "engine/types/enums.h"
#include "game/events/checklist/checklist_event_currency_wallet.h"
#include "game/events/checklist/checklist_event_manager.h"

namespace Gameplay::Events::ChecklistEvent {

using Manager = ChecklistEventCurrencyManager;
using Wallet = ChecklistEventCurrencyWallet;

// Filled by Initialise alone. Until then the lookups find no wallet.
static constinit engine::Static<std::map<ChecklistEventCurrencyType, engine::Ref<Wallet>>> walletLookup;

void Manager::Initialise() {
  engine::Object& holder = engine::Object::Create("ChecklistWalletHolder");
  // Keeps the holder, and the wallets below it, alive when scenes change.
  holder.Persist();
  for (const ChecklistEventCurrencyType currency : engine::EnumValues<ChecklistEventCurrencyType>()) {
    auto& wallet = engine::Object::Create(engine::EnumName(currency) + "Wallet", &holder).Add<Wallet>();
    // Has to come before the wallet starts, because the currency's name is part of how its balance
    // is saved.
    wallet.Initialise(currency);
    // The currency is captured by value, since the lambda outlives this turn of the loop.
    wallet.onCurrencyTotalChange += [currency](double total) { OnCurrencyTotalChange().Raise(currency, total); };
    wallet.onCurrencyChangeDelta += [currency](double change) { OnCurrencyChangeDelta().Raise(currency, change); };
    walletLookup->emplace(currency, &wallet);
  }
  ChecklistEventManager::OnEventDataReset() += &Manager::ResetAllCurrencies;
}
static const engine::StartupHook hook(&Manager::Initialise);

Wallet* Manager::TryGetWallet(ChecklistEventCurrencyType currency) {
  const auto found = walletLookup->find(currency);
  return found == walletLookup->end() ? nullptr : found->second.Get();
}

// A missing wallet reads as 0 here, and as "cannot afford" below, so callers need no null check.
double Manager::GetCurrentCurrency(ChecklistEventCurrencyType currency) {
  const Wallet* wallet = TryGetWallet(currency);
  return wallet ? wallet->CurrentAmount() : 0;
}

bool Manager::CanAfford(ChecklistEventCurrencyType currency, double amount) {
  const Wallet* wallet = TryGetWallet(currency);
  return wallet && wallet->CanAfford(amount);
}

void Manager::AddCurrency(ChecklistEventCurrencyType currency, double amount, const Categories& categories) {
  if (Wallet* wallet = TryGetWallet(currency)) wallet->AddCurrency(amount, categories);
}

// False can mean that there is no wallet, or that the wallet refused.
bool Manager::SpendCurrency(ChecklistEventCurrencyType currency, double amount, const Categories& categories) {
  Wallet* wallet = TryGetWallet(currency);
  return wallet && wallet->SpendCurrency(amount, categories);
}

void Manager::ResetCurrency(ChecklistEventCurrencyType currency) {
  if (Wallet* wallet = TryGetWallet(currency)) wallet->SetCurrentAmount(0);
}

void Manager::ResetAllCurrencies() {
  for (const auto& [currency, wallet] : *walletLookup) wallet->SetCurrentAmount(0);
}

}  // namespace Gameplay::Events::ChecklistEvent
