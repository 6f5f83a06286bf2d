// The asset that switches the log's categories on and off.
#pragma once

#include <string>
#include <vector>

#include "engine/assets/asset.h"

namespace Zorv::Debugging {

struct LogCategorySetting {
  std::string categoryTypeName;
  bool enableLogs = false;

  static void Describe(engine::TypeOf<LogCategorySetting>& type);
};

struct LoggerSettings : engine::Asset {
  bool alwaysLogErrors = true;
  std::vector<LogCategorySetting> categorySettings;

  static void Describe(engine::TypeOf<LoggerSettings>& type);
};

}  // namespace Zorv::Debugging
