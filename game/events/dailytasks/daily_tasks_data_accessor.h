// How the daily tasks are set up.
#pragma once

#include "engine/base/event.h"
#include "engine/base/static.h"

namespace Gameplay::DailyTasks {

struct DataDailyTasksConfig {
  bool dailyTasksEnabled = true;
};

// The game has no table for them yet.
class DailyTasksDataAccessor {
 public:
  // None while the table is missing.
  static const DataDailyTasksConfig* ConfigData() { return nullptr; }

  // When remote data has replaced it.
  static engine::Event<>& OnConfigUpdated() { return state->onConfigUpdated; }

 private:
  struct State {
    engine::Event<> onConfigUpdated;
  };
  static inline constinit engine::Static<State> state;
};

}  // namespace Gameplay::DailyTasks
