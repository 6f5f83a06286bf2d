// Lines of the log about cosmetics.
#pragma once

#include "engine/text/format.h"
#include "game/cosmetics/log_categories.h"
#include "game/framework/logging/debug_logger.h"

namespace Gameplay::Cosmetics {

// Both helpers format their text with engine::FormatInvariant and hand the result to DebugLogger
// under the CosmeticLogs category, one as a warning and one as an error, so callers needn't name
// the category.
template <class... Arguments>
void LogWarning(std::string_view text, const Arguments&... arguments) {
  Zorv::Debugging::DebugLogger::LogWarning<Zorv::Debugging::CosmeticLogs>(engine::FormatInvariant(text, arguments...));
}
template <class... Arguments>
void LogError(std::string_view text, const Arguments&... arguments) {
  Zorv::Debugging::DebugLogger::LogError<Zorv::Debugging::CosmeticLogs>(engine::FormatInvariant(text, arguments...));
}

}  // namespace Gameplay::Cosmetics
