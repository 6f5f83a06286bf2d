// A wallet's amount in a label.
#include "engine/ui/label.h"
#include "game/economy/wallet/currency_wallet.h"
#include "testing/game_fixture.h"

namespace Gameplay::Economy {
namespace {

using CurrencyDisplayTest = GameFixture;

TEST_F(CurrencyDisplayTest, ADisplayFollowsItsWallet) {
  Start();
  // Otherwise the gems that a new game starts with could be in the label.
  CurrencyWallet::Gems().ClearWallet();
  const auto& label =
      Build(
          R"({ name: "Gems", Label: {}, CurrencyDisplay: { currencyToDisplay: "HardCurrency", textCurrentAmountDisplay: "." } })")
          .Require<engine::Label>();
  Step();
  EXPECT_EQ(label.Text(), "0");
  // The wallet raises its total inside AddCurrency, so the label is right without another Step.
  CurrencyWallet::Gems().AddCurrency(1500);
  EXPECT_EQ(label.Text(), "1.50k");
}

}  // namespace
}  // namespace Gameplay::Economy
