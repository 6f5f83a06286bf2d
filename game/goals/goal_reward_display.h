// Shows a goal's reward, or a task's.
#pragma once

#include "engine/base/event.h"
#include "engine/math/vector.h"
#include "engine/scene/component.h"
#include "game/economy/data/castle_reward.h"

namespace engine {
class Image;
class Label;
}  // namespace engine

namespace Gameplay::Goals {

// Left to itself it follows the current goal's reward, unless there is none when it starts: then it stays hidden.
class GoalRewardDisplay : public engine::Component {
 public:
  void Setup(Castle::CastleRewardType type, float magnitude);
  void SetActive(bool active);

  // When the reward that one follows is granted: kind, magnitude, and where it stands.
  static inline engine::StaticEvent<Castle::CastleRewardType, float, engine::Vec3> OnConferReward;

  static void Describe(engine::TypeOf<GoalRewardDisplay>& type);

 private:
  void WhenStarted() override;
  void WhenEnabled() override;
  void ShowAmount() const;
  void OnRewarded(Castle::CastleRewardType type, float magnitude) const;

  engine::Ref<engine::Image> rewardIcon;
  engine::Ref<engine::Label> rewardDescription;  // Its scene keeps it from wrapping.
  bool autormaticallySet = true;

  Castle::CastleRewardType shownType{};
  float shownMagnitude = 0;
};

}  // namespace Gameplay::Goals
