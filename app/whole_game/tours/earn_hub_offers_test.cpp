// The earn hub's list of offers, in its two looks.
#include "app/whole_game/tours/screen_tour_test.h"
#include "engine/platform/system_overlay.h"
#include "game/earnhub/earning_hub_manager.h"
#include "game/earnhub/earning_hub_settings.h"
#include "game/save/serialization/serializer.h"
#include "services/remote_config/remote_config_table.h"

namespace app {
namespace {

using services::RemoteConfigTable;

// Shows the hub's offers before and after they are begun, once for each theme. OpenList writes the
// remote settings first, then enters the game, earns some sats and goes through the counter to the
// list. The second stop begins two offers there and lets time pass until the featured one can be
// collected. A subclass changes nothing but Theme, which decides both the look and the names of
// the stops.
class EarnHubOffers : public ScreenTour {
 protected:
  virtual int Theme() const { return 0; }
  bool AsksForContrast() override { return true; }

  // With an offerwall among the offers.
  void OpenList() {
    // A copy, so the new theme leaves the manager's own settings alone and reaches the game
    // through the serialized text below.
    auto settings = *Zorv::EarningHub::EarningHubManager::Settings().V3Settings();
    settings.themeOption = Theme();
    RemoteConfigTable::Set("earnings_hub_offers", Zorv::Serialization::Serializer::Serialize(settings));
    RemoteConfigTable::Set(
        "earnings_hub_offerwall",
        R"({"enabled": true, "bodyCopy": "earn_hub_playtime", "ctaCopy": "earn_hub_go", "targetOfferwall": )"
        R"({"value": "Zorv.EarningHub.AdJoe.EarningHubPlatformAdJoe"}})");
    RemoteConfigTable::Set("adjoe_sdk_key", "key");
    RemoteConfigTable::Set("earnings_hub_start_seconds_played", "0");
    EnterAt(3);
    Play(10);
    EarnSats(12);
    Taps({"SatsCounter", "LookOutside"})();
    Play(1);
  }

  std::vector<Stop> Stops() override {
    // Keeps the stops of the two tours apart: theme 0 gives hub_offers, theme 1 gives
    // hub_offers_night.
    const std::string look = Theme() == 0 ? "" : "_night";
    return {
        {"hub_offers" + look, "FeaturedOffer/Available/OpenOffer", [this] { OpenList(); }, BackKey::IsNotTried},
        {"hub_offers_begun" + look, "FeaturedOffer/Claimable/CollectOffer",
         [] {
           for (const char* offer : {"FeaturedOffer", "Offer2"}) {
             Tap(std::string(offer) + "/Available/OpenOffer");
             engine::SystemOverlay::Press(0);
             Play(0.5);
           }
           // The absence is one second short of an hour; with the three seconds of play it comes
           // to 3602.
           Leave(3599);
           Play(3);
         }},
    };
  }
};
const RegisteredTour<EarnHubOffers> earnHubOffers("EarnHubOffers");

// Runs the same two stops with theme 1. The override is reached although it is private, since the
// base calls Theme virtually.
class EarnHubOffersByNight : public EarnHubOffers {
  int Theme() const override { return 1; }
};
const RegisteredTour<EarnHubOffersByNight> earnHubOffersByNight("EarnHubOffersByNight");

}  // namespace
}  // namespace app
