// The log lines of remote configuration.
#pragma once

#include <string_view>

#include "game/data/log_categories.h"
#include "game/framework/logging/debug_logger.h"

namespace Zorv::RemoteConfig {

// The category is fixed in both functions, so callers pass only the text and can't file a line
// under another one.
inline void Log(std::string_view line) { Debugging::DebugLogger::Log<Debugging::RemoteConfigLogs>(line); }
inline void LogError(std::string_view line) { Debugging::DebugLogger::LogError<Debugging::RemoteConfigLogs>(line); }

}  // namespace Zorv::RemoteConfig
