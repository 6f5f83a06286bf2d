/*
 * Shows the day's tasks as a scrolling list and passes claims on to the manager. The screen
 * refills itself whenever the manager raises OnSetTasks, reusing one display per place in
 * ActiveTasks and sorting them by state and order. Each display then follows the manager's events
 * for its own index, and a claim changes its look only through those events. Displays must be set
 * up before they react, and those beyond the day's count are switched off but kept.
 */
#include "game/events/dailytasks/daily_tasks_screen.h"

#include <algorithm>

#include "engine/types/describe.h"
#include "engine/ui/label.h"
#include "engine/ui/scroll_view.h"
#include "game/events/dailytasks/daily_task_parts.h"
#include "game/events/dailytasks/daily_tasks_data_accessor.h"
#include "game/framework/text/currency_helper.h"
#include "game/goals/goal_data_accessor.h"
#include "game/rewards/display/event_reward_display.h"
#include "game/rewards/effects/reward_effects.h"

namespace Gameplay::DailyTasks {

using Events::EventRewardDisplayState;
using Manager = DailyTasksManager;

void DailyTasksTaskDisplay::WhenCreated() {
  Manager::OnUpdateTask() += {this, &DailyTasksTaskDisplay::OnUpdateTask};
  Manager::OnSetVisibleTasks() += {this, &DailyTasksTaskDisplay::OnSetVisibleTasks};
}

void DailyTasksTaskDisplay::Setup(int task) {
  const DataDailyTask& row = Manager::ActiveTasks().at(task);
  index = task;
  order = row.Order();
  // Has to be set before OnSetVisibleTasks below, which does nothing for a display that isn't set
  // up.
  setup = true;
  Owner().SetName(row.TaskId());

  // A display is set up again with each refill, so the icon of its former task has to go first.
  if (currentIcon) currentIcon->Destroy();
  const auto icon = Goals::GoalDataAccessor::TryGetIconTemplate(row.TaskId());
  currentIcon = icon ? engine::Ref<engine::Object>(icon->Copy(iconHolder.Get())) : nullptr;
  taskName->SetText(DailyTasksDataAccessor::GetLocalisedDescription(row.TaskId(), row.TaskAmount()));
  for (const bool premium : {false, true}) {
    const auto reward = Manager::GetReward(task, premium);
    reward ? Slot(premium).SetReward(*reward) : Slot(premium).Owner().SetActive(false);
  }
  if (const auto goal = row.TryGenerateGoal()) {
    // Inactive parts are included, or a part hidden for the former goal would never hear of the
    // new one.
    for (auto* part : Owner().AllBelow<DailyTasksGoalDependentBehaviour>(engine::Include::Inactive))
      part->SetGoal(goal->GoalType());
  }
  OnSetVisibleTasks();
  UpdateState();
  Slot(/*premium=*/true).SetLocked(!Manager::PremiumAvailable());
}

engine::Object& DailyTasksTaskDisplay::FreeReward() const { return freeRewardDisplay->Owner(); }

void DailyTasksTaskDisplay::RemoveTask() {
  // Makes the display deaf to later events, one of which could otherwise switch it on again. Its
  // index stays, and SortedRows filters by that.
  setup = false;
  Owner().SetActive(false);
}

void DailyTasksTaskDisplay::OnSetVisibleTasks() {
  if (setup) Owner().SetActive(Manager::GetIsTaskVisible(index));
}

void DailyTasksTaskDisplay::OnUpdateTask(int task) {
  if (setup && task == index) UpdateState();
}

static EventRewardDisplayState StateOfReward(int task, bool premium) {
  // Asked per track before the task's state, which stays Ready until both are taken. With only the
  // free reward claimed, that slot shows Claimed and the premium one Available.
  if (Manager::GetClaimed(task, premium)) return EventRewardDisplayState::Claimed;
  return Manager::GetTaskState(task) == DailyTaskState::Ready ? EventRewardDisplayState::Available
                                                              : EventRewardDisplayState::Unavailable;
}

void DailyTasksTaskDisplay::UpdateState() {
  const auto [current, goal] = Manager::GetTaskProgress(index);
  // Raises a fraction: 3 of 4 gives 0.75.
  onSetTaskProgress.Raise(current / goal);
  taskProgress->SetText(Zorv::Helper::CurrencyHelper::ProgressToString(current, goal));

  const DailyTaskState state = Manager::GetTaskState(index);
  for (auto* part : Owner().AllBelow<DailyTaskStateConditionalBehaviour>(engine::Include::Inactive))
    part->SetState(state);
  const auto rewardParts = Owner().AllBelow<DailyTaskRewardStateConditionalBehaviour>(engine::Include::Inactive);
  for (const bool premium : {false, true}) {
    for (const auto* part : rewardParts) part->SetClaimed(premium, Manager::GetClaimed(index, premium));
    Slot(premium).SetState(StateOfReward(index, premium));
  }
}

void DailyTasksTaskDisplay::Claim(bool premium) {
  // Lives until the end of the function and so spans the claim. As an unnamed temporary it would
  // be gone before the reward is paid.
  const Castle::RewardsFlyFrom slot(Slot(premium).Owner().Position());
  // The result isn't needed, because a successful claim raises OnUpdateTask, which brings this
  // display to UpdateState.
  Manager::ClaimTask(index, premium);
}

void DailyTasksTaskDisplay::RequestPrompt() const {
  OnRequestPrompt().Raise(Manager::ActiveTasks().at(index).TaskId());
}

void DailyTasksTaskDisplay::Describe(engine::TypeOf<DailyTasksTaskDisplay>& type) {
  using Self = DailyTasksTaskDisplay;
  type.Base<engine::Component>()
      .Field("iconHolder", &Self::iconHolder)
      .Field("taskName", &Self::taskName)
      .Field("taskProgress", &Self::taskProgress)
      .Field("onSetTaskProgress", &Self::onSetTaskProgress)
      .Field("freeRewardDisplay", &Self::freeRewardDisplay)
      .Field("premiumRewardDisplay", &Self::premiumRewardDisplay)
      .Operation("ClaimFreeReward", &Self::ClaimFreeReward)
      .Operation("ClaimPremiumReward", &Self::ClaimPremiumReward)
      .Operation("RequestPrompt", &Self::RequestPrompt);
}
static const engine::Registered<DailyTasksTaskDisplay> dailyTaskDisplay;

void DailyTasksScreen::WhenCreated() { Manager::OnSetTasks() += {this, &DailyTasksScreen::RequestOpen}; }

void DailyTasksScreen::RequestOpen() {
  const int count = static_cast<int>(Manager::ActiveTasks().size());
  // Displays are added but never destroyed. After a day of 6 tasks, a day of 4 sets up the first
  // four and removes the other two.
  while (std::ssize(activeDisplays) < count) {
    activeDisplays.emplace_back(displayTemplate->Owner().Copy(taskHolder.Get()).Require<DailyTasksTaskDisplay>());
  }
  for (int task = 0; task < std::ssize(activeDisplays); ++task) {
    task < count ? activeDisplays[task]->Setup(task) : activeDisplays[task]->RemoveTask();
  }
  const auto rows = SortedRows();
  // Moving each row to the end in turn leaves them in sorted order, behind the displays that
  // aren't in use.
  for (const auto& row : rows) row->Owner().SetAsLastSibling();
  scrollView->SetPosition({0, 1});
  // Every index below the count has a display by now, so a count above zero means that there is a
  // first row.
  if (count > 0) OnFilled().Raise(rows.front());
}

std::vector<engine::Ref<DailyTasksTaskDisplay>> DailyTasksScreen::SortedRows() const {
  std::vector<engine::Ref<DailyTasksTaskDisplay>> rows = activeDisplays;
  // A removed display keeps the index of a longer day, for which the manager has no task to ask
  // about.
  std::erase_if(rows, [](const auto& row) { return row->Index() >= std::ssize(Manager::ActiveTasks()); });
  std::ranges::stable_sort(rows, {}, [](const auto& row) {
    // Must be static: find returns a position in this array, and positions from separate calls can
    // be compared only within the same one.
    static constexpr DailyTaskState kFromTheTop[] = {DailyTaskState::Ready, DailyTaskState::InProgress,
                                                     DailyTaskState::Claimed};
    // State decides first and the table's order second, so a ready task of order 5 stands above
    // one in progress of order 1. Where both are equal, the stable sort keeps the order of the
    // day.
    return std::pair(std::ranges::find(kFromTheTop, Manager::GetTaskState(row->Index())), row->Order());
  });
  return rows;
}

void DailyTasksScreen::Describe(engine::TypeOf<DailyTasksScreen>& type) {
  type.Base<engine::Component>()
      .Field("displayTemplate", &DailyTasksScreen::displayTemplate)
      .Field("taskHolder", &DailyTasksScreen::taskHolder)
      .Field("scrollView", &DailyTasksScreen::scrollView)
      .Operation("RequestOpen", &DailyTasksScreen::RequestOpen);
}
static const engine::Registered<DailyTasksScreen> dailyTasksScreen;

}  // namespace Gameplay::DailyTasks
