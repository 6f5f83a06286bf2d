/*
 * Decides what is attached to a reward before it is granted. Cosmetic packs get the payload their
 * injector was made with, which says whether they open at once or wait, and a reward asked for by
 * a control on the screen also gets that control's position.
 */
#include "game/events/starter/starter_event_payloads.h"

#include "engine/types/describe.h"
#include "game/events/starter/starter_event_reward_payload_injection_handler.h"
#include "ids/reward_type_id.h"

namespace Game::StarterEvent {

using Rewards::RewardTypeId;

void CosmeticOrPositionInjector::ApplyPayload(RewardInfo& reward) {
  const bool isCosmetic = reward.RewardType() == RewardTypeId::reward_cosmetic_pack ||
                          reward.RewardType() == RewardTypeId::reward_cosmetic_random;
  if (isCosmetic) reward.AddPayload(engine::Any::Of(forPacks));
}

void CosmeticOrPositionInjector::ApplyPayload(RewardInfo& reward,
                                              const MarrowfenStarterEventRewardRequesterInfo& requester) {
  reward.AddPayload(engine::Any::Of(Rewards::BasicRewardPayload{requester.Position, requester.ShouldAnimate}));
  ApplyPayload(reward);
}

// Supplies the event with the injector whose packs wait to be opened; purchases use the other one.
class MarrowfenStarterEventRewardPayloadInjectionHandler
    : public Zorv::StarterEvent::StarterEventRewardPayloadInjectionHandler {
  Zorv::RewardSystem::RewardPayloadInjector& PayloadInjector() override { return injector; }

  MarrowfenStarterEventRewardPayloadInjector injector;
};
static const engine::Registered<MarrowfenStarterEventRewardPayloadInjectionHandler> registered;

}  // namespace Game::StarterEvent
