// Which kinds of advert the player is rid of.
#pragma once

#include "engine/base/event.h"
#include "game/adverts/ad_instance_info.h"

namespace Zorv::Adverts {

// TODO(adverts): it has no rules: the condition "AdvertsRemoved" removes every type.
class RemoveAdvertsManager {
 public:
  static bool IsAdvertTypeRemoved(AdType adType);

  static inline engine::StaticEvent<> RemoveAdvertsUpdateStateAction;
};

}  // namespace Zorv::Adverts
