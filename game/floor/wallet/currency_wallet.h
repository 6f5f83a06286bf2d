// The player's balance of one currency.
#pragma once

#include "engine/base/event.h"
#include "game/floor/wallet/currency_type.h"

namespace Gameplay::Economy {

// Every gain and spend goes through it and leaves a whole number.
// TODO(floor): no starting amounts, held spends or analytics.
class CurrencyWallet {
 public:
  explicit CurrencyWallet(CurrencyType currency) : currencyToHold(currency) {}

  // A wallet lasts for the run. None for a value that names no currency.
  static CurrencyWallet* GetWalletInstance(CurrencyType currency);

  // A challenge has coins of its own; switching to them raises no event.
  double CurrentAmount() const;
  // A negative gain counts as 0.
  void AddCurrency(double amount);
  // False, and nothing changes, when the wallet holds less.
  bool RemoveCurrency(double amount);

  // With the total: after every gain and spend, and once when the first scene has loaded.
  engine::Event<double>& OnTotalUpdated() { return onTotalUpdated; }
  void RefreshWallet() const { onTotalUpdated.Raise(CurrentAmount()); }

  static void Initialise();

 private:
  void ChangeBy(double amount);

  CurrencyType currencyToHold;
  engine::Event<double> onTotalUpdated;
};

}  // namespace Gameplay::Economy
