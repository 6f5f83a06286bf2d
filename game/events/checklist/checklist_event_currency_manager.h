// The points that the checklist's tasks earn.
#pragma once

#include <string>
#include <vector>

#include "engine/base/event.h"

namespace Gameplay::Events::ChecklistEvent {

enum class ChecklistEventCurrencyType { TaskPoint };

class ChecklistEventCurrencyWallet;

// One wallet a currency, for the run. All are emptied when a new week begins.
class ChecklistEventCurrencyManager {
 public:
  using Categories = std::vector<std::string>;

  static ChecklistEventCurrencyWallet* TryGetWallet(ChecklistEventCurrencyType currency);
  static double GetCurrentCurrency(ChecklistEventCurrencyType currency);
  static bool CanAfford(ChecklistEventCurrencyType currency, double amount);
  // The categories are for analytics.
  static void AddCurrency(ChecklistEventCurrencyType currency, double amount, const Categories& categories);
  static bool SpendCurrency(ChecklistEventCurrencyType currency, double amount, const Categories& categories);
  static void ResetCurrency(ChecklistEventCurrencyType currency);
  static void ResetAllCurrencies();

  // With the total, after any change.
  static inline engine::StaticEvent<ChecklistEventCurrencyType, double> OnCurrencyTotalChange;
  // With each amount that was added or, below 0, spent.
  static inline engine::StaticEvent<ChecklistEventCurrencyType, double> OnCurrencyChangeDelta;

  static void Initialise();
};

}  // namespace Gameplay::Events::ChecklistEvent
