// The player's cosmetics: one record for each item of the game, owned or not. What the player has of an item that this
// version of the game lacks stays in the save, and is there again when the item is.
#pragma once

#include <string_view>
#include <vector>

#include "game/cosmetics/wardrobe/cosmetic_instance_data.h"

namespace Gameplay::Cosmetics {

// The CosmeticManager owns the one that there is. Records are saved as they stand, and keep their order.
class CosmeticInventory {
 public:
  using Records = std::vector<CosmeticRecord>;

  // Takes up what was saved, also by older versions, and adds a record for each item that is new in the game.
  void Setup();

  // One copy. The first makes the item the player's, and each is worth experience.
  void AddItem(std::string_view itemId);
  void RemoveItem(std::string_view instanceId) { RemoveItems({std::string(instanceId)}); }
  void RemoveItems(const std::vector<std::string>& instanceIds);

  const Records& GetCosmetics() const { return items; }
  Records GetCosmeticsForCategory(std::string_view category) const;
  // None for an unknown id.
  CosmeticRecord GetCosmeticFromInstanceId(std::string_view instanceId) const;
  CosmeticRecord GetCosmeticFromItemId(std::string_view itemId) const;
  // Owned ones.
  int Count() const;

  // What the player has looked at since it came. An empty category means all.
  void SetItemSeen(std::string_view itemId);
  void SetItemsOfCategorySeen(std::string_view category);
  bool HasSeenItem(std::string_view itemId) const;
  bool HasNewItems(std::string_view category = {}) const;

 private:
  CosmeticRecord Find(std::string CosmeticInstanceData::* field, std::string_view id) const;

  Records items;
};

}  // namespace Gameplay::Cosmetics
