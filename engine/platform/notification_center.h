// The system's service that shows a notification at a set time, also while the game is closed.
#pragma once

#include <optional>
#include <string>

#include "engine/math/color.h"
#include "engine/platform/platform.h"
#include "engine/time/date_time.h"

namespace engine {

class NotificationCenter {
 public:
  static constexpr int kHighImportance = 4;

  struct Channel {
    std::string id;
    std::string name;
    std::string description;
    int importance = 0;
  };

  struct Notification {
    std::string title;
    std::string text;
    DateTime fireTime;  // UTC.
    std::string intentData;
    // Left empty, these are the system's own.
    std::string smallIcon;
    std::string largeIcon;
    std::optional<Color> color;
  };

  enum class Status { Unavailable = -1, Unknown = 0, Scheduled = 1, Delivered = 2 };

  virtual ~NotificationCenter() = default;

  virtual void Initialize() = 0;
  virtual void RegisterChannel(const Channel& channel) = 0;
  // Gives the notification's id. A channel that isn't registered is an error.
  virtual int Send(const Notification& notification, std::string_view channelId) = 0;
  virtual void CancelScheduled(int id) = 0;
  virtual void CancelAllScheduled() = 0;
  virtual void CancelAllDisplayed() = 0;
  virtual Status StatusOf(int id) const = 0;

  // The intent data of the notification through which the player came in. Each opening is told once.
  virtual std::optional<std::string> TakeLastIntent() = 0;
};

}  // namespace engine
