// The cosmetics that the player owns and wears.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/base/event.h"
#include "game/cosmetics/cosmetic_instance_data.h"
#include "game/cosmetics/data_power_feedback_cosmetic.h"
#include "game/economy/worn_buffs.h"

namespace Gameplay::Cosmetics {

struct CosmeticRecommendations {
  std::vector<Data::DataPowerFeedbackCosmetic> items;
  // The profit buff now, and after following the advice.
  double current = 0;
  double total = 0;
};

// TODO(cosmetics): what is owned and worn isn't saved and has no effect, and any slot takes any item.
class CosmeticManager {
 public:
  static bool CosmeticsEnabled();
  static int CosmeticCount();
  static bool HasItemEquipped();
  // These three may be none.
  static const CosmeticInstanceData* GetSlotItem(const std::string& slotId);
  static const CosmeticInstanceData* GetCosmeticFromInstanceId(std::string_view instanceId);
  static const CosmeticInstanceData* GetCosmeticFromItemId(std::string_view itemId);
  static bool GetSlotUnlockedState(std::string_view /*slotId*/) { return false; }
  static std::vector<const CosmeticInstanceData*> GetUpgradeableItems() { return {}; }
  static bool IsAnyItemUpgradeable() { return !GetUpgradeableItems().empty(); }

  // What the mine reads through WornBuffs.
  static double GetBuffValue(std::string_view buffId, CosmeticSourceType sourceType);

  static void AddItem(const std::string& itemId);
  static void EquipItem(const std::string& instanceId, const std::string& slotId);
  static void UnequipItem(const std::string& instanceId);
  static void RequestPreviewCosmetic(const std::string& /*itemId*/) {}

  // The owned items that would beat what is worn in their slot.
  static CosmeticRecommendations GenerateRecommendations() { return {}; }
  // The owned items that can level up now.
  static CosmeticRecommendations GetAllNotUpgraded() { return {}; }

  static inline engine::StaticEvent<> OnInventoryUpdated;
  static inline engine::StaticEvent<> OnEquippedItemsChanged;
  // With the slot's id.
  static inline engine::StaticEvent<std::string> OnSlotUpdated;
  // With the item's instance id and the levels that it gained.
  static inline engine::StaticEvent<std::string, int> OnItemLevelUp;
  // The same with its rarity.
  static inline engine::StaticEvent<std::string, int> OnItemRarityLevelUp;
};

}  // namespace Gameplay::Cosmetics
