/*
 * Turns the ids of items from skipped packs into records for a scroll view. ItemsToShow makes new
 * records for this, so counting copies on them leaves the player's own untouched.
 */
#include "game/cosmetics/packs/skipped_cosmetic_pack_display.h"

#include <algorithm>

#include "engine/types/describe.h"
#include "game/cosmetics/data/cosmetics_data_accessor.h"
#include "game/cosmetics/wardrobe/cosmetic_manager.h"
#include "game/cosmetics/wardrobe/cosmetic_scroll_view_handler.h"

namespace Gameplay::Cosmetics {

std::vector<CosmeticRecord> SkippedCosmeticPackDisplay::ItemsToShow(const std::vector<std::string>& itemIds) {
  std::vector<CosmeticRecord> shown;
  for (const std::string& id : itemIds) {
    auto known = std::ranges::find(shown, id, &CosmeticInstanceData::itemId);
    if (known == shown.end()) {
      // insert may move the vector's storage, so known is taken anew from its result.
      known = shown.insert(known, std::make_shared<CosmeticInstanceData>(id));
      (*known)->unlocked = true;
      // A new record knows nothing of the player's progress, so a maxed item has to be raised to
      // its top level here.
      if (CosmeticManager::IsItemMaxLevel(id)) (*known)->level = (*known)->MaxLevel();
    }
    (*known)->AddExp(1);
  }
  std::ranges::sort(shown, {}, [](const CosmeticRecord& item) {
    // The minus puts the highest rarity first; ids settle ties, which keeps the order the same
    // each time.
    return std::pair(-CosmeticsDataAccessor::GetRarityOrderValue(item->Rarity()), item->itemId);
  });
  return shown;
}

void SkippedCosmeticPackDisplay::DisplaySkippedPackItems(const std::vector<std::string>& itemIds) {
  scrollViewHandler->SetDisplayedItems(ItemsToShow(itemIds));
  Display(false);
}

void SkippedCosmeticPackDisplay::Describe(engine::TypeOf<SkippedCosmeticPackDisplay>& type) {
  type.Base<UiScreen>().Field("scrollViewHandler", &SkippedCosmeticPackDisplay::scrollViewHandler);
}
static const engine::Registered<SkippedCosmeticPackDisplay> registered;

}  // namespace Gameplay::Cosmetics
