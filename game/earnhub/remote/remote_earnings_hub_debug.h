// One remote record that drives the whole hub in a development build.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "game/earnhub/offers/earn_hub_offer_data.h"

namespace Zorv::EarningHub::Remote {

// Whether one platform or game is switched on.
struct RemoteEarningsHubElementConfig {
  static void Describe(engine::TypeOf<RemoteEarningsHubElementConfig>& type);

  std::string id;
  bool enabled = false;
};

// The first entry of that id, or null.
const RemoteEarningsHubElementConfig* FindElement(const std::vector<RemoteEarningsHubElementConfig>& elements,
                                                  std::string_view id);

// A list of offers, where JSON wants an object.
struct RemoteOffersContainer {
  const std::vector<V3::EarnHubOfferData>& Data() const { return offers; }

  static void Describe(engine::TypeOf<RemoteOffersContainer>& type);

  std::vector<V3::EarnHubOfferData> offers;
};

}  // namespace Zorv::EarningHub::Remote

namespace Zorv::EarningHub::Debug {

struct RemoteEarningsHubDebug {
  using Elements = std::vector<Remote::RemoteEarningsHubElementConfig>;

  static void Describe(engine::TypeOf<RemoteEarningsHubDebug>& type);

  bool useEarningsHub = true;
  bool showOfferwallSection = true;
  bool showGiftcardSection = true;
  bool showGamesSection = true;
  bool useAllowedCountries = true;
  std::string allowedCountries = "US,GB";
  std::vector<std::string> overrideSectionDisplayOrder{"Offerwall", "Giftcard", "Games"};
  std::vector<std::string> overrideOfferwallDisplayOrder{"tapjoy", "maf", "adjoe", "dt_fyber"};
  std::vector<std::string> overrideGiftcardDisplayOrder;
  std::vector<std::string> overrideGameDisplayOrder{"zorv_marrowfen", "zorv_quillbrook"};
  Elements platformSettings{{"adjoe", true}};
  Elements gameSettings{{"zorv_marrowfen", true}, {"zorv_quillbrook", true}};
  // The record has these two, but nothing in the game goes by them.
  bool useV3 = false;
  std::vector<V3::EarnHubOfferData> v3Offers;
};

}  // namespace Zorv::EarningHub::Debug
