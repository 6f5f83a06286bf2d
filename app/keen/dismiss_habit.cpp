// The keen player closes a screen on which it has nothing to do.
#include "app/keen/habit.h"
#include "game/framework/lifecycle/loading_screen_controller.h"

namespace app::Keen {
namespace {

bool CloseFrontScreen() {
  const Zorv::UI::UiScreen* screen = FrontScreen();
  if (!screen) return false;
  // An answer from outside may take as long as a request may last.
  if (Zorv::UI::LoadingScreenController::IsDisplaying()) return true;
  if (!screen->IsTransitioning() && !Tap(screen->Owner(), "Close")) PressBack();
  return true;
}

const Habit dismiss(Rank::Dismiss, &CloseFrontScreen);

}  // namespace
}  // namespace app::Keen
