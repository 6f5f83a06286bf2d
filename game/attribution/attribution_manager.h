// Which network, campaign and advert brought the player, and at what cost.
#pragma once

#include <optional>
#include <string>

#include "engine/types/type_of.h"
#include "game/analytics/event_parameter.h"

namespace Zorv::Analytics::Attribution {

struct AttributionInfo {
  EventParameters GetInfoAsParameters() const;

  bool DataIsValid = false;
  std::string UserAttributionPlatformId;
  std::string Network;
  std::string Adgroup;
  std::string Campaign;
  std::string Creative;
  std::string CostType;
  double CostAmount = 0;
  std::string CostCurrency;
};

// A family, of which the first member that is initialised answers.
class AttributionPlatform {
 public:
  virtual ~AttributionPlatform() = default;
  virtual bool IsInitialized() const = 0;
  virtual Attribution::AttributionInfo AttributionInfo() const = 0;

  static void Describe(engine::TypeOf<AttributionPlatform>&) {}
};

// Once in the life of an installation it adds the attribution to a "new_user_info" or "session_info" event.
class AttributionManager {
 public:
  static bool IsInitialized() { return TryGetAttributionInfo().has_value(); }
  // The record isn't valid while the platform knows nothing.
  static std::optional<AttributionInfo> TryGetAttributionInfo();
  // Only of a valid record.
  static std::optional<EventParameters> TryGetAttributionParameters();
};

}  // namespace Zorv::Analytics::Attribution
