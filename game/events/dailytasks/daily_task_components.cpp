// What stands round the day's tasks: the countdown to the next, the count at their door, the ways to them and from
// them.
#include "engine/scene/scene_event.h"
#include "engine/time/time.h"
#include "engine/types/describe.h"
#include "game/events/dailytasks/daily_tasks_screen.h"
#include "game/goals/goal_data_accessor.h"
#include "game/goals/goal_system.h"
#include "game/localisation/labels/timer_display_localized.h"
#include "game/ui/hud/doors.h"

namespace Gameplay::DailyTasks {
namespace {

using Manager = DailyTasksManager;

// Counts down to the next day on the label of its object.
class DailyTaskResetTimerDisplay : public Zorv::Localization::TimerDisplayLocalizedText {
 public:
  void UpdateRemainingTime(engine::TimeSpan remaining) { UpdateDisplay(remaining); }

  static void Describe(engine::TypeOf<DailyTaskResetTimerDisplay>& type) { type.Base<TimerDisplayLocalizedText>(); }

 private:
  static constexpr float kSecondsBetweenUpdates = 0.25f;

  void WhenStarted() override {
    TimerDisplayLocalizedText::WhenStarted();
    Manager::OnSetDayEnd() += {this, &DailyTaskResetTimerDisplay::ShowRemainingTime};
    ShowRemainingTime();
  }
  void EachFrame() override {
    if (engine::Time::Now() - lastUpdate >= kSecondsBetweenUpdates) ShowRemainingTime();
  }
  void ShowRemainingTime() {
    lastUpdate = engine::Time::Now();
    UpdateRemainingTime(Manager::NextStatusUpdate() - engine::Time::TrustedLocalNow());
  }

  float lastUpdate = 0;
};
const engine::Registered<DailyTaskResetTimerDisplay> resetTimer;

// Tells its scene whether a task is ready, and the list's tab how many rewards wait.
class DailyTasksTaskReadyNotification : public engine::Component {
  using Self = DailyTasksTaskReadyNotification;

 public:
  static void Describe(engine::TypeOf<Self>& type) {
    type.Base<engine::Component>().Field("onSetNotificationActive", &Self::onSetNotificationActive);
  }

 private:
  void WhenCreated() override {
    Manager::OnSetAnyTaskReady() += {this, &Self::Tell};
    Manager::OnTaskClaimed() += {this, &Self::TellTheDoor};
  }
  void WhenEnabled() override { Tell(Manager::AnyTaskReady()); }
  void WhenDisabled() override { Game::UI::Doors::SetWaiting(Game::UI::Door::Tasks, "DailyTasks", 0); }

  void Tell(bool anyReady) {
    onSetNotificationActive.Raise(anyReady);
    TellTheDoor();
  }
  void TellTheDoor() {
    if (IsActiveAndEnabled())
      Game::UI::Doors::SetWaiting(Game::UI::Door::Tasks, "DailyTasks", Manager::RewardsWaiting());
  }

  engine::SceneEvent<bool> onSetNotificationActive;
};
const engine::Registered<DailyTasksTaskReadyNotification> readyNotification;

// Any control can ask for the day's tasks, and whoever shows them listens.
class DailyTasksRequestOpenDisplayBehaviour : public engine::Component {
 public:
  void RequestOpen() { OnRequestOpen().Raise(); }
  static inline engine::StaticEvent<> OnRequestOpen;

  static void Describe(engine::TypeOf<DailyTasksRequestOpenDisplayBehaviour>& type) {
    type.Base<engine::Component>().Operation("RequestOpen", &DailyTasksRequestOpenDisplayBehaviour::RequestOpen);
  }
};
const engine::Registered<DailyTasksRequestOpenDisplayBehaviour> openRequest;

class DailyTasksRequestOpenDisplayListener : public engine::Component {
 public:
  static void Describe(engine::TypeOf<DailyTasksRequestOpenDisplayListener>& type) {
    type.Base<engine::Component>().Field("onRequestOpen", &DailyTasksRequestOpenDisplayListener::onRequestOpen);
  }

 private:
  void WhenCreated() override {
    DailyTasksRequestOpenDisplayBehaviour::OnRequestOpen() += {this, [this] { onRequestOpen.Raise(); }};
  }

  engine::SceneEvent<> onRequestOpen;
};
const engine::Registered<DailyTasksRequestOpenDisplayListener> openListener;

// Leads to where one task is done.
class DailyTasksRequestPromptBehaviour : public engine::Component {
  using Self = DailyTasksRequestPromptBehaviour;

 public:
  static void Describe(engine::TypeOf<Self>& type) {
    type.Base<engine::Component>().Field("goalAlias", &Self::goalAlias).Field("onRequest", &Self::onRequest);
  }

 private:
  void WhenCreated() override { DailyTasksTaskDisplay::OnRequestPrompt() += {this, &Self::Answer}; }
  void Answer(const std::string& taskId) const {
    if (taskId == goalAlias) onRequest.Raise();
  }

  std::string goalAlias;
  engine::SceneEvent<> onRequest;
};
const engine::Registered<DailyTasksRequestPromptBehaviour> promptListener;

// The other tasks are done where the goals of their kind are, and the goal bar knows the way.
class DailyTasksGoalPrompt : public engine::Component {
 public:
  static void Describe(engine::TypeOf<DailyTasksGoalPrompt>& type) { type.Base<engine::Component>(); }

 private:
  void WhenCreated() override { DailyTasksTaskDisplay::OnRequestPrompt() += {this, &DailyTasksGoalPrompt::Point}; }
  void Point(const std::string& taskId) const {
    if (const auto goal = Goals::GoalDataAccessor::TryGenerateGoal(taskId, 1))
      Goals::GoalSystem::RequestPrompt(goal->GoalType());
  }
};
const engine::Registered<DailyTasksGoalPrompt> goalPrompt;

}  // namespace
}  // namespace Gameplay::DailyTasks
