/*
 * Turns the remote configuration of the hub's offers into answers the game can use. The Describe
 * functions pair field names with members, CopyText and CostCopy settle which words the player
 * reads, and FitsPlatform and FitsCountry compare an entry's lists with this phone and player. The
 * two checks are independent of each other, so a caller that wants both has to ask both.
 */
#include "game/earnhub/offers/earn_hub_offer_data.h"

#include <algorithm>

#include "engine/text/strings.h"
#include "engine/types/describe.h"
#include "game/analytics/location/player_location_manager.h"
#include "game/framework/platform/platform_helper.h"
#include "game/localisation/localization_manager.h"
#include "loc_ids/zorv_earn_hub.h"

namespace Zorv::EarningHub::V3 {

using engine::RuntimePlatform;
using Localization::LocalizationManager;
using PlayerInfo::Location::PlayerLocationManager;

std::string CopyText(const std::string& copy) {
  return LocalizationManager::HasText(copy) ? LocalizationManager::GetText(copy) : copy;
}

std::vector<RuntimePlatform> ConvertPlatforms(const std::vector<std::string>& words) {
  std::vector<RuntimePlatform> platforms;
  for (const std::string& word : words) {
    const std::string name = engine::ToLower(engine::Trim(word));
    // Case and outer spaces don't count, so " iOS " gives IPhone. An unknown word still takes a
    // place in the result, which has one entry for each word.
    platforms.push_back(name == "android" ? RuntimePlatform::Android
                        : name == "ios"   ? RuntimePlatform::IPhone
                                          : RuntimePlatform::LinuxEditor);
  }
  return platforms;
}

bool FitsPlatform(const std::vector<std::string>& platforms) {
  const RuntimePlatform here = Helper::PlatformHelper::BuildRuntimePlatform();
  // No list fits everywhere, whereas {"web"} turns into LinuxEditor and so fits no phone.
  return platforms.empty() || std::ranges::count(ConvertPlatforms(platforms), here) > 0;
}

bool FitsCountry(const std::vector<std::string>& countries) {
  // An unknown location lets the entry pass, so the answer can turn to false once the location is
  // known. This test also has to come before the location is dereferenced below.
  if (countries.empty() || !PlayerLocationManager::HasPlayerLocationInfo()) return true;
  // The comparison is exact, without the trimming and lowering that platform words get.
  return std::ranges::count(countries, PlayerLocationManager::PlayerLocationInfo()->CountryCode) > 0;
}

std::string EarnHubOfferData::CostCopy() const {
  // Only a cost that is set to nothing gets the localised default. The member starts as "Free",
  // which isn't empty and therefore goes through CopyText.
  return costCopy.empty()
             ? LocalizationManager::GetText(LocIdsZorvEarnHub::VivuvovazeModuleEarnhubV3OfferCostCopyDefault)
             : CopyText(costCopy);
}

void EarnHubNativeAppCheck::Describe(engine::TypeOf<EarnHubNativeAppCheck>& type) {
  using Self = EarnHubNativeAppCheck;
  type.Field("appUid", &Self::appUid)
      .Field("checkInitial", &Self::checkInitial)
      .Field("checkCurrent", &Self::checkCurrent)
      .Field("targetState", &Self::targetState);
}

void EarnHubOfferData::Describe(engine::TypeOf<EarnHubOfferData>& type) {
  using Self = EarnHubOfferData;
  type.Field("uid", &Self::uid)
      .Field("titleCopy", &Self::titleCopy)
      .Field("bodyCopy", &Self::bodyCopy)
      .Field("costCopy", &Self::costCopy)
      .Field("timerTitleCopy", &Self::timerTitleCopy)
      .Field("timerBodyCopy", &Self::timerBodyCopy)
      .Field("claimTitleCopy", &Self::claimTitleCopy)
      .Field("claimBodyCopy", &Self::claimBodyCopy)
      .Field("rewardAmount", &Self::rewardAmount)
      .Field("secondsToClaim", &Self::secondsToClaim)
      .Field("priority", &Self::priority)
      .Field("iconUrl", &Self::iconUrl)
      .Field("targetUrl", &Self::targetUrl)
      .Field("platforms", &Self::platforms)
      .Field("countries", &Self::countries)
      .Field("offers", &Self::offers)
      .Field("nativeApps", &Self::nativeApps);
}

void EarnHubV3Settings::Describe(engine::TypeOf<EarnHubV3Settings>& type) {
  using Self = EarnHubV3Settings;
  type.Field("enabled", &Self::enabled)
      .Field("iconDownloadTimeout", &Self::iconDownloadTimeout)
      .Field("playfabReceiptsErrorOnZeroAPiCalls", &Self::playfabReceiptsErrorOnZeroAPiCalls)
      .Field("receiptCacheRetryDelay", &Self::receiptCacheRetryDelay)
      .Field("themeOption", &Self::themeOption)
      .Field("forceVuzLogin", &Self::forceVuzLogin)
      .Field("offers", &Self::offers);
}

}  // namespace Zorv::EarningHub::V3
