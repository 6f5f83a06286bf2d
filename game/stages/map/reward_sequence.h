// Shows a finished stage's rewards one by one, and grants them when the player closes it.
#pragma once

#include "game/stages/map/reward_icons.h"

namespace Gameplay::Stages {

// Experience goes first, and the rest waits for the level-up that it may bring. What waits is saved: if the game ends
// meanwhile, it is granted on the floor.
class MineProgressionMapRewardSequence : public engine::Component {
 public:
  using Icons = std::vector<engine::Ref<MineProgressionMapRewardRevealIcon>>;
  using Rewards = std::vector<Castle::CastleReward>;

  // At any moment of the reveal. A second close grants nothing.
  void HandleClose();

  static inline engine::StaticEvent<> HandleDestroy;
  static inline engine::StaticEvent<> OnSequenceCompleted;
  // These rewards are to be granted now.
  static inline engine::StaticEvent<Icons, Rewards> OnRewardsCompleted;

  static void Describe(engine::TypeOf<MineProgressionMapRewardSequence>& type);

 private:
  void WhenStarted() override;
  void WhenDestroyed() override { HandleDestroy().Raise(); }

  void Setup(int tier, const Rewards& rewards);
  engine::Routine RevealOneByOne(std::size_t rewardCount);
  void HandOver();
  void HandOverTheRest();
  void StopWaiting();

  float initialDelay = 0;
  float revealDelay = 0;
  engine::SceneEvent<> onBegin;
  engine::SceneEvent<> onComplete;
  engine::Ref<engine::Object> holder;
  engine::Ref<MineProgressionMapRewardRevealIcon> iconTemplate;

  Icons icons;
  engine::RoutineHandle currentSequence;
  Rewards cachedRewards;
};

}  // namespace Gameplay::Stages
