// The keen player closes a screen on which it has nothing to do.
#include "app/keen/habit.h"

namespace app::Keen {
namespace {

bool CloseFrontScreen() {
  const Zorv::UI::UiScreen* screen = FrontScreen();
  if (!screen) return false;
  if (!screen->IsTransitioning() && !Tap(screen->Owner(), "Close")) PressBack();
  return true;
}

const Habit dismiss(Rank::Dismiss, &CloseFrontScreen);

}  // namespace
}  // namespace app::Keen
