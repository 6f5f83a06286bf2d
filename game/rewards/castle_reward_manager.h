// The one road of every grant: hands each reward to whoever grants its kind.
//
//   CastleRewardManager::Instance()->Reward({CastleRewardType::reward_hc, 5}, {"daily_tasks"});
#pragma once

#include <map>
#include <span>

#include "game/data/remote_config/remote_values.h"
#include "game/rewards/castle_reward_controller.h"

namespace Gameplay::Castle {

// Its controllers stand below it or come from the castle's table. A scene that grants holds "rewards/Dispatcher",
// and says so when it lies away from the mine.
class CastleRewardManager : public engine::Component {
 public:
  // The one created last, else that of the active scene. Granting without any is an error.
  static engine::Ref<CastleRewardManager> Instance();
  // Whether the player stands in the mine: not on the map, in the cavern or in a challenge, nor between two scenes.
  // What is worth something only there, or runs down, waits for that.
  static bool IsMineThere();

  // Every controller of its kind applies it. A kind that has none is an error in the log, and so is a controller that
  // fails: callers go on to note that the reward was claimed, and to grant the next.
  void Reward(const CastleReward& reward, const AnalyticsCategories& categories);
  void Reward(std::span<const CastleReward> rewards, const AnalyticsCategories& categories);

  // Each that was granted.
  static inline engine::StaticEvent<CastleReward> OnRewarded;

  const CastleRewardInfo* TryGetRewardInfo(CastleRewardType type) const { return CastleRewardInfo::Find(type); }
  bool CheckShouldAllowInfoPopup(const CastleReward& reward) const;
  void ShowInfoPopup(const CastleReward& reward) const;

  static void Describe(engine::TypeOf<CastleRewardManager>& type);

 private:
  using Controllers = std::vector<engine::Ref<CastleRewardController>>;

  void WhenCreated() override;
  void Register(CastleRewardController& controller);
  Controllers ControllersOf(const CastleReward& reward) const;

  bool isAwayFromMine = false;
  std::map<CastleRewardType, Controllers> rewardLookup;
  Zorv::RemoteConfig::RemoteBool rewardEarnEventsEnabled{"send_reward_earn_events", false};
};

}  // namespace Gameplay::Castle
