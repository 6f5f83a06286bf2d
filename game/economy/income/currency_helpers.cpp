// Lets a scene's events pay into a wallet.
#include "engine/scene/component.h"
#include "engine/types/describe.h"
#include "game/economy/wallet/currency_wallet.h"

namespace Gameplay::Economy {

// Pays into the wallet of one currency, which the scene's data chooses along with the categories.
class AddCurrencyBehaviour : public engine::Component {
 public:
  void AddCurrency(double amount) {
    // Without a wallet for the currency the payment is dropped silently.
    if (auto* wallet = CurrencyWallet::GetWalletInstance(typeToAdd)) wallet->AddCurrency(amount, analyticsCategories);
  }

  // The operation is registered twice under one name, for a double and for an int; the int form
  // passes its amount on to the other.
  static void Describe(engine::TypeOf<AddCurrencyBehaviour>& type) {
    type.Base<engine::Component>()
        .Field("typeToAdd", &AddCurrencyBehaviour::typeToAdd)
        .Field("analyticsCategories", &AddCurrencyBehaviour::analyticsCategories)
        .Operation("AddCurrency", &AddCurrencyBehaviour::AddCurrency)
        .Operation("AddCurrency", [](AddCurrencyBehaviour& adder, int amount) { adder.AddCurrency(amount); });
  }

 private:
  CurrencyType typeToAdd{};
  CurrencyWallet::Categories analyticsCategories{"other"};
};
static const engine::Registered<AddCurrencyBehaviour> registeredAmount;

}  // namespace Gameplay::Economy
