// Criteria on the permission to notify.
#include "engine/types/describe.h"
#include "game/device/notifications/notification_permission_manager.h"
#include "game/framework/conditions/criterion.h"
#include "game/framework/platform/platform_helper.h"

namespace Zorv::Conditions {
namespace {

using Notifications::Permissions::NotificationPermissionManager;

// Subscribes to the permission manager's refresh action, so its condition is evaluated again after
// a request, on a return of focus and once the manager has started. Until the manager has a
// handler, the permission counts as missing and this is false.
class CriterionNotificationsPermissionEnabled : public Criterion {
  bool IsEnabled() const override { return NotificationPermissionManager::HasPermissionForNotifications(); }
  std::string CriterionSearchGroupCategory() const override { return "Notifications"; }
  void OnInitialize(const engine::Action<>& onRefreshState) override {
    NotificationPermissionManager::RefreshedPermissionStateAction() += onRefreshState;
  }
};
const engine::Registered<CriterionNotificationsPermissionEnabled> permissionEnabled;

// It reports no change, so it counts when another criterion of its condition reports.
class CriterionNotificationPermissionCanQuery : public Criterion {
  // Away from Android this is true without asking the manager. On Android it stays false until the
  // permission manager is initialized, even if its handler could already answer.
  bool IsEnabled() const override {
    return Helper::PlatformHelper::BuildRuntimePlatform() != engine::RuntimePlatform::Android ||
           NotificationPermissionManager::CanQueryNotificationPermissionState();
  }
  std::string CriterionSearchGroupCategory() const override { return "Notifications"; }
  void OnInitialize(const engine::Action<>& /*onRefreshState*/) override {}
};
const engine::Registered<CriterionNotificationPermissionCanQuery> canQuery;

}  // namespace
}  // namespace Zorv::Conditions
