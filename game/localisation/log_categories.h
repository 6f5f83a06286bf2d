// The log category of localisation.
#pragma once

#include "game/framework/logging/log_categories.h"

namespace Zorv::Localization {
struct LocalizationLogs : Debugging::LogCategory {};
}  // namespace Zorv::Localization
