/*
 * Gathers a pack's cards under their ids, and fetches a card's icon, rarity and name from the
 * cosmetics data by that id at each call instead of storing them.
 */
#include "game/cosmetics/data/pack_contents.h"

#include "engine/types/describe.h"
#include "game/cosmetics/data/cosmetics_data_accessor.h"

namespace Gameplay::Packs {

using Cosmetics::CosmeticsDataAccessor;

std::shared_ptr<engine::Sprite> CardData::Icon() const { return CosmeticsDataAccessor::GetCosmeticIcon(id); }
std::string CardData::Rarity() const { return CosmeticsDataAccessor::GetCosmeticRarity(id); }
std::string CardData::Name() const { return CosmeticsDataAccessor::GetCosmeticName(id); }

void PackContents::AddCard(const std::string& id, int count, Cosmetics::CosmeticPackSet set) {
  if (CardData* card = contents.TryGetValue(id)) {
    // The set stays that of the first call for this id: 2 copies and then 3 give one entry of 5.
    card->count += count;
  } else {
    contents.Add(id, {id, count, set});
  }
}

void CardData::Describe(engine::TypeOf<CardData>& type) {
  type.Field("id", &CardData::id).Field("count", &CardData::count).Field("set", &CardData::set);
}

void PackContents::Describe(engine::TypeOf<PackContents>& type) { type.Field("contents", &PackContents::contents); }

}  // namespace Gameplay::Packs
