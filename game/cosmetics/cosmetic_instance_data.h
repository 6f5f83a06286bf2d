// One cosmetic item that the player owns.
#pragma once

#include <string>

#include "game/cosmetics/cosmetics_data_accessor.h"

namespace Gameplay::Cosmetics {

// TODO(cosmetics): it has no rarity, and never levels up.
struct CosmeticInstanceData {
  bool LevelUpReady() const { return false; }
  std::string Rarity() const { return ""; }
  std::string CosmeticType() const { return CosmeticsDataAccessor::GetCosmeticType(itemId); }

  std::string itemId;
  bool unlocked = false;
  int level = 0;
  std::string instanceId;  // Of this record, where the item id is that of its kind.
};

}  // namespace Gameplay::Cosmetics
