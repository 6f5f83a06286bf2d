/*
 * Reads the configuration of the daily tasks and words what a task asks for from the localisation
 * table. At startup it also hooks the configuration table, so that a remote change is passed on as
 * OnConfigUpdated.
 */
#include "game/events/dailytasks/daily_tasks_data_accessor.h"

#include <algorithm>

#include "engine/loop/hooks.h"
#include "game/data/store/rows_of.h"
#include "game/framework/text/currency_helper.h"
#include "game/localisation/localization_manager.h"

namespace Gameplay::DailyTasks {

using Zorv::Data::DataAccessor;
using Zorv::Localization::LocalizationManager;

const DataDailyTasksConfig* DailyTasksDataAccessor::ConfigData() {
  const auto* table = DataAccessor::GetData<DataAssetDailyTasksConfig>();
  return table ? table->DataOrNull() : nullptr;
}

std::string DailyTasksDataAccessor::GetLocalisedDescription(const std::string& goalId, int taskAmount) {
  const std::string amount = Zorv::Helper::CurrencyHelper::AsCurrency(taskAmount);
  const auto rows = Zorv::Data::RowsOf<DataAssetDailyTaskLocalisation>();
  const auto row = std::ranges::find(rows, goalId, &DataDailyTaskLocalisation::goalAlias);
  // The first row with this alias wins. Without one, the text still names the goal and the amount,
  // which shows which row is absent.
  if (row == rows.end()) return "[LOC ERROR] " + goalId + " - " + amount;
  return LocalizationManager::GetText(row->locId, LocalizationManager::GetStringReplaceFormatter(amount));
}

void DailyTasksDataAccessor::Initialise() {
  // Without the table at startup nothing is hooked, and no change is passed on.
  if (auto* table = DataAccessor::GetData<DataAssetDailyTasksConfig>())
    table->DetectedRemoteDataChangeAction += [] { OnConfigUpdated().Raise(); };
}
static const engine::StartupHook hook(&DailyTasksDataAccessor::Initialise);

}  // namespace Gameplay::DailyTasks
