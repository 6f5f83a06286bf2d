/*
 * Holds the player's four balances, each a wallet object over a saved number. Gains and spends
 * meet in one private step that rounds, saves and then raises the wallet's event with the new
 * total. The wallets store only their currency and listeners, so a balance is read from the save
 * each time.
 */
#include "game/floor/wallet/currency_wallet.h"

#include <algorithm>
#include <array>

#include "engine/loop/hooks.h"
#include "engine/math/scalar.h"
#include "engine/platform/run_figures.h"
#include "game/framework/lifecycle/scene_loader.h"
#include "game/save/saved.h"

namespace Gameplay::Economy {
namespace {

using namespace Zorv::Save;

// Only coins are saved by gameplay type; the other three currencies have one amount for all modes.
StaticSaved<CurrencyWallet, MultiSaveValueOf<SaveValueDouble>> softCurrency("SavedAmountSoftCurrency",
                                                                            MultiSaveGroup::GameplayType);
StaticSaved<CurrencyWallet, SaveValueDouble> hardCurrency("SavedAmountHardCurrency");
StaticSaved<CurrencyWallet, SaveValueDouble> eventCurrency("SavedAmountEventCurrency");
StaticSaved<CurrencyWallet, SaveValueDouble> eventXp("SavedAmountEventXp");

struct State {
  // Callers and the scene loader's event keep pointers to these wallets, so they must stay in
  // place.
  std::array<CurrencyWallet, 4> walletLookup{
      CurrencyWallet(CurrencyType::SoftCurrency), CurrencyWallet(CurrencyType::HardCurrency),
      CurrencyWallet(CurrencyType::EventCurrency), CurrencyWallet(CurrencyType::EventXp)};
};
constinit engine::Static<State> state;

SaveValueDouble& AmountOf(CurrencyType currency) {
  if (currency == CurrencyType::SoftCurrency) return softCurrency->CurrentSaveValue();
  if (currency == CurrencyType::HardCurrency) return *hardCurrency;
  return currency == CurrencyType::EventCurrency ? *eventCurrency : *eventXp;
}

// Without a decimal point, as long as every digit is exact.
engine::Json Figure(CurrencyType currency) {
  const double amount = CurrencyWallet::GetWalletInstance(currency)->CurrentAmount();
  // Below 2 to the power of 53 a double holds every whole number exactly, so the cast loses
  // nothing from a rounded balance.
  return std::abs(amount) < 0x1p53 ? engine::Json(static_cast<std::int64_t>(amount)) : engine::Json(amount);
}

}  // namespace

void CurrencyWallet::Initialise() {
  for (const CurrencyWallet& wallet : state->walletLookup) {
    Zorv::Lifecycle::SceneLoader::LoadedFirstValidSceneAction() += {&wallet, &CurrencyWallet::RefreshWallet};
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

double CurrencyWallet::CurrentAmount() const { return AmountOf(currencyToHold).Value(); }

void CurrencyWallet::AddCurrency(double amount) { ChangeBy(std::max(amount, 0.0)); }

bool CurrencyWallet::RemoveCurrency(double amount) {
  // The whole balance may be spent: 10 from 10 leaves 0.
  if (CurrentAmount() < amount) return false;
  ChangeBy(-amount);
  return true;
}

void CurrencyWallet::ChangeBy(double amount) {
  // Halves go to the even number: 10 + 2.5 becomes 12, and 11 + 2.5 becomes 14.
  AmountOf(currencyToHold).SetValue(engine::RoundHalfEven(CurrentAmount() + amount));
  // The new amount is already stored, so a listener that reads the wallet sees the same total as
  // the event carries.
  RefreshWallet();
}

}  // namespace Gameplay::Economy
