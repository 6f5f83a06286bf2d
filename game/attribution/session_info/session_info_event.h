// The report, once a run, of the phone and of who the player is to the other services.
#pragma once

#include "engine/base/event.h"
#include "game/analytics/analytics_event.h"

namespace Zorv::Analytics::SessionInfo {

class AnalyticsEventSessionInfo : public AnalyticsEventCustom {
 public:
  explicit AnalyticsEventSessionInfo(EventParameters sessionInfoParameters)
      : AnalyticsEventCustom("session_info", std::move(sessionInfoParameters)) {}
};

// Sends it when every value that comes by itself is there, or else some seconds after the privacy flow has ended.
class EventHandlerSessionInfo {
 public:
  static constexpr float EventSendTimeout = 8;

  static bool HasSentEvent();
  static inline engine::StaticEvent<> SentEventAction;
};

}  // namespace Zorv::Analytics::SessionInfo
