/*
 * Counts one login as soon as the handler is initialised, then one more each time
 * OnRequestProgress is raised.
 */
#include "game/goals/login_goal_handler.h"

#include "engine/types/describe.h"

namespace Gameplay::Goals {

void LoginGoalHandler::OnInitialised() {
  CountLogin();
  OnRequestProgress() += {this, &LoginGoalHandler::CountLogin};
}

void LoginGoalHandler::Describe(engine::TypeOf<LoginGoalHandler>& type) { type.Base<BaseGoalHandler>(); }
static const engine::Registered<LoginGoalHandler> registered;

}  // namespace Gameplay::Goals
