// The service that collects what went wrong on players' devices.
#pragma once

#include <exception>
#include <string_view>

#include "engine/platform/platform.h"

namespace engine {

class CrashReports {
 public:
  virtual ~CrashReports() = default;

  // Lines and keys go out with the next report. Of each key the latest value counts.
  virtual void Log(std::string_view line) = 0;
  virtual void SetKey(std::string_view key, std::string_view value) = 0;

  // Reports an error that the game has survived.
  virtual void LogException(const std::exception& error) = 0;
};

}  // namespace engine
