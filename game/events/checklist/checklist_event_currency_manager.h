// The points that the checklist's tasks earn.
#pragma once

#include <string>
#include <vector>

namespace Gameplay::Events {

enum class ChecklistEventCurrencyType { TaskPoint };

// TODO(events): it has no wallets.
class ChecklistEventCurrencyManager {
 public:
  static void AddCurrency(ChecklistEventCurrencyType, double /*amount*/,
                          const std::vector<std::string>& /*analyticsCategories*/) {}
};

}  // namespace Gameplay::Events
