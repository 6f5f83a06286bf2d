/*
 * Ties the fields of the debug record and its parts to their names in the served JSON, and finds
 * one element of a list by its id. The strings are the contract with whoever serves the record, so
 * a member can be renamed freely but its string can't.
 */
#include "game/earnhub/remote/remote_earnings_hub_debug.h"

#include <algorithm>

#include "engine/types/describe.h"

namespace Zorv::EarningHub {

const Remote::RemoteEarningsHubElementConfig* Remote::FindElement(
    const std::vector<RemoteEarningsHubElementConfig>& elements, std::string_view id) {
  // Compares the ids exactly, case included, from the front. The result points into the caller's
  // vector and is good only while that lives and isn't changed.
  const auto found = std::ranges::find(elements, id, &RemoteEarningsHubElementConfig::id);
  return found == elements.end() ? nullptr : &*found;
}

void Remote::RemoteEarningsHubElementConfig::Describe(engine::TypeOf<RemoteEarningsHubElementConfig>& type) {
  type.Field("id", &RemoteEarningsHubElementConfig::id).Field("enabled", &RemoteEarningsHubElementConfig::enabled);
}

void Remote::RemoteOffersContainer::Describe(engine::TypeOf<RemoteOffersContainer>& type) {
  type.Field("offers", &RemoteOffersContainer::offers);
}

void Debug::RemoteEarningsHubDebug::Describe(engine::TypeOf<RemoteEarningsHubDebug>& type) {
  using Self = RemoteEarningsHubDebug;
  // A new field needs a line here besides its member, or the record's JSON has no name for it.
  type.Field("useEarningsHub", &Self::useEarningsHub)
      .Field("showOfferwallSection", &Self::showOfferwallSection)
      .Field("showGiftcardSection", &Self::showGiftcardSection)
      .Field("showGamesSection", &Self::showGamesSection)
      .Field("useAllowedCountries", &Self::useAllowedCountries)
      .Field("allowedCountries", &Self::allowedCountries)
      .Field("overrideSectionDisplayOrder", &Self::overrideSectionDisplayOrder)
      .Field("overrideOfferwallDisplayOrder", &Self::overrideOfferwallDisplayOrder)
      .Field("overrideGiftcardDisplayOrder", &Self::overrideGiftcardDisplayOrder)
      .Field("overrideGameDisplayOrder", &Self::overrideGameDisplayOrder)
      .Field("platformSettings", &Self::platformSettings)
      .Field("gameSettings", &Self::gameSettings)
      .Field("useV3", &Self::useV3)
      .Field("v3Offers", &Self::v3Offers);
}

}  // namespace Zorv::EarningHub
