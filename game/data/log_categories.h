// The log categories of game data and remote configuration.
#pragma once

#include "game/framework/logging/log_categories.h"

namespace Zorv::Debugging {
struct DataLogs : LogCategory {};
struct RemoteConfigLogs : LogCategory {};
}  // namespace Zorv::Debugging
