// The smaller concerns of a run: its end, its purse and levels, the save variants, the pause, and the reports.
#pragma once

#include "game/challenges/mode/challenge_controller.h"

namespace Gameplay::Challenges {

// Watches for the last star that the challenge asks for.
class ChallengeControllerCompleteHandler : public ChallengeController {
 public:
  void Initialize() override;
  void OnRefreshChallenge(const std::string& challengeId) override;

  engine::Event<> detectedChallengeSuccessAction;
};

// The gems for boosters are held until the frame in which the run begins, so that a kill loses neither.
class ChallengeControllerCurrency : public ChallengeController {
  void PreBeginLoadChallenge(bool isStartingNewChallenge) override;
  void BeginLoadChallenge(bool isStartingNewChallenge) override;
};

class ChallengeControllerUpgrades : public ChallengeController {
  void BeginLoadChallenge(bool isStartingNewChallenge) override;
};

// All runs share one variant of the purse, the levels and the like, and a new run wipes it.
class ChallengeControllerMultiSaveRegular : public ChallengeController {
  void PreBeginLoadChallenge(bool isStartingNewChallenge) override;
  void ExitChallengeMode() override;
};

// Each challenge has a variant of the stars, until it is drawn again.
class ChallengeControllerMultiSaveRetryPersist : public ChallengeController {
  void PreBeginLoadChallenge(bool isStartingNewChallenge) override;
  void ExitChallengeMode() override;
  void OnRefreshChallenge(const std::string& challengeId) override;
};

class ChallengeControllerPauseHandler : public ChallengeController {
  void ExitChallengeMode() override;
  void OnGameplayStart() override;
  void OnGameplayComplete(bool wasSuccessful) override;
};

// A test scene has no stage of its own that would know its stars.
class ChallengeControllerDebugStars : public ChallengeController {
  void BeginLoadChallenge(bool isStartingNewChallenge) override;
  void ExitChallengeMode() override;
};

class ChallengeControllerAnalytics : public ChallengeController {
  void BeginLoadChallenge(bool isStartingNewChallenge) override;
  void PreExitChallengeMode() override;
  void OnGameplayStart() override;
  void OnGameplayComplete(bool wasSuccessful) override;

  static void ReportEnd(bool didComplete);

  bool isStartDue = false;
};

}  // namespace Gameplay::Challenges
