// The steps of a level-up, which a scene joins into a flow: screens/LevelUpFlow is the game's.
#pragma once

#include "engine/base/event.h"
#include "engine/scene/component.h"
#include "engine/scene/scene_event.h"

namespace Gameplay::Stages {

// The one door through which experience enters.
class PlayerLevelXpRewardBehaviour : public engine::Component {
 public:
  void RewardXp(int amount);

  static void Describe(engine::TypeOf<PlayerLevelXpRewardBehaviour>& type);
};

class PlayerLevelUpBecomeAvailableListener : public engine::Component {
 public:
  void CheckAvailable();
  // A check found no level-up, so no flow is to be waited for.
  static inline engine::StaticEvent<> OnRegisterFlowComplete;

  static void Describe(engine::TypeOf<PlayerLevelUpBecomeAvailableListener>& type);

 private:
  void WhenStarted() override;
  void Offer();
  void TakeTurn();

  engine::SceneEvent<> onLevelUpBecomeAvailable;
  bool triggerOnStart = false;
};

class PlayerLevelUpFlowBeginBehaviour : public engine::Component {
 public:
  void RegisterBegin() { OnRegisterFlowBegin().Raise(); }
  static inline engine::StaticEvent<> OnRegisterFlowBegin;

  static void Describe(engine::TypeOf<PlayerLevelUpFlowBeginBehaviour>& type);
};

class PlayerLevelUpFlowCompleteBehaviour : public engine::Component {
 public:
  void RegisterCompleted() { OnRegisterFlowComplete().Raise(); }
  static inline engine::StaticEvent<> OnRegisterFlowComplete;

  static void Describe(engine::TypeOf<PlayerLevelUpFlowCompleteBehaviour>& type);
};

}  // namespace Gameplay::Stages
