// Decides when a play session begins: at the start, and on a return after half an hour or more.
#pragma once

#include <optional>

#include "engine/base/event.h"
#include "engine/time/date_time.h"

namespace Zorv::Lifecycle {

class NewSessionDetector {
 public:
  static constexpr int SessionTimeoutDurationInMinutes = 30;

  static inline engine::StaticEvent<> DetectedNewSessionAction;

  static void Initialize();

 private:
  static void OnFirstValidScene();
  static void OnApplicationFocus(bool hasFocus);
};

}  // namespace Zorv::Lifecycle
