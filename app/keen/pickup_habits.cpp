// The keen player opens covers, and takes tips, the investor's gift and what was earned in its absence. It spends no
// gem.
#include <algorithm>

#include "app/keen/habit.h"
#include "game/economy/upgrades/unlock_manager.h"
#include "game/floor/customers/customer_serve_node.h"
#include "game/floor/investor/investor_offer_handler.h"
#include "game/floor/investor/investor_prompt_object.h"
#include "game/floor/stations/hider_object.h"

namespace app::Keen {
namespace {

using namespace Gameplay;

// Locked and revealed covers are passed over. Tap may drag the floor towards a cover out of reach,
// which also ends the search for this glance.
bool OpenCover() {
  return std::ranges::any_of(Every<HiderObject>(), [](const HiderObject* cover) {
    return !cover->Locked() && !cover->Revealed() && Tap(cover->Owner());
  });
}

bool CollectTip() {
  return std::ranges::any_of(Every<Customers::CustomerServeNode>(), [](const Customers::CustomerServeNode* counter) {
    return counter->TipWaiting() && Tap(counter->Owner());
  });
}

bool GreetInvestor() {
  return std::ranges::any_of(Every<Economy::InvestorPromptObject>(), [](const engine::Component* investor) {
    return Tap(investor->Owner(), "InvestorFigure");
  });
}

bool TakeWhatIsOffered() {
  const Zorv::UI::UiScreen* screen = FrontScreen();
  // The lambda may be made with a null screen, as it reads it only when called, which happens
  // after the check below.
  const auto take = [screen](const char* button) { return Tap(screen->Owner(), button); };
  if (!screen) return false;
  if (!Ignores("advert") && std::ranges::any_of(std::array{"ClaimForAdvert", "CollectForAdvert"}, take)) return true;
  // A boosted button that is absent or looks off makes Tap return false, and the plain one is
  // tried next.
  constexpr std::array kBestFirst{"ClaimBoostedGift", "ClaimGift", "CollectBoosted", "CollectEarnings"};
  return std::ranges::any_of(kBestFirst, take);
}

// An unlock may bring a worker under a cover.
void WatchUnlocks() {
  Economy::UnlockManager::PostUnlockAdded() += [](int) { LookAround(); };
}

void WatchGifts() {
  // Logged, not noted, so a gift doesn't put off giving up.
  Economy::InvestorOfferHandler::OnOfferClaimed() += [](bool) { Log("takes the investor's gift"); };
}

const Habit openCover(Rank::Pickup, &OpenCover, &WatchUnlocks);
// This habit and the next do the same at different ranks, and exactly one of them is live: up to a
// pace of 2 seconds this one, above it the other. The pace is read at each glance, so SetPace may
// switch them in the middle of a game.
const Habit collectTip(Rank::Pickup, [] { return !IsSlow() && CollectTip(); });
const Habit collectTipInBetween(Rank::Leisure, [] { return IsSlow() && CollectTip(); });
const Habit greetInvestor(Rank::Pickup, &GreetInvestor, &WatchGifts);
const Habit takeWhatIsOffered(Rank::Screen, &TakeWhatIsOffered);

}  // namespace
}  // namespace app::Keen
