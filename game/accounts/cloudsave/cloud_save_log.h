// The cloud save's lines in the log.
#pragma once

#include <string>

#include "game/accounts/log_categories.h"
#include "game/framework/logging/debug_logger.h"

namespace Zorv::CloudSave {

// These three differ only in severity. They share one category, so the cloud save's lines can be
// told from the rest of the log.
inline void Log(std::string_view line) { Debugging::DebugLogger::Log<Debugging::CloudSaveLogs>(line); }
inline void LogWarning(std::string_view line) { Debugging::DebugLogger::LogWarning<Debugging::CloudSaveLogs>(line); }
inline void LogError(std::string_view line) { Debugging::DebugLogger::LogError<Debugging::CloudSaveLogs>(line); }

// Capitalised, unlike what std::boolalpha would print.
inline std::string TextOf(bool truth) { return truth ? "True" : "False"; }

}  // namespace Zorv::CloudSave
