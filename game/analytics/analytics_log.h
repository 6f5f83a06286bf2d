// The log of the analytics code.
#pragma once

#include "game/analytics/log_categories.h"
#include "game/framework/logging/debug_logger.h"

namespace Zorv::Analytics {

inline void LogAnalytics(std::string_view line, Debugging::LogOrigin origin) {
  Debugging::DebugLogger::Log<Debugging::AnalyticsLogs>(line, origin);
}

}  // namespace Zorv::Analytics
