/*
 * Passes on to the scene each processed reward that has the component's reward id and, if asked
 * for, its variant. The subscription is made when the component starts. From then on a reward goes
 * through the id filter, then through TryHandleReward, where a derived class can decline it, and
 * only then do the two scene events go out.
 */
#include "game/rewards/requests/reward_scene_listener.h"

#include "engine/scene/object.h"
#include "engine/text/format.h"
#include "engine/types/describe.h"
#include "game/framework/logging/debug_logger.h"
#include "game/rewards/log_categories.h"
#include "game/rewards/requests/reward_manager.h"

namespace Zorv::RewardSystem {

void RewardSceneListener::WhenStarted() {
  RewardManager::OnRewardProcessed() += {this, &RewardSceneListener::OnRewardProcessed};
}

void RewardSceneListener::OnRewardProcessed(const RewardInfo& info) {
  // With requireMatchingVariantId set and variantId left empty, only a reward whose variant is
  // empty too gets through; with it unset the variant is not looked at.
  if (info.RewardType() != rewardId || (requireMatchingVariantId && info.Variant() != variantId)) return;
  if (!TryHandleReward(info)) return;
  matchingRewardProcessedEvent.Raise();
  // Raised second, so what the first event sets up in the scene comes before the amount.
  rewardValueEvent.Raise(info.RewardAmount());
}

void RewardSceneListener::LogHandled(const RewardInfo& info) const {
  Debugging::DebugLogger::Log<RewardSystemLogs>(
      engine::Format("Handled reward {1}, value {2}, on {0}", Owner().Name(), info.RewardType(), info.RewardAmount()),
      typeid(*this));
}

void RewardSceneListener::Describe(engine::TypeOf<RewardSceneListener>& type) {
  type.Base<engine::Component>()
      .Field("rewardId", &RewardSceneListener::rewardId, FieldValueSelectRewardId())
      .Field("requireMatchingVariantId", &RewardSceneListener::requireMatchingVariantId)
      .Field("variantId", &RewardSceneListener::variantId)
      .Field("matchingRewardProcessedEvent", &RewardSceneListener::matchingRewardProcessedEvent)
      .Field("rewardValueEvent", &RewardSceneListener::rewardValueEvent);
}
static const engine::Registered<RewardSceneListener> registered;

}  // namespace Zorv::RewardSystem
