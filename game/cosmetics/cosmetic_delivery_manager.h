// The seasonal set of cosmetics, and whether it is on offer.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/base/event.h"
#include "game/cosmetics/cosmetic_pack_set.h"

namespace Gameplay::Cosmetics {

enum class CosmeticPackState { Disabled, Preview, Active, Concluded };

// TODO(cosmetics): no season is scheduled.
class CosmeticDeliveryManager {
 public:
  static bool AnySetActive() { return false; }
  static CosmeticPackSet CurrentSet() { return CosmeticPackSet::standard; }
  static const std::vector<std::string>* TryGetIdsForSet(CosmeticPackSet) { return nullptr; }
  static std::optional<std::string> TryGetSetName(CosmeticPackSet) { return std::nullopt; }

  static inline engine::StaticEvent<CosmeticPackState> OnSetState;
};

}  // namespace Gameplay::Cosmetics
