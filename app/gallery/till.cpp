// Lets a scene's buttons pay into a wallet and out of it.
#include "engine/scene/component.h"
#include "engine/types/describe.h"
#include "game/economy/wallet/currency_wallet.h"

namespace app {

using namespace engine;
using Gameplay::Economy::CurrencyType;
using Gameplay::Economy::CurrencyWallet;

class Till : public Component {
 public:
  void Earn(double amount) { CurrencyWallet::GetWalletInstance(currency)->AddCurrency(amount); }
  // Nothing happens when the wallet holds less.
  void Spend(double amount) { CurrencyWallet::GetWalletInstance(currency)->RemoveCurrency(amount); }

  static void Describe(TypeOf<Till>& type) {
    type.Base<Component>()
        .Field("currency", &Till::currency)
        .Operation("Earn", &Till::Earn)
        .Operation("Spend", &Till::Spend);
  }

 private:
  CurrencyType currency = CurrencyType::SoftCurrency;
};
static const Registered<Till> registered;

}  // namespace app
