// The one door through which the game shows adverts.
#pragma once

#include "engine/base/event.h"
#include "game/adverts/ad_instance_info.h"
#include "game/adverts/impression_level_revenue_data.h"

namespace Zorv::Adverts {

// TODO(adverts): it shows none.
class AdvertManager {
 public:
  // When an advert was watched to its end.
  static inline engine::StaticEvent<AdInstanceInfo> AdDisplayEndAction;
  // For every impression that a platform pays for.
  static inline engine::StaticEvent<ImpressionLevelRevenueData> AdImpressionAction;
};

}  // namespace Zorv::Adverts
