// TODO(earnhub): what the hub's core calls of its other folders. Each block gives way to an include of the real header,
// and this file goes when the last has gone.
#pragma once

#include <string>
#include <vector>

#include "engine/scene/component.h"
#include "engine/types/describe.h"
#include "game/data/remote_config/remote_json.h"

// button/notification_check.h and its NotificationCheckSeenHub
namespace Zorv::EarningHub::Notifications {
class NotificationCheck : public engine::Component {
 public:
  virtual bool OnRefresh() = 0;
};
struct NotificationCheckSeenHub {
  static bool HasSeenHub() { return false; }
};
}  // namespace Zorv::EarningHub::Notifications
