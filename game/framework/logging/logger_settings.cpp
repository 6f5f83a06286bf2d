/*
 * Describes the fields by which the settings are read from an asset, and registers LoggerSettings
 * under its type name.
 */
#include "game/framework/logging/logger_settings.h"

#include "engine/types/describe.h"

namespace Zorv::Debugging {

void LogCategorySetting::Describe(engine::TypeOf<LogCategorySetting>& type) {
  type.Field("categoryTypeName", &LogCategorySetting::categoryTypeName)
      .Field("enableLogs", &LogCategorySetting::enableLogs);
}

// In the asset the list is spelled CategorySettings, with a capital, unlike the member.
void LoggerSettings::Describe(engine::TypeOf<LoggerSettings>& type) {
  type.Base<engine::Asset>()
      .Field("alwaysLogErrors", &LoggerSettings::alwaysLogErrors)
      .Field("CategorySettings", &LoggerSettings::categorySettings);
}
static const engine::Registered<LoggerSettings> registered;

}  // namespace Zorv::Debugging
