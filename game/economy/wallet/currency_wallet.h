// The player's balance of one currency.
#pragma once

#include <string>
#include <vector>

#include "engine/base/event.h"
#include "game/economy/wallet/currency_type.h"

namespace Gameplay::Economy {

// Every gain and spend goes through it, leaves a whole number, and is reported.
class CurrencyWallet {
 public:
  // The reasons for a change, as analytics is told them: {"station_upgrade"}.
  using Categories = std::vector<std::string>;

  explicit CurrencyWallet(CurrencyType currency) : currencyToHold(currency) {}
  // A wallet lasts for the run. None for a value that names no currency.
  static CurrencyWallet* GetWalletInstance(CurrencyType currency);
  static CurrencyWallet& Coins() { return *GetWalletInstance(CurrencyType::SoftCurrency); }
  static CurrencyWallet& Gems() { return *GetWalletInstance(CurrencyType::HardCurrency); }

  // What a new player has of a currency that lies above the mine. Call it before the first scene.
  static void SetStartingAmount(CurrencyType currency, double (*amount)());

  // A challenge has coins of its own; switching to them raises no event.
  double CurrentAmount() const;
  // So much more makes it enough. Of large amounts a plain difference may fall short by its last digit.
  double MissingFor(double price) const;
  // A negative gain counts as 0.
  void AddCurrency(double amount, Categories categories = {});
  // False, and nothing changes, when the wallet holds less.
  bool RemoveCurrency(double amount, Categories categories = {}, bool awaitConfirmation = false);
  // Tells nobody.
  void SetCurrency(double amount);
  void ClearWallet();
  // Back to what a new player has.
  void BeginAnew();
  void RefreshWallet() const;

  // Both settle all spends that await confirmation. What is still held when a run ends is refunded by the next.
  void ConfirmPendingTransactions();
  void RefundPendingTransactions();

  std::string SaveValueVariant() const;

  // With the amount. A spend that awaits confirmation counts as removed once it is confirmed.
  engine::Event<double>& OnCollectedCurrency() { return onCollectedCurrency; }
  engine::Event<double>& OnRemovedCurrency() { return onRemovedCurrency; }
  // With the total: after every change but SetCurrency, and when the wallet is loaded.
  engine::Event<double>& OnTotalUpdated() { return onTotalUpdated; }
  // Last, after any wallet's OnTotalUpdated.
  static inline engine::StaticEvent<> CurrencyUpdatedAction;

  static void Initialise();

 private:
  void LoadWallet();
  double TakeUnconfirmedTransactionValue() const;

  CurrencyType currencyToHold;
  engine::Event<> onConfirmPendingTransactions;
  engine::Event<double> onCollectedCurrency;
  engine::Event<double> onRemovedCurrency;
  engine::Event<double> onTotalUpdated;
};

}  // namespace Gameplay::Economy
