// A day's tasks count the login that drew them.
#include "engine/loop/hooks.h"
#include "game/events/dailytasks/daily_tasks_manager.h"
#include "game/goals/login_goal_handler.h"

static const engine::StartupHook hook([] {
  Gameplay::DailyTasks::DailyTasksManager::OnSetTasks() += &Gameplay::Goals::LoginGoalHandler::RequestProgress;
});
