// The tasks of the day.
#pragma once

#include "engine/base/event.h"

namespace Gameplay::DailyTasks {

// TODO(events): no day has any.
class DailyTasksManager {
 public:
  // When the day's tasks were drawn or loaded.
  static inline engine::StaticEvent<> OnSetTasks;
};

}  // namespace Gameplay::DailyTasks
