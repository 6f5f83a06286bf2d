// The cosmetics that were picked for this week's ladder, so that they stay the same.
#pragma once

#include <optional>
#include <string>

namespace Gameplay::Events::ChecklistEvent {

class ChecklistCurrentLadderCosmeticRewards {
 public:
  static std::optional<std::string> TryGetItemForRarity(const std::string& rarity, int offset);
  static void RegisterSetItemForRarity(const std::string& rarity, int offset, const std::string& cosmeticId);
};

}  // namespace Gameplay::Events::ChecklistEvent
