/*
 * Finds the VUZ settings asset among the game's resources and names the fields that are stored in
 * it.
 */
#include "game/sats/vuz/vuz_auth_settings.h"

#include "engine/loop/hooks.h"
#include "game/framework/lifecycle/zorv_resources_helper.h"

namespace VUZZorv {

void OauthSettings::Describe(engine::TypeOf<OauthSettings>& type) {
  type.Field("clientId", &OauthSettings::clientId).Field("redirectUrl", &OauthSettings::redirectUrl);
}

VUZAuthSettings& VUZAuthSettings::Instance() {
  return Zorv::Lifecycle::ZorvResourcesHelper::RequireObject<VUZAuthSettings>();
}
// Asks for the asset once at startup, so that the first lookup doesn't wait until a login or a
// link needs the settings.
static const engine::StartupHook hook([] { VUZAuthSettings::Instance(); });

void VUZAuthSettings::Describe(engine::TypeOf<VUZAuthSettings>& type) {
  type.Base<engine::Asset>()
      .Field("oauthSettings", &VUZAuthSettings::oauthSettings)
      .Field("vuzImpressionUrlWithParams", &VUZAuthSettings::vuzImpressionUrlWithParams)
      .Field("companyName", &VUZAuthSettings::companyName);
}
static const engine::Registered<VUZAuthSettings> registered;

}  // namespace VUZZorv
