// The report that the player came into the game by tapping a notification.
#pragma once

#include "game/analytics/analytics_event.h"

namespace Zorv::Notifications {

enum class NotificationType { Local, Push };

class AnalyticsEventNotificationReturnToApp : public Analytics::AnalyticsEvent {
 public:
  AnalyticsEventNotificationReturnToApp(std::string description, NotificationType notificationType)
      : description(std::move(description)), notificationType(notificationType) {}

  std::string EventName() const override { return "notification_return"; }

 private:
  Analytics::EventParameters GetFormattedParameters() const override {
    return {{"description", description},
            {"notification_type", notificationType == NotificationType::Local ? "local" : "push"}};
  }

  std::string description;
  NotificationType notificationType;
};

}  // namespace Zorv::Notifications
