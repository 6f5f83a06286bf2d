// The keen player taps where the tutorial's hand points.
#include "app/keen/habit.h"
#include "game/ui/tutorial/pointing_hand.h"
#include "game/ui/tutorial/tutorial_manager.h"

namespace app::Keen {
namespace {

using namespace Gameplay::Tutorial;

// Hands without a spot are skipped, and the first with one gets the glance's single move. TapAt
// drags if the spot is off the screen.
bool FollowTheHand() {
  if (!TutorialManager::IsTutorialActive()) return false;
  for (const PointingHand* hand : Every<PointingHand>()) {
    if (!hand->Spot()) continue;
    TapAt(*hand->Spot(), "the hand of " + hand->Owner().Name());
    return true;
  }
  return false;
}

void WatchSteps() {
  // The handler outlives this function, so it owns the last step it saw. An event that repeats the
  // step notes nothing; a change to an empty step ends the lesson.
  TutorialManager::TutorialStepChangeAction() += [last = std::make_shared<std::string>()] {
    const std::string step = TutorialManager::Instance()->CurrentStep();
    if (std::exchange(*last, step) != step) Note(step.empty() ? "ends a lesson" : "begins the lesson " + step);
  };
}

const Habit followTheHand(Rank::Lesson, &FollowTheHand, &WatchSteps);

}  // namespace
}  // namespace app::Keen
