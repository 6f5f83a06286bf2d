// Which kinds of advert the player is rid of.
#pragma once

#include <vector>

#include "engine/base/event.h"
#include "game/adverts/ad_type.h"

namespace Zorv::Adverts {

struct RemoveAdvertsUpdateStateInfo {
  std::vector<AdType> RemovedAdTypes;
};

// Follows the rules of the AdvertSettings. Before the first scene nothing is removed, and nothing may be loaded.
class RemoveAdvertsManager {
 public:
  static bool IsAdvertTypeRemoved(AdType adType);
  static bool IsAnyTypeOfAdvertRemoved();
  // Whether the platforms may load it. A rule can allow that for a type that it removes.
  static bool CanCacheAdvertType(AdType adType);

  // Both at the start and whenever a rule's condition changes, in this order.
  static inline engine::StaticEvent<RemoveAdvertsUpdateStateInfo> RemoveAdvertsUpdateStateWithInfoAction;
  static inline engine::StaticEvent<> RemoveAdvertsUpdateStateAction;
};

}  // namespace Zorv::Adverts
