// The log categories of analytics and crash reports.
#pragma once

#include "game/framework/logging/log_categories.h"

namespace Zorv::Debugging {
struct AnalyticsLogs : LogCategory {};
struct CrashlyticsLogs : LogCategory {};
}  // namespace Zorv::Debugging
