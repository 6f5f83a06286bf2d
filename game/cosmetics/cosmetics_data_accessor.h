// Reads the tables of cosmetics.
#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/text/strings.h"
#include "game/cosmetics/cosmetic_pack_set.h"

namespace engine {
class Sprite;
}

namespace Gameplay::Cosmetics {

// TODO(cosmetics): there is no DataAssetCosmeticControls, and so no item.
class CosmeticsDataAccessor {
 public:
  static constexpr const char* BonusPackSuffix = "_bonus";

  // In the order of the table.
  static std::vector<std::string> GetItemIds() { return {}; }
  static std::string GetRandomItemIdForRarity(const std::string& /*rarity*/, CosmeticPackSet) { return {}; }

  static std::optional<std::string> TryGetCosmeticRarity(const std::string& /*itemId*/) { return std::nullopt; }
  static std::string GetCosmeticRarity(const std::string& /*itemId*/) { return "common"; }
  // Read off the id: "cosmetic_pet_frog" is of "category_pet".
  static std::string GetCosmeticType(const std::string& itemId) {
    const auto words = engine::Split(itemId, "_");
    return words.size() < 3 ? "" : "category_" + words[1];
  }
  static CosmeticPackSet GetCosmeticSet(const std::string& /*itemId*/) { return CosmeticPackSet::standard; }
  static std::string GetCosmeticName(const std::string& itemId) { return itemId; }
  static std::shared_ptr<engine::Sprite> GetCosmeticTypeIcon(const std::string& /*category*/) { return nullptr; }
  static int GetMaxLevel() { return 0; }
  static std::vector<std::string> GetBuffNameStrings(const std::string& /*itemId*/, int /*level*/) { return {}; }
  static std::shared_ptr<engine::Sprite> GetCosmeticIcon(const std::string& /*itemId*/) { return nullptr; }
};

}  // namespace Gameplay::Cosmetics
