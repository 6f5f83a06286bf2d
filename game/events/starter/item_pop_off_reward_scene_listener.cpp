// Lets small pictures fly from the control that a reward was claimed with to its counter.
#include "engine/types/describe.h"
#include "game/rewards/display/pop_off_spawner.h"
#include "game/rewards/requests/reward_payloads.h"
#include "game/rewards/requests/reward_scene_listener.h"

namespace Game::StarterEvent {

// Takes rewards whose request carries a BasicRewardPayload, which holds both the start of the
// flight and whether to animate at all.
class ItemPopOffRewardSceneListener : public Zorv::RewardSystem::RewardSceneListenerOf<Rewards::BasicRewardPayload> {
  using Self = ItemPopOffRewardSceneListener;

 public:
  static void Describe(engine::TypeOf<Self>& type) {
    type.Base<RewardSceneListener>()
        .Field("itemSpawner", &Self::itemSpawner)
        .Field("targetTransform", &Self::targetTransform)
        .Field("maxPopOffs", &Self::maxPopOffs);
  }

 private:
  bool TryHandleRewardWithPayload(const Zorv::RewardSystem::RewardInfo& reward,
                                  const Rewards::BasicRewardPayload& payload) override {
    // Returning false reports the reward as not handled here, and nothing has been spawned by
    // then.
    if (!payload.ShouldAnimate) return false;
    // One picture per unit, up to maxPopOffs: with the default of 5, a reward of 3 sends 3 and one
    // of 200 sends 5. An amount of zero sends none, yet still counts as handled.
    for (int flown = 0; flown < reward.RewardAmount() && flown < maxPopOffs; ++flown) {
      itemSpawner->Spawn(payload.Position, targetTransform);
    }
    return true;
  }

  engine::Ref<Gameplay::Goals::PopOffSpawner> itemSpawner;
  engine::Ref<engine::Object> targetTransform;
  int maxPopOffs = 5;
};
static const engine::Registered<ItemPopOffRewardSceneListener> registered;

}  // namespace Game::StarterEvent
