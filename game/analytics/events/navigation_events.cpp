/*
 * Reports navigation in two ways under one event name: as an event object with a screen and two
 * details, or through the helper's static calls, which pass the name and parameters directly.
 * Controls reach those calls through the registered operations.
 */
#include "game/analytics/events/navigation_events.h"

#include "engine/types/describe.h"
#include "game/analytics/analytics_manager.h"
#include "game/analytics/crash_keys/last_opened_screen.h"

using Zorv::Analytics::AnalyticsManager;

Zorv::Analytics::EventParameters Zorv::Analytics::AnalyticsEventUiNavigate::GetFormattedParameters() const {
  return {{"screen", screen}, {"screen2", info1}, {"screen3", info2}};
}

void AnalyticsHelper::SendUiNavigateEvent(const std::string& screenId) {
  AnalyticsManager::SendAnalyticEvent(EventKey, {{"screen", screenId}});
  // Only screens update this key; opening a product leaves the last screen in place.
  CrashlyticsKeyHandlerLastOpenedScreen::SetLastOpenedScreen(screenId);
}

void AnalyticsHelper::SendPurchaseNavigateEvent(const std::string& screenName, const std::string& productId) {
  AnalyticsManager::SendAnalyticEvent(EventKey, {{"screen1", screenName}, {"product_id", productId}});
}

void AnalyticsHelper::Describe(engine::TypeOf<AnalyticsHelper>& type) {
  // Scenes refer to these names as text, so a renamed one must change there too.
  type.Base<engine::Component>()
      .Operation("SendUiNavigationEvent", &AnalyticsHelper::SendUiNavigationEvent)
      .Operation("SendStoreNavigationEvent", &AnalyticsHelper::SendStoreNavigationEvent);
}
static const engine::Registered<AnalyticsHelper> registered;
