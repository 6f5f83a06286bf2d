/*
 * Keeps cosmetic ids in a saved dictionary, one list for each rarity, with the offset as the place
 * in the list. RegisterItem fills a place and TryGetItem reads it back, giving nothing for a place
 * that is missing or empty.
 */
#include "game/events/ladder/ladder_cosmetics.h"

namespace Gameplay::Events::LadderCosmetics {

constexpr int kMostPicks = 100;

std::optional<std::string> TryGetItem(Saved& items, const std::string& rarity, int offset) {
  if (!items.IsPopulated()) return std::nullopt;
  const auto list = items.Value().find(rarity);
  if (list == items.Value().end() || offset < 0 || offset >= std::ssize(list->second)) return std::nullopt;
  const std::string& id = list->second[static_cast<std::size_t>(offset)];
  return id.empty() ? std::nullopt : std::optional(id);
}

void RegisterItem(Saved& items, const std::string& rarity, int offset, const std::string& cosmeticId) {
  // The offset comes from an alias, which a remote ladder may write as it likes.
  if (offset < 0 || offset >= kMostPicks) return;
  auto changed = items.IsPopulated() ? items.Value() : engine::OrderedMap<std::string, std::vector<std::string>>();
  std::vector<std::string>& list = changed[rarity];
  // Offset 2 in an empty list makes three places; the two before it stay empty, which TryGetItem
  // reports as nothing.
  if (std::ssize(list) <= offset) list.resize(static_cast<std::size_t>(offset) + 1);
  list.at(static_cast<std::size_t>(offset)) = cosmeticId;
  items.SetValue(std::move(changed));
}

}  // namespace Gameplay::Events::LadderCosmetics
