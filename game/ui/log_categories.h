// The log category of the tutorial.
#pragma once

#include "game/framework/logging/log_categories.h"

namespace Zorv::Debugging {
struct TutorialLogs : LogCategory {};
}  // namespace Zorv::Debugging
