// The badge on the hub's buttons.
#pragma once

#include "engine/base/event.h"
#include "engine/scene/component.h"

namespace Zorv::EarningHub::Notifications {

// Stands on a button of the hub, and asks for the badge again from time to time.
class ButtonNotificationHandler : public engine::Component {
 public:
  // Whether the badge is to be shown: the first reason that holds is enough.
  static void RefreshNotification();
  static inline engine::StaticEvent<bool> Refreshed;

  static void Describe(engine::TypeOf<ButtonNotificationHandler>& type);

 private:
  void WhenEnabled() override;
  void WhenDisabled() override;
  engine::Routine KeepRefreshing();

  int checkFrequencySeconds = 60;
};

// Shows the badge, wherever it is.
class NotificationVisualHandler : public engine::Component {
 public:
  static void Describe(engine::TypeOf<NotificationVisualHandler>& type);

 private:
  void WhenEnabled() override;
  void WhenDisabled() override;
  void OnStateChanged(bool isWanted);

  engine::Ref<engine::Object> containerObject;
};

}  // namespace Zorv::EarningHub::Notifications
