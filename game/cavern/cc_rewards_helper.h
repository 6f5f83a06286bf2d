// Picks the crystal cavern's cosmetic prizes from a list for each rarity.
#pragma once

#include <optional>
#include <string>

namespace Events::CrystalCavern {

// TODO(events): it has no lists.
class CCRewardsHelper {
 public:
  static bool DoesAliasContainRarity(const std::string& /*alias*/) { return false; }
  static std::optional<std::string> TryGetCosmeticListItem(const std::string& /*rarityListId*/, int /*offset*/) {
    return std::nullopt;
  }
};

}  // namespace Events::CrystalCavern
