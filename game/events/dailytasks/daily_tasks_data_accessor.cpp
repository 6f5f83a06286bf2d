#include "game/events/dailytasks/daily_tasks_data_accessor.h"

#include "engine/types/describe.h"
#include "game/data/store/data_accessor.h"

namespace Gameplay::DailyTasks {

void DataDailyTasksConfig::Describe(engine::TypeOf<DataDailyTasksConfig>& type) {
  type.Field("dailyTasksEnabled", &DataDailyTasksConfig::dailyTasksEnabled)
      .Field("taskCount", &DataDailyTasksConfig::taskCount)
      .Field("resetInterval", &DataDailyTasksConfig::resetInterval);
}

static const engine::Registered<DataAssetDailyTasksConfig> registered;

const DataDailyTasksConfig* DailyTasksDataAccessor::ConfigData() {
  const auto* table = Zorv::Data::DataAccessor::GetData<DataAssetDailyTasksConfig>();
  return table ? table->DataOrNull() : nullptr;
}

}  // namespace Gameplay::DailyTasks
