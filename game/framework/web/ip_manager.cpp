/*
 * Maps the fields of a look-up's answer and fetches the public address through a provider, which
 * the first request takes from the DataIpSettings asset and keeps for the later ones.
 */
#include "game/framework/web/ip_manager.h"

#include "engine/types/describe.h"
#include "game/framework/lifecycle/zorv_resources_helper.h"
#include "game/framework/web/data_ip_settings.h"

namespace Zorv::General {

void IPInfo::Describe(engine::TypeOf<IPInfo>& type) {
  type.Field("ip", &IPInfo::ip)
      .Field("country", &IPInfo::country)
      .Field("country_code", &IPInfo::countryCode)
      .Field("region", &IPInfo::region)
      .Field("org", &IPInfo::org);
}

std::string IPManager::GetPublicIPAddress(IpAddressFamily addressFamily) {
  if (!state->provider) {
    const auto settings = Lifecycle::ZorvResourcesHelper::LoadObject<DataIpSettings>();
    // Thrown before a provider is stored, so the next request tries the asset again.
    if (!settings) throw engine::Error("The asset Zorv/DataIpSettings is missing.");
    state->provider = settings->Provider();
  }
  return state->provider->GetUserIp(addressFamily);
}

}  // namespace Zorv::General
