// The log category of the save system.
#pragma once

#include "game/framework/logging/log_categories.h"

namespace Zorv::Debugging {
struct SaveLogs : LogCategory {};
}  // namespace Zorv::Debugging
