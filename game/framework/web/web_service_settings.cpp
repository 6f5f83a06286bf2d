/*
 * Loads the asset that holds the service addresses, and describes its fields to the engine's type
 * system.
 */
#include "game/framework/web/web_service_settings.h"

#include "engine/base/errors.h"
#include "engine/types/describe.h"
#include "game/framework/lifecycle/zorv_resources_helper.h"

namespace Zorv::Web {

const WebServiceSettings& WebServiceSettings::Get() {
  const auto settings = Lifecycle::ZorvResourcesHelper::LoadObject<WebServiceSettings>();
  // Callers get a reference and need no null check, because a missing asset ends the call here.
  if (!settings) throw engine::Error("The asset Zorv/WebServiceSettings is missing.");
  return *settings;
}

// An address added to the struct needs an entry here too, or the type's description won't include
// it.
void WebServiceSettings::Describe(engine::TypeOf<WebServiceSettings>& type) {
  type.Base<engine::Asset>()
      .Field("pingUrl", &WebServiceSettings::pingUrl)
      .Field("serverTimeUrl", &WebServiceSettings::serverTimeUrl)
      .Field("ipv4EchoUrl", &WebServiceSettings::ipv4EchoUrl)
      .Field("ipv6EchoUrl", &WebServiceSettings::ipv6EchoUrl);
}
static const engine::Registered<WebServiceSettings> registered;

}  // namespace Zorv::Web
