// The fixture of tests that ask for adverts, in a scene with nothing else.
#pragma once

#include "game/adverts/advert_manager.h"
#include "services/adverts/ad_mediation_stand_in.h"
#include "services/analytics/analytics_stand_in.h"
#include "testing/consenting_fixture.h"

namespace Zorv::Adverts {

class AdvertFixture : public ConsentingFixture {
 protected:
  // An entry of the settings, with the ad units "inter", "video" and "banner".
  static std::string Entry(const std::string& platformClass, const std::string& moreFields = "") {
    return "{ advertPlatformType: \"Zorv.Adverts." + platformClass + R"(", platformAdInfos: [{ adInfos: [
        ["Interstitial", "inter"], ["VideoReward", "video"], ["Banner", "banner"]] }], )" +
           moreFields + "},";
  }

  void WriteSettings(const std::string& entries, const std::string& moreFields = "") const {
    WriteAsset("Zorv/AdvertSettings.asset",
               "{ $type: \"AdvertSettings\", allPlatformSettings: [" + entries + "], " + moreFields + "}");
  }

  // Adds "watched", "cancelled" or the error's text to the outcomes, when that is known.
  void Ask(AdType adType = AdType::VideoReward) {
    AdvertManager::DisplayAd(
        adType, "test_button", [this] { outcomes.emplace_back("watched"); },
        [this] { outcomes.emplace_back("cancelled"); },
        [this](const std::string& error) { outcomes.push_back(error); });
  }

  // That parameter of each report of that name, as text.
  static std::vector<std::string> Reported(std::string_view event, std::string_view parameter) {
    std::vector<std::string> values;
    for (const engine::Json& parameters : services::AnalyticsStandIn::Events(event)) {
      const engine::Json* value = parameters.Find(parameter);
      values.push_back(!value ? "" : value->IsText() ? value->AsText() : value->ToText());
    }
    return values;
  }

  static services::AdMediationStandIn& Service() { return services::Get<services::AdMediationStandIn>(); }
  static void Set(std::string_view key, std::string_view value) { Service().kSettings.Set(key, value); }

  std::vector<std::string> outcomes;
};

}  // namespace Zorv::Adverts
