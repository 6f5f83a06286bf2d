// The challenges, from the castle's hall through a run that is lost and one that is won.
#include "app/whole_game/tours/screen_tour_test.h"
#include "game/castle/castle_manager.h"
#include "game/challenges/mode/challenge_manager.h"
#include "game/economy/place/stage_star_handling.h"
#include "game/stages/player/player_level_manager.h"

namespace app {
namespace {

using Gameplay::Challenges::ChallengeManager;

// Takes one session through two runs of the challenges. The first serves both endings: it is cut
// short to show the loss, taken up again with bought time, and then won with full stars. The
// second is left soon after it begins, so that the hall has an unfinished run to ask about. Giving
// that run up leads to the last look at the hall, so the stops depend on their order.
class Challenges : public ScreenTour {
  static void OpenTheCastle() {
    // Taps only builds a function, and the second pair of parentheses runs it. OpenMap has to be
    // in reach, which is why later callers wait for it first.
    Taps({"OpenMap"})();
    Play(3);
    Tap("OpenCastle");
    Play(2);
  }

  // clang-format off
  std::vector<Stop> Stops() override {
    using enum BackKey;
    return {
      {"hall", "EnterHall", [] {
         EnterAt(5);
         // Set and not added, so the balance is 500 whatever the player had before.
         Wallet(CurrencyType::HardCurrency).SetCurrency(500);
         Gameplay::Stages::PlayerLevelManager::Instance().SetCurrentLevel(6);
         OpenTheCastle();
         Gameplay::Castle::CastleManager::Instance()->QuickBuild("castle_mirror_hall");
         Play(5);
       }, IsNotTried},
      {"ChallengeOffer", "EasyChallenge/Unlocked/PlayChallenge", Taps({"EnterHall"})},
      {"ChallengeRules", "StartChallenge", Taps({"EnterHall", "MediumChallenge/Unlocked/PlayChallenge"}), IsNotTried},
      {"run_start", "BeginRun", [] {
         Tap("StartChallenge");
         WaitFor("BeginRun");
       }, IsNotTried},
      {"run", "ExitRun", [] {
         Tap("BeginRun");
         Play(5);
       }, IsNotTried},
      {"ChallengeRunRules", "RunRulesScreen/Panel/Close", Taps({"RunRules"})},
      {"LeaveChallenge", "LeaveRun", Taps({"ExitRun"})},
      {"ChallengeLost", "ChallengeLostScreen/Panel/Answers/GoHome", [] {
         // Needs the run to be still on: the stop before opens the question with ExitRun but does
         // not tap LeaveRun.
         ChallengeManager::DebugEndChallengeEarly();
         Play(2);
       }, IsNotTried},
      {"ChallengeWon", "ChallengeWonScreen/Panel/GoHome", [] {
         // The bought time takes the lost run up again, and only then can the stars win it.
         Tap("ChallengeLostScreen/Panel/Answers/BuyTime");
         Gameplay::Stages::StageStarHandling::DebugGetMaxStars();
         Play(2);
       }, IsNotTried},
      {"ChallengeWaits", "ChallengeWaitsScreen/Panel/Answers/GoOn", [] {
         Tap("ChallengeWonScreen/Panel/GoHome");
         WaitFor("OpenMap");
         OpenTheCastle();
         Taps({"EnterHall", "EasyChallenge/Unlocked/PlayChallenge", "StartChallenge"})();
         WaitFor("BeginRun");
         // Begun, then left at once. Without this unfinished run the last tap on EnterHall would
         // have nothing to ask about.
         Taps({"BeginRun", "ExitRun", "LeaveRun"})();
         WaitFor("OpenMap");
         OpenTheCastle();
         Tap("EnterHall");
       }},
      {"hall_after", "EasyChallenge/Unlocked/RetryNow", Taps({"EnterHall", "ChallengeWaitsScreen/Panel/Answers/GiveUp", "EnterHall"})},
    };
  }
  // clang-format on
};
const RegisteredTour<Challenges> challenges("Challenges");

}  // namespace
}  // namespace app
