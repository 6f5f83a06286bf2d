// Lets a scene react when a reward of one id has been granted.
#pragma once

#include "engine/scene/component.h"
#include "engine/scene/scene_event.h"
#include "game/rewards/requests/reward_info.h"

namespace Zorv::RewardSystem {

class RewardSceneListener : public engine::Component {
 public:
  static void Describe(engine::TypeOf<RewardSceneListener>& type);

 protected:
  // False keeps the scene events from being raised.
  virtual bool TryHandleReward(const RewardInfo&) { return true; }
  void LogHandled(const RewardInfo& info) const;

 private:
  void WhenStarted() override;
  void OnRewardProcessed(const RewardInfo& info);

  std::string rewardId;
  bool requireMatchingVariantId = false;
  std::string variantId;
  engine::SceneEvent<> matchingRewardProcessedEvent;
  engine::SceneEvent<double> rewardValueEvent;
};

// Passes over a reward that lacks such a payload.
template <class TPayload>
class RewardSceneListenerOf : public RewardSceneListener {
 protected:
  virtual bool TryHandleRewardWithPayload(const RewardInfo& info, const TPayload& payload) = 0;

 private:
  bool TryHandleReward(const RewardInfo& info) final {
    const TPayload* payload = info.Payload().As<TPayload>();
    if (!payload || !TryHandleRewardWithPayload(info, *payload)) return false;
    LogHandled(info);
    return true;
  }
};

}  // namespace Zorv::RewardSystem
