// The points that the checklist's tasks earn.
#pragma once

#include <string>
#include <vector>

#include "engine/base/event.h"

namespace Gameplay::Events {

enum class ChecklistEventCurrencyType { TaskPoint };

// TODO(events): it has no wallets.
class ChecklistEventCurrencyManager {
 public:
  static void AddCurrency(ChecklistEventCurrencyType, double /*amount*/,
                          const std::vector<std::string>& /*analyticsCategories*/) {}
  static double GetCurrentCurrency(ChecklistEventCurrencyType) { return 0; }

  // With each amount that was added or, below 0, spent.
  static inline engine::StaticEvent<ChecklistEventCurrencyType, double> OnCurrencyChangeDelta;
};

}  // namespace Gameplay::Events
