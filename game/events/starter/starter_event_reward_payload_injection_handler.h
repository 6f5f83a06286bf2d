// Whoever says what travels with the first week's rewards. The game has one registered class derived from it.
#pragma once

#include "engine/types/type_of.h"
#include "game/rewards/requests/reward_payload_injector.h"

namespace Zorv::StarterEvent {

class StarterEventRewardPayloadInjectionHandler {
 public:
  virtual ~StarterEventRewardPayloadInjectionHandler() = default;

  virtual RewardSystem::RewardPayloadInjector& PayloadInjector() = 0;
  bool TryAddPayload(RewardSystem::RewardInfo& reward, const RewardSystem::RewardRequesterInfo* requester) {
    return PayloadInjector().RequestAddPayload(reward, requester);
  }

  template <class Self>
  static void Describe(engine::TypeOf<Self>& type) {
    if constexpr (!std::is_same_v<Self, StarterEventRewardPayloadInjectionHandler>) {
      type.template Base<StarterEventRewardPayloadInjectionHandler>();
    }
  }
};

}  // namespace Zorv::StarterEvent
