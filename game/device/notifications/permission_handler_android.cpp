// The permission to notify on Android, where it exists from API level 33 on.
#include "engine/platform/permissions.h"
#include "engine/types/describe.h"
#include "game/device/notifications/permission_handler.h"
#include "game/framework/lifecycle/app_focus_method_broadcaster.h"
#include "game/framework/platform/app_settings_manager.h"
#include "game/framework/platform/platform_helper.h"
#include "game/framework/time/thread_safe_callback_controller.h"

namespace Zorv::Notifications::Permissions {

class PermissionHandlerAndroid : public IPermissionHandler {
  using State = Permissions::PermissionState;

 public:
  static constexpr std::string_view NotifcationPermissionName = engine::Permissions::kPostNotifications;

  // The state is read live.
  void Initialize() override {}
  void RefreshState(const engine::Action<>& onComplete) override { onComplete(); }

  bool RunsOnCurrentPlatform() const override {
    return Helper::PlatformHelper::BuildRuntimePlatform() == engine::RuntimePlatform::Android;
  }

  bool CanQueryPermissionState() const override {
    return Helper::AndroidVersionHelper::GetSDKLevel() >= kFirstApiLevel;
  }

  State PermissionState() const override {
    if (!CanQueryPermissionState()) return State::Unknown;
    return System().IsGranted(NotifcationPermissionName) ? State::Granted : State::NotGranted;
  }

  void RequestPermission(bool hasRequestedPreviously, const engine::Action<>& onComplete) override {
    if (hasRequestedPreviously && System().ShouldShowRationale(NotifcationPermissionName)) {
      return RequestPermissionViaSettings(onComplete);
    }
    Lifecycle::AppFocusMethodBroadcaster::SetAppFocusTriggerInfo("notification_permission_request");
    const auto onAnswer = [onComplete] { Timing::ThreadSafeCallbackController::CallbackOnThreadSafe(onComplete); };
    System().Request(NotifcationPermissionName, onAnswer, onAnswer);
  }

  static void Describe(engine::TypeOf<PermissionHandlerAndroid>& type) { type.Implements<IPermissionHandler>(); }

 private:
  static constexpr int kFirstApiLevel = 33;

  static engine::Permissions& System() { return engine::Platform::Get<engine::Permissions>(); }

  static void RequestPermissionViaSettings(const engine::Action<>& onComplete) {
    AppSettings::AppSettingsManager::GoToSettingsNotificationPermission(
        /*showDecisionPopupBeforeOpeningSettings=*/true, onComplete);
  }
};
static const engine::Registered<PermissionHandlerAndroid> registered;

}  // namespace Zorv::Notifications::Permissions
