// Bases of those who give a request the payload that its requester calls for.
#pragma once

#include <concepts>

#include "game/rewards/requests/reward_info.h"

namespace Zorv::RewardSystem {

// Who asks for a reward. Derived classes say what matters about them.
struct RewardRequesterInfo {
  virtual ~RewardRequesterInfo() = default;
};

class RewardPayloadInjector {
 public:
  virtual ~RewardPayloadInjector() = default;

  // Before RewardManager::ApplyReward. Tells whether a payload was attached; the requester may be none.
  bool RequestAddPayload(RewardInfo& rewardInfo, const RewardRequesterInfo* requesterInfo) {
    return TryAddPayload(rewardInfo, requesterInfo);
  }

 protected:
  virtual bool TryAddPayload(RewardInfo& rewardInfo, const RewardRequesterInfo* requesterInfo) = 0;
  // When no requester is known.
  virtual void ApplyPayload(RewardInfo& rewardInfo) = 0;
};

// Attaches nothing for a requester of another class.
template <std::derived_from<RewardRequesterInfo> TRequester>
class RewardPayloadInjectorOf : public RewardPayloadInjector {
 protected:
  using RewardPayloadInjector::ApplyPayload;
  virtual void ApplyPayload(RewardInfo& rewardInfo, const TRequester& requester) = 0;

 private:
  bool TryAddPayload(RewardInfo& rewardInfo, const RewardRequesterInfo* requesterInfo) final {
    const auto* requester = dynamic_cast<const TRequester*>(requesterInfo);
    if (requester) ApplyPayload(rewardInfo, *requester);
    if (!requesterInfo) ApplyPayload(rewardInfo);
    return requester || !requesterInfo;
  }
};

}  // namespace Zorv::RewardSystem
