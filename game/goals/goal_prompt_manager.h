// Asks the interface to point the player at the current goal.
#pragma once

#include "engine/base/event.h"
#include "engine/scene/component.h"
#include "game/goals/goal_type.h"

namespace Gameplay::Goals {

// It passes on the GoalSystem's request, and takes it back after a while. There is one for the run.
class GoalPromptManager : public engine::Component {
 public:
  // With the index of what the goal is about.
  static inline engine::StaticEvent<GoalType, int> OnPromptMission;
  static inline engine::StaticEvent<> OnClearMissionPrompt;

 private:
  static constexpr float promptShowTime = 5;

  void WhenStarted() override;
  void EachFrame() override;
  void PromptCurrentMission(GoalType type, int targetIndex);
  void ClearCurrentPrompt();

  float missionPromptTimer = 0;
  bool promptActive = false;
};

// Lets any control ask for the prompt.
class GoalRequestPromptBehaviour : public engine::Component {
 public:
  void RequestPrompt() { OnRequestPrompt().Raise(); }
  static inline engine::StaticEvent<> OnRequestPrompt;

  static void Describe(engine::TypeOf<GoalRequestPromptBehaviour>& type);
};

}  // namespace Gameplay::Goals
