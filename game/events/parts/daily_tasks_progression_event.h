// Reports that one of the day's tasks was collected.
#pragma once

#include <string>

#include "game/analytics/analytics_event.h"

namespace Gameplay::DailyTasks {

class DailyTasksProgressionEvent : public Zorv::Analytics::AnalyticsEvent {
 public:
  // Inside the initializer the parameter hides the member of the same name, so it is the parameter
  // that is moved from.
  explicit DailyTasksProgressionEvent(std::string taskId) : taskId(std::move(taskId)) {}
  std::string EventName() const override { return "progression"; }

 private:
  Zorv::Analytics::EventParameters GetFormattedParameters() const override {
    // The id gets a prefix: a task "win3" is reported as "task_win3".
    return {{"progression", "daily_tasks"}, {"progression1", "task_" + taskId}, {"progression2", "claimed"}};
  }

  std::string taskId;
};

}  // namespace Gameplay::DailyTasks
