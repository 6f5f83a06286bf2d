// One buff of an item, at the strength of one of its levels.
#pragma once

#include <string>

namespace Gameplay::Cosmetics {

struct CosmeticBuff {
  // What is for everybody says so, unless it is the profit or `ignoreAllLabel`.
  std::string GetBuffDisplayName(bool ignoreAllLabel = false) const;
  std::string GetBuffDisplayValue() const { return GetFormattedBuffValue(BuffValue); }
  // "+12.5%"
  static std::string GetFormattedBuffValue(double value);

  std::string BuffId;
  bool AffectAllStaff = false;
  double BuffValue = 0;
};

}  // namespace Gameplay::Cosmetics
