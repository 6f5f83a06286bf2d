// Base of whatever grants one kind of reward.
#pragma once

#include "engine/base/action.h"
#include "engine/scene/component.h"
#include "game/rewards/castle_reward_info.h"

namespace Gameplay::Castle {

// Where a grant came from, from the general to the particular.
using AnalyticsCategories = std::vector<std::string>;

class CastleRewardController : public engine::Component {
 public:
  virtual CastleRewardType RewardType() const = 0;
  // Once, when the dispatcher takes it on. The info may be none.
  virtual void Setup(const CastleRewardInfo* info) { rewardInfo = info; }
  virtual void Reward(const CastleReward& reward, const AnalyticsCategories& categories) = 0;

  const CastleRewardInfo* RewardInfo() const { return rewardInfo; }
  bool HasInfoExpandAction() const { return static_cast<bool>(onInfoRequestedAction); }
  void RequestInfo(const CastleReward& reward) const {
    if (onInfoRequestedAction) onInfoRequestedAction(reward);
  }

  static void Describe(engine::TypeOf<CastleRewardController>& type);

 protected:
  // Set by a controller whose rewards have more to tell.
  engine::Action<CastleReward> onInfoRequestedAction;

 private:
  const CastleRewardInfo* rewardInfo = nullptr;
};

}  // namespace Gameplay::Castle
