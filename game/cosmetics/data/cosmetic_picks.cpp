// The part of CosmeticsDataAccessor that draws items at random: one for a prize, or the cards of a pack.
#include <algorithm>
#include <map>

#include "ids/data_ids_rarity.h"

#include "engine/base/errors.h"
#include "engine/random/random.h"
#include "game/cosmetics/data/cosmetic_rows.h"
#include "game/cosmetics/data/cosmetics_data_accessor.h"
#include "game/cosmetics/data/pack_rows.h"
#include "game/cosmetics/log_categories.h"
#include "game/cosmetics/season/cosmetic_delivery_manager.h"
#include "game/framework/logging/category_log.h"
#include "game/framework/sequences/weighted_list.h"

namespace Gameplay::Cosmetics {

using Rarities = ::Data::DataIdsRarity;
using Pick = CosmeticsDataAccessor::Pick;

namespace {

constexpr Zorv::Debugging::CategoryLog<Zorv::Debugging::CosmeticLogs> kLog;

constexpr int kSeasonalTries = 100;

// None when there is nothing to pick. An empty category means any.
Pick PickItem(std::string_view rarity, std::string_view category, CosmeticPackSet set, bool forceSet) {
  const std::string setName = NameOf(set);
  std::vector<const DataCosmeticControl*> candidates;
  for (const DataCosmeticControl* item : CosmeticsDataAccessor::CosmeticControlsData()) {
    if (!item->isActive || item->rarityID != rarity) continue;
    if (!category.empty() && item->cosmeticCategory != category) continue;
    if (item->set == setName || (!forceSet && item->set == NameOf(CosmeticPackSet::standard))) {
      candidates.push_back(item);
    }
  }
  if (candidates.empty()) return {};
  const std::string& itemId = candidates[engine::Random::Index(candidates.size())]->cosmeticID;
  return {itemId, CosmeticDeliveryManager::GetCosmeticIdInSet(set, itemId)};
}

// Draws the cards of one pack: first those of the season, then those that are guaranteed, then the rest.
class PackDraw {
 public:
  PackDraw(const DataIAPPack& pack, CosmeticPackSet set) : pack(pack), set(set) {}

  PackContents Draw() {
    if (pack.guarenteedSeasonal > 0) DrawSeasonal();
    DrawGuaranteed(Rarities::Rare, pack.guaranteedRare);
    DrawGuaranteed(Rarities::Epic, pack.guaranteedEpic);
    DrawGuaranteed(Rarities::Legendary, pack.guaranteedLegendary);
    DrawGuaranteed(Rarities::Ultimate, pack.guarenteedUltimate);
    DrawRest();
    return std::move(contents);
  }

 private:
  using Weights = Zorv::Helper::WeightedList<std::string>;

  template <class Texts>
  Weights WeightsOf(const Texts& rarities) const {
    Weights weights;
    for (const auto& rarity : rarities) weights.Add(std::string(rarity), static_cast<float>(pack.WeightOf(rarity)));
    return weights;
  }

  // All its cards share one budget of tries. When that is spent, a card that isn't of the season is taken too; and a
  // season without such items must not go on for ever, so the phase never draws more cards than the pack holds.
  void DrawSeasonal() {
    const Weights rarities = WeightsOf(CosmeticDeliveryManager::GetAvailableRaritiesForSeasonalItems(set));
    int tries = 0;
    for (int card = 0; seasonalCards < pack.guarenteedSeasonal && card < pack.packContents; ++card) {
      std::string rarity;
      Pick pick;
      do {
        rarity = rarities.PickRandom();
        pick = CosmeticsDataAccessor::GetRandomItemIdForRarity(rarity, set, true);
        ++tries;
      } while (!pick.isFromSet && tries < kSeasonalTries);
      if (Add(pick)) ++drawnOfRarity[rarity];
    }
  }

  void DrawGuaranteed(const std::string& rarity, int guarantee) {
    for (int missing = guarantee - drawnOfRarity[rarity]; missing > 0; --missing) {
      const bool forceSet = seasonalCards < pack.guarenteedSeasonal;
      Add(CosmeticsDataAccessor::GetRandomItemIdForRarity(rarity, set, forceSet));
    }
  }

  // A second copy of an item is no new entry, so a pack may end with more copies than it has entries.
  void DrawRest() {
    const Weights rarities = WeightsOf(std::initializer_list<std::string_view>{
        Rarities::Common, Rarities::Rare, Rarities::Epic, Rarities::Legendary, Rarities::Ultimate});
    for (int missing = pack.packContents - contents.Count(); missing > 0; --missing) {
      Add(CosmeticsDataAccessor::GetRandomItemIdForRarity(rarities.PickRandom(), set, false));
    }
  }

  // Whether there was anything to add.
  bool Add(const Pick& pick) {
    if (pick.itemId.empty()) return false;
    if (pick.isFromSet) ++seasonalCards;
    contents.AddCard(pick.itemId, 1, CosmeticsDataAccessor::GetCosmeticSet(pick.itemId));
    return true;
  }

  const DataIAPPack& pack;
  CosmeticPackSet set;
  PackContents contents;
  int seasonalCards = 0;
  std::map<std::string, int, std::less<>> drawnOfRarity;
};

}  // namespace

Pick CosmeticsDataAccessor::GetRandomItemIdForRarity(std::string_view rarity, CosmeticPackSet set, bool forceSet) {
  const Pick pick = PickItem(rarity, {}, set, forceSet);
  if (!pick.itemId.empty()) return pick;
  kLog.Error("No valid items for set {0} at rarity {1}", NameOf(set), rarity);
  return forceSet ? PickItem(rarity, {}, set, false) : pick;
}

Pick CosmeticsDataAccessor::GetRandomItemForRaritySlot(std::string_view rarity, std::string_view slotId,
                                                       CosmeticPackSet set, bool forceSet) {
  Pick pick = PickItem(rarity, ConvertSlotToCategory(slotId), set, forceSet);
  if (pick.itemId.empty())
    kLog.Warning("No valid items for set {0} at rarity {1} in slot {2}", NameOf(set), rarity, slotId);
  return pick;
}

PackContents CosmeticsDataAccessor::GeneratePackContents(std::string_view packId, CosmeticPackSet set) {
  const DataIAPPack* pack = TryGetCosmeticPackData(packId);
  if (!pack) throw engine::Error("There is no pack '" + std::string(packId) + "'.");
  return PackDraw(*pack, set).Draw();
}

}  // namespace Gameplay::Cosmetics
