// The earn hub without offers of its own: offerwalls, our other games and the special offer, for whoever has a VUZ
// account.
#include "app/whole_game/tours/screen_tour_test.h"
#include "engine/platform/system_overlay.h"
#include "services/remote_config/remote_config_table.h"

namespace app {
namespace {

// Shows the hub filled by platforms in place of its own offers. ServePlatforms writes the settings
// before the game is entered; then sats are earned and LinkVuz logs the player in, and only after
// that does the hub open. The later stops go out to an offerwall and to the special offer, and
// come back each time.
class EarnHubPlatforms : public ScreenTour {
  static void ServePlatforms() {
    using services::RemoteConfigTable;
    RemoteConfigTable::Set("earnings_hub_enabled", "true");
    RemoteConfigTable::Set("earnings_hub_start_seconds_played", "0");
    // With the hub's own offers off, the settings below are what is left to fill it.
    RemoteConfigTable::Set("earnings_hub_offers", R"({"enabled": false})");
    RemoteConfigTable::Set("earnings_hub_platform_adjoe_enabled", "true");
    RemoteConfigTable::Set("adjoe_sdk_key", "key");
    RemoteConfigTable::Set(
        "earnings_hub_games",
        R"([{"id": "zorv_marrowfen", "enabled": true}, {"id": "zorv_quillbrook", "enabled": true}])");
    RemoteConfigTable::Set("earnings_hub_special_offer",
                           R"({"enabled": true, "offerId": "salt", "satoshiReward": 25, )"
                           R"("urlWithParams": {"baseUrl": "https://pages.mine.example/salt_hall"}})");
  }
  // The first tap leads to the wallet.
  static void LinkVuz() {
    Taps({"SatsCounter", "LookOutside"})();
    engine::SystemOverlay::Press(0);
    Play(1);
    while (CanTap("NextPage")) Tap("NextPage");
    // The login is tapped once NextPage can no longer be, so the number of pages before it does
    // not matter.
    Taps({"LogIn", "digger"})();
  }

  // clang-format off
  std::vector<Stop> Stops() override {
    using enum BackKey;
    return {
      {"hub_platforms", "Offerwall1/Go", [] {
         ServePlatforms();
         EnterAt(3);
         Play(10);
         EarnSats(12);
         LinkVuz();
         // The same button as in LinkVuz, where it led to the wallet; with the account linked it
         // leads to the hub.
         Tap("LookOutside");
       }, IsNotTried},
      {"hub_back_from_offerwall", "Game2/Go", Taps({"Offerwall1/Go", "Back to the game"}), IsNotTried},
      {"hub_special_offer", "Game1/Go", Taps({"SpecialOffer", "Back"})},
    };
  }
  // clang-format on
};
const RegisteredTour<EarnHubPlatforms> earnHubPlatforms("EarnHubPlatforms");

}  // namespace
}  // namespace app
