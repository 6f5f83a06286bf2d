// How the daily tasks are set up, and what each asks for in words.
#pragma once

#include <string>

#include "engine/base/event.h"
#include "game/events/dailytasks/daily_task_tables.h"

namespace Gameplay::DailyTasks {

class DailyTasksDataAccessor {
 public:
  // None while the data store lists no such table.
  static const DataDailyTasksConfig* ConfigData();
  static std::string GetLocalisedDescription(const std::string& goalId, int taskAmount);

  // When remote data has replaced the configuration.
  static inline engine::StaticEvent<> OnConfigUpdated;

  static void Initialise();
};

}  // namespace Gameplay::DailyTasks
