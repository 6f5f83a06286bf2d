/*
 * Counts what is claimed in a run and hands the totals over when the run's figures are collected.
 * A startup hook ties the counters to the claims of daily tasks, checklist tasks and ladder rungs,
 * so no other code has to call them for these.
 */
#include "game/events/event_figures.h"

#include "engine/json/json.h"
#include "engine/loop/hooks.h"
#include "engine/platform/run_figures.h"
#include "game/events/checklist/checklist_event_currency_manager.h"
#include "game/events/checklist/checklist_event_task_manager.h"
#include "game/events/dailytasks/daily_tasks_manager.h"
#include "game/events/ladder/base_event_reward_ladder_controller.h"

namespace Gameplay::Events {
namespace {

struct State {
  int tasks = 0;
  int rungs = 0;
};
// With constinit the counters are set up before any code runs, so the hook can rely on them.
constinit engine::Static<State> claimed;

// A task's second reward, and a rung's, make it no other.
const engine::StartupHook hook([] {
  // Free and premium reward together count as 1, and the premium one alone as 0.
  DailyTasks::DailyTasksManager::OnTaskClaimed() += [](int, bool premium, const Castle::CastleReward&) {
    if (!premium) EventFigures::CountTask();
  };
  ChecklistEvent::ChecklistEventTaskManager::OnTaskClaimed() += &EventFigures::CountTask;
  BaseEventRewardLadderController::OnRewardClaimed() +=
      [](Data::DataEventType, int, bool premium, const Castle::CastleReward&) {
        if (!premium) EventFigures::CountRung();
      };
  engine::RunFigures::Collecting() += [](engine::Json& figures) {
    figures.Set("tasks", claimed->tasks);
    figures.Set("rungs", claimed->rungs);
    // Read as it stands when the figures are collected, not counted up here.
    figures.Set("points", ChecklistEvent::ChecklistEventCurrencyManager::GetCurrentCurrency(
                              ChecklistEvent::ChecklistEventCurrencyType::TaskPoint));
  };
});

}  // namespace

void EventFigures::CountTask() { ++claimed->tasks; }
void EventFigures::CountRung() { ++claimed->rungs; }

}  // namespace Gameplay::Events
