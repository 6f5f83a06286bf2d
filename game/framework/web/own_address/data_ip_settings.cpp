/*
 * Turns the class name in the settings asset into a provider object. The first request creates the
 * providers and files them by full class name, and later requests reuse those objects.
 */
#include "game/framework/web/own_address/data_ip_settings.h"

#include "game/framework/types/assembly_helper.h"
#include "game/framework/web/own_address/public_ip_address_provider_ipify.h"

namespace Zorv::General {

std::shared_ptr<IPublicIpAddressProvider> DropdownIpProvider::GetProvider() {
  if (cacheProviders.empty()) {
    for (const auto& provider : Helper::AssemblyHelper::CreateInstancesOf<IPublicIpAddressProvider>()) {
      cacheProviders[engine::Any::Sharing(provider).GetType()->fullName] = provider;
    }
  }
  return cacheProviders.at(Value());
}

// Runs after the asset is read. It fills only a missing name; an unknown one stays and fails in
// GetProvider.
void DataIpSettings::FillInMissingProvider() {
  if (!ipProvider.HasValue()) ipProvider.SetValue(engine::TypeFor<PublicIpAddressProviderIpify>().fullName);
}

void DataIpSettings::Describe(engine::TypeOf<DataIpSettings>& type) {
  type.Base<engine::Asset>()
      .Field("ipProvider", &DataIpSettings::ipProvider)
      .AfterRead(&DataIpSettings::FillInMissingProvider);
}
static const engine::Registered<DataIpSettings> registered;

}  // namespace Zorv::General
