// The reports of a reward that was granted, and of a player on the way to installing VUZ.
#pragma once

#include <string>
#include <vector>

#include "game/analytics/analytics_event.h"

namespace Game::Analytics {

class AnalyticsEventRewardEarn : public Zorv::Analytics::AnalyticsEventCustom {
 public:
  AnalyticsEventRewardEarn(const std::string& rewardId, float value,
                           const std::vector<std::string>& analyticsCategories)
      : AnalyticsEventCustom("reward_earn",
                             Zorv::Analytics::WithNumbered({{"reward_type", rewardId}, {"reward_value", value}},
                                                           "category", analyticsCategories)) {}
};

namespace VUZ {

class AnalyticsEventVuzInstall : public Zorv::Analytics::AnalyticsEventCustom {
 public:
  AnalyticsEventVuzInstall(const std::string& playfabId, const std::string& adjustAdId)
      : AnalyticsEventCustom("vuz_install", {{"playfab_id", playfabId}, {"adjust_ad_id", adjustAdId}}) {}
};

}  // namespace VUZ
}  // namespace Game::Analytics
