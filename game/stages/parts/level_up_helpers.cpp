// Helpers of the screens that follow a new player level.
#include "engine/types/describe.h"
#include "game/stages/player/level_up_flow.h"
#include "game/stages/player/player_level_manager.h"

namespace Gameplay::Stages {

// Hears both a flow's end and a check that found none to begin.
class PlayerLevelUpFlowCompleteListener : public engine::Component {
 public:
  static void Describe(engine::TypeOf<PlayerLevelUpFlowCompleteListener>& type) {
    type.Base<engine::Component>().Field("onFlowCompleted", &PlayerLevelUpFlowCompleteListener::onFlowCompleted);
  }

 private:
  void WhenStarted() override {
    const engine::Action<> relay{this, [this] { onFlowCompleted.Raise(); }};
    PlayerLevelUpFlowCompleteBehaviour::OnRegisterFlowComplete() += relay;
    PlayerLevelUpBecomeAvailableListener::OnRegisterFlowComplete() += relay;
  }

  engine::SceneEvent<> onFlowCompleted;
};
static const engine::Registered<PlayerLevelUpFlowCompleteListener> registeredCompleteListener;

// Keeps a level-up's rewards until the player collects them. They aren't saved meanwhile.
class PlayerLevelUpRewardHolder : public engine::Component {
 public:
  static void Describe(engine::TypeOf<PlayerLevelUpRewardHolder>& type) {
    type.Base<engine::Component>()
        .Operation("SetupRewards", &PlayerLevelUpRewardHolder::SetupRewards)
        .Operation("ConsumeRewards", &PlayerLevelUpRewardHolder::ConsumeRewards);
  }

 private:
  void SetupRewards(const PlayerLevelUpRewardCollection& rewards) { currentRewards = rewards; }
  void ConsumeRewards() { std::exchange(currentRewards, {}).Reward(); }

  PlayerLevelUpRewardCollection currentRewards;
};
static const engine::Registered<PlayerLevelUpRewardHolder> registeredHolder;

}  // namespace Gameplay::Stages
