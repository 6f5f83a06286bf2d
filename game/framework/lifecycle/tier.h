// Raising a tier of the hub or the scene loader.
#pragma once

#include <string>
#include <string_view>

#include "engine/base/event.h"
#include "game/framework/logging/debug_logger.h"

namespace Zorv::Lifecycle {

// The line goes to the log first. A handler that fails doesn't keep the later ones from their turn.
template <class... Args>
void RaiseTier(std::string_view logLine, const engine::Event<Args...>& tier, const Args&... args) {
  Debugging::DebugLogger::Log<Debugging::LifecycleLogs>(logLine);
  tier.RaiseGuarded(args...);
}

}  // namespace Zorv::Lifecycle
