// The game's log, filtered by category.
//
//   DebugLogger::Log<SaveLogs>("Saved.", typeid(SaveManager));  // SaveLogs/SaveManager: Saved.
#pragma once

#include <concepts>
#include <string>
#include <string_view>
#include <typeinfo>
#include <vector>

#include "engine/base/errors.h"
#include "engine/base/log.h"
#include "game/framework/logging/environment_detection.h"
#include "game/framework/logging/log_categories.h"

namespace Zorv::Debugging {

// Who writes a line: a class, a name for what is no class, or nobody.
class LogOrigin {
 public:
  constexpr LogOrigin() = default;
  constexpr LogOrigin(const std::type_info& type) : type(&type) {}
  constexpr LogOrigin(const char* name) : name(name) {}

  std::string Name() const { return type ? engine::SimpleName(*type) : name; }

 private:
  const std::type_info* type = nullptr;
  const char* name = "";
};

// Information and warnings are written only in a development build, errors in every build.
class DebugLogger {
 public:
  template <std::derived_from<LogCategory> Category>
  static void Log(std::string_view message, LogOrigin logOriginType = {}, bool disableLog = false) {
    if (!disableLog) Write(engine::LogLevel::Info, typeid(Category), logOriginType, message);
  }
  template <std::derived_from<LogCategory> Category>
  static void LogWarning(std::string_view message, LogOrigin logOriginType = {}, bool disableLog = false) {
    if (!disableLog) Write(engine::LogLevel::Warning, typeid(Category), logOriginType, message);
  }
  template <std::derived_from<LogCategory> Category>
  static void LogError(std::string_view message, LogOrigin logOriginType = {}, bool disableLog = false) {
    if (!disableLog) Write(engine::LogLevel::Error, typeid(Category), logOriginType, message);
  }

  // A category that the settings don't name is off.
  template <std::derived_from<LogCategory> Category>
  static bool IsLogCategoryEnabled() {
    return IsLogCategoryEnabled(engine::SimpleName(typeid(Category)));
  }
  static bool IsLogCategoryEnabled(std::string_view categoryName);
  static std::vector<std::string> GetAllCategoryNames();
  static bool IsDevMode() { return EnvironmentDetection::IsDevelopment(); }

  // Without a settings asset only errors are written.
  static void Initialize();

 private:
  static void Write(engine::LogLevel level, const std::type_info& category, LogOrigin origin, std::string_view message);
};

}  // namespace Zorv::Debugging
