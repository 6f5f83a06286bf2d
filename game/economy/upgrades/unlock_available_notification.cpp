// A badge that shows while the player can afford one of the stage's unlocks.
#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "game/economy/upgrades/unlock_manager.h"
#include "game/economy/wallet/currency_wallet.h"

namespace Game::UI {

using namespace Gameplay::Economy;

class UnlockAvailableNotification : public engine::Component {
 public:
  static void Describe(engine::TypeOf<UnlockAvailableNotification>& type) { type.Base<engine::Component>(); }

 private:
  void WhenStarted() override {
    CurrencyWallet& wallet = *CurrencyWallet::GetWalletInstance(CurrencyType::SoftCurrency);
    wallet.OnTotalUpdated() += {this, &UnlockAvailableNotification::Refresh};
    Refresh(wallet.CurrentAmount());
  }

  void Refresh(double coins) { Owner().SetActive(UnlockManager::GetHasAffordableUnlock(coins)); }
};
static const engine::Registered<UnlockAvailableNotification> registered;

}  // namespace Game::UI
