/*
 * Keeps one row on the page for each active task and shows its goal, rewards, progress and state.
 * The list matches its number of rows to the task manager's, gives each row its index and then
 * sorts the rows on screen. From there a row listens to the manager itself and picks out its own
 * news by that index. Its state is passed down to the parts below it, which switch themselves or
 * raise an event. Completing a task goes back to the manager, whose claim event sets off the row's
 * reward effects.
 */
#include "game/events/checklist/checklist_task_display.h"

#include <algorithm>

#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "game/events/checklist/checklist_event_manager.h"
#include "game/events/checklist/checklist_event_reward_effect.h"
#include "game/framework/text/currency_helper.h"
#include "game/goals/base_goal_handler.h"
#include "game/goals/goal_data_accessor.h"
#include "game/rewards/effects/reward_effects.h"
#include "game/ui/widgets/rows.h"

namespace Gameplay::Events::ChecklistEvent {

using engine::Include;
using Goals::GoalDataAccessor;
using Display = ChecklistEventTaskDisplay;
using DisplayList = ChecklistEventTaskDisplayList;
using Manager = ChecklistEventTaskManager;

void Display::WhenStarted() { Manager::OnTaskClaimed() += {this, &Display::HandleClaimed}; }

// Runs again on the same row whenever the tasks are set, so it must replace what was there and not
// add to it. The index and the requirement are stored before SetTaskProgress is called, which
// compares with the one and divides by the other.
void Display::Initialise(int task) {
  const DataMiniEventActiveTask& data = Manager::ActiveTasks().at(task);
  cachedIndex = task;
  order = data.order;
  requirement = data.goal.GoalRequirement();
  Owner().SetName("Task" + std::to_string(task + 1));
  for (auto* rewards : Owner().AllBelow<ChecklistEventTaskRewardDisplay>(Include::Inactive)) {
    rewards->SetRewards(data.rewards);
  }
  onSetDescription.Raise(Goals::BaseGoalHandler::GetDescription(data.goal.GoalType(), requirement,
                                                                data.goal.GoalTarget(), data.goal.GoalMetaData()));
  ShowIcon(data.alias, data.goal.GoalType());
  SetTaskProgress(task, Manager::GetTaskState(task), Manager::GetTaskProgress(task));
  SetActive(Manager::GetIsTaskVisible(task));

  // The exchange returns the old value: false the first time, which goes on to subscribe, and true
  // afterwards. Without it, a row that is reused would hear each change several times over.
  if (std::exchange(initialised, true)) return;
  Manager::OnSetTaskProgress() += {this, &Display::SetTaskProgress};
  // Subscribed here and not in WhenStarted, since a row may be hidden from the beginning and still
  // has to hear when it becomes visible.
  Manager::OnSetVisibleTasks() += {this, &Display::SetVisibleIndices};
}

void Display::SetActive(bool active) { Owner().SetActive(active); }

void Display::ShowIcon(const std::string& alias, Goals::GoalType type) {
  // The icon of the task shown before has to go, or a reused row would gather one for each call.
  if (currentIcon) currentIcon->Destroy();
  // An icon for this very task comes first, then one for its kind of goal. If neither is found the
  // row has no icon.
  engine::Ref<engine::Object> icon = GoalDataAccessor::TryGetIconTemplate(alias);
  if (!icon) icon = GoalDataAccessor::TryGetIconTemplateForGoal(type);
  currentIcon = icon ? engine::Ref<engine::Object>(icon->Copy(iconHolder.Get())) : nullptr;
}

void Display::SetTaskProgress(int task, ChecklistTaskState state, float progress) {
  // The manager's event reaches all rows, so those of other tasks drop out here.
  if (task != cachedIndex) return;
  SetState(state);
  // The bar gets a share and the text gets both numbers: 3 of 4 gives 0.75.
  onSetTaskProgress.Raise(progress / requirement);
  onSetTaskProgressText.Raise(Zorv::Helper::CurrencyHelper::ProgressToString(progress, requirement));
}

void Display::SetState(ChecklistTaskState state) const {
  // Inactive parts are included because a part may have switched its own object off in an earlier
  // state. Otherwise it would not be found again and could not come back on.
  for (auto* part : Owner().AllBelow<ChecklistEventTaskStateConditionalBehaviour>(Include::Inactive)) {
    part->SetState(state);
  }
}

void Display::SetVisibleIndices(const std::vector<int>& visible) {
  // The list holds the indices to show. A row that isn't in it is hidden, so an empty list hides
  // every row.
  SetActive(std::ranges::find(visible, cachedIndex) != visible.end());
}

// Each effect plays for one reward at most.
void Display::HandleClaimed(int task, const std::vector<Castle::CastleReward>& rewards) const {
  if (task != cachedIndex) return;
  for (const auto* effect : Owner().AllBelow<ChecklistEventRewardEffect>()) {
    // The rewards are tried in order until the effect accepts one. The result isn't needed; any_of
    // is used for stopping there.
    std::ranges::any_of(rewards, [&](const auto& reward) { return effect->HandleReward(reward); });
  }
}

void Display::CompleteTask() const {
  // Has to be a named local that lives through the call below, so that rewards given during it
  // start from this row.
  const Castle::RewardsFlyFrom here(Owner().Position());
  Manager::CompleteTask(cachedIndex);
}

void Display::Describe(engine::TypeOf<Display>& type) {
  type.Base<engine::Component>()
      .Field("onSetTaskProgress", &Display::onSetTaskProgress)
      .Field("onSetDescription", &Display::onSetDescription)
      .Field("onSetTaskProgressText", &Display::onSetTaskProgressText)
      .Field("iconHolder", &Display::iconHolder)
      .Operation("CompleteTask", &Display::CompleteTask);
}
static const engine::Registered<Display> display;

void DisplayList::WhenStarted() {
  Manager::OnSetEventTasks() += {this, &DisplayList::OnSetTasks};
  ChecklistEventManager::OnEventDataReset() += {this, &DisplayList::ClearTaskDisplays};
  // The tasks may have been set before this list subscribed, so it fills itself once without
  // waiting for the event.
  OnSetTasks();
}

// Existing rows are kept and only the difference is made or destroyed: going from three tasks to
// five copies two rows, going back removes the last two. Then each row is initialised, because the
// task at its index may be another one.
void DisplayList::OnSetTasks() {
  const auto count = Manager::ActiveTasks().size();
  while (taskDisplays.size() < count) {
    taskDisplays.emplace_back(taskDisplayTemplate->Owner().Copy(tasksHolder.Get()).Require<Display>());
  }
  while (taskDisplays.size() > count) {
    taskDisplays.back()->Owner().Destroy();
    taskDisplays.pop_back();
  }
  for (int task = 0; task < std::ssize(taskDisplays); ++task) taskDisplays[task]->Initialise(task);
  OrderList();
}

void DisplayList::OrderList() {
  // The sort asks for the state of each row's task, so rows and tasks have to match in number.
  if (taskDisplays.size() != Manager::ActiveTasks().size()) return;
  // A copy is sorted, because taskDisplays must stay in the order of the indices: OnSetTasks uses
  // the position as the task's index.
  std::vector<engine::Ref<Display>> sorted = taskDisplays;
  std::ranges::stable_sort(sorted, {}, [](const auto& row) {
    static constexpr ChecklistTaskState kFromTheTop[] = {ChecklistTaskState::Ready, ChecklistTaskState::InProgress,
                                                         ChecklistTaskState::Claimed};
    // The place in the array decides first and the task's order second. A ready task of order 5
    // therefore stands above one in progress of order 1, and claimed tasks sink to the bottom.
    // Equal pairs keep the order of their indices.
    return std::pair(std::ranges::find(kFromTheTop, Manager::GetTaskState(row->Index())), row->Order());
  });
  // Moving each row to the end in turn leaves them in sorted order.
  for (const auto& row : sorted) row->Owner().SetAsLastSibling();
}

// After a reset the rows are made anew and not reused, so nothing of the old event stays on them.
void DisplayList::ClearTaskDisplays() {
  for (const auto& row : taskDisplays) row->Owner().Destroy();
  taskDisplays.clear();
  OnSetTasks();
}

void DisplayList::Describe(engine::TypeOf<DisplayList>& type) {
  type.Base<engine::Component>()
      .Field("taskDisplayTemplate", &DisplayList::taskDisplayTemplate)
      .Field("tasksHolder", &DisplayList::tasksHolder);
}
static const engine::Registered<DisplayList> displayList;

void ChecklistEventTaskRewardDisplay::SetRewards(const std::vector<Castle::CastleReward>& rewards) {
  Game::UI::FillRows(rewardDisplays, rewardDisplayTemplate, Owner(), rewards,
                     [](Goals::GoalRewardDisplay& display, const Castle::CastleReward& reward) {
                       display.Setup(reward.RewardType(), reward.RewardMagnitude());
                     });
}

void ChecklistEventTaskRewardDisplay::Describe(engine::TypeOf<ChecklistEventTaskRewardDisplay>& type) {
  type.Base<engine::Component>().Field("rewardDisplayTemplate",
                                       &ChecklistEventTaskRewardDisplay::rewardDisplayTemplate);
}
static const engine::Registered<ChecklistEventTaskRewardDisplay> rewardDisplay;

void ChecklistEventTaskStateConditionalBehaviour::SetState(ChecklistTaskState state) {
  // A part with no valid states is switched off in every state.
  SetActive(std::ranges::find(validStates, state) != validStates.end());
}

void ChecklistEventTaskStateConditionalBehaviour::Describe(
    engine::TypeOf<ChecklistEventTaskStateConditionalBehaviour>& type) {
  type.Base<engine::Component>().Field("validStates", &ChecklistEventTaskStateConditionalBehaviour::validStates);
}

namespace {

// Passes the outcome to the scene as an event, so its own object can stay on and something else
// can react. It is raised on each update, even when the outcome is the same as before.
class ChecklistEventTaskStateConditionalEvent : public ChecklistEventTaskStateConditionalBehaviour {
  using Self = ChecklistEventTaskStateConditionalEvent;

 public:
  static void Describe(engine::TypeOf<Self>& type) {
    type.Base<ChecklistEventTaskStateConditionalBehaviour>().Field("onSetActive", &Self::onSetActive);
  }

 private:
  void SetActive(bool isValid) override { onSetActive.Raise(isValid); }

  engine::SceneEvent<bool> onSetActive;
};
const engine::Registered<ChecklistEventTaskStateConditionalEvent> stateEvent;

class ChecklistEventTaskStateConditionalObject : public ChecklistEventTaskStateConditionalBehaviour {
 public:
  static void Describe(engine::TypeOf<ChecklistEventTaskStateConditionalObject>& type) {
    type.Base<ChecklistEventTaskStateConditionalBehaviour>();
  }

 private:
  // Switches off the very object it sits on, which is why the row looks for inactive parts too.
  void SetActive(bool isValid) override { Owner().SetActive(isValid); }
};
const engine::Registered<ChecklistEventTaskStateConditionalObject> stateObject;

}  // namespace
}  // namespace Gameplay::Events::ChecklistEvent
