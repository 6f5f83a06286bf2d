// The framework's categories of the log; every other folder has a log_categories.h of its own.
// A class's name begins its lines and is its key in assets/Zorv/LoggerSettings.asset.
#pragma once

namespace Zorv::Debugging {

struct LogCategory {
  LogCategory() = delete;
};

struct ConditionLogs : LogCategory {};
struct IdleTimeLogs : LogCategory {};
struct LifecycleLogs : LogCategory {};

}  // namespace Zorv::Debugging
