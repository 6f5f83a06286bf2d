#include "game/cavern/rewards/cc_current_ladder_cosmetic_rewards.h"

#include "game/save/saved.h"

namespace Events::CrystalCavern {

using namespace Zorv::Save;
using SaveValueDictionaryStringListString = SaveValueDictionary<std::string, std::vector<std::string>>;

// By rarity, in the order of their offsets. An empty text is a free place.
static StaticSaved<CCCurrentLadderCosmeticRewards, SaveValueDictionaryStringListString> saveCurrentItemsForRarity(
    "CC Current Ladder Cosmetics");

std::optional<std::string> CCCurrentLadderCosmeticRewards::TryGetItemForRarity(const std::string& rarity, int offset) {
  if (!saveCurrentItemsForRarity->IsPopulated()) return std::nullopt;
  const auto& items = saveCurrentItemsForRarity->Value();
  const auto list = items.find(rarity);
  if (list == items.end() || offset < 0 || offset >= std::ssize(list->second)) return std::nullopt;
  const std::string& id = list->second[static_cast<std::size_t>(offset)];
  return id.empty() ? std::nullopt : std::optional(id);
}

void CCCurrentLadderCosmeticRewards::RegisterSetItemForRarity(const std::string& rarity, int offset,
                                                              const std::string& id) {
  auto items = saveCurrentItemsForRarity->IsPopulated() ? saveCurrentItemsForRarity->Value()
                                                        : engine::OrderedMap<std::string, std::vector<std::string>>();
  std::vector<std::string>& list = items[rarity];
  if (std::ssize(list) <= offset) list.resize(static_cast<std::size_t>(offset) + 1);
  list.at(static_cast<std::size_t>(offset)) = id;
  saveCurrentItemsForRarity->SetValue(std::move(items));
}

}  // namespace Events::CrystalCavern
