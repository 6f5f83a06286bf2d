/*
 * Loads the settings asset of the privacy flow, picks the source of the policy's address and names
 * the fields that the asset file can set.
 */
#include "game/device/privacy/privacy_settings.h"

#include "engine/types/describe.h"
#include "game/framework/lifecycle/zorv_resources_helper.h"

namespace Zorv::Privacy {

std::shared_ptr<PrivacySettings> PrivacySettings::Settings() {
  return Lifecycle::ZorvResourcesHelper::LoadObject<PrivacySettings>();
}

std::string PrivacySettings::OverridePrivacyUrl() {
  // The flag alone picks the source: an empty remote value does not fall back to the local one,
  // but makes PrivacyLinkManager use its default.
  return useRemoteOverridePrivacyUrl ? remoteOverridePrivacyUrl.Value() : overridePrivacyUrl;
}

void PrivacySettings::Describe(engine::TypeOf<PrivacySettings>& type) {
  using Self = PrivacySettings;
  type.Base<engine::Asset>()
      .Field("manuallyCallPrivacyRequests", &Self::manuallyCallPrivacyRequests)
      .Field("delayPrivacyRequests", &Self::delayPrivacyRequests)
      .Field("delay", &Self::delay)
      .Field("forceAppTrackingRequestInEditor", &Self::forceAppTrackingRequestInEditor)
      .Field("useRemoteOverridePrivacyUrl", &Self::useRemoteOverridePrivacyUrl)
      .Field("overridePrivacyUrl", &Self::overridePrivacyUrl)
      .Field("remoteOverridePrivacyUrl", &Self::remoteOverridePrivacyUrl);
}
static const engine::Registered<PrivacySettings> registered;

}  // namespace Zorv::Privacy
