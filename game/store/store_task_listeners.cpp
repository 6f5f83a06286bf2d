// What counts for the tasks of the daily gift and the pass.
#include "engine/types/describe.h"
#include "game/rewards/tasks/task_progress_listener.h"
#include "game/store/items/timed_free_rotation_handler.h"
#include "game/store/subscriptions/subscription_screen.h"
#include "ids/task_type_id.h"

namespace Game::Tasks {

using Zorv::TaskSystem::TaskProgressListenerFor;

// The template argument names the task type, and Initialise hands Count the event that moves it
// on. Another task needs only another such struct and its registration.
struct TaskProgressListenerCollectDailyGift : TaskProgressListenerFor<TaskTypeId::collect_dailygift> {
  void Initialise() override { Count(Gameplay::Offers::TimedFreeRotationHandler::OnClaimFreeGift()); }
};
// Registration happens through this static object; without it nothing here would make the listener
// known.
static const engine::Registered<TaskProgressListenerCollectDailyGift> collectDailyGift;

// Opening the screen is what counts, whether or not anything is bought there.
struct TaskProgressListenerOpenDavizedePass : TaskProgressListenerFor<TaskTypeId::open_davizedepass> {
  void Initialise() override { Count(Zorv::Purchasing::SubscriptionScreen::OnScreenOpened()); }
};
static const engine::Registered<TaskProgressListenerOpenDavizedePass> openDavizedePass;

}  // namespace Game::Tasks
