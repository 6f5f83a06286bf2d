// Keeps the place for the start of a further analytics service. It does nothing, and nothing calls it.
#pragma once

#include "engine/base/event.h"

namespace Zorv::Analytics {

class GameAnalyticsInitializer {
 public:
  static void Initialize() {}
  static void OnAppTrackingPermissionStateUpdated() {}
  static bool HasCalledInitialize() { return false; }
  static inline engine::StaticEvent<> InitializeCalledAction;
};

}  // namespace Zorv::Analytics
