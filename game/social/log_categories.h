// The log category of helpers and the league.
#pragma once

#include "game/framework/logging/log_categories.h"

namespace Zorv::Debugging {
struct SocialLogs : LogCategory {};
}  // namespace Zorv::Debugging
