// Lines of the log about helpers and the league.
#pragma once

#include "engine/text/format.h"
#include "game/framework/logging/debug_logger.h"
#include "game/social/log_categories.h"

namespace Game::Social {

// The text is formatted before the logger gets it, so each call pays for the formatting even if
// the line is dropped.
template <class... Arguments>
void LogWarning(std::string_view text, const Arguments&... arguments) {
  Zorv::Debugging::DebugLogger::LogWarning<Zorv::Debugging::SocialLogs>(engine::FormatInvariant(text, arguments...));
}
// Works as LogWarning does, under the same category, but at the error level.
template <class... Arguments>
void LogError(std::string_view text, const Arguments&... arguments) {
  Zorv::Debugging::DebugLogger::LogError<Zorv::Debugging::SocialLogs>(engine::FormatInvariant(text, arguments...));
}

}  // namespace Game::Social
