// The second store of gems, which fills by itself and is bought with money.
#pragma once

#include "engine/base/event.h"

namespace Gameplay::Economy {

// Every gem that the player collects is put into it as well, until it is full.
class PiggyBankHandler {
 public:
  static void AddCurrency(double amount);
  // For an advert, or for free, once a filling, to a player without adverts.
  static void AdFill();
  // Pays the content into the wallet, and begins a larger bank.
  static void HandlePurchase();

  static double CurrentStoredValue();
  static double Capacity();
  static float FillPercentage();  // From 0 to 1.
  static bool IsFull() { return CurrentStoredValue() >= Capacity(); }
  static bool FreeTopupClaimed();
  static double AdFillValue();
  static double CapGrowthMultiplier();

  // Content, capacity or the free top-up have changed.
  static inline engine::StaticEvent<> OnValueUpdated;
  static inline engine::StaticEvent<> OnAdFill;

  static void Initialise();
};

}  // namespace Gameplay::Economy
