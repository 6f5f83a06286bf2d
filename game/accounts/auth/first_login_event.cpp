// The report of a phone's first login.
#include "engine/loop/hooks.h"
#include "game/accounts/auth/authentication_controller.h"
#include "game/analytics/analytics_manager.h"

namespace Zorv::Analytics {

// Sends an analytics event when an id is assigned on this device for the first time; the startup
// hook subscribes, so nobody has to call in here.
class AnalyticsEventAuthenticateFirstTime : public AnalyticsEventCustom {
 public:
  explicit AnalyticsEventAuthenticateFirstTime(const std::string& authenticatedPlayerId)
      : AnalyticsEventCustom("new_authentication", {{"auth_id", authenticatedPlayerId}}) {}
};

namespace {

using Authentication::AuthenticationController;

void OnAssignedIdForFirstTimeOnDevice() {
  // The event brings no id along, so the controller must already hold the new one when it raises
  // it.
  AnalyticsManager::SendAnalyticEvent(AnalyticsEventAuthenticateFirstTime(AuthenticationController::PlayerId()));
}

const engine::StartupHook hook([] {
  AuthenticationController::AssignedIdForFirstTimeOnDeviceAction() += &OnAssignedIdForFirstTimeOnDevice;
});

}  // namespace
}  // namespace Zorv::Analytics
