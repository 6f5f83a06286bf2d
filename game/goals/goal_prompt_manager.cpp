/*
 * Turns the GoalSystem's request into a prompt of limited length. Listeners get the kind and
 * target, and later a clear, either after promptShowTime seconds or as soon as the GoalSystem asks
 * for it. promptActive ties the two events together, so that a clear is passed on only while a
 * prompt is showing.
 */
#include "game/goals/goal_prompt_manager.h"

#include "engine/time/time.h"
#include "engine/types/describe.h"
#include "game/goals/goal_system.h"

namespace Gameplay::Goals {

void GoalPromptManager::WhenStarted() {
  GoalSystem::OnPromptMission() += {this, &GoalPromptManager::PromptCurrentMission};
  GoalSystem::OnClearMissionPrompt() += {this, &GoalPromptManager::ClearCurrentPrompt};
}

void GoalPromptManager::PromptCurrentMission(GoalType type, int targetIndex) {
  // A prompt that is still showing is taken back first, so listeners can drop the old target
  // before they hear of the new one. The timer then starts again at its full length.
  ClearCurrentPrompt();
  promptActive = true;
  OnPromptMission().Raise(type, targetIndex);
  missionPromptTimer = promptShowTime;
}

void GoalPromptManager::EachFrame() {
  if (!promptActive) return;
  missionPromptTimer -= engine::Time::Delta();
  if (missionPromptTimer <= 0) ClearCurrentPrompt();
}

void GoalPromptManager::ClearCurrentPrompt() {
  if (!promptActive) return;
  OnClearMissionPrompt().Raise();
  promptActive = false;
}

void GoalRequestPromptBehaviour::Describe(engine::TypeOf<GoalRequestPromptBehaviour>& type) {
  type.Base<engine::Component>().Operation("RequestPrompt", &GoalRequestPromptBehaviour::RequestPrompt);
}
static const engine::Registered<GoalRequestPromptBehaviour> registered;

}  // namespace Gameplay::Goals
