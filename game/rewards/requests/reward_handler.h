// Bases of those who grant the rewards of one id. A registered class derived from them is found by itself.
#pragma once

#include <algorithm>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/text/format.h"
#include "engine/types/describe.h"
#include "game/framework/logging/debug_logger.h"
#include "game/rewards/log_categories.h"
#include "game/rewards/requests/reward_info.h"

namespace Zorv::RewardSystem {

using AnalyticsCategories = std::vector<std::string>;

class RewardHandler {
 public:
  virtual ~RewardHandler() = default;

  virtual std::string_view RewardId() const = 0;
  // A request without a variant is always let through.
  virtual std::span<const std::string_view> HandledVariantIds() const { return {}; }

  // Tells whether it was granted.
  bool TryClaimReward(const RewardInfo& reward, const AnalyticsCategories& analyticsCategories) {
    const bool isHandled = reward.Variant().empty() || std::ranges::count(HandledVariantIds(), reward.Variant()) > 0;
    return isHandled && TryProcessReward(reward, analyticsCategories);
  }

  template <class Self>
  static void Describe(engine::TypeOf<Self>& type) {
    if constexpr (!std::is_same_v<Self, RewardHandler>) type.template Base<RewardHandler>();
  }

 protected:
  virtual bool TryProcessReward(const RewardInfo& reward, const AnalyticsCategories& analyticsCategories) = 0;
};

// Declines a request that lacks such a payload, and isn't told the request's analytics categories.
template <class TPayload>
class RewardHandlerOf : public RewardHandler {
 protected:
  virtual bool TryProcessRewardWithPayload(double value, const TPayload& payload, const std::string& variant,
                                           const AnalyticsCategories& analyticsCategories) = 0;

 private:
  bool TryProcessReward(const RewardInfo& reward, const AnalyticsCategories&) final {
    const TPayload* typed = reward.Payload().As<TPayload>();
    if (!typed || !TryProcessRewardWithPayload(reward.RewardAmount(), *typed, reward.Variant(), {})) return false;
    Debugging::DebugLogger::Log<RewardSystemLogs>(
        engine::Format("RewardHandler {0} has handled reward {1} with value {2}. RewardPayload type: {3}",
                       engine::SimpleName(typeid(*this)), RewardId(), reward.RewardAmount(),
                       engine::SimpleName(typeid(TPayload))),
        typeid(*this));
    return true;
  }
};

}  // namespace Zorv::RewardSystem
