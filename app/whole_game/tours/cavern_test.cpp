// The crystal cavern: what its workshop shows between the runs, and what it still owes in the mine.
#include "app/whole_game/tours/screen_tour_test.h"
#include "engine/time/clock.h"
#include "game/cavern/cc_event_manager.h"
#include "game/cavern/menu/cc_event_popups.h"
#include "game/cavern/rewards/cc_minigame_reward_controller.h"
#include "game/cavern/rewards/post_cc_event_rewards.h"

namespace app {
namespace {

using namespace ::Events::CrystalCavern;
using Gameplay::Castle::CastleRewardType;

// Walks one session through the cavern's workshop and its pop-ups, up to the screens that follow
// the event. Only the first stop enters the game, so the later ones build on the wallet, the clock
// and the screens left before them. No run is played: BringHome registers a reward and opens the
// workshop with it. The ending comes from a reset of the event data, after the geodes have been
// shown.
class Cavern : public ScreenTour {
  // Comes out of the cave with that much.
  static void BringHome(CastleRewardType type, float count) {
    // Registered before the menu scene opens, so that the haul is already there when the workshop
    // comes up.
    CCMinigameRewardController::RegisterCollectedReward(type, count);
    CCEventManager::OpenEventMenuScene();
    Play(6);
  }

  // clang-format off
  std::vector<Stop> Stops() override {
    using enum BackKey;
    return {
      {"CavernIntro", "GoDigging", [] {
         OpenTheCavern();
         EnterAt(4);
         WaitFor("GoDigging");
       }},
      {"cavern_workshop", "Dig", [] {
         Wallet(CurrencyType::EventCurrency).AddCurrency(1000);
         Play(2);
         BringHome(CastleRewardType::reward_exp, 700);
       }, IsNotTried},
      {"cavern_info", "CavernInfo/Panel/Close", Taps({"AboutCavern"})},
      {"cavern_store", "FuelSmall/BuyFuel", Taps({"FuelTank"})},
      {"cavern_coins", "CoinsLarge/BuyCoins", Taps({"CavernCoins"})},
      {"cavern_drop", "WatchForDrop", [] {
         // Five hours, 18000 seconds, pass before the next haul is brought home, and the crate is
         // tapped last.
         engine::Clock::Pass(5 * 3600);
         BringHome(CastleRewardType::reward_esc, 10);
         Tap("Crate");
       }},
      {"cavern_ladder", "RewardsScreen/Panel/Close", Taps({"LadderBar"})},
      {"cavern_geode", "CrackFree", [] { BringHome(CastleRewardType::reward_event_geode, 3); }, IsNotTried},
      {"cavern_geode_finds", "CloseGeodes", [] { Tap("CrackFree"); Play(1); }, IsNotTried},
      {"cavern_geode_more", "CrackAll", [] { PressBack(); }, IsNotTried},
      {"CavernEnded", "ClaimAll", [] {
         // The geode screen is still open, as the stop before it does not try the back key, so it
         // has to be left before the reset.
         PressBack();
         CCEventManager::ResetEventData();
         WaitFor("CollectEarnings");
         // The earnings come up ahead of the event's end, and ClaimAll is awaited once they are
         // out of the way.
         PressBack();
         WaitFor("ClaimAll");
       }},
      {"cavern_preview", "CavernPreview/Panel/Close", [] {
         CCEventPopupRequestBehaviour::RequestOpen(CCEventPopupId::Preview, "");
         Play(1);
       }},
    };
  }
  // clang-format on
};
const RegisteredTour<Cavern> cavern("Cavern");

}  // namespace
}  // namespace app
