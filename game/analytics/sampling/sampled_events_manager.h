// Thins out the events that the settings name.
#pragma once

#include <memory>
#include <string>

#include "game/analytics/analytics_event.h"

namespace Zorv::Analytics::SampledEvents {

struct SampledEventSendInfo;

// An installation draws once for each rule and keeps the draw, so a higher probability adds players and drops none.
class SampledEventsManager {
 public:
  // May exclude the event from sending, or switch its batching on.
  static void UpdateEventWithSampling(AnalyticsEvent& event);

  // The rule as it stands now, or none.
  static std::shared_ptr<const SampledEventSendInfo> TryGetEventSendInfo(const std::string& eventName);
  static bool ShouldEventSendBasedOnProbability(const std::string& eventName);
  // Makes the draws that are missing.
  static void InitializeShouldSendLookupValues();
};

}  // namespace Zorv::Analytics::SampledEvents
