// The pass: its trial, what comes after that, and the lower price that is offered to who leaves.
#include "app/whole_game/tours/screen_tour_test.h"
#include "game/castle/gated_content/gated_content_manager.h"
#include "game/store/store_requests.h"

namespace app {
namespace {

class Pass : public ScreenTour {
  // The date of the first payment.
  std::string Untranslated() override { return "January Januar"; }

  // clang-format off
  std::vector<Stop> Stops() override {
    using enum BackKey;
    return {
      {"DavizedePass", "OnlyPlan/BuyPlan", [] {
         services::RemoteConfigTable::Set("store_start_seconds_played", "0");
         services::RemoteConfigTable::Set("subscription_use_exit_flow", "true");
         services::RemoteConfigTable::Set("cosmetic_season", R"({"state": "Disabled"})");
         EnterAt(1);
         Gameplay::Castle::GatedContentManager::Instance().UnlockContent(Gameplay::Castle::GatedContentType::Cosmetics);
         Play(1);
         Game::UI::StoreOpenRequestBehaviour::RequestOpenStore("pass");
         Play(1.5);
         Tap("OpenPass");
       }, IsRefused},
      {"pass_terms", "OnlyPlan/BuyPlan", [] {}, IsNotTried},
      {"PassForLess", "LongPlan/BuyPlan", [] {
         PressBack();
         Play(1);
       }},
    };
  }
  // clang-format on
};
const RegisteredTour<Pass> pass("Pass");

}  // namespace
}  // namespace app
