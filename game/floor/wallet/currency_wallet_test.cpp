// Tests of gaining, spending and keeping currency.
#include "game/floor/wallet/currency_wallet.h"
#include "engine/platform/run_figures.h"
#include "engine/storage/preferences.h"
#include "game/save/save_manager.h"
#include "testing/game_fixture.h"

namespace Gameplay::Economy {

namespace {

// Checks a wallet's arithmetic, its persistence and its split by gameplay variant. The constructor
// starts the game before each test body. Coins and Gems look their wallet up on every call instead
// of keeping a reference, so a test can close and reopen the game and go on using them.
class CurrencyWalletTest : public GameFixture {
 protected:
  CurrencyWalletTest() { Start(); }

  static CurrencyWallet& Coins() { return *CurrencyWallet::GetWalletInstance(CurrencyType::SoftCurrency); }
  static CurrencyWallet& Gems() { return *CurrencyWallet::GetWalletInstance(CurrencyType::HardCurrency); }
};

TEST_F(CurrencyWalletTest, TotalsAreWholeWithHalvesGoingToTheEvenNumber) {
  std::vector<double> totals;
  Coins().OnTotalUpdated() += [&](double total) { totals.push_back(total); };
  // Exact halves go to the even number: 10 + 0.5 stays 10, and 11 + 0.5 becomes 12. The gain of -3
  // leaves 12 but still reports it.
  for (const double gain : {10.0, 0.5, 1.0, 0.5, -3.0}) Coins().AddCurrency(gain);
  EXPECT_TRUE(Coins().RemoveCurrency(7.4));
  // A refused removal reports nothing: 12 - 7.4 = 4.6 is kept as 5, so 5.0001 is too much, while
  // exactly 5 empties the wallet.
  EXPECT_FALSE(Coins().RemoveCurrency(5.0001));
  EXPECT_TRUE(Coins().RemoveCurrency(5));
  EXPECT_THAT(totals, testing::ElementsAre(10, 10, 11, 12, 12, 5, 0));
}

TEST_F(CurrencyWalletTest, BalancesAreKeptAndReportedWithTheRun) {
  Coins().AddCurrency(1200);
  Gems().AddCurrency(7);
  CloseAndReopen();
  Start();
  EXPECT_EQ(engine::Preferences::GetString("SavedAmountSoftCurrency"), "1200.0");
  EXPECT_EQ(engine::Preferences::GetString("SavedAmountHardCurrency"), "7.0");

  engine::Json figures = engine::Json::Object();
  engine::RunFigures::Collecting().Raise(figures);
  EXPECT_THAT(figures.Print(), testing::HasSubstr(R"("coins":1200,"gems":7)"));
}

TEST_F(CurrencyWalletTest, AChallengeHasItsOwnCoinsAndSharesTheGems) {
  Coins().AddCurrency(100);
  Gems().AddCurrency(7);
  // The 100 coins stay behind with the old variant, and Challenge counts from 0.
  Zorv::Save::SaveManager::SetMultiSaveGroupVariant("GameplayType", "Challenge");
  Coins().AddCurrency(3);
  EXPECT_EQ(Coins().CurrentAmount(), 3);
  EXPECT_EQ(Gems().CurrentAmount(), 7);
  Zorv::Save::SaveManager::SetMultiSaveGroupVariant("GameplayType", "");
  EXPECT_EQ(Coins().CurrentAmount(), 100);
}

}  // namespace

}  // namespace Gameplay::Economy
