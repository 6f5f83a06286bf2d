// The log category of adverts.
#pragma once

#include "game/framework/logging/log_categories.h"

namespace Zorv::Debugging {
struct AdvertLogs : LogCategory {};
}  // namespace Zorv::Debugging
