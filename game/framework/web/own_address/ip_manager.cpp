/*
 * Answers requests for the public address through one provider in static state, shared by both
 * address families. SetProvider can supply it; otherwise the first request takes it from the
 * DataIpSettings asset.
 */
#include "game/framework/web/own_address/ip_manager.h"

#include "engine/base/static.h"
#include "engine/types/describe.h"
#include "game/framework/lifecycle/zorv_resources_helper.h"
#include "game/framework/web/own_address/data_ip_settings.h"

namespace Zorv::General {
namespace {

struct State {
  std::shared_ptr<IPublicIpAddressProvider> provider;
};
constinit engine::Static<State> state;

}  // namespace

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
    // Nothing has been stored at this point, so a later request loads again, or uses a provider
    // set in the meantime.
    if (!settings) throw engine::Error("The asset Zorv/DataIpSettings is missing.");
    state->provider = settings->Provider();
  }
  return state->provider->GetUserIp(addressFamily);
}

const std::shared_ptr<IPublicIpAddressProvider>& IPManager::Provider() { return state->provider; }

// Replaces the provider for later requests. Setting null makes the next request go back to the
// asset.
void IPManager::SetProvider(std::shared_ptr<IPublicIpAddressProvider> provider) {
  state->provider = std::move(provider);
}

}  // namespace Zorv::General
