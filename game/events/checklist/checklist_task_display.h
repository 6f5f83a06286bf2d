// The rows of the checklist: each shows a task, how far it is, and what it pays.
#pragma once

#include <string>
#include <vector>

#include "engine/scene/component.h"
#include "engine/scene/scene_event.h"
#include "game/events/checklist/checklist_event_task_manager.h"
#include "game/goals/goal_reward_display.h"

namespace Gameplay::Events::ChecklistEvent {

class ChecklistEventTaskDisplay : public engine::Component {
 public:
  void Initialise(int task);
  void SetActive(bool active);

  int Index() const { return cachedIndex; }
  int Order() const { return order; }
  // Its claim control is only there while the task is ready.
  void CompleteTask() const;

  static void Describe(engine::TypeOf<ChecklistEventTaskDisplay>& type);

 private:
  void WhenStarted() override;
  void ShowIcon(const std::string& alias, Goals::GoalType type);
  void SetTaskProgress(int task, ChecklistTaskState state, float progress);
  void SetVisibleIndices(const std::vector<int>& visible);
  void HandleClaimed(int task, const std::vector<Castle::CastleReward>& rewards) const;
  void SetState(ChecklistTaskState state) const;

  engine::SceneEvent<float> onSetTaskProgress;
  engine::SceneEvent<std::string> onSetDescription;
  engine::SceneEvent<std::string> onSetTaskProgressText;
  engine::Ref<engine::Object> iconHolder;
  engine::Ref<engine::Object> currentIcon;
  int cachedIndex = -1;
  float requirement = 1;
  int order = 0;
  bool initialised = false;
};

// What is ready stands first, and what is claimed last: so it opens, and so it stays until it is opened anew.
class ChecklistEventTaskDisplayList : public engine::Component {
 public:
  static void Describe(engine::TypeOf<ChecklistEventTaskDisplayList>& type);

 private:
  void WhenStarted() override;
  void WhenEnabled() override { OrderList(); }
  void OnSetTasks();
  void OrderList();
  void ClearTaskDisplays();

  engine::Ref<ChecklistEventTaskDisplay> taskDisplayTemplate;
  engine::Ref<engine::Object> tasksHolder;
  std::vector<engine::Ref<ChecklistEventTaskDisplay>> taskDisplays;
};

class ChecklistEventTaskRewardDisplay : public engine::Component {
 public:
  void SetRewards(const std::vector<Castle::CastleReward>& rewards);

  static void Describe(engine::TypeOf<ChecklistEventTaskRewardDisplay>& type);

 private:
  engine::Ref<Goals::GoalRewardDisplay> rewardDisplayTemplate;
  std::vector<engine::Ref<Goals::GoalRewardDisplay>> rewardDisplays;
};

// A part of a row that is there for some states of its task.
class ChecklistEventTaskStateConditionalBehaviour : public engine::Component {
 public:
  void SetState(ChecklistTaskState state);

  static void Describe(engine::TypeOf<ChecklistEventTaskStateConditionalBehaviour>& type);

 private:
  virtual void SetActive(bool isValid) = 0;

  std::vector<ChecklistTaskState> validStates;
};

}  // namespace Gameplay::Events::ChecklistEvent
