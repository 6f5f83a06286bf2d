// One cosmetic item that the player owns.
#pragma once

#include <string>

namespace Gameplay::Cosmetics {

// TODO(cosmetics): it is of no kind, and never levels up.
struct CosmeticInstanceData {
  bool LevelUpReady() const { return false; }
  std::string Rarity() const { return ""; }
  std::string CosmeticType() const { return ""; }

  std::string itemId;
  bool unlocked = false;
  int level = 0;
};

}  // namespace Gameplay::Cosmetics
