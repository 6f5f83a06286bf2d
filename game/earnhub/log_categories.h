// The log category of the earn hub.
#pragma once

#include "game/framework/logging/log_categories.h"

namespace Zorv::EarningHub {
struct EarningHubLogs : Debugging::LogCategory {};
}  // namespace Zorv::EarningHub
