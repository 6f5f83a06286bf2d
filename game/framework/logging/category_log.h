// Writes in one category of the game's log, from texts with places for values.
//
//   constexpr CategoryLog<SaveLogs> kLog(typeid(SaveManager));
//   kLog.Info("{0} values saved.", count);   // SaveLogs/SaveManager: 12 values saved.
#pragma once

#include <type_traits>

#include "engine/text/format.h"
#include "engine/types/enums.h"
#include "game/framework/logging/debug_logger.h"

namespace Zorv::Debugging {

// Binds a category and an origin once, so that the code that logs passes only a text and its
// values.
template <std::derived_from<LogCategory> Category>
class CategoryLog {
 public:
  constexpr CategoryLog() = default;
  constexpr explicit CategoryLog(LogOrigin origin) : origin(origin) {}

  void Info(std::string_view text, const auto&... values) const {
    // The build is checked before the text is put together, so a release doesn't format lines that
    // DebugLogger would drop anyway.
    if (DebugLogger::IsDevMode()) DebugLogger::Log<Category>(Written(text, values...), origin);
  }
  void Warning(std::string_view text, const auto&... values) const {
    if (DebugLogger::IsDevMode()) DebugLogger::LogWarning<Category>(Written(text, values...), origin);
  }
  void Error(std::string_view text, const auto&... values) const {
    // Without that check, since errors can appear in every build; category and settings decide
    // later, after formatting.
    DebugLogger::LogError<Category>(Written(text, values...), origin);
  }

 private:
  static std::string Written(std::string_view text, const auto&... values) {
    return engine::FormatInvariant(text, Readable(values)...);
  }
  static decltype(auto) Readable(const auto& value) {
    // The parameter is a const reference, which is_enum_v would never match, so the qualifiers are
    // stripped first.
    if constexpr (std::is_enum_v<std::remove_cvref_t<decltype(value)>>) {
      return engine::EnumName(value);
    } else {
      // Other values pass on by reference, without a copy.
      return (value);
    }
  }

  LogOrigin origin;
};

}  // namespace Zorv::Debugging
