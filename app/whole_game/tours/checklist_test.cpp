// The weekly checklist: its introduction, its page, and what is left when the week is over.
#include "app/whole_game/tours/screen_tour_test.h"
#include "engine/time/clock.h"
#include "game/economy/upgrades/upgrade_manager.h"
#include "game/events/checklist/checklist_event_requests.h"
#include "game/goals/base_goal_handler.h"
#include "services/remote_config/remote_config_table.h"

namespace app {
namespace {

using Gameplay::Goals::GoalType;
using namespace Gameplay::Events::ChecklistEvent;

// Follows the checklist from its introduction to its end in one session. Progress does not come
// from play: Do raises the goal event itself, and the clock is moved for the daily offer and for
// the end of the event. The remote settings go in before the game is entered, and each later stop
// relies on what the earlier ones opened, earned or claimed.
class Checklist : public ScreenTour {
  // No customer is served and no tip is picked up; whoever listens to the event just hears of the
  // increment.
  static void Do(GoalType type, float amount) {
    Gameplay::Goals::BaseGoalHandler::OnAnyTrackedIncrement().Raise(type, 0, amount, {});
  }

  // clang-format off
  std::vector<Stop> Stops() override {
    using enum BackKey;
    return {
      {"ChecklistIntro", "SeeChecklist", [] {
         services::RemoteConfigTable::Set("starter_event_enabled", "false");
         services::RemoteConfigTable::Set("review_after_stage", "99");  // It goes before any offer.
         EnterAt(8);
         WaitFor("SeeChecklist");
       }},
      {"checklist_hint", "OpenTasks", [] {
         Gameplay::Economy::UpgradeManager::AddProductLevels(0, 1);  // No arrow guides any longer.
         WaitForWords("checklistevent_hint");
       }, IsNotTried},
      {"checklist", "HowToPlay", [] {
         // The introduction came up by itself at the first stop. Here it is requested, and its
         // SeeChecklist button leads on to the page.
         ChecklistEventPopupRequestOpenBehaviour::RequestOpenPopup(ChecklistEventPopupType::Intro);
         Play(1);
         Tap("SeeChecklist");
         Play(1);
       }, IsNotTried},
      {"ChecklistInfo", "ChecklistInfo/Panel/Close", Taps({"HowToPlay"})},
      {"checklist_ready", "Task1/Collect", [] {
         Do(GoalType::ServeCustomers, 4000);
         // The tips arrive in two increments, 150 and then 30, which makes 180 in all.
         Do(GoalType::CollectTips, 150);
         Do(GoalType::CollectTips, 30);
         Play(1);
       }, IsNotTried},
      {"checklist_claimed", "Prize", [] { Tap("Task1/Collect"); Play(4); }},
      {"ChecklistOffer", "BuyGems", [] {
         engine::Clock::Pass(86400.0);  // There is one offer a day.
         WaitFor("BuyGems");
       }},
      {"checklist_offer_again", "BuyGems", Taps({"OpenTasks", "OpenGemOffer"})},
      {"ChecklistEnded", "ClaimAll", [] {
         // Eight days are one more than the week, so the checklist is over on return. The earnings
         // come first and are pressed away before ClaimAll is awaited.
         Leave(8 * 86400.0);
         WaitFor("CollectEarnings");
         PressBack();
         WaitFor("ClaimAll");
       }},
    };
  }
  // clang-format on
};
const RegisteredTour<Checklist> checklist("Checklist");

}  // namespace
}  // namespace app
