// What the player has of one cosmetic item: whether it is owned and worn, its level, and the experience of its copies.
#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "engine/types/type_of.h"
#include "game/cosmetics/data/cosmetic_pack_set.h"

namespace Gameplay::Cosmetics {

struct CosmeticInstanceData {
  CosmeticInstanceData() = default;
  // A new record: locked, at level 0.
  explicit CosmeticInstanceData(std::string_view itemId);

  std::string AnalyticsId() const { return itemId + "_" + std::to_string(level); }
  // Players count from 1.
  std::string DisplayLevel() const { return std::to_string(level + 1); }
  int MaxLevel() const;
  bool IsMaxLevel() const { return level >= MaxLevel(); }
  int NextLevelExp() const;
  bool LevelUpReady() const;
  // Towards the next level, from 0 to 1 and beyond; 0 at the highest.
  float ExpProgressPercentage() const;
  // What this copy would add to another.
  int MergeValue() const;
  std::string Rarity() const;
  std::string DisplayRarity() const { return overrideDisplayedRarity ? displayRarity : Rarity(); }
  std::string CosmeticType() const;
  CosmeticPackSet PackSet() const;

  void AddExp(int amount) { exp += amount; }
  // Pays for one level. False, and nothing changes, when the experience doesn't reach or the level is the highest.
  bool TryLevelUp();
  // The level that the experience reaches; the present one when it reaches none.
  int ReachableLevel() const;
  bool GetCanLevelUp() const { return ReachableLevel() > level; }
  // How many levels the experience would buy if there were no highest.
  int GetAvailableLevels() const;

  void SetOverrideDisplayRarity(std::string_view rarity);
  void ClearOverrideDisplayRarity() { overrideDisplayedRarity = false; }

  std::string instanceId;  // Of this record, where the item id is that of its kind.
  std::string itemId;
  int level = 0;
  int exp = 0;
  bool unlocked = false;  // Owned.
  bool equipped = false;
  bool overrideDisplayedRarity = false;
  std::string displayRarity;

  static void Describe(engine::TypeOf<CosmeticInstanceData>& type);
};

// Whoever shows a record may keep it: after a reset it is an old one, but still there.
using CosmeticRecord = std::shared_ptr<CosmeticInstanceData>;

}  // namespace Gameplay::Cosmetics
