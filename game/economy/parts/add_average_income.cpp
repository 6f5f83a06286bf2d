// Pays the coins that the floor earns in so many seconds.
#include "engine/scene/component.h"
#include "engine/types/describe.h"
#include "game/economy/current_level_properties_accessor.h"
#include "game/economy/wallet/currency_wallet.h"

namespace Gameplay::Economy {

// A scene event calls AddCurrency with a number of seconds. The coins go straight to the wallet
// and not through Sales::Sell, so they don't count as work and leave the measured number of hands
// alone.
class AddAverageIncomeFromSecondsHandler : public engine::Component {
 public:
  void AddCurrency(int seconds) {
    // The rate is read at the moment of the call: at 12 coins a second, 60 seconds pay 720.
    const double coins = CurrentLevelPropertiesAccessor::GetAverageEarningsPerSecond(true) * seconds;
    CurrencyWallet::Coins().AddCurrency(coins, analyticsCategories);
  }

  static void Describe(engine::TypeOf<AddAverageIncomeFromSecondsHandler>& type) {
    type.Base<engine::Component>()
        .Field("analyticsCategories", &AddAverageIncomeFromSecondsHandler::analyticsCategories)
        .Operation("AddCurrency", &AddAverageIncomeFromSecondsHandler::AddCurrency);
  }

 private:
  // Set in the scene and passed along with every payment.
  CurrencyWallet::Categories analyticsCategories;
};
static const engine::Registered<AddAverageIncomeFromSecondsHandler> registeredIncome;

}  // namespace Gameplay::Economy
