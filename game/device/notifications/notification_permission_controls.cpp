// The controls through which the player allows notifications, or goes to their settings.
#include "engine/platform/permissions.h"
#include "engine/platform/system_links.h"
#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "engine/ui/button.h"
#include "engine/ui/toggle.h"
#include "game/device/log_categories.h"
#include "game/device/notifications/notification_permission_manager.h"
#include "game/framework/logging/category_log.h"

namespace Zorv::Notifications::Permissions {

using Manager = NotificationPermissionManager;

constexpr Debugging::CategoryLog<Debugging::NotificationsLogs> kLog("NotificationPermissionBridge");

// Shows its displayParent while the permission is missing.
class NotificationPermissionToggle : public engine::Component {
  using Self = NotificationPermissionToggle;

 public:
  static void Describe(engine::TypeOf<Self>& type) {
    type.Base<engine::Component>()
        .Field("displayParent", &Self::displayParent)
        .Field("toggleButton", &Self::toggleButton)
        .Field("useToggle", &Self::useToggle)
        .Field("toggle", &Self::toggle)
        .Field("permissionGrantedEvent", &Self::permissionGrantedEvent)
        .Field("permissionNotGrantedEvent", &Self::permissionNotGrantedEvent)
        .Field("permissionUnknownEvent", &Self::permissionUnknownEvent);
  }

 private:
  // Refreshes once by hand because the manager may have raised its action before this component
  // subscribed. If the manager is not ready yet, this first pass reports unknown, and the refresh
  // at the end of its initialization corrects that.
  void WhenStarted() override {
    toggleButton->OnClick() += {this, &Self::OnPressed};
    Manager::RefreshedPermissionStateAction() += {this, &Self::Refresh};
    Refresh();
  }

  // Raises exactly one of three events. An unknown state is not treated as missing: it raises
  // permissionUnknownEvent and keeps displayParent hidden, so the player is not asked for
  // something they may have granted already.
  void Refresh() {
    const bool isKnown = Manager::CanQueryNotificationPermissionState();
    const bool isMissing = isKnown && !Manager::HasPermissionForNotifications();
    (isMissing ? permissionNotGrantedEvent : isKnown ? permissionGrantedEvent : permissionUnknownEvent).Raise();
    displayParent->SetActive(isMissing);
    // Puts the toggle back to off after a refused request, silently so that its own change event
    // does not fire.
    if (isMissing && useToggle) toggle->SetIsOnSilently(false);
  }

  // Needs no completion action, because ForceRequestPermission raises the refreshed action when
  // the request ends, and that runs Refresh.
  void OnPressed() {
    if (!Manager::HasPermissionForNotifications()) Manager::ForceRequestPermission();
  }

  engine::Ref<engine::Object> displayParent;
  engine::Ref<engine::Button> toggleButton;
  bool useToggle = false;
  engine::Ref<engine::Toggle> toggle;
  engine::SceneEvent<> permissionGrantedEvent;
  engine::SceneEvent<> permissionNotGrantedEvent;
  engine::SceneEvent<> permissionUnknownEvent;
};
static const engine::Registered<NotificationPermissionToggle> permissionToggle;

// The permission for a scene's buttons and texts.
class NotificationPermissionBridge : public engine::Component {
  using Self = NotificationPermissionBridge;

 public:
  static bool AreNotificationsAllowed() { return Manager::HasPermissionForNotifications(); }

  // Asks first and looks at the result only when the request completes. A grant is passed on to
  // the scene, and a refusal leads to the settings page, from which WhenFocusChanged picks up a
  // later grant if RecheckOnFocus is on.
  void RequestEnableNotifications() {
    Manager::ForceRequestPermission(
        {this, [this] { AreNotificationsAllowed() ? RefreshAndEmit() : OpenAppNotificationSettings(); }});
  }

  // A phone without that page has the app's details page, which leads there.
  void OpenAppNotificationSettings() {
    // The second page is tried only if opening the first one throws. If the second throws as well,
    // that is logged and the player stays where they are.
    if (TryOpen([] { engine::Platform::Get<engine::Permissions>().OpenNotificationSettings(); })) return;
    TryOpen([] { engine::Platform::Get<engine::SystemLinks>().OpenAppSettings(); });
  }

  static void Describe(engine::TypeOf<Self>& type) {
    type.Base<engine::Component>()
        .Field("OnNotificationsAllowedChanged", &Self::OnNotificationsAllowedChanged)
        .Field("CheckOnStart", &Self::CheckOnStart)
        .Field("RecheckOnFocus", &Self::RecheckOnFocus)
        .Operation("RequestEnableNotifications", &Self::RequestEnableNotifications)
        .Operation("OpenAppNotificationSettings", &Self::OpenAppNotificationSettings);
  }

 private:
  // Takes a plain function pointer, so the lambdas passed in must not capture anything. True means
  // only that the call did not throw.
  static bool TryOpen(void (*openPage)()) {
    try {
      openPage();
      return true;
    } catch (const std::exception& error) {
      kLog.Warning(error.what());
      return false;
    }
  }

  void WhenStarted() override {
    if (CheckOnStart) RefreshAndEmit();
  }

  // The bridge does not listen to the manager's refreshed action, so a change made elsewhere in
  // the game reaches it at the next focus or through its own request.
  void WhenFocusChanged(bool hasFocus) override {
    if (hasFocus && RecheckOnFocus) RefreshAndEmit();
  }

  // Raises the event only when the answer differs from the last one. An empty lastKnown equals
  // neither true nor false, so the first check is always raised: the answers false, false, true
  // raise false and then true. The new value is stored before raising, so a listener that leads
  // back here does not raise it twice.
  void RefreshAndEmit() {
    const bool isAllowed = AreNotificationsAllowed();
    if (std::exchange(lastKnown, isAllowed) != isAllowed) OnNotificationsAllowedChanged.Raise(isAllowed);
  }

  engine::SceneEvent<bool> OnNotificationsAllowedChanged;
  // With this and RecheckOnFocus both off, the event is raised only when a request ends with the
  // permission granted.
  bool CheckOnStart = true;
  bool RecheckOnFocus = true;
  std::optional<bool> lastKnown;
};
static const engine::Registered<NotificationPermissionBridge> permissionBridge;

}  // namespace Zorv::Notifications::Permissions
