// The goal that the player is working on.
#pragma once

#include "engine/base/event.h"
#include "game/goals/goal_type.h"

namespace Gameplay::Goals {

class BaseGoalHandler;

// Goals begin with a player's second stage, and each stage begins their sequence anew. A challenge has its own.
// A goal that is complete stays until somebody starts the next: the goal bar does, and so does every load of a stage.
class GoalSystem {
 public:
  static bool HasGoal() { return CurrentGoalType() != GoalType::None; }
  static GoalType CurrentGoalType();
  // What the goal is about: the index of a product or of an unlock.
  static int CurrentGoalId();
  static int RequiredAmount();
  // The goals started in this stage. While OnGoalSet tells of a new one, that isn't counted yet.
  static int GoalIndex();
  // While OnGoalSet tells of a goal that a load brings back.
  static bool IsRestoringGoal();
  static BaseGoalHandler* TryGetHandler(GoalType type);

  static void StartNewMission();
  static void RefreshCheapestGoal(bool /*upgradeOnly*/) { StartNewMission(); }
  // Leaves no goal, until the next load starts the first of the sequence.
  static void ClearGoalIndex();

  static void ProgressGoal(GoalType type, float amount);
  // Raises OnGoalProgress too.
  static bool CheckGoalComplete();
  // A goal that was reached away from the mine is paid when that is in view again.
  static bool IsGoalPaid();
  // Older saves kept the level at which an upgrade goal began, and no progress.
  static int GetProgressFromLegacyValues(GoalType type, int targetIndex, int startLevel);

  // Has the interface point at the goal.
  static void RequestPrompt();
  // The same for a task of that kind, whatever the goal is.
  static void RequestPrompt(GoalType type);

  // For a new goal, and for one that a load restores.
  static inline engine::StaticEvent<> OnGoalSet;
  static inline engine::StaticEvent<int> OnGoalProgress;
  // Once for each goal, whatever restarts come between.
  static inline engine::StaticEvent<> OnGoalCompleted;
  // These two are for the GoalPromptManager, whose own are for everybody.
  static inline engine::StaticEvent<GoalType, int> OnPromptMission;
  static inline engine::StaticEvent<> OnClearMissionPrompt;

  static void Initialise();
};

}  // namespace Gameplay::Goals
