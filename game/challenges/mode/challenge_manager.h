// The challenges, their run, and the switch between them and the mine.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/base/event.h"
#include "engine/time/date_time.h"
#include "game/challenges/mode/challenge_records.h"
#include "game/economy/place/gameplay_mode.h"

namespace Gameplay::Challenges {

// A challenge is selected, started, and then active until it is won, lost or given up. An active one may also wait,
// while the player is back in the mine.
class ChallengeManager {
 public:
  static constexpr std::string_view ChallengeSaveCategory = "Challenge";

  // Whether the floor shows a challenge's stage.
  static bool ModeEnabled() { return Stages::GameplayMode::IsChallenge(); }
  // On the way into a run or out of it.
  static bool IsSwitching();
  // For a test scene: a switch loads the same scene again.
  static bool IsDebugMode();
  static void SetIsDebugMode(bool isDebugMode);

  // The challenges, by their ids.
  static const std::vector<std::string>& ChallengeIds();
  static const ChallengeInfo& GetChallengeInfo(std::string_view challengeId);
  static bool IsChallengeCompleted(std::string_view challengeId);
  static bool HasPlayedChallenge(std::string_view challengeId);
  static bool HasFailedChallenge(std::string_view challengeId);
  static bool IsChallengeLockedFromFail(std::string_view challengeId);
  static int GetChallengeLockTimeRemaining(std::string_view challengeId);
  static engine::TimeSpan TimeUntilNextChallengeRefresh();
  static bool HasViewedChallenges();

  // The selected one, and its run.
  static bool IsChallengeSelected() { return !SelectedChallengeId().empty(); }
  static const std::string& SelectedChallengeId();
  static const std::string& CurrentChallengeId() { return SelectedChallengeId(); }
  static const ChallengeInfo& SelectedChallengeInfo() { return GetChallengeInfo(SelectedChallengeId()); }
  static const ChallengeState& CurrentChallengeState();
  static bool IsChallengeActive() { return CurrentChallengeState().IsActive(); }
  static int GameplayTimeRemaining() { return CurrentChallengeState().TimeRemaining(); }
  // True from the way into a new run until the way out of it.
  static bool HasStartedNewChallenge();

  // What is at work; all false in the mine. The target matters to those that concern one product.
  static bool GetChallengeDebuffActive(std::string_view debuffId, int target);
  static bool GetChallengeBoosterActive(std::string_view boosterId, int target);
  static bool GetChallengeBoosterSelected(int slot);
  static std::vector<std::string> GetSelectedBoosterIds();

  static void DisplayChallenges();
  static void HideChallenges();
  static void DisplayChallengeInfo(const std::string& challengeId);
  static void HideChallengeInfo();
  // An error while another is active.
  static const ChallengeInfo& SelectChallenge(const std::string& challengeId);
  // Gives up a run that waits, which counts as a loss.
  static void DeselectChallenge();
  static void RefreshChallenge(const std::string& challengeId);
  // All but the active one.
  static void RequestRefreshChallenges();
  static void RemoveFailLock(const std::string& challengeId);

  // Begins the selected challenge, or goes on with it.
  static void LoadChallenge();
  static void ExitChallengeMode();
  static void RequestGameplayStart();
  static void AddTimeToGameplayTimer(int seconds);
  static void ReviveGameplayAfterFail(int seconds);
  static void ActivateBooster(int slot);
  static void DebugEndChallengeEarly();

  static inline engine::StaticEvent<> DisplayChallengesAction;
  static inline engine::StaticEvent<> HideChallengesAction;
  static inline engine::StaticEvent<std::string> DisplayChallengeInfoAction;
  static inline engine::StaticEvent<> HideChallengeInfoAction;
  static inline engine::StaticEvent<std::string> SelectedChallengeAction;
  static inline engine::StaticEvent<> DeselectedChallengeAction;
  static inline engine::StaticEvent<std::string> RefreshChallengeAction;
  static inline engine::StaticEvent<> PreBeginChallengeModeAction;
  static inline engine::StaticEvent<> BeginChallengeModeAction;
  static inline engine::StaticEvent<> PreExitChallengeModeAction;
  static inline engine::StaticEvent<> ExitChallengeModeAction;
  static inline engine::StaticEvent<> ChallengeModeStateChangeComplete;
  static inline engine::StaticEvent<> ChallengeGameplayStartAction;
  static inline engine::StaticEvent<> ActiveBoostersChanged;
  static inline engine::StaticEvent<bool> ChallengeGameplayCompleteAction;  // Whether it was won.
  // Whole seconds, with the challenge's id where there are several.
  static inline engine::StaticEvent<int> GameplayTimeRemainingUpdatedAction;
  static inline engine::StaticEvent<int> RefreshChallengesTimeRemainingUpdatedAction;
  static inline engine::StaticEvent<std::string, int> FailedChallengeRetryTimerUpdatedAction;
  static inline engine::StaticEvent<std::string> FailedChallengeBecomesAvailableAction;
  static inline engine::StaticEvent<std::string> DeselectedActiveChallengeAction;

  static void Initialise();
};

}  // namespace Gameplay::Challenges
