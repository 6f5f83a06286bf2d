/*
 * Chooses how to send the player to another app. `OpenTheApp` asks the platform's facts and then
 * either opens a store address or tries to start the app, and `OpenAppHandler` lets a scene object
 * do the same with the three texts it holds.
 */
#include "game/framework/platform/open_app.h"

#include "engine/base/errors.h"
#include "engine/platform/app_facts.h"
#include "engine/platform/system_links.h"
#include "engine/types/describe.h"

namespace Zorv::Helper {

void OpenApp::OpenTheApp(std::string_view googleAppBundleId, std::string_view googleAppStoreFallbackUrl,
                         std::string_view iOSAppStoreUrl) {
  const auto& facts = engine::Platform::Get<engine::AppFacts>();
  auto& links = engine::Platform::Get<engine::SystemLinks>();
  engine::Guarded("OpenApp", [&] {
    // Asked before the platform, so the editor opens the address whichever platform the facts
    // name.
    if (facts.isEditor) return links.OpenAddress(googleAppStoreFallbackUrl);
    if (facts.platform == engine::RuntimePlatform::IPhone) return links.OpenAddress(iOSAppStoreUrl);
    // Only this branch tries to start the app; a false result leads on to the store.
    if (!links.StartApp(googleAppBundleId)) links.OpenAddress(googleAppStoreFallbackUrl);
  });
}

void OpenAppHandler::RequestOpenApp() const {
  OpenApp::OpenTheApp(googleAppBundleId, googleAppStoreFallbackUrl, iOSAppStoreUrl);
}

// The three texts are private and have no setters, so they get their values through this
// description.
void OpenAppHandler::Describe(engine::TypeOf<OpenAppHandler>& type) {
  type.Base<engine::Component>()
      .Field("googleAppBundleId", &OpenAppHandler::googleAppBundleId)
      .Field("googleAppStoreFallbackUrl", &OpenAppHandler::googleAppStoreFallbackUrl)
      .Field("iOSAppStoreUrl", &OpenAppHandler::iOSAppStoreUrl)
      .Operation("RequestOpenApp", &OpenAppHandler::RequestOpenApp);
}
static const engine::Registered<OpenAppHandler> registered;

}  // namespace Zorv::Helper
