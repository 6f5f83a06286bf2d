// The season: which set of cosmetics is on, from when to when, and what sells it.
#pragma once

#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/event.h"
#include "engine/time/time_span.h"
#include "game/cosmetics/data/cosmetic_pack_set.h"
#include "game/cosmetics/data/pack_rows.h"

namespace engine {
class Sprite;
}

namespace Gameplay::Cosmetics {

// The table DataAssetCosmeticActivePack names the set, and remote rows may replace it. The state follows the device's
// UTC clock. A look-up answers with none, or false, for what the tables lack.
class CosmeticDeliveryManager {
 public:
  static CosmeticPackState CurrentState();
  // The standard one while no season is on.
  static CosmeticPackSet CurrentSet();
  static bool AnySetActive() { return CurrentState() == CosmeticPackState::Active; }
  static bool AnySetActiveOrPreview() { return AnySetActive() || CurrentState() == CosmeticPackState::Preview; }
  // Until the set is on offer, or until it no longer is.
  static engine::TimeSpan RemainingTimeInState();

  static inline engine::StaticEvent<CosmeticPackState> OnSetState;
  static inline engine::StaticEvent<bool> OnSetPackAvailable;
  // With the table's set, even while it isn't on. It may be raised again with the same one.
  static inline engine::StaticEvent<CosmeticPackSet> OnSetCurrentSet;
  static inline engine::StaticEvent<engine::TimeSpan> OnSetRemainingTime;

  // In the order of the items' table, active or not.
  static const std::vector<std::string>* TryGetIdsForSet(CosmeticPackSet set);
  static bool GetCosmeticIdInSet(CosmeticPackSet set, std::string_view itemId);
  // The rarities of the set's items; all five for a set without items.
  static std::vector<std::string> GetAvailableRaritiesForSeasonalItems(CosmeticPackSet set);
  static std::optional<CosmeticPackSet> TryGetSet(std::string_view packId);
  static std::optional<std::string> TryGetPack(CosmeticPackSet set);
  static std::optional<std::string> TryGetSetName(CosmeticPackSet set);
  static std::shared_ptr<engine::Sprite> TryGetSetIcon(CosmeticPackSet set);
  // The name of the set that the pack sells.
  static std::optional<std::string> TryGetPackName(std::string_view packId);

  // Hands over the set's pack, which was paid for.
  static void HandlePurchaseSetPack(CosmeticPackSet set, const std::vector<std::string>& analyticsCategories = {});

  static void Initialise();
};

}  // namespace Gameplay::Cosmetics
