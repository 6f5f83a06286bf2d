// The one door through which the game shows adverts.
#pragma once

#include <string>
#include <string_view>

#include "engine/base/event.h"
#include "game/adverts/ad_instance_info.h"
#include "game/adverts/impression_level_revenue_data.h"

namespace Zorv::Adverts {

// TODO(adverts): it keeps one rewarded advert ready, straight from the mediation. There are no other types, platforms,
// settings or removals, no loading screen, and only revenue is reported.
class AdvertManager {
 public:
  static bool IsAdLoaded(AdType adType);
  // It ends in one of the three actions; the last gets the error's text.
  static void DisplayAd(AdType adType, std::string_view placementDescription, engine::Action<> adFullyWatched = {},
                        engine::Action<> userCancelled = {}, engine::Action<std::string> completionError = {});

  // When IsAdLoaded may have changed.
  static inline engine::StaticEvent<> AdvertCacheStateChangedAction;
  // When an advert was watched to its end.
  static inline engine::StaticEvent<AdInstanceInfo> AdDisplayEndAction;
  // For every impression that a platform pays for.
  static inline engine::StaticEvent<ImpressionLevelRevenueData> AdImpressionAction;
};

}  // namespace Zorv::Adverts
