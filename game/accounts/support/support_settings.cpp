/*
 * Gets the settings asset through the resources helper at each call, and describes its field by
 * name so that the asset's data can replace the default address.
 */
#include "game/accounts/support/support_settings.h"

#include "engine/types/describe.h"
#include "game/framework/lifecycle/zorv_resources_helper.h"

namespace Zorv::Support {

const SupportSettings& SupportSettings::Instance() {
  return Lifecycle::ZorvResourcesHelper::RequireObject<SupportSettings>();
}

void SupportSettings::Describe(engine::TypeOf<SupportSettings>& type) {
  type.Base<engine::Asset>().Field("supportEmail", &SupportSettings::supportEmail);
}
static const engine::Registered<SupportSettings> registered;

}  // namespace Zorv::Support
