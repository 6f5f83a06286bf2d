#include "game/goals/login_goal_handler.h"

#include "engine/types/describe.h"
#include "game/events/dailytasks/daily_tasks_manager.h"
#include "game/floor/offline_earnings/offline_earnings_processor.h"

namespace Gameplay::Goals {

void LoginGoalHandler::OnInitialised() {
  CountLogin();
  Economy::OfflineEarningsProcessor::OnNotifyTimeAway() += {this, &LoginGoalHandler::CountLogin};
  Economy::OfflineEarningsProcessor::OnFlowCompleted() += {this, &LoginGoalHandler::CountLogin};
  DailyTasks::DailyTasksManager::OnSetTasks() += {this, &LoginGoalHandler::CountLogin};
  OnRequestProgress() += {this, &LoginGoalHandler::CountLogin};
}

void LoginGoalHandler::Describe(engine::TypeOf<LoginGoalHandler>& type) { type.Base<BaseGoalHandler>(); }
static const engine::Registered<LoginGoalHandler> registered;

}  // namespace Gameplay::Goals
