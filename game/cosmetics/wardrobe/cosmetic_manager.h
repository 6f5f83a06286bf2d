// The cosmetics that the player owns and wears, and what they do for the mine.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/base/event.h"
#include "engine/base/ordered_map.h"
#include "game/cosmetics/wardrobe/cosmetic_instance_data.h"
#include "game/cosmetics/wardrobe/cosmetic_slot.h"
#include "game/cosmetics/wardrobe/data_power_feedback_cosmetic.h"
#include "game/economy/worn_buffs.h"
#include "game/save/serialization/serializable_dictionary.h"

namespace Gameplay::Cosmetics {

// It reads empty until the tier of the first valid scene, and is built anew from the save after a game reset.
// An "item" is a kind, and an "instance" the player's record of it: see cosmetic_instance_data.h.
// Where a category may be left out, that means all items.
class CosmeticManager {
 public:
  using Records = std::vector<CosmeticRecord>;
  using Slots = Zorv::Serialization::SerializableDictionary<std::string, CosmeticSlot>;

  static bool CosmeticsEnabled();
  static inline engine::StaticEvent<bool> OnCosmeticsEnabledValueChanged;
  static bool PetsEnabled();

  // What is owned. A look-up gives none for an id without a record.
  static int CosmeticCount();
  static const Records& GetCosmetics();
  static Records GetItemsOfType(std::string_view category);
  // What is worn comes first, then what is owned, and the rarest of each.
  static Records InOrderOfWorth(Records items);
  static CosmeticRecord GetCosmeticFromInstanceId(std::string_view instanceId);
  static CosmeticRecord GetCosmeticFromItemId(std::string_view itemId);
  // One copy of an item. At the highest level it becomes coins; an item without a row is refused.
  static void AddItem(std::string_view itemId);
  // The same without coins, and told once.
  static void AddItems(const std::vector<std::string>& itemIds);
  static void RemoveItem(std::string_view instanceId);
  static void RemoveItems(const std::vector<std::string>& instanceIds);
  static double GetSoftCurrencyConversionForDuplicateCosmetic(std::string_view itemId);
  static inline engine::StaticEvent<> OnInventoryUpdated;

  // What is worn.
  static const Slots& GetSlots();
  static CosmeticRecord GetSlotItem(std::string_view slotId);
  static bool GetSlotUnlockedState(std::string_view slotId);
  // It is open and empty, and something that nobody wears fits.
  static bool CanFillSlot(std::string_view slotId);
  static bool IsItemEquipped(std::string_view itemId);
  static bool IsItemInstanceEquipped(std::string_view instanceId);
  static bool HasItemEquipped();
  static void UnlockSlot(std::string_view slotId);
  // The buffs of what was worn there stay until the next change.
  static void LockSlot(std::string_view slotId);
  // Into the first unlocked slot of its category that is empty, or else into the first.
  static void EquipItem(std::string_view instanceId);
  // An item is in one slot: it leaves the one that it was in.
  static void EquipItem(std::string_view instanceId, std::string_view slotId);
  static void UnequipItem(std::string_view instanceId);
  // Items that the game puts on without the player owning them. One may be there twice, and then counts twice.
  static void EquipVirtualItem(const CosmeticRecord& record);
  static void UnequipVirtualItem(const CosmeticRecord& record);
  static inline engine::StaticEvent<> OnEquippedItemsChanged;
  // With the slot's id, after its item or its lock changed.
  static inline engine::StaticEvent<std::string> OnSlotUpdated;

  // Levels. Whoever levels a record up tells it here, with the levels that it gained.
  static void SendItemLevelUp(std::string_view instanceId, int levelDelta);
  static bool IsItemMaxLevel(std::string_view itemId);
  static int GetExpForItemId(std::string_view itemId);
  static int GetRequiredExpForNextLevel(std::string_view itemId);
  static bool IsAnyItemUpgradeable(std::string_view category = {});
  static Records GetUpgradeableItems();
  static inline engine::StaticEvent<std::string, int> OnItemLevelUp;
  // The same with its rarity.
  static inline engine::StaticEvent<std::string, int> OnItemRarityLevelUp;

  // What the player hasn't looked at yet: items that came, and those that gained a level in this run.
  static bool HasNewItems(std::string_view category = {});
  static bool HasSeenItem(std::string_view itemId);
  static void SetItemSeen(std::string_view itemId);
  static void SetItemsOfTypeSeen(std::string_view category);
  static bool HasNotViewedUpgrade(std::string_view instanceId);
  static void ClearUpgradedIds(std::string_view category = {});
  static void OnOpenedInstance(std::string_view instanceId);
  static inline engine::StaticEvent<> OnNewItemsChanged;
  // With the instance's id.
  static inline engine::StaticEvent<std::string> OnItemInspected;
  static void RequestPreviewCosmetic(std::string_view itemId) { OnRequestCosmeticPreview().Raise(std::string(itemId)); }
  static inline engine::StaticEvent<std::string> OnRequestCosmeticPreview;

  // Buffs: see cosmetic_buffs.cpp. With nothing owned, 1 for a buff that is a factor and 0 for a chance or an amount.
  static double GetBuffValue(std::string_view buffId, CosmeticSourceType sourceType);
  static double GetBuffValue(std::string_view buffId, bool allStaff);
  static double GetCosmeticInstanceBuffValue(std::string_view instanceId, std::string_view buffId);
  // What an item adds by being owned: a fifth of its profit. 0 for one without that buff.
  static double GetOwnedProfitBoost(std::string_view itemId, int level);
  static double GetPlayerTotalProfitBuffValue();
  // Texts such as "Profit +12.5%", or "-".
  static std::string GetCurrentAllProfitBuff();
  static std::string GetAllPlayerProfitBuff();
  static std::string GetAllHelperProfitBuff();
  static std::string GetCurrentOwnedAllProfitBuff();
  // The other buffs, a text for each.
  static std::vector<std::string> GetCurrentPlayerBuffStrings();
  static std::vector<std::string> GetCurrentHelperBuffStrings();
  static void RefreshBuffValues();

  // Advice, by profit alone: see cosmetic_recommendations.cpp. `current` is the profit now, and `total` that after
  // following it.
  struct Recommendations {
    std::vector<::Data::DataPowerFeedbackCosmetic> items;
    double current = 0;
    double total = 0;
  };
  // The owned items that would beat what is worn in their slot.
  static Recommendations GenerateRecommendations();
  static void RequestEquipOptimalCosmetics();
  // The advice leaves pets alone, since each is chosen for its skill. These two are about slots that stand empty.
  static bool AnyPetSlotToFill();
  static void FillPetSlots();
  // The owned items that can level up now.
  static Recommendations GetAllNotUpgraded();
  struct Outfit {
    std::vector<std::string> itemIds;
    double total = 0;
  };
  // At the items' own levels, or at those given.
  static Outfit GetOptimalCosmeticIds(const engine::OrderedMap<std::string, int>& levels = {});
  // The profit that the best outfit would bring with everything levelled up as far as it goes.
  static double GetMaxPossibleAllProfitMult();
  // What an item adds for everybody by being worn.
  static double GetEquippedAllProfitBuff(std::string_view itemId, int level);

  static void Initialise();
  static void InitializeInventory();
};

}  // namespace Gameplay::Cosmetics
