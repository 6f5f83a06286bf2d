// Base of what the castle shows of the challenges.
#pragma once

#include "engine/scene/component.h"
#include "engine/scene/scene_event.h"

namespace Gameplay::Challenges {

class ChallengeSelectMenuSceneComponent : public engine::Component {
 public:
  static void Describe(engine::TypeOf<ChallengeSelectMenuSceneComponent>& type);

 protected:
  static bool IsChallengeActive();
  static bool IsChallengeSelected();
  static std::string CurrentSelectedChallengeId();

  // An override calls this first.
  void WhenCreated() override;

  virtual void OnDisplayChallenges() {}
  virtual void OnHideChallenges() {}
  virtual void OnDisplayChallengeInfo(const std::string& /*challengeId*/) {}
  virtual void OnHideChallengeInfo() {}
  virtual void OnSelectChallenge(const std::string& /*challengeId*/) {}
  virtual void OnDeselectChallenge() {}
  virtual void OnRefreshChallengesTimeRemainingUpdated(int /*seconds*/) {}
  virtual void OnRefreshChallenge(const std::string& /*challengeId*/) {}
  virtual void OnFailedChallengeRetryTimerUpdated(const std::string& /*challengeId*/, int /*seconds*/) {}
  virtual void OnFailedChallengeBecomesAvailable(const std::string& /*challengeId*/) {}
};

}  // namespace Gameplay::Challenges
