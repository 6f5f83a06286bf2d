// The lines and keys that go out with a crash report.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/base/event.h"
#include "game/analytics/crashlytics/crashlytics_custom_key_handler.h"

namespace Zorv::Crashlytics {

// Holds both until the service is ready, and then delivers them in the order in which they came.
class CrashlyticsManager {
 public:
  static void Log(const std::string& message);

  static void Initialize();
  static bool IsInitialized();
  static const std::vector<std::shared_ptr<CrashlyticsCustomKeyHandler>>& CustomKeyHandlers();
  static inline engine::StaticEvent<> InitializedAction;
};

}  // namespace Zorv::Crashlytics
