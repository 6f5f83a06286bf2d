// The keen player watches an advert for the speed boost whenever the last one has run out.
#include "app/keen/habit.h"
#include "game/adverts/advert_manager.h"
#include "game/economy/boosts/timed_boost_handler.h"
#include "game/ui/screens/ui_screen.h"

namespace app::Keen {
namespace {

using Gameplay::Economy::TimedBoostHandler;
using Zorv::Adverts::AdType;
using Zorv::Adverts::AdvertManager;

bool WantsBoost() {
  return AdvertManager::IsAdLoaded(AdType::VideoReward) &&
         std::ranges::any_of(Every<TimedBoostHandler>(), [](const TimedBoostHandler* boost) {
           return boost->Owner().Name() == "AdBoost" && boost->CachedSecondsRemaining() <= 0;
         });
}

bool OpenBoost() { return WantsBoost() && TapControl("OpenBoost"); }

bool WatchForBoost() {
  const Zorv::UI::UiScreen* screen = FrontScreen();
  return screen && WantsBoost() && Tap(screen->Owner(), "WatchForBoost");
}

const Habit watchForBoost(Rank::Screen, &WatchForBoost);
const Habit openBoost(Rank::Pickup, &OpenBoost);

}  // namespace
}  // namespace app::Keen
