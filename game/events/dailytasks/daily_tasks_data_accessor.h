// How the daily tasks are set up.
#pragma once

#include "engine/base/event.h"
#include "game/data/store/data_asset_single_data.h"

namespace Gameplay::DailyTasks {

struct DataDailyTasksConfig {
  bool dailyTasksEnabled = true;
  int taskCount = 4;            // Of a day; the steps of one task count as one.
  float resetInterval = 86400;  // Seconds from one day to the next.

  static void Describe(engine::TypeOf<DataDailyTasksConfig>& type);
};

struct DataAssetDailyTasksConfig : Zorv::Data::DataAssetSingleData<DataDailyTasksConfig> {};

// TODO(events): there are no tasks, and no remote updates of the table.
class DailyTasksDataAccessor {
 public:
  // None while the data store lists no such table.
  static const DataDailyTasksConfig* ConfigData();

  // When remote data has replaced it.
  static inline engine::StaticEvent<> OnConfigUpdated;
};

}  // namespace Gameplay::DailyTasks
