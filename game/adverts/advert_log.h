// Writes in the log category of adverts, from a composite format.
//
//   AdvertLog(typeid(AdvertManager)).Info("Display ad called. AdType {0}", adType);
#pragma once

#include "engine/text/format.h"
#include "engine/types/describe.h"
#include "engine/types/enums.h"
#include "game/adverts/ad_type.h"
#include "game/adverts/log_categories.h"
#include "game/framework/logging/debug_logger.h"

namespace Zorv::Adverts {

// Built where it is needed, with the class that writes as the origin of its entries.
class AdvertLog {
 public:
  explicit constexpr AdvertLog(const std::type_info& origin) : origin(origin) {}

  // Returns before any formatting unless dev mode is on; errors below are written in both modes.
  void Info(std::string_view format, const auto&... arguments) const {
    if (!Logger::IsDevMode()) return;
    Logger::Log<Debugging::AdvertLogs>(engine::FormatInvariant(format, Written(arguments)...), origin);
  }

  void Error(std::string_view format, const auto&... arguments) const {
    Logger::LogError<Debugging::AdvertLogs>(engine::FormatInvariant(format, Written(arguments)...), origin);
  }

 private:
  using Logger = Debugging::DebugLogger;

  // For an AdType this plain function wins over the template below, so {0} shows the type's name.
  static std::string Written(AdType adType) { return engine::EnumName(adType); }
  static const auto& Written(const auto& value) { return value; }

  // A reference is enough, since a typeid result lives until the program ends.
  const std::type_info& origin;
};

}  // namespace Zorv::Adverts
