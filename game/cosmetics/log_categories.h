// The log category of cosmetics.
#pragma once

#include "game/framework/logging/log_categories.h"

namespace Zorv::Debugging {
struct CosmeticLogs : LogCategory {};
}  // namespace Zorv::Debugging
