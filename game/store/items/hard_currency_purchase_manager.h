// What the store sells for gems.
#pragma once

#include <string>
#include <string_view>

#include "engine/base/event.h"
#include "game/store/items/store_tables.h"

namespace Gameplay::Offers {

class HardCurrencyPurchaseManager {
 public:
  // May be none.
  static const Data::DataHardCurrencyPurchase* TryGetPurchaseData(std::string_view id);
  // Both are infinite for an unknown id, so that nobody can afford it.
  static double GetPrice(std::string_view id);
  static double GetValue(std::string_view id);

  // Only what is bought once can be owned.
  static bool HasPurchase(std::string_view id);
  // Hands the item over. One that is bought only once is from then on owned.
  static void Purchase(const std::string& id, const std::vector<std::string>& analyticsCategories);

  // With the item's id, once it is handed over.
  static inline engine::StaticEvent<std::string> OnPurchaseAction;
};

}  // namespace Gameplay::Offers
