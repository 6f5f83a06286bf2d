/*
 * Switches its owner on or off as the coin total changes, by asking UnlockManager whether that
 * total buys an open unlock.
 */
#include "game/economy/upgrades/unlock_available_notification.h"

#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "game/economy/upgrades/unlock_manager.h"
#include "game/economy/wallet/currency_wallet.h"

namespace Game::UI {

using namespace Gameplay::Economy;

void UnlockAvailableNotification::WhenStarted() {
  CurrencyWallet& wallet = CurrencyWallet::Coins();
  wallet.OnTotalUpdated() += {this, &UnlockAvailableNotification::Refresh};
  // The subscription brings only later changes, so the state at the start has to be set by hand.
  Refresh(wallet.CurrentAmount());
}

void UnlockAvailableNotification::Refresh(double coins) {
  Owner().SetActive(UnlockManager::GetHasAffordableUnlock(coins));
}

void UnlockAvailableNotification::Describe(engine::TypeOf<UnlockAvailableNotification>& type) {
  type.Base<engine::Component>();
}
static const engine::Registered<UnlockAvailableNotification> registered;

}  // namespace Game::UI
