// The log category of events.
#pragma once

#include "game/framework/logging/log_categories.h"

struct StarterEventLogs : Zorv::Debugging::LogCategory {};
