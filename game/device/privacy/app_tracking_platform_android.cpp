// Android asks for no permission to track, and gives its advertising id whenever it is asked.
#include "engine/platform/advertising_id_client.h"
#include "engine/text/format.h"
#include "game/device/log_categories.h"
#include "game/device/privacy/app_tracking_platform.h"
#include "game/framework/logging/category_log.h"
#include "game/save/saved.h"
#include "game/save/states/cloud_save_state.h"

namespace Zorv::Privacy::Tracking {

constexpr Debugging::CategoryLog<Debugging::PrivacyLogs> kLog;

class AppTrackingPlatformAndroid : public AppTrackingPlatform {
 public:
  engine::RuntimePlatform RuntimePlatform() const override { return engine::RuntimePlatform::Android; }
  // Because of this, AppTracking regards tracking as authorised and the request as completed
  // without calling RequestPermission.
  bool RequiresPermission() const override { return false; }
  bool HasRequestedPermission() const override;
  // This doesn't hold back the id: HasAppTrackingAuthorization looks at the grant only where
  // RequiresPermission is true.
  bool HasGrantedPermission() const override { return false; }
  std::optional<std::string> AdvertisingId() const override;
  void Initialize() override {}
  void RequestPermission(engine::Action<> onComplete) override;
  bool TryResetState() override { return false; }

  static void Describe(engine::TypeOf<AppTrackingPlatformAndroid>& type) { type.Base<AppTrackingPlatform>(); }
};
static const engine::Registered<AppTrackingPlatformAndroid> registered;

// Keeps across runs that a request was made, and is excluded from the cloud save.
static Save::StaticSaved<AppTrackingPlatformAndroid, Save::SaveValueBool> savedHasRequestedAuthorization(
    "AppTrackingHasRequestedAuthorization", CloudSave::ExcludeSaveValueFromCloudAttribute());

bool AppTrackingPlatformAndroid::HasRequestedPermission() const { return savedHasRequestedAuthorization->Value(); }

// An exception from the client ends here and becomes an absent id, which TryGetAdvertisingId
// handles like an empty one. Callers therefore need no catch of their own for a failed lookup.
std::optional<std::string> AppTrackingPlatformAndroid::AdvertisingId() const {
  try {
    const auto info = engine::Platform::Get<engine::AdvertisingIdClient>().GetAdvertisingIdInfo();
    kLog.Info("Limit ad tracking enabled: {0}", info.isLimitAdTrackingEnabled);
    return info.id;
  } catch (const std::exception& error) {
    kLog.Info(std::string("Error getting Advertising ID: ") + error.what());
    return std::nullopt;
  }
}

// There is no dialog to wait for, so onComplete runs before this returns. The flag is set first,
// so a callback that asks HasRequestedPermission gets true.
void AppTrackingPlatformAndroid::RequestPermission(engine::Action<> onComplete) {
  savedHasRequestedAuthorization->SetValue(true);
  onComplete();
}

}  // namespace Zorv::Privacy::Tracking
