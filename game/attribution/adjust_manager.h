// Starts Adjust, the attribution partner, once the player has answered the privacy requests.
#pragma once

#include <optional>
#include <string>

#include "engine/base/event.h"
#include "engine/platform/attribution_service.h"

namespace Zorv::Adjust {

using AdjustConfig = engine::AttributionService::Config;
using AdjustAttribution = engine::AttributionService::Attribution;

// Its settings are the template Zorv/Adjust.
class AdjustManager {
 public:
  // True from the frame after the start on.
  static bool IsInitialized();
  // Both are asked for anew in each run.
  static std::optional<std::string> TryGetAdjustAdId();
  static const std::optional<AdjustAttribution>& TryGetAttribution();

  // A handler may change the configuration.
  static inline engine::StaticEvent<AdjustConfig&> AdjustPreInitializationAction;
  static inline engine::StaticEvent<> AdjustInitializedAction;
  static void WhenReady(const engine::Action<>& action) {
    IsInitialized() ? action() : AdjustInitializedAction().Resubscribe(action);
  }
  static inline engine::StaticEvent<> AdjustAdIdPopulatedAction;
};

}  // namespace Zorv::Adjust
