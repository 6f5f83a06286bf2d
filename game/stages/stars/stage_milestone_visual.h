// A marker on the bar of stars: its reward until that is granted, and then a tick.
#pragma once

#include <optional>

#include "game/rewards/display/castle_reward_display.h"

namespace engine {
class Particles;
}  // namespace engine

namespace Gameplay::Stages {

class StageMilestoneVisual : public engine::Component {
 public:
  // Without a reward that can be shown, it hides.
  void Setup(const std::optional<Castle::CastleReward>& reward, bool hasCollected);
  void SetCollected();

  static void Describe(engine::TypeOf<StageMilestoneVisual>& type);

 private:
  void ShowCollected(bool hasCollected);

  engine::Ref<Castle::CastleRewardDisplay> rewardDisplay;
  engine::Ref<engine::Object> completeIcon;
  engine::Ref<engine::Particles> collectedParticles;
};

}  // namespace Gameplay::Stages
