/*
 * Works out the addresses of the legal pages and hands the chosen one to the system to open.
 */
#include "game/device/privacy/privacy_link_manager.h"

#include "engine/platform/system_links.h"
#include "game/device/privacy/privacy_settings.h"

namespace Zorv::Privacy {

constexpr const char* DefaultPrivacyUrl = "https://www.mine.example/privacy";
constexpr const char* DefaultAppleEulaUrl = "https://www.store.example/legal/standard-licence";

void PrivacyLinkManager::OpenPrivacyLink(PrivacyLinkType linkType) {
  std::string address;
  if (linkType == PrivacyLinkType::ZorvPrivacy) address = ZorvPrivacyUrl();
  if (linkType == PrivacyLinkType::AppleEula) address = AppleEulaUrl();
  // A link type without a branch above leaves the address empty, and then nothing is opened.
  if (!address.empty()) engine::Platform::Get<engine::SystemLinks>().OpenAddress(address);
}

std::string PrivacyLinkManager::ZorvPrivacyUrl() {
  const auto settings = PrivacySettings::Settings();
  const std::string address = settings ? settings->OverridePrivacyUrl() : "";
  // A missing settings asset and an empty override both end up here as an empty string.
  return address.empty() ? DefaultPrivacyUrl : address;
}

std::string PrivacyLinkManager::AppleEulaUrl() { return DefaultAppleEulaUrl; }

}  // namespace Zorv::Privacy
