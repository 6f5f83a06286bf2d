// The keen player hires the friend with the best clothes whenever he is free, and keeps him for an advert. It spends no
// gem on him.
#include "app/keen/habit.h"
#include "game/social/helpers/friend_in_the_market.h"
#include "game/social/helpers/social_helper_manager.h"
#include "game/social/screens/helper_stay_screen.h"

namespace app::Keen {
namespace {

using namespace Game::Social;

bool MeetFriend() {
  if (!SocialHelperManager::SystemEnabled() || SocialHelperManager::HelperState() != SocialHelperState::Ready)
    return false;
  const auto places = Every<FriendInTheMarket>();
  return !places.empty() && Tap(places.front()->Owner());
}

// The best is first in the list.
bool ChooseFriend() {
  const Zorv::UI::UiScreen* screen = FrontScreen();
  return screen && Tap(screen->Owner(), "ChooseFriend");
}

bool HireFriend() {
  const auto* panel = Front<SocialHelperHireHelperScreen>();
  if (!panel) return false;
  return Tap(panel->Owner(), "ConfirmHire") || (!Ignores("advert") && Tap(panel->Owner(), "StayForAdvert"));
}

void WatchFriends() {
  SocialHelperManager::OnHelperHired() += [] { Log("hires " + SocialHelperManager::ActiveHelper()->playerName); };
}

const Habit meetFriend(Rank::Pickup, &MeetFriend, &WatchFriends);
const Habit chooseFriend(Rank::Screen, &ChooseFriend);
const Habit hireFriend(Rank::Screen, &HireFriend);

}  // namespace
}  // namespace app::Keen
