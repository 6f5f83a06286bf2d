// The sats client's lines in the log.
#pragma once

#include "game/framework/logging/debug_logger.h"
#include "game/sats/log_categories.h"

namespace Zorv::Security {

// These helpers fix the log category, so a caller chooses only the level, and all their lines can
// be found under ServerSatsLog.
inline void LogSats(std::string_view text) { Debugging::DebugLogger::Log<Debugging::ServerSatsLog>(text); }
inline void LogSatsWarning(std::string_view text) {
  Debugging::DebugLogger::LogWarning<Debugging::ServerSatsLog>(text);
}
inline void LogSatsError(std::string_view text) { Debugging::DebugLogger::LogError<Debugging::ServerSatsLog>(text); }

}  // namespace Zorv::Security
