// The page of the day's tasks, and the rows on it.
#pragma once

#include <string>
#include <vector>

#include "engine/base/event.h"
#include "engine/scene/component.h"
#include "engine/scene/scene_event.h"
#include "game/events/dailytasks/daily_tasks_manager.h"

namespace engine {
class Label;
class ScrollView;
}  // namespace engine
namespace Gameplay::Events {
class EventRewardDisplay;
}

namespace Gameplay::DailyTasks {

// One task: its goal, how far it is, and two rewards to tap.
class DailyTasksTaskDisplay : public engine::Component {
 public:
  void Setup(int task);
  void RemoveTask();

  int Index() const { return index; }
  int Order() const { return order; }
  engine::Object& FreeReward() const;

  void ClaimFreeReward() { Claim(/*premium=*/false); }
  void ClaimPremiumReward() { Claim(/*premium=*/true); }
  // Asks to be led to where the task is done.
  void RequestPrompt() const;
  static inline engine::StaticEvent<std::string> OnRequestPrompt;

  static void Describe(engine::TypeOf<DailyTasksTaskDisplay>& type);

 private:
  void WhenCreated() override;

  Events::EventRewardDisplay& Slot(bool premium) const { return premium ? *premiumRewardDisplay : *freeRewardDisplay; }
  void Claim(bool premium);
  void OnUpdateTask(int task);
  void OnSetVisibleTasks();
  void UpdateState();

  engine::Ref<engine::Object> iconHolder;
  engine::Ref<engine::Object> currentIcon;
  engine::Ref<engine::Label> taskName;
  engine::Ref<engine::Label> taskProgress;
  engine::SceneEvent<float> onSetTaskProgress;
  engine::Ref<Events::EventRewardDisplay> freeRewardDisplay;
  engine::Ref<Events::EventRewardDisplay> premiumRewardDisplay;
  int index = 0;
  int order = 0;
  bool setup = false;  // It stands for a task, and follows it.
};

// Fills itself when it opens and when there are new tasks: what can be claimed first, what is over last. Until then its
// rows stay where they are, so that none slides under a finger that meant another.
class DailyTasksScreen : public engine::Component {
 public:
  void RequestOpen();
  // With the row on top.
  static inline engine::StaticEvent<engine::Ref<DailyTasksTaskDisplay>> OnFilled;

  static void Describe(engine::TypeOf<DailyTasksScreen>& type);

 private:
  void WhenCreated() override;
  void WhenEnabled() override { RequestOpen(); }
  std::vector<engine::Ref<DailyTasksTaskDisplay>> SortedRows() const;

  engine::Ref<DailyTasksTaskDisplay> displayTemplate;
  engine::Ref<engine::Object> taskHolder;
  engine::Ref<engine::ScrollView> scrollView;
  std::vector<engine::Ref<DailyTasksTaskDisplay>> activeDisplays;
};

}  // namespace Gameplay::DailyTasks
