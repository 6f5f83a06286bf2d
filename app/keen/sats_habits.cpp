// The keen player cashes out when the game offers more profit for it, and claims what it was promised. A hoarder leaves
// its sats in the game. Both send the toaster away before that covers anything.
#include "app/keen/habit.h"
#include "app/keen/savings.h"
#include "game/sats/bonus/has_withdrawn_listener.h"
#include "game/sats/bonus/withdraw_prompt_toaster_handler.h"
#include "game/sats/wallet/vuz_manager.h"

namespace app::Keen {
namespace {

using Game::GoldenKPI::HasWithdrawnListener;

// VUZ may ask for papers first, or for a day's patience.
constexpr int kMostTries = 10;
constinit engine::Static<int> tries;

bool WantsToCashOut() {
  return !Hoards() && *tries < kMostTries && !HasWithdrawnListener::HasCompletedFirstWithdrawal();
}

bool GoToOffer() { return WantsToCashOut() && TapControl("OpenWalletBoost"); }

bool AcceptOffer() { return IsOn("WalletBoost") && WantsToCashOut() && TapControl("CashOutNow"); }

// VUZ's login page is answered like a dialog of the phone.
bool CashOut() {
  if (!IsOn("CashOut") || !WantsToCashOut()) return false;
  if (!TapControl("Redeem")) return Tap(FrontScreen()->Owner(), "NextPage");
  ++*tries;
  return true;
}

bool GoToBonus() { return !Hoards() && TapControl("OpenBonusClaim"); }

bool ClaimBonus() { return IsOn("BonusClaim") && TapControl("ClaimBonus"); }

bool HideToaster() {
  return std::ranges::any_of(Every<Game::GoldenKPI::WithdrawPromptToasterHandler>(),
                             [](const auto* toaster) { return Tap(toaster->Owner(), "HideToaster"); });
}

void WatchWithdrawals() {
  Game::Vuz::VuzManager::WithdrawSuccessAction() +=
      [](int sats) { Note("cashes out " + std::to_string(sats) + " sats"); };
}

const Habit goToOffer(Rank::Pickup, &GoToOffer, &WatchWithdrawals);
const Habit acceptOffer(Rank::Screen, &AcceptOffer);
const Habit cashOut(Rank::Screen, &CashOut);
const Habit goToBonus(Rank::Pickup, &GoToBonus);
const Habit claimBonus(Rank::Screen, &ClaimBonus);
const Habit hideToaster(Rank::Pickup, &HideToaster);

}  // namespace
}  // namespace app::Keen
