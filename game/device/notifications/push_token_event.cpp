#include "game/device/notifications/push_token_event.h"

#include "engine/loop/hooks.h"
#include "game/analytics/analytics_manager.h"
#include "game/analytics/log_categories.h"
#include "game/device/notifications/push_notification_manager.h"
#include "game/framework/lifecycle/new_session_detector.h"
#include "game/framework/logging/category_log.h"

namespace Zorv::Analytics {

EventParameters AnalyticsEventPushRegistrationToken::GetFormattedParameters() const {
  return CutToFit("push_token", registrationToken, "push_token_", 0);
}

namespace EventHandlerPushRegistrationToken {
namespace {

using PushNotifications::PushNotificationManager;

constexpr Debugging::CategoryLog<Debugging::AnalyticsLogs> kLog("EventHandlerPushRegistrationToken");

void SendRegistrationToken() {
  PushNotificationManager::GetRegistrationToken(
      [](const std::string& token) {
        kLog.Info("Sending registration token to analytics");
        AnalyticsManager::SendAnalyticEvent(AnalyticsEventPushRegistrationToken(token));
      },
      [] { kLog.Info("Failed to get registration token and cannot pass it to analytics"); });
}

void OnDetectedNewSession() { PushNotificationManager::EnsureInitialized(&SendRegistrationToken); }

void InitializeOnAssemblyLoad() { Lifecycle::NewSessionDetector::DetectedNewSessionAction() += &OnDetectedNewSession; }
const engine::StartupHook hook(&InitializeOnAssemblyLoad, engine::HookPhase::CodeLoaded);

}  // namespace
}  // namespace EventHandlerPushRegistrationToken

}  // namespace Zorv::Analytics
