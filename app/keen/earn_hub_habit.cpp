// The keen player looks outside whenever that pays, and collects.
#include "app/keen/habit.h"
#include "game/earnhub/display/earn_hub_screen.h"
#include "game/earnhub/earning_hub_manager.h"
#include "game/earnhub/offers/earn_hub_display_offer_list_version.h"
#include "game/earnhub/offers/earn_hub_offer_display.h"
#include "game/earnhub/offers/earn_hub_v3_data_accessor.h"
#include "game/earnhub/offers/earn_hub_v3_manager.h"
#include "game/earnhub/offers/receipt_info_cache.h"

namespace app::Keen {
namespace {

using Zorv::EarningHub::EarningHubManager;
using Zorv::EarningHub::UI::EarnHubDisplayOfferListVersion;
using Zorv::EarningHub::UI::EarnHubOfferDisplay;
using Zorv::EarningHub::UI::EarnHubScreen;
using namespace Zorv::EarningHub::V3;

// Any state but Waiting makes the trip worthwhile. Both ways to the hub ask this, so without such
// an offer neither sets out.
bool HasOffer() {
  if (!EarningHubManager::IsInitialized() || !EarningHubManager::CanShow()) return false;
  const auto offers = EarnHubDisplayOfferListVersion::GetOffersToDisplay(ReceiptInfoCache::ClaimedOffers());
  return std::ranges::any_of(offers, [](const EarnHubOfferData& offer) {
    return EarnHubV3DataAccessor::GetOfferState(offer.uid) != EarnHubOfferState::Waiting;
  });
}

bool GoToHub() { return HasOffer() && TapControl("SatsCounter"); }

// Its first visit begins with an introduction.
bool CrossCashOutScreen() {
  const auto* front = FrontScreen();
  // With no offer left this returns false, and the Dismiss rank closes the screen instead of
  // leading back outside.
  if (!front || front->Owner().Name() != "CashOut" || !HasOffer()) return false;
  // While LookOutside can't be tapped, the introduction is turned a page a glance.
  return TapControl("LookOutside") || Tap(front->Owner(), "NextPage");
}

bool TakeOffers() {
  const auto* hub = Front<EarnHubScreen>();
  // The rows are searched below the hub itself, so it has to be the screen in front.
  if (!hub) return false;
  // On its way in it answers no tap yet.
  if (!EarningHubManager::ActiveDisplay()->IsDisplaying()) return true;
  // The first row with something to do ends the search. If there is none, the result is false and
  // the hub is closed by the Dismiss rank.
  return std::ranges::any_of(hub->Owner().AllBelow<EarnHubOfferDisplay>(), [](const EarnHubOfferDisplay* row) {
    // A row that is still claiming counts as a move, so no later row is tapped and the hub stays
    // open until it is done. Collecting goes before opening.
    return row->IsClaiming() || Tap(row->Owner(), "CollectOffer") || Tap(row->Owner(), "OpenOffer");
  });
}

void WatchHub() {
  // Told when the claim is reported and not at the tap, which may come to nothing.
  EarnHubV3Manager::OfferClaimed() += [](const std::string& uid) { Note("collects the sats of the offer " + uid); };
}

const Habit goToHub(Rank::Pickup, &GoToHub, &WatchHub);
const Habit crossCashOutScreen(Rank::Screen, &CrossCashOutScreen);
const Habit takeOffers(Rank::Screen, &TakeOffers);

}  // namespace
}  // namespace app::Keen
