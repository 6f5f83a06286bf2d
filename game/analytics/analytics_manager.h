// The one door through which the game reports how it is played.
//
//   AnalyticsManager::SendAnalyticEvent("tutorial_step", {{"step", stepId}});
//   AnalyticsManager::SendAnalyticEvent(AnalyticsEventPackOpen(packId));
#pragma once

#include <concepts>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/base/event.h"
#include "game/analytics/analytics_event.h"

namespace Zorv::Analytics {

class AnalyticsSettings;

// What it is given waits, in memory and in order, until every platform is ready: for that, and for nothing else.
class AnalyticsManager {
 public:
  // Sampling may drop the event, and batching may hold it back.
  static void SendAnalyticEvent(std::shared_ptr<AnalyticsEvent> event);
  static void SendAnalyticEvent(std::string eventName, EventParameters parameters = {});
  template <std::derived_from<AnalyticsEvent> Event>
  static void SendAnalyticEvent(Event event) {
    SendAnalyticEvent(std::shared_ptr<AnalyticsEvent>(new Event(std::move(event))));
  }
  // Past sampling and batching. Adds "batch_quantity" and "playtime_cuml" as the event leaves.
  static void ProcessSendEvent(const std::shared_ptr<AnalyticsEvent>& event);
  // With each event that is about to leave. A handler may add parameters, or exclude it from sending.
  static inline engine::StaticEvent<AnalyticsEvent&> PreSendAnalyticsEventAction;

  static void SetUserProperties(std::vector<UserProperty> properties);
  static inline engine::StaticEvent<> UserPropertiesSetThatCouldImmediatelyChangeUserSegmentAction;

  // What the first platform calls this installation; empty text when it can't tell.
  static void GetUserId(engine::Action<std::string> onComplete = {});
  static std::optional<std::string> TryGetCachedUserId();
  // After every GetUserId.
  static inline engine::StaticEvent<std::string> RetrievedUserIdAction;

  static bool IsInitialized();
  static bool AllPlatformsAreInitialized();
  static inline engine::StaticEvent<> AllPlatformsInitializedAction;
  // Runs the action at once, or in its turn with whatever else waits.
  static void EnsureInitialized(const engine::Action<>& action);

  static Analytics::AnalyticsSettings& AnalyticsSettings();
};

}  // namespace Zorv::Analytics
