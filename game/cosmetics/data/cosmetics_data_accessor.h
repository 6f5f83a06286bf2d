// Reads the tables of cosmetics: what items there are, how they grow, and what a pack draws from them.
#pragma once

#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/event.h"
#include "game/cosmetics/data/cosmetic_buff.h"
#include "game/cosmetics/data/cosmetic_pack_set.h"
#include "game/cosmetics/data/pack_contents.h"

namespace engine {
class Object;
class Sprite;
}  // namespace engine

namespace Gameplay::Cosmetics {

struct DataCosmeticControl;
struct DataIAPPack;

// What is asked by an item's id gives a neutral answer for one without a row, and logs an error where it has no other
// way to tell.
class CosmeticsDataAccessor {
 public:
  // A pack's id may end with it: then it is a present beside another pack.
  static constexpr std::string_view BonusPackSuffix = "_bonus";
  static std::string WithoutBonusSuffix(std::string_view packId);
  static bool HasBonusSuffix(std::string_view packId) { return packId.ends_with(BonusPackSuffix); }

  static bool IsInitialized();
  static inline engine::StaticEvent<> InitializedAction;

  // Items. The list is that of all variants of the table, as it stood at the first read.
  static const std::vector<const DataCosmeticControl*>& CosmeticControlsData();
  static const DataCosmeticControl* TryGetControl(std::string_view itemId);
  static std::string GetCosmeticRarity(std::string_view itemId);
  static std::optional<std::string> TryGetCosmeticRarity(std::string_view itemId);
  static std::string GetCosmeticType(std::string_view itemId);
  static CosmeticPackSet GetCosmeticSet(std::string_view itemId);
  static bool GetCosmeticIsActive(std::string_view itemId);
  static std::vector<std::string> GetItemIds();
  static std::vector<std::string> GetAllActiveCosmetics();
  static bool GetAnySetItemsActive(CosmeticPackSet set);

  // Looks.
  static std::string GetCosmeticName(std::string_view itemId);
  static std::shared_ptr<engine::Sprite> GetCosmeticIcon(std::string_view itemId);
  static std::shared_ptr<engine::Sprite> GetCosmeticTypeIcon(std::string_view category);
  // The template of what a character wears; none for an item that isn't seen on one.
  static engine::Object* GetCosmeticModel(std::string_view itemId);
  static bool GetCosmeticShouldSpawnObject(std::string_view itemId);

  // 0 for "common" to 4 for "ultimate", and -1 for any other text.
  static int GetRarityOrderValue(std::string_view rarity);
  // What a copy too many is worth, in seconds of the stage's income.
  static double GetRaritySoftCurrencyConversion(std::string_view rarity);
  // For the random pick by slot alone: everything but the head and the hands counts as the torso.
  static std::string_view ConvertSlotToCategory(std::string_view slotId);

  // Levels, from 0.
  static int GetMaxLevel();
  static bool IsMaxLevel(int level) { return level >= GetMaxLevel(); }
  // The highest that the table has for the rarity; beyond it a formula goes on.
  static int GetMaxDefinedLevel(std::string_view rarity);
  // The experience that leads from the level before to this one.
  static int GetXPForLevel(std::string_view itemId, int level);
  // What a copy at that level adds to the one that the player has.
  static int GetCosmeticXPValue(std::string_view itemId, int level, int currentXp);

  // Buffs.
  static double GetBuffValue(std::string_view rarity, std::string_view buffId, int level);
  static std::vector<CosmeticBuff> GetCosmeticBuffs(std::string_view itemId, int level);
  static std::vector<std::string> GetBuffNameStrings(std::string_view itemId, int level);

  // Packs. A pack that the catalogue lacks is an error of GeneratePackContents.
  static bool PackExists(std::string_view packId) { return TryGetCosmeticPackData(packId) != nullptr; }
  static const DataIAPPack* TryGetCosmeticPackData(std::string_view packId);
  static PackContents GeneratePackContents(std::string_view packId, CosmeticPackSet set);

  // A random active item; an empty id when there is none.
  struct Pick {
    std::string itemId;
    bool isFromSet = false;
  };
  // From the set, and unless `forceSet` also from the standard one.
  static Pick GetRandomItemIdForRarity(std::string_view rarity, CosmeticPackSet set, bool forceSet);
  static std::string GetRandomItemIdForRarity(std::string_view rarity,
                                              CosmeticPackSet set = CosmeticPackSet::standard) {
    return GetRandomItemIdForRarity(rarity, set, false).itemId;
  }
  static Pick GetRandomItemForRaritySlot(std::string_view rarity, std::string_view slotId, CosmeticPackSet set,
                                         bool forceSet);

  static void Initialise();
};

}  // namespace Gameplay::Cosmetics
