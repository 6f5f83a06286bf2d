/*
 * Builds a button whose click calls two components, one paying a fixed amount of gems and one
 * paying seconds of income in coins, and compares both wallets before and after.
 */
#include "engine/scene/scenes.h"
#include "engine/ui/button.h"
#include "game/economy/current_level_properties_accessor.h"
#include "game/economy/upgrades/upgrade_manager.h"
#include "game/economy/wallet/currency_wallet.h"
#include "testing/game_fixture.h"

namespace Gameplay::Economy {
namespace {

using CurrencyHelpersTest = GameFixture;

double Balance(CurrencyType currency) { return CurrencyWallet::GetWalletInstance(currency)->CurrentAmount(); }

TEST_F(CurrencyHelpersTest, ASceneEventPaysAnAmountOrSecondsOfIncome) {
  Start(R"([{ name: "Gift", AddCurrencyBehaviour: "HardCurrency", AddAverageIncomeFromSecondsHandler: {},
    Button: { onClick: [{ call: "AddCurrencyBehaviour.AddCurrency", value: 5 },
                        { call: "AddAverageIncomeFromSecondsHandler.AddCurrency", value: 60 }] } }])");
  Step();
  // The level comes before the balances are read, so whatever it does to them stays out of the
  // differences.
  UpgradeManager::AddProductLevels(0, 1);
  const double coins = Balance(CurrencyType::SoftCurrency);
  const double gems = Balance(CurrencyType::HardCurrency);
  engine::Scenes::All<engine::Button>().at(0)->Click();
  EXPECT_EQ(Balance(CurrencyType::HardCurrency) - gems, 5);
  // The coins may miss a minute of average earnings by up to half a coin.
  EXPECT_NEAR(Balance(CurrencyType::SoftCurrency) - coins,
              60 * CurrentLevelPropertiesAccessor::GetAverageEarningsPerSecond(true), 0.5);
}

}  // namespace
}  // namespace Gameplay::Economy
