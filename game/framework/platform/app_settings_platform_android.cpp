// The app's details page on Android.
#include "engine/platform/system_links.h"
#include "engine/types/describe.h"
#include "game/framework/platform/app_settings_platform.h"

namespace Zorv::AppSettings {

class AppSettingsPlatformAndroid : public IAppSettingsPlatform {
 public:
  void GoToSettings() override { engine::Platform::Get<engine::SystemLinks>().OpenAppSettings(); }
  // That permission is changed on the same page.
  void GoToSettingsNotificationPermission() override { GoToSettings(); }
  engine::RuntimePlatform Platform() const override { return engine::RuntimePlatform::Android; }

  static void Describe(engine::TypeOf<AppSettingsPlatformAndroid>& type) { type.Implements<IAppSettingsPlatform>(); }
};
static const engine::Registered<AppSettingsPlatformAndroid> registered;

}  // namespace Zorv::AppSettings
