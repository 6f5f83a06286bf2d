// One buff of an item, at the strength of one of its levels.
#pragma once

#include <string>

namespace Gameplay::Cosmetics {

struct CosmeticBuff {
  // What is for everybody says so, unless it is the profit or `ignoreAllLabel`.
  std::string GetBuffDisplayName(bool ignoreAllLabel = false) const;
  // A share, or the seconds between two uses of a pet's skill. Nothing for a buff that is only a name.
  std::string GetBuffDisplayValue() const;
  // "+12.5%"
  static std::string GetFormattedBuffValue(double value);

  std::string BuffId;
  bool AffectAllStaff = false;
  double BuffValue = 0;
};

}  // namespace Gameplay::Cosmetics
