// The slot that shows a reward's request: its icon and its amount.
#pragma once

#include <optional>
#include <vector>

#include "engine/scene/component.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "game/rewards/requests/reward_info.h"

namespace Zorv::RewardSystem {

// For a component at or below a RewardDisplay that has more to show.
class IAdditionalRewardDisplayBehaviour {
 public:
  virtual ~IAdditionalRewardDisplayBehaviour() = default;
  virtual void OnRewardSet(const RewardInfo& info) = 0;
};

class RewardDisplay : public engine::Component {
 public:
  virtual void Setup(const RewardInfo& info);

  static void Describe(engine::TypeOf<RewardDisplay>& type);

 private:
  void WhenStarted() override;

  engine::Ref<engine::Image> rewardIcon;
  engine::Ref<engine::Label> rewardAmount;  // May be none.
  bool useDefaultInfo = false;
  RewardInfo defaultInfo;

  // As the first Setup found them.
  std::optional<std::vector<engine::Ref<engine::Component>>> additionalRewardDisplayBehaviours;
};

}  // namespace Zorv::RewardSystem
