/*
 * Fills a reward's slot from a request. The icon comes from RewardManager by id and variant, the
 * amount goes to the label if there is one, and the request then goes to the further behaviours at
 * or below the slot.
 */
#include "game/rewards/requests/reward_display.h"

#include "engine/draw/sprite.h"
#include "engine/text/format.h"
#include "engine/types/describe.h"
#include "game/rewards/requests/reward_manager.h"

namespace Zorv::RewardSystem {

void RewardDisplay::WhenStarted() {
  if (useDefaultInfo) Setup(defaultInfo);
}

void RewardDisplay::Setup(const RewardInfo& info) {
  // The search runs on the first Setup alone and takes in inactive objects, so a behaviour added
  // later isn't told.
  if (!additionalRewardDisplayBehaviours) {
    additionalRewardDisplayBehaviours.emplace();
    for (auto* behaviour : Owner().AllBelow<IAdditionalRewardDisplayBehaviour>(engine::Include::Inactive)) {
      additionalRewardDisplayBehaviours->emplace_back(dynamic_cast<engine::Component*>(behaviour));
    }
  }
  rewardIcon->SetSprite(RewardManager::GetRewardIcon(info.RewardType(), info.Variant()));
  if (rewardAmount) rewardAmount->SetText(engine::Format("{0}", info.RewardAmount()));
  for (const auto& behaviour : *additionalRewardDisplayBehaviours) {
    // They are kept as components, so each is cast back to the interface.
    if (behaviour) dynamic_cast<IAdditionalRewardDisplayBehaviour&>(*behaviour).OnRewardSet(info);
  }
}

void RewardDisplay::Describe(engine::TypeOf<RewardDisplay>& type) {
  type.Base<engine::Component>()
      .Field("rewardIcon", &RewardDisplay::rewardIcon)
      .Field("rewardAmount", &RewardDisplay::rewardAmount)
      .Field("useDefaultInfo", &RewardDisplay::useDefaultInfo)
      .Field("defaultInfo", &RewardDisplay::defaultInfo);
}
static const engine::Registered<RewardDisplay> registered;

}  // namespace Zorv::RewardSystem
