// Lets a scene's events pay into a wallet, and show the player's sats.
#include "engine/scene/component.h"
#include "engine/scene/scene_event.h"
#include "engine/types/describe.h"
#include "game/economy/current_level_properties_accessor.h"
#include "game/economy/wallet/currency_wallet.h"
#include "game/framework/text/currency_helper.h"
#include "game/sats/wallet/vuz_manager.h"

namespace Gameplay::Economy {

using Game::Vuz::VuzManager;

class AddCurrencyBehaviour : public engine::Component {
 public:
  void AddCurrency(double amount) {
    if (auto* wallet = CurrencyWallet::GetWalletInstance(typeToAdd)) wallet->AddCurrency(amount, analyticsCategories);
  }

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

// Pays the coins that the floor earns in so many seconds.
class AddAverageIncomeFromSecondsHandler : public engine::Component {
 public:
  void AddCurrency(int seconds) {
    const double coins = CurrentLevelPropertiesAccessor::GetAverageEarningsPerSecond(true) * seconds;
    CurrencyWallet::GetWalletInstance(CurrencyType::SoftCurrency)->AddCurrency(coins, analyticsCategories);
  }

  static void Describe(engine::TypeOf<AddAverageIncomeFromSecondsHandler>& type) {
    type.Base<engine::Component>()
        .Field("analyticsCategories", &AddAverageIncomeFromSecondsHandler::analyticsCategories)
        .Operation("AddCurrency", &AddAverageIncomeFromSecondsHandler::AddCurrency);
  }

 private:
  CurrencyWallet::Categories analyticsCategories;
};
static const engine::Registered<AddAverageIncomeFromSecondsHandler> registeredIncome;

class SatsDisplay : public engine::Component {
 public:
  static void Describe(engine::TypeOf<SatsDisplay>& type) {
    type.Base<engine::Component>().Field("onSetSatsCount", &SatsDisplay::onSetSatsCount);
  }

 private:
  void WhenStarted() override {
    VuzManager::OnSatValueChanged() += {this, &SatsDisplay::Refresh};
    Refresh();
  }
  void Refresh() const { onSetSatsCount.Raise(Zorv::Helper::CurrencyHelper::AsCurrency(VuzManager::Satoshis())); }

  engine::SceneEvent<std::string> onSetSatsCount;
};
static const engine::Registered<SatsDisplay> registeredSats;

}  // namespace Gameplay::Economy
