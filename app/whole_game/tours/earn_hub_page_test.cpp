// The way to the earn hub, the claim of its special offer, and the hub as a web page.
#include "app/whole_game/tours/screen_tour_test.h"
#include "engine/assets/resources.h"
#include "game/earnhub/special/earnings_hub_special_offer_handler.h"
#include "services/remote_config/remote_config_table.h"

namespace app {
namespace {

// Goes from the cash-out screen to the hub as a web page, and from there to the claim of the
// special offer. The remote settings that turn all this on are written before the game is entered.
// The claim is not reached through the page: the last stop raises the handler's event itself and
// waits for the screen.
class EarnHubPage : public ScreenTour {
  // clang-format off
  std::vector<Stop> Stops() override {
    using enum BackKey;
    using Zorv::EarningHub::SpecialOffer::EarningsHubSpecialOfferHandler;
    return {
      {"cash_out_with_hub", "LookOutside", [] {
         services::RemoteConfigTable::Set("earnings_hub_enabled", "true");
         services::RemoteConfigTable::Set("earnings_hub_platform_adjoe_enabled", "true");
         services::RemoteConfigTable::Set("adjoe_sdk_key", "key");
         services::RemoteConfigTable::Set("earnings_hub_start_seconds_played", "0");
         services::RemoteConfigTable::Set("earnings_hub_webview_enabled", "true");
         // The offer carries 25 satoshi and a reward timer of five seconds, so the wait for the
         // claim in the last stop stays short.
         services::RemoteConfigTable::Set("earnings_hub_special_offer",
             R"({"enabled": true, "offerId": "salt", "satoshiReward": 25, "rewardTimerSeconds": 5, )"
             R"("urlWithParams": {"baseUrl": "https://pages.mine.example/salt_hall"}})");
         EnterAt(3);
         Play(10);
         EarnSats(12);
         Tap("SatsCounter");
       }, IsNotTried},
      {"hub_page", "CloseHubPage", Taps({"LookOutside"})},
      {"SpecialOfferClaim", "ClaimSpecialOffer", [] {
         PressBack();
         Play(2);
         // The wallet's offer may or may not have come up by now, so it is closed only if it is
         // there.
         CloseIfShown("WalletBoost/Panel/Close");
         // Takes the place of a press on the offer's button, so nothing has to be tapped inside
         // the page.
         EarningsHubSpecialOfferHandler::RaiseOfferButtonPressedEvt();
         WaitFor("ClaimSpecialOffer");
       }},
    };
  }
  // clang-format on

  // The page is the web's.
  std::string Untranslated() override { return engine::Resources::Load<engine::TextAsset>("outside/pages/hub")->text; }
};
const RegisteredTour<EarnHubPage> earnHubPage("EarnHubPage");

}  // namespace
}  // namespace app
