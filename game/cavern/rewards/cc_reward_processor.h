// Pays out what the last runs brought, and then shows one after the other whatever has something to say about it.
#pragma once

#include <vector>

#include "engine/base/event.h"
#include "engine/scene/component.h"
#include "engine/scene/scene_event.h"
#include "game/economy/data/castle_reward.h"
#include "game/ui/services/priority_event.h"

namespace Events::CrystalCavern {

// A step of the chain is handed the action with which it goes on.
class CCRewardProcessor {
 public:
  using PostCompleteActions = std::vector<Game::UI::PriorityEvent<engine::Action<>>>;
  using Rewards = std::vector<Gameplay::Castle::CastleReward>;

  // Before anything is granted.
  static inline engine::StaticEvent<> OnPreProcessRewards;
  // With what was granted, and with the action that starts the chain. Without a listener it doesn't start.
  static inline engine::StaticEvent<Rewards, engine::Action<>> OnProcessRewards;
  // Listeners add their steps.
  static inline engine::StaticEvent<PostCompleteActions&> OnRequestPostCompleteActions;
  // At the end, with whether there were any rewards.
  static inline engine::StaticEvent<bool> OnRewardProcessComplete;

  static void Initialise();
  static void RequestProcessRewards();
};

// A scene's wish to have the rewards paid.
class CCRewardProcessRequestBehaviour : public engine::Component {
 public:
  static inline engine::StaticEvent<> OnRequestProcessRewards;
  void RequestProcessRewards() { OnRequestProcessRewards().Raise(); }

  static void Describe(engine::TypeOf<CCRewardProcessRequestBehaviour>& type);

 private:
  void WhenStarted() override;

  bool requestProcessOnStart = false;
};

// Lets what was granted fly to its counters once the chain is over. The effects are below its object.
class CCRewardPostDisplayHandler : public engine::Component {
 public:
  static void Describe(engine::TypeOf<CCRewardPostDisplayHandler>& type);

 private:
  void WhenEnabled() override;
  void OnProcessRewards(const CCRewardProcessor::Rewards& rewards, const engine::Action<>& goOn);
  void OnRewardProcessComplete(bool anyRewards);
  // Once the player can see them.
  engine::Routine PlayEffects(CCRewardProcessor::Rewards rewards);

  engine::SceneEvent<> onProcessComplete;
  CCRewardProcessor::Rewards cachedRewards;
};

}  // namespace Events::CrystalCavern
