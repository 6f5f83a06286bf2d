#include "game/events/dailytasks/daily_tasks_data_accessor.h"

#include "engine/types/describe.h"
#include "game/data/store/data_accessor.h"

namespace Gameplay::DailyTasks {

void DataDailyTasksConfig::Describe(engine::TypeOf<DataDailyTasksConfig>& type) {
  type.Field("dailyTasksEnabled", &DataDailyTasksConfig::dailyTasksEnabled);
}

void DataAssetDailyTasksConfig::Describe(engine::TypeOf<DataAssetDailyTasksConfig>& type) {
  type.Base<BaseDataAsset>().Field("data", &DataAssetDailyTasksConfig::data);
}
static const engine::Registered<DataAssetDailyTasksConfig> registered;

const DataDailyTasksConfig* DailyTasksDataAccessor::ConfigData() {
  const auto* table = Zorv::Data::DataAccessor::GetData<DataAssetDailyTasksConfig>();
  return table ? &table->data : nullptr;
}

}  // namespace Gameplay::DailyTasks
