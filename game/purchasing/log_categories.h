// The log category of the store.
#pragma once

#include "game/framework/logging/log_categories.h"

namespace Zorv::Debugging {
struct PurchasingLogs : LogCategory {};
}  // namespace Zorv::Debugging
