// The keen player joins each week's league, and collects what it has won.
#include "app/keen/habit.h"
#include "game/social/league/social_leaderboard_manager.h"
#include "game/social/screens/social_leaderboard_concluded_screen.h"

namespace app::Keen {
namespace {

using namespace Game::Social;
using League = SocialLeaderboardManager;

// Joined is a state of its own, so once the player is in, neither going to the league nor joining
// it is tried again.
bool LeagueIsOpen() { return League::CurrentState() == SocialLeaderboardStatus::Active; }

bool GoToTheLeague() { return LeagueIsOpen() && TapControl("OpenStageProgress"); }

bool JoinTheLeague() {
  const auto* screen = LeagueIsOpen() ? FrontScreen() : nullptr;
  return screen && Tap(screen->Owner(), "OpenLeague");
}

// Doesn't ask whether the league is open, since the result is shown after it has ended.
bool CollectThePrize() {
  const auto* result = Front<SocialLeaderboardConcludedScreen>();
  return result && Tap(result->Owner(), "CollectPrize");
}

void WatchTheLeague() {
  League::OnSetPlayers() += [] {
    // The players may be set in other states too. Joining is logged without counting as progress.
    if (League::CurrentState() == SocialLeaderboardStatus::Joined) Log("is in the league");
  };
  // Positions count from 0, so a FinalPosition of 0 is reported as number 1.
  League::OnNotifyConcluded() += [] {
    if (League::ShouldShowFinalResult())
      Note("ends the league as number " + std::to_string(League::FinalPosition() + 1));
  };
}

const Habit goToTheLeague(Rank::Pickup, &GoToTheLeague, &WatchTheLeague);
const Habit joinTheLeague(Rank::Screen, &JoinTheLeague);
const Habit collectThePrize(Rank::Screen, &CollectThePrize);

}  // namespace
}  // namespace app::Keen
