// Draws a day's tasks from the table.
#pragma once

#include <span>
#include <vector>

#include "game/events/dailytasks/daily_task_tables.h"

namespace Gameplay::DailyTasks {

// Those of every day, and then others at random until there are `count`, of which as few as possible overlap.
std::vector<DataDailyTask> DrawDailyTasks(std::span<const DataDailyTask> table, int count, bool withSats,
                                          bool withInvestor);

}  // namespace Gameplay::DailyTasks
