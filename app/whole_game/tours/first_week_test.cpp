// A new player's first week, from its first day to what is left when it is over.
#include "app/whole_game/tours/screen_tour_test.h"
#include "engine/time/clock.h"
#include "game/castle/gated_content/gated_content_manager.h"
#include "game/economy/upgrades/upgrade_manager.h"
#include "game/ui/tutorial/tutorial_manager.h"

namespace app {
namespace {

class FirstWeek : public ScreenTour {
  static void BeAwayForDays(int days) {
    engine::Clock::Pass(days * 24 * 3600.0);
    Play(3);
  }

  // clang-format off
  std::vector<Stop> Stops() override {
    using enum BackKey;
    return {
      {"first_week_hint", "OpenTasks", [] {
         EnterAt(3);
         Gameplay::Economy::UpgradeManager::AddProductLevels(0, 1);
         WaitForWords("starterevent_hint");
       }, IsNotTried},
      {"first_week", "day1_login/Collect", [] { Taps({"OpenTasks"})(); Play(1); }},
      {"first_week_collected", "BuyForGems", [] { Taps({"OpenTasks", "day1_login/Collect"})(); Play(1); }},
      {"first_week_locked", "Day5", [] { Taps({"OpenTasks", "Day5"})(); Play(1); }},
      {"first_week_money", "BuyForMoney", [] { BeAwayForDays(4); Taps({"OpenTasks"})(); Play(2); }},
      {"first_week_pass", "SeePasses", [] {
         // Whoever has had the lesson on clothes is offered the pass.
         Gameplay::Castle::GatedContentManager::Instance().UnlockContent(Gameplay::Castle::GatedContentType::Cosmetics);
         Gameplay::Tutorial::TutorialManager::Instance()->ForceTutorialStepCompleted("CosmeticTutorial");
         BeAwayForDays(1);
         Taps({"OpenTasks"})();
         Play(2);
       }},
      {"FirstWeekEnd", "CollectAll", [] {
         Leave(3 * 24 * 3600.0);
         WaitFor("CollectEarnings");
         PressBack();
         WaitFor("CollectAll");
       }},
    };
  }
  // clang-format on
};
const RegisteredTour<FirstWeek> firstWeek("FirstWeek");

}  // namespace
}  // namespace app
