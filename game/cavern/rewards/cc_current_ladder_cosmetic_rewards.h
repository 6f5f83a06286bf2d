// Remembers which of the season's cosmetics the ladder has named as prizes, so that they stay what they were shown as.
#pragma once

#include <optional>
#include <string>

namespace Events::CrystalCavern {

class CCCurrentLadderCosmeticRewards {
 public:
  static std::optional<std::string> TryGetItemForRarity(const std::string& rarity, int offset);
  static void RegisterSetItemForRarity(const std::string& rarity, int offset, const std::string& id);
};

}  // namespace Events::CrystalCavern
