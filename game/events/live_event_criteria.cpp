// Criteria on the live events, the daily tasks and the starter event.
#include "engine/types/describe.h"
#include "game/events/checklist/checklist_event_manager.h"
#include "game/events/checklist/checklist_event_task_manager.h"
#include "game/events/dailytasks/daily_tasks_data_accessor.h"
#include "game/events/ladder/criterion_any_event_rewards_ready.h"
#include "game/events/starter/starter_event_manager.h"
#include "game/framework/conditions/criterion.h"

namespace Zorv::Conditions {

namespace {

using ::Data::DataEventType;
using Gameplay::DailyTasks::DailyTasksDataAccessor;
using Gameplay::Events::ChecklistEvent::ChecklistEventManager;
using Gameplay::Events::ChecklistEvent::ChecklistEventTaskManager;
using StarterEvent::StarterEventManager;
using StarterEvent::StarterEventState;

// Supplies just the kind of event to look at; the check itself and the subscription come from the
// base class.
class CriterionAnyChecklistRewardReady : public CriterionAnyEventRewardsReady {
  DataEventType EventType() const override { return DataEventType::MiniEvent; }
};
const engine::Registered<CriterionAnyChecklistRewardReady> anyChecklistRewardReady;

class CriterionAnyChecklistTaskReady : public Criterion {
 public:
  // Asks the manager anew at each call and keeps no copy, so there is no state here that could go
  // stale.
  bool IsEnabled() const override { return ChecklistEventTaskManager::AnyTaskReady(); }

 private:
  void OnInitialize(const engine::Action<>& onRefreshState) override {
    // The callback takes no arguments: it only says that something changed, and the answer has to
    // be read through IsEnabled.
    ChecklistEventTaskManager::OnSetAnyTaskReady() += onRefreshState;
  }
};
const engine::Registered<CriterionAnyChecklistTaskReady> anyChecklistTaskReady;

// Holds while the manager reports a running event. IsEnabled reads the state, and the subscription
// below tells when it is worth reading again.
class CriterionChecklistEventRunning : public Criterion {
 public:
  bool IsEnabled() const override { return ChecklistEventManager::IsEventRunning(); }

 private:
  void OnInitialize(const engine::Action<>& onRefreshState) override {
    ChecklistEventManager::OnSetChecklistEventActive() += onRefreshState;
  }
};
const engine::Registered<CriterionChecklistEventRunning> checklistEventRunning;

class CriterionDailyTasksEnabled : public Criterion {
 public:
  bool IsEnabled() const override {
    const auto* config = DailyTasksDataAccessor::ConfigData();
    // Without a config the tasks count as disabled; the null test has to stand before the access
    // to the field.
    return config && config->dailyTasksEnabled;
  }

 private:
  void OnInitialize(const engine::Action<>& onRefreshState) override {
    // The switch is part of the config, so an update of the config is what can change the answer.
    DailyTasksDataAccessor::OnConfigUpdated() += onRefreshState;
  }
};
const engine::Registered<CriterionDailyTasksEnabled> dailyTasksEnabled;

// Holds in exactly one state of the starter event. To accept two states, a scene needs two of
// these criteria or a component that takes a list.
class CriterionStarterEventState : public Criterion {
 public:
  bool IsEnabled() const override { return StarterEventManager::CurrentStarterEventState() == targetState; }

  static void Describe(engine::TypeOf<CriterionStarterEventState>& type) {
    type.Base<Criterion>().Field("targetState", &CriterionStarterEventState::targetState);
  }

 private:
  void OnInitialize(const engine::Action<>& onRefreshState) override {
    StarterEventManager::OnEventStateUpdated() += onRefreshState;
  }

  // Pending applies until another value is filled in, so a criterion left as it is holds while the
  // event is pending.
  StarterEventState targetState = StarterEventState::Pending;
};
const engine::Registered<CriterionStarterEventState> starterEventState;

}  // namespace

}  // namespace Zorv::Conditions
