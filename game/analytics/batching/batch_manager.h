// Holds back events that come in runs, such as coins earned one by one, and lets each run leave as one event.
#pragma once

#include <memory>

#include "engine/base/event.h"
#include "game/analytics/analytics_event.h"

namespace Zorv::Analytics {

struct BatchElementInfo;

// A held event leaves when its time is up or the game loses the focus. None is saved.
class BatchManager {
 public:
  // The event's own decision, or else that of the settings, which it notes on the event when it is yes.
  static bool ShouldEventBeBatched(AnalyticsEvent& event);
  // Merges the event into the first held one that equals it, or holds it.
  static void BatchEvent(std::shared_ptr<AnalyticsEvent> event);
  static void RequestSendAllEventsAndCleanUp();
  static inline engine::StaticEvent<std::shared_ptr<AnalyticsEvent>> RequestSendBatchedEventAction;

  // The settings' entry for its class, or none.
  static const BatchElementInfo* GetBatchElementInfo(const AnalyticsEvent& event);
  // Among the held events of its class; -1 when none equals it.
  static int GetMatchingBatchIndex(const AnalyticsEvent& event);
  static bool CompareAnalyticsEvents(const AnalyticsEvent& first, const AnalyticsEvent& second);
};

}  // namespace Zorv::Analytics
