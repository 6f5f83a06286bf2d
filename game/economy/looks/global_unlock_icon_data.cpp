/*
 * Finds the icon and the overlay of a global unlock by a linear search over the asset's entries.
 * The overlay has one more condition, which the entry itself decides from its flag and from
 * whether there is a product. Reset rebuilds the list from the generated ids.
 */
#include "game/economy/looks/global_unlock_icon_data.h"

#include <algorithm>

#include "engine/types/describe.h"
#include "ids/data_ids_global_upgrade_id.h"

namespace Gameplay::Economy {

std::shared_ptr<engine::Sprite> GlobalUnlockIconData::GetIconForUnlock(std::string_view unlockId) const {
  const auto icon = std::ranges::find(icons, unlockId, &GlobalUnlockIcon::GlobalUnlockId);
  return icon == icons.end() ? nullptr : icon->GetIcon();
}

// Null has three causes: no entry for the id, an entry that wants no overlay without a product, or
// an entry whose overlay sprite is empty.
std::shared_ptr<engine::Sprite> GlobalUnlockIconData::GetOverlayIconForUnlock(std::string_view unlockId,
                                                                              bool hasProduct) const {
  const auto icon = std::ranges::find(icons, unlockId, &GlobalUnlockIcon::GlobalUnlockId);
  return icon != icons.end() && icon->CheckShouldIncludeOverlay(hasProduct) ? icon->GetOverlayIcon() : nullptr;
}

// Clears first, so sprites and flags that were set on the old entries are lost.
void GlobalUnlockIconData::Reset() {
  icons.clear();
  for (const std::string_view id : ::Data::DataIdsGlobalUpgradeID::AllValues) icons.emplace_back(id);
}

// The order of the fields matters to assets that write an entry as a plain list: id, icon,
// overlay, flag.
void GlobalUnlockIcon::Describe(engine::TypeOf<GlobalUnlockIcon>& type) {
  type.Field("globalUnlockId", &GlobalUnlockIcon::globalUnlockId)
      .Field("defaultIcon", &GlobalUnlockIcon::defaultIcon)
      .Field("productOverlayIcon", &GlobalUnlockIcon::productOverlayIcon)
      .Field("shouldIncludeOverlayWhenNoProductPresent", &GlobalUnlockIcon::shouldIncludeOverlayWhenNoProductPresent);
}

void GlobalUnlockIconData::Describe(engine::TypeOf<GlobalUnlockIconData>& type) {
  type.Base<engine::Asset>().Field("icons", &GlobalUnlockIconData::icons);
}
static const engine::Registered<GlobalUnlockIconData> registered;

}  // namespace Gameplay::Economy
