// Shorthands for the lines that logins write.
#pragma once

#include "game/accounts/log_categories.h"
#include "game/framework/logging/debug_logger.h"

namespace Zorv::Authentication {

// The three differ in severity alone: each fixes AuthenticationLogs as the category, so a caller
// passes nothing but the text. A further shorthand has to name that category too.
inline void Log(std::string_view text) { Debugging::DebugLogger::Log<Debugging::AuthenticationLogs>(text); }
inline void LogWarning(std::string_view text) {
  Debugging::DebugLogger::LogWarning<Debugging::AuthenticationLogs>(text);
}
inline void LogError(std::string_view text) { Debugging::DebugLogger::LogError<Debugging::AuthenticationLogs>(text); }

}  // namespace Zorv::Authentication
