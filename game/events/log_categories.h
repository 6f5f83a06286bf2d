// The log categories of events.
#pragma once

#include "game/framework/logging/log_categories.h"

struct StarterEventLogs : Zorv::Debugging::LogCategory {};
struct LimitedTimeEventLogs : Zorv::Debugging::LogCategory {};
