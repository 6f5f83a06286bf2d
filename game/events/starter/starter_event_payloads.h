// What travels with the first week's rewards: whether a pack opens at once, and where on the screen the reward flies
// off.
#pragma once

#include "game/rewards/requests/reward_payload_injector.h"
#include "game/rewards/requests/reward_payloads.h"

namespace Game::StarterEvent {

// A control of the game's own screens that asks for a reward.
struct MarrowfenStarterEventRewardRequesterInfo : Zorv::RewardSystem::RewardRequesterInfo {
  MarrowfenStarterEventRewardRequesterInfo(engine::Vec3 position, bool shouldAnimate)
      : Position(position), ShouldAnimate(shouldAnimate) {}

  engine::Vec3 Position;
  bool ShouldAnimate = false;
};

class CosmeticOrPositionInjector
    : public Zorv::RewardSystem::RewardPayloadInjectorOf<MarrowfenStarterEventRewardRequesterInfo> {
 protected:
  explicit CosmeticOrPositionInjector(Rewards::RewardPayloadCosmetic forPacks) : forPacks(forPacks) {}

 private:
  using RewardInfo = Zorv::RewardSystem::RewardInfo;

  void ApplyPayload(RewardInfo& reward) override;
  void ApplyPayload(RewardInfo& reward, const MarrowfenStarterEventRewardRequesterInfo& requester) override;

  Rewards::RewardPayloadCosmetic forPacks;
};

// What a task or a rung gives waits among the packs.
struct MarrowfenStarterEventRewardPayloadInjector : CosmeticOrPositionInjector {
  MarrowfenStarterEventRewardPayloadInjector() : CosmeticOrPositionInjector({.Instant = false, .WaitToOpen = true}) {}
};

// What was bought opens at once.
struct MarrowfenRewardPurchasingPayloadInjector : CosmeticOrPositionInjector {
  MarrowfenRewardPurchasingPayloadInjector() : CosmeticOrPositionInjector({.Instant = true, .WaitToOpen = false}) {}
};

}  // namespace Game::StarterEvent
