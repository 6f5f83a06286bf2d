// The cosmetics that were picked for this week's ladder, so that they stay the same.
#pragma once

#include <optional>
#include <string>

namespace Gameplay::Events {

// TODO(events): it remembers none.
class ChecklistCurrentLadderCosmeticRewards {
 public:
  static std::optional<std::string> TryGetItemForRarity(const std::string& /*rarity*/, int /*offset*/) {
    return std::nullopt;
  }
  static void RegisterSetItemForRarity(const std::string& /*rarity*/, int /*offset*/, const std::string& /*itemId*/) {}
};

}  // namespace Gameplay::Events
