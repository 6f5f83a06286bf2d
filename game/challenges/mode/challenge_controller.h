// One concern of the challenge mode.
#pragma once

#include <string>

#include "engine/base/event.h"

namespace Gameplay::Challenges {

class ChallengeInfo;

// The manager tells all of them, in its order, whatever happens to a challenge.
class ChallengeController : public engine::Trackable {
 public:
  virtual ~ChallengeController() = default;

  virtual void Initialize() {}
  virtual void OnDisplayChallenges() {}
  virtual void OnHideChallenges() {}
  virtual void OnDisplayChallengeInfo(const std::string& /*challengeId*/) {}
  virtual void OnHideChallengeInfo() {}
  virtual void OnRefreshChallenge(const std::string& /*challengeId*/) {}
  // On the way into a run nothing of the old floor is left. First the save variants are exchanged, then filled.
  virtual void PreBeginLoadChallenge(bool /*isStartingNewChallenge*/) {}
  virtual void BeginLoadChallenge(bool /*isStartingNewChallenge*/) {}
  virtual void OnChallengeStageLoaded(bool /*isStartingNewChallenge*/) {}
  // On the way out the first finds the run's values, and the second exchanges them.
  virtual void PreExitChallengeMode() {}
  virtual void ExitChallengeMode() {}
  virtual void OnGameplayStart() {}
  virtual void OnGameplayComplete(bool /*wasSuccessful*/) {}
  virtual void OnGameplayTimeRemainingUpdated(int /*timeRemaining*/) {}
  virtual void OnChallengeSelected(const std::string& /*challengeId*/) {}
  virtual void OnChallengeDeselected() {}
  virtual void OnDeselectedActiveChallenge(const std::string& /*activeChallengeId*/) {}

 protected:
  static bool ChallengeModeIsEnabled();
  static bool IsChallengeActive();
  static const ChallengeInfo& CurrentChallengeInfo();
  static std::string CurrentChallengeId();
  static bool HasViewedChallenges();
};

}  // namespace Gameplay::Challenges
