/*
 * Decides whether the badge is wanted and passes the answer to whatever shows it. A refresh asks
 * the hub's checks and raises Refreshed with the result; the visual component listens and switches
 * its object on or off. Refreshes come from a timed loop on the button, from the hub's
 * initialization, from a visual that is being enabled and from other code that calls
 * RefreshNotification.
 */
#include "game/earnhub/button/button_notification_handler.h"

#include <algorithm>

#include "engine/scene/object.h"
#include "engine/scene/routine.h"
#include "engine/types/describe.h"
#include "game/earnhub/button/notification_check.h"
#include "game/earnhub/earning_hub_manager.h"
#include "game/earnhub/log_categories.h"
#include "game/framework/logging/category_log.h"

namespace Zorv::EarningHub::Notifications {

constexpr Debugging::CategoryLog<EarningHubLogs> kLog(typeid(NotificationVisualHandler));

void ButtonNotificationHandler::RefreshNotification() {
  const auto isWanted = [](const auto& check) { return check->OnRefresh(); };
  // Until the hub is initialized the checks aren't asked and the answer is false. After that
  // any_of stops at the first true, so later checks, and whatever their OnRefresh does besides
  // answering, are skipped.
  Refreshed().Raise(EarningHubManager::IsInitialized() &&
                    std::ranges::any_of(EarningHubManager::NotificationChecks(), isWanted));
}

void ButtonNotificationHandler::WhenEnabled() {
  StartRoutine(KeepRefreshing());
  EarningHubManager::Initialized().Resubscribe(&RefreshNotification);
  Refreshed().Raise(false);
}

void ButtonNotificationHandler::WhenDisabled() { EarningHubManager::Initialized() -= &RefreshNotification; }

engine::Routine ButtonNotificationHandler::KeepRefreshing() {
  while (true) {
    RefreshNotification();
    // Read anew in each round, so a changed frequency counts from the next wait.
    co_await engine::Seconds(static_cast<float>(checkFrequencySeconds));
  }
}

void ButtonNotificationHandler::Describe(engine::TypeOf<ButtonNotificationHandler>& type) {
  type.Base<engine::Component>().Field("checkFrequencySeconds", &ButtonNotificationHandler::checkFrequencySeconds);
}
static const engine::Registered<ButtonNotificationHandler> registeredHandler;

void NotificationVisualHandler::WhenEnabled() {
  if (!containerObject) {
    kLog.Warning("Contain is null, please fix reference.");
    // Without a container nothing is subscribed, which OnStateChanged relies on when it uses the
    // container unchecked.
    return;
  }
  ButtonNotificationHandler::Refreshed().Resubscribe({this, &NotificationVisualHandler::OnStateChanged});
  // Subscribed first and hidden second, so that the refresh below reaches this object and has the
  // last word.
  containerObject->SetActive(false);
  ButtonNotificationHandler::RefreshNotification();
}

void NotificationVisualHandler::WhenDisabled() {
  ButtonNotificationHandler::Refreshed() -= {this, &NotificationVisualHandler::OnStateChanged};
}

void NotificationVisualHandler::OnStateChanged(bool isWanted) { containerObject->SetActive(isWanted); }

void NotificationVisualHandler::Describe(engine::TypeOf<NotificationVisualHandler>& type) {
  type.Base<engine::Component>().Field("containerObject", &NotificationVisualHandler::containerObject);
}
static const engine::Registered<NotificationVisualHandler> registeredVisual;

}  // namespace Zorv::EarningHub::Notifications
