// What shows the player's level, the way to the next, and what that will give.
#include "engine/base/log.h"
#include "engine/scene/object.h"
#include "engine/scene/scene_event.h"
#include "engine/types/describe.h"
#include "engine/types/enums.h"
#include "game/stages/player/player_level_manager.h"
#include "game/stages/reward_slots.h"

namespace Gameplay::Stages {

// Raises onSetLevel with a level to show, first on starting and then on the manager's events. By
// default that is the level taken so far. With showsOffered it is the level that the experience
// already reaches.
class PlayerLevelHandler : public engine::Component {
 public:
  static void Describe(engine::TypeOf<PlayerLevelHandler>& type) {
    type.Base<engine::Component>()
        .Field("onSetLevel", &PlayerLevelHandler::onSetLevel)
        .Field("showsOffered", &PlayerLevelHandler::showsOffered);
  }

 private:
  void WhenStarted() override {
    PlayerLevelManager::OnSetPlayerLevel() += {this, &PlayerLevelHandler::SetLevel};
    // A waiting level-up changes nothing in the plain display, so just the offering one listens
    // for it.
    if (showsOffered) PlayerLevelManager::OnSetLevelUpAvailable() += {this, &PlayerLevelHandler::SetAvailable};
    SetLevel(PlayerLevelManager::Instance().CurrentLevel());
  }

  void SetLevel(int level) {
    // With showsOffered the argument is ignored and the level is worked out afresh. At level 2
    // with experience enough for level 4, it raises 5, and otherwise 3.
    onSetLevel.Raise((showsOffered ? PlayerLevelManager::Instance().LevelInReach() : level) + 1);
  }
  // SetCurrentXp raises this event at every change of experience, even when the flag stays true.
  // So the offered level can climb further while a level-up is already waiting.
  void SetAvailable(bool /*isAvailable*/) { SetLevel(PlayerLevelManager::Instance().CurrentLevel()); }

  engine::SceneEvent<int> onSetLevel;  // Counted from 1.
  bool showsOffered = false;           // The level that can be taken, if there is one.
};
static const engine::Registered<PlayerLevelHandler> registeredLevel;

class PlayerLevelProgressHandler : public engine::Component {
 public:
  static void Describe(engine::TypeOf<PlayerLevelProgressHandler>& type) {
    type.Base<engine::Component>()
        .Field("onSetLevelProgress", &PlayerLevelProgressHandler::onSetLevelProgress)
        .Field("onSetPlayerLevelUpAvailable", &PlayerLevelProgressHandler::onSetPlayerLevelUpAvailable);
  }

 private:
  void WhenStarted() override {
    PlayerLevelManager::OnSetCurrentLevelProgress() += {this, &PlayerLevelProgressHandler::SetProgress};
    PlayerLevelManager::OnSetLevelUpAvailable() += {this, &PlayerLevelProgressHandler::SetAvailable};
    // The events tell of later changes alone, so the present state is fetched once by hand.
    SetProgress(PlayerLevelManager::Instance().CurrentProgress());
    SetAvailable(PlayerLevelManager::Instance().LevelUpAvailable());
  }

  // The value isn't clamped: it passes 1 while a level-up waits, and the scene's listeners must
  // bear that.
  void SetProgress(float progress) { onSetLevelProgress.Raise(progress); }
  void SetAvailable(bool isAvailable) { onSetPlayerLevelUpAvailable.Raise(isAvailable); }

  engine::SceneEvent<float> onSetLevelProgress;
  engine::SceneEvent<bool> onSetPlayerLevelUpAvailable;
};
static const engine::Registered<PlayerLevelProgressHandler> registeredProgress;

class PlayerLevelUpRewardDisplay : public engine::Component {
 public:
  static void Describe(engine::TypeOf<PlayerLevelUpRewardDisplay>& type) {
    type.Base<engine::Component>()
        .Field("rewardHolder", &PlayerLevelUpRewardDisplay::rewardHolder)
        .Field("rewardDisplayTemplate", &PlayerLevelUpRewardDisplay::rewardDisplayTemplate)
        .Operation("SetupRewards", &PlayerLevelUpRewardDisplay::SetupRewards);
  }

 private:
  void SetupRewards() {
    // Displays are kept from one call to the next. All are hidden first, so those left over from a
    // longer list stay hidden.
    for (const auto& display : rewardDisplays) display->SetActive(false);
    std::size_t used = 0;
    for (const Castle::CastleReward& reward : PlayerLevelManager::Instance().GetRewardForNextMilestone()) {
      if (!MayBeShown(reward)) continue;
      // A copy of the template is made just when the kept displays run out. With two kept and
      // three rewards to show, one is added.
      if (used == rewardDisplays.size()) {
        rewardDisplays.emplace_back(
            rewardDisplayTemplate->Copy(rewardHolder.Get()).Require<Castle::CastleRewardDisplay>());
      }
      // The display counts as used even when TryShow fails, so the next reward goes to the one
      // after it.
      if (TryShow(reward, *rewardDisplays[used++])) continue;
      engine::Log::Error("FAILED TO GET REWARD INFO FOR " + engine::EnumName(reward.RewardType()));
    }
  }

  engine::Ref<engine::Object> rewardHolder;
  engine::Ref<engine::Object> rewardDisplayTemplate;
  std::vector<engine::Ref<Castle::CastleRewardDisplay>> rewardDisplays;
};
static const engine::Registered<PlayerLevelUpRewardDisplay> registeredRewards;

}  // namespace Gameplay::Stages
