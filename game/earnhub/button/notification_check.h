// One reason for a badge on the hub's buttons.
#pragma once

#include "engine/scene/component.h"

namespace Zorv::EarningHub::Notifications {

// Stands in the hub's object, whose order they are asked in.
class NotificationCheck : public engine::Component {
 public:
  // Whether the badge is wanted.
  virtual bool OnRefresh() = 0;

  static void Describe(engine::TypeOf<NotificationCheck>& type);
};

// The player has never opened the hub.
class NotificationCheckSeenHub : public NotificationCheck {
 public:
  static bool HasSeenHub();
  bool OnRefresh() override { return !HasSeenHub(); }

  static void Describe(engine::TypeOf<NotificationCheckSeenHub>& type);

 private:
  void WhenEnabled() override;
  void WhenDisabled() override;

  void OnHubInitialized();
  void OnEarningsHubOpened();
  void OnWebviewDisplayStateChange();
};

// A day has passed since the player was last there. The list of offers has news of its own.
class NotificationCheckTimePassed : public NotificationCheck {
 public:
  static bool HasPassedNotifyTime();
  bool OnRefresh() override;

  static void Describe(engine::TypeOf<NotificationCheckTimePassed>& type);

 private:
  void WhenEnabled() override;
  void WhenDisabled() override;

  static void OnHubInitialized();
  static void OnEarningsHubOpened();
  static void OnWebviewDisplayStateChange();
  static void WaitForNotifyTime();
};

// The list has an offer that the player hasn't seen.
class NotificationCheckNewOffers : public NotificationCheck {
 public:
  static bool HasNewOffers();
  static void SetHasNewOffers(bool value);
  bool OnRefresh() override;

  static void Describe(engine::TypeOf<NotificationCheckNewOffers>& type);

 private:
  void WhenEnabled() override;
  void WhenDisabled() override;

  void OnHubInitialized();
  void OnEarningsHubOpened();
};

// An offer can be collected, and the web page doesn't say so.
class NotificationCheckOfferClaimable : public NotificationCheck {
 public:
  bool OnRefresh() override;

  static void Describe(engine::TypeOf<NotificationCheckOfferClaimable>& type);

 private:
  void WhenEnabled() override;
  void WhenDisabled() override;
};

}  // namespace Zorv::EarningHub::Notifications
