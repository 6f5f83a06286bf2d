// What a challenge changes in the prices, values and times of its stage. In the mine every factor is 1.
#pragma once

#include <map>
#include <string>
#include <string_view>

#include "engine/base/static.h"

namespace Gameplay::Economy {

struct StageRules {
  struct Factors {
    double cost = 1;
    double value = 1;
    double time = 1;  // Below 1 is faster.
  };

  Factors allProducts;
  std::map<int, Factors> products;                               // On top of those.
  std::map<std::string, double, std::less<>> unlockCostsByKind;  // "staffAdd" and its kin.

  static double Of(int product, double Factors::* factor) {
    const auto own = current->products.find(product);
    return current->allProducts.*factor * (own == current->products.end() ? 1 : own->second.*factor);
  }
  static double CostOfUnlocks(std::string_view kind) {
    const auto own = current->unlockCostsByKind.find(kind);
    return own == current->unlockCostsByKind.end() ? 1 : own->second;
  }
  static void Set(StageRules rules) { *current = std::move(rules); }

 private:
  static engine::Static<StageRules> current;
};
inline engine::Static<StageRules> StageRules::current;

}  // namespace Gameplay::Economy
