// Base of what the floor shows of a run.
#pragma once

#include "engine/scene/component.h"
#include "engine/scene/scene_event.h"

namespace Gameplay::Challenges {

class ChallengeInfo;

class ChallengeGameplaySceneComponent : public engine::Component {
 public:
  void RequestGameplayStart() const;

  static void Describe(engine::TypeOf<ChallengeGameplaySceneComponent>& type);

 protected:
  static bool IsInChallengeMode();
  static const ChallengeInfo& CurrentChallengeInfo();
  static int GameplayTimeRemaining();

  // An override calls this first.
  void WhenStarted() override;

  virtual void OnGameplayStart() {}
  virtual void OnGameplayComplete(bool /*won*/) {}
  // Also once at its start.
  virtual void OnGameplayTimeRemainingUpdated(int /*seconds*/) {}
};

}  // namespace Gameplay::Challenges
