// The lines that the privacy flow writes.
#pragma once

#include "game/device/log_categories.h"
#include "game/framework/logging/debug_logger.h"

namespace Zorv::Privacy {

// These three differ only in level: all of them write under the PrivacyLogs category, so callers
// needn't name it.
inline void Log(std::string_view line) { Debugging::DebugLogger::Log<Debugging::PrivacyLogs>(line); }
inline void LogWarning(std::string_view line) { Debugging::DebugLogger::LogWarning<Debugging::PrivacyLogs>(line); }
inline void LogError(std::string_view line) { Debugging::DebugLogger::LogError<Debugging::PrivacyLogs>(line); }

}  // namespace Zorv::Privacy
