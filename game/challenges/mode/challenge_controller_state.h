// The challenges on offer, the selected one, and the clock of its run.
#pragma once

#include "game/challenges/mode/challenge_controller.h"
#include "game/challenges/mode/challenge_records.h"

namespace Zorv::Timing {
class SetTimer;
}

namespace Gameplay::Challenges {

class ChallengeControllerState : public ChallengeController {
 public:
  using Ids = std::vector<std::string>;

  ChallengeState& CurrentChallengeState() const;
  const ChallengeInfo& GetChallengeInfo(std::string_view challengeId) const;
  const std::string& SelectedChallengeId() const { return selectedChallengeId; }
  // Its difficulty, and how many of that were drawn: whoever goes back to an older save meets the same ids again.
  std::string SelectedUniqueId() const;
  const std::string& ActiveChallengeId() const { return CurrentChallengeState().ActiveChallengeId(); }
  bool HasStartedNewChallenge() const { return hasStartedNewChallenge; }
  int GetTimeRemaining() const { return CurrentChallengeState().TimeRemaining(); }
  bool IsChallengeComplete(std::string_view challengeId) const;
  bool IsChallengeAvailableToPlay(std::string_view challengeId) const;
  bool HasPlayedChallenge(std::string_view challengeId) const;
  void SetHasPlayedChallenge(const std::string& challengeId, bool played) const;
  void SetChallengeAsComplete(const std::string& challengeId, bool complete) const;
  Ids GetNonActiveChallengeIds() const;

  void SelectChallenge(const std::string& challengeId);
  void DeselectChallenge();
  void OnChallengeStartRequest();
  void RefreshChallenges(const Ids& challengeIds) const;
  void AddTimeRemainingToCurrentChallenge(int seconds);
  void DebugEndGameplayEarly() const;

  void Initialize() override;
  void ExitChallengeMode() override;
  void OnGameplayStart() override;
  void OnGameplayComplete(bool wasSuccessful) override;

  engine::Event<> gameplayTimerCompleteAction;
  engine::Event<int> gameplayTimeRemainingUpdatedAction;
  engine::Event<std::string> deselectedActiveChallengeAction;  // One that was neither won nor refreshed.

 private:
  void Restore();
  static void Draw(const Ids& challengeIds);
  void SettleActiveRun();
  void OnTick(int seconds) const;

  bool hasStartedNewChallenge = false;
  std::string selectedChallengeId;
  engine::Ref<Zorv::Timing::SetTimer> gameplayRemainingTimer;
};

}  // namespace Gameplay::Challenges
