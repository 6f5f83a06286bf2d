/*
 * Turns the experience of one item into levels and looks up what depends on its kind and level.
 * Prices, rarity and type are asked of the accessor each time, so the record itself holds only
 * what the player has. TryLevelUp is the one that pays; the other methods look ahead without
 * changing the record.
 */
#include "game/cosmetics/wardrobe/cosmetic_instance_data.h"

#include "engine/storage/guid.h"
#include "engine/types/describe.h"
#include "game/cosmetics/data/cosmetics_data_accessor.h"

namespace Gameplay::Cosmetics {

// The fresh id tells this record from others of the same item.
CosmeticInstanceData::CosmeticInstanceData(std::string_view itemId)
    : instanceId(engine::Guid::New().ToString()), itemId(itemId) {}

int CosmeticInstanceData::MaxLevel() const { return CosmeticsDataAccessor::GetMaxLevel(); }
int CosmeticInstanceData::NextLevelExp() const { return CosmeticsDataAccessor::GetXPForLevel(itemId, level + 1); }
int CosmeticInstanceData::MergeValue() const { return CosmeticsDataAccessor::GetCosmeticXPValue(itemId, level, 0); }
std::string CosmeticInstanceData::Rarity() const { return CosmeticsDataAccessor::GetCosmeticRarity(itemId); }
std::string CosmeticInstanceData::CosmeticType() const { return CosmeticsDataAccessor::GetCosmeticType(itemId); }
CosmeticPackSet CosmeticInstanceData::PackSet() const { return CosmeticsDataAccessor::GetCosmeticSet(itemId); }

// A price below 1 never counts as ready, even though no experience would cover a price of 0.
bool CosmeticInstanceData::LevelUpReady() const {
  const int needed = NextLevelExp();
  return exp >= needed && needed >= 1 && !IsMaxLevel();
}

float CosmeticInstanceData::ExpProgressPercentage() const {
  // The highest level is answered before the division. The casts keep the fraction: 3 of 4 gives
  // 0.75.
  return IsMaxLevel() ? 0 : static_cast<float>(exp) / static_cast<float>(NextLevelExp());
}

bool CosmeticInstanceData::TryLevelUp() {
  const int needed = NextLevelExp();
  if (exp < needed || IsMaxLevel()) return false;
  // What is left over counts towards the next level: 12 with a price of 10 leaves 2.
  exp -= needed;
  ++level;
  return true;
}

int CosmeticInstanceData::ReachableLevel() const {
  // Pays on a copy, so the record keeps its experience.
  CosmeticInstanceData ahead = *this;
  while (ahead.TryLevelUp()) {
  }
  return ahead.level;
}

int CosmeticInstanceData::GetAvailableLevels() const {
  int reached = level;
  int rest = exp;
  // Stops at a level without a price or one that the rest can't pay. With prices of 10, 20 and 40,
  // an experience of 35 leaves 25, then 5, and buys 2 levels.
  for (int step = NextLevelExp(); step > 0 && rest >= step;) {
    rest -= step;
    step = CosmeticsDataAccessor::GetXPForLevel(itemId, ++reached + 1);
  }
  return reached - level;
}

void CosmeticInstanceData::SetOverrideDisplayRarity(std::string_view rarity) {
  displayRarity = rarity;
  overrideDisplayedRarity = true;
}

void CosmeticInstanceData::Describe(engine::TypeOf<CosmeticInstanceData>& type) {
  type.Field("instanceId", &CosmeticInstanceData::instanceId)
      .Field("itemId", &CosmeticInstanceData::itemId)
      .Field("level", &CosmeticInstanceData::level)
      .Field("exp", &CosmeticInstanceData::exp)
      .Field("unlocked", &CosmeticInstanceData::unlocked)
      .Field("equipped", &CosmeticInstanceData::equipped)
      .Field("overrideDisplayedRarity", &CosmeticInstanceData::overrideDisplayedRarity)
      .Field("displayRarity", &CosmeticInstanceData::displayRarity);
}

}  // namespace Gameplay::Cosmetics
