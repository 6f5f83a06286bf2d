// Passing factors on the generators' times and prices. Whoever lowers one also puts it back: there is no timer.
#pragma once

#include "engine/base/event.h"

// Each product has a factor of its own, which a change of stage puts back to 1, times one for all, which it leaves.
// Adding lowers a factor by that amount. An index that names no product has only the factor for all.
class TemporaryItemSpeedBoostHandler {
 public:
  static void Initialise();

  // On the time for an item. Neither factor falls below 0.05.
  static float GetSpeedBoost(int productIndex);
  // Whether the product's own factor is below 1.
  static bool SpeedBoostActive(int productIndex);
  static void AddSpeedBoost(int productIndex, float amount);
  static void RemoveSpeedBoost(int productIndex);
  static void AddGlobalSpeedBoost(float amount);
  static void RemoveGlobalSpeedBoost();

  static inline engine::StaticEvent<> OnSpeedBoostsChanged;
};

// The same for the price of a level. A product's own factor can fall to 0, the one for all to 0.1.
class TemporaryItemUpgradeDiscountHandler {
 public:
  static void Initialise();

  static float GetDiscount(int productIndex);
  static bool DiscountActive(int productIndex);
  static void AddDiscount(int productIndex, float amount);
  static void RemoveDiscount(int productIndex);
  static void AddGlobalDiscount(float amount);
  static void RemoveGlobalDiscount();

  static inline engine::StaticEvent<> OnDiscountsChanged;
};
