#include "game/floor/wallet/currency_wallet.h"

#include <map>

#include "engine/base/static.h"
#include "engine/loop/hooks.h"
#include "engine/math/scalar.h"
#include "engine/platform/run_figures.h"

namespace Gameplay::Economy {
namespace {

constinit engine::Static<std::map<CurrencyType, CurrencyWallet>> walletLookup;

// Without a decimal point, as long as every digit is exact.
engine::Json Figure(CurrencyType currency) {
  const double amount = CurrencyWallet::GetWalletInstance(currency)->CurrentAmount();
  return amount < 0x1p53 ? engine::Json(static_cast<std::int64_t>(amount)) : engine::Json(amount);
}

void ReportBalances(engine::Json& figures) {
  figures.Set("coins", Figure(CurrencyType::SoftCurrency));
  figures.Set("gems", Figure(CurrencyType::HardCurrency));
}
const engine::StartupHook hook([] { engine::RunFigures::Collecting() += &ReportBalances; });

}  // namespace

CurrencyWallet* CurrencyWallet::GetWalletInstance(CurrencyType currency) {
  if (currency < CurrencyType::SoftCurrency || currency > CurrencyType::EventXp) return nullptr;
  return &walletLookup->try_emplace(currency, currency).first->second;
}

void CurrencyWallet::AddCurrency(double amount) { ChangeBy(std::max(amount, 0.0)); }

bool CurrencyWallet::RemoveCurrency(double amount) {
  if (CurrentAmount() < amount) return false;
  ChangeBy(-amount);
  return true;
}

void CurrencyWallet::ChangeBy(double amount) {
  currentAmount = engine::RoundHalfEven(CurrentAmount() + amount);
  onTotalUpdated.Raise(CurrentAmount());
}

}  // namespace Gameplay::Economy
