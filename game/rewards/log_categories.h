// The log categories of rewards and tasks.
#pragma once

#include "game/framework/logging/log_categories.h"

struct RewardSystemLogs : Zorv::Debugging::LogCategory {};
struct TaskSystemLogs : Zorv::Debugging::LogCategory {};
