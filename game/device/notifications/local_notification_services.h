// The operating system's side of reminders.
#pragma once

#include <optional>
#include <string>

#include "engine/base/action.h"
#include "engine/math/color.h"
#include "engine/time/date_time.h"

namespace Zorv::LocalNotifications {

struct LocalNotificationReturnThroughNotificationData {
  std::string metaDescription;
};

class ILocalNotificationServices {
 public:
  virtual ~ILocalNotificationServices() = default;

  virtual void Initialize(const engine::Action<>& onComplete) = 0;
  virtual void CancelNotification(const std::string& instanceId) = 0;
  virtual void CancelAllNotifications() = 0;
  virtual void ScheduleNotification(const std::string& instanceId, const std::string& dataId, const std::string& title,
                                    const std::string& message, engine::DateTime fireDate,
                                    std::optional<engine::Color> color) = 0;
  // Of the notification through which the game was opened, if it was.
  virtual std::optional<LocalNotificationReturnThroughNotificationData> ReturnThroughNotificationData() = 0;
};

}  // namespace Zorv::LocalNotifications
