// Tests of gaining, spending and keeping currency.
#include "game/economy/wallet/currency_wallet.h"
#include "engine/input/input_feed.h"
#include "engine/platform/run_figures.h"
#include "engine/storage/preferences.h"
#include "engine/ui/button.h"
#include "engine/ui/label.h"
#include "engine/ui/tap_point.h"
#include "game/economy/current_level_properties_accessor.h"
#include "game/economy/wallet/currency_dependent_button.h"
#include "game/save/save_manager.h"
#include "services/analytics/analytics_stand_in.h"
#include "testing/game_fixture.h"

namespace Gameplay::Economy {

namespace {

class CurrencyWalletTest : public GameFixture {
 protected:
  // Emptying both wallets after the start takes away what a new player is given, so the numbers in
  // the tests count from 0.
  CurrencyWalletTest() {
    Start();
    Coins().ClearWallet();
    Gems().ClearWallet();
  }

  static CurrencyWallet& Coins() { return CurrencyWallet::Coins(); }
  static CurrencyWallet& Gems() { return CurrencyWallet::Gems(); }
};

TEST_F(CurrencyWalletTest, TotalsAreWholeWithHalvesGoingToTheEvenNumber) {
  std::vector<double> totals;
  Coins().OnTotalUpdated() += [&](double total) { totals.push_back(total); };
  // 10.5 lies halfway and goes down to 10, 11.5 goes up to 12, and the gain of -3 counts as 0 but
  // still reports the total, so 12 appears twice.
  for (const double gain : {10.0, 0.5, 1.0, 0.5, -3.0}) Coins().AddCurrency(gain);
  EXPECT_TRUE(Coins().RemoveCurrency(7.4));
  // Spending 7.4 left 4.6, which became 5. The price is compared unrounded, so 5.0001 is too much,
  // and a refusal adds nothing to the totals.
  EXPECT_FALSE(Coins().RemoveCurrency(5.0001));
  EXPECT_TRUE(Coins().RemoveCurrency(5));
  EXPECT_THAT(totals, testing::ElementsAre(10, 10, 11, 12, 12, 5, 0));
}

TEST_F(CurrencyWalletTest, NoAmountMakesAPurseInfiniteAndNoPricePaysTheBuyer) {
  Coins().AddCurrency(100);
  for (const double gain : {HUGE_VAL, std::nan(""), -HUGE_VAL}) Coins().AddCurrency(gain);
  // NaN compares false with everything, so a bare check for a price above the balance would let it
  // through, and paying -5 would raise the balance to 105.
  for (const double price : {HUGE_VAL, std::nan(""), -HUGE_VAL, -5.0}) EXPECT_FALSE(Coins().RemoveCurrency(price));
  EXPECT_EQ(Coins().CurrentAmount(), 100);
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
  Zorv::Save::SaveManager::SetMultiSaveGroupVariant("GameplayType", "Challenge");
  Coins().AddCurrency(3);
  // 3 and not 103: the challenge's coins begin at nothing, and the 100 wait until the variant is
  // switched back.
  EXPECT_EQ(Coins().CurrentAmount(), 3);
  EXPECT_EQ(Gems().CurrentAmount(), 7);
  Zorv::Save::SaveManager::SetMultiSaveGroupVariant("GameplayType", "");
  EXPECT_EQ(Coins().CurrentAmount(), 100);
}

TEST_F(CurrencyWalletTest, ANewPlayerGetsTheStartingAmountsOnce) {
  WipePhone();
  Start();
  EXPECT_EQ(Coins().CurrentAmount(), CurrentLevelPropertiesAccessor::GetStageStartingSoftCurrency());
  EXPECT_EQ(Gems().CurrentAmount(), CurrentLevelPropertiesAccessor::DefaultHc());
  Gems().ClearWallet();
  CloseAndReopen();
  Start();
  // A balance of 0 is a saved balance too. Were it taken for a missing one, the second start would
  // hand out the default gems again.
  EXPECT_EQ(Gems().CurrentAmount(), 0);
}

TEST_F(CurrencyWalletTest, AHeldSpendIsReportedWhenConfirmedAndOtherwiseRefundedEvenAfterAKill) {
  Play(1);
  Gems().SetCurrency(100);
  double spent = 0;
  Gems().OnRemovedCurrency() += [&](double amount) { spent += amount; };
  Gems().RemoveCurrency(10, {"kept"}, true);
  EXPECT_EQ(spent, 0);
  Gems().ConfirmPendingTransactions();
  Gems().RemoveCurrency(20, {"abandoned"}, true);
  Gems().RefundPendingTransactions();
  Gems().RemoveCurrency(30, {"killed"}, true);
  // The confirmed 10 leave 90, the 20 go and come back, and the 30 are still held, which makes 60.
  // Of the three spends only the first was reported.
  EXPECT_EQ(Gems().CurrentAmount(), 60);
  EXPECT_EQ(spent, 10);
  Leave(1);
  EXPECT_THAT(services::AnalyticsStandIn::Events("currency_spend"), testing::SizeIs(1));

  // The first start after the kill refunds the held 30, and 60 + 30 = 90. The second run shows
  // that the refund isn't paid twice, which would make 120.
  for (int run = 0; run < 2; ++run) {
    KillAndReopen();
    Start();
    EXPECT_EQ(Gems().CurrentAmount(), 90);
    Leave(1);
  }
}

TEST_F(CurrencyWalletTest, APriceButtonTakesWhatItShowedThoughThePurchasePricesItAnew) {
  auto& button = *Build(R"({ template: "ui/Canvas", children: [{ template: "ui/PriceButton" }] })")
                      .GetBelow<CurrencyDependentButton>();
  int bought = 0;
  // A std::function can be called from within its own lambda: each purchase sets the next price,
  // 10.9, 21.8, then 32.7, while the button is still handling the last one.
  std::function<void()> offerNext = [&] {
    button.Setup(10.9 * (bought + 1), [&] { ++bought, offerNext(); }, {"test"});
  };
  offerNext();
  Step();
  EXPECT_FALSE(button.TryPurchase(true));

  Coins().AddCurrency(40);
  for (int tap = 0; tap < 3; ++tap) button.Button().Click();
  EXPECT_EQ(bought, 2);
  // The button takes whole prices, 10 and 21. Left to the wallet's rounding, 40 - 10.9 = 29.1
  // would become 29, a coin more than 10. The 9 that remain don't pay for the third tap.
  EXPECT_EQ(Coins().CurrentAmount(), 40 - 10 - 21);
}

TEST_F(CurrencyWalletTest, ADoubleTapBuysLevelsTwiceAndWhatCostsMoreThanTheMinesCoinsOnce) {
  auto& button = *Build(R"({ template: "ui/Canvas", children: [{ template: "ui/PriceButton" }] })")
                      .GetBelow<CurrencyDependentButton>();
  struct Case {
    CurrencyType currency;
    int boughtByTwoTaps;
  };
  for (const auto& [currency, expected] : {Case{CurrencyType::SoftCurrency, 2}, Case{CurrencyType::HardCurrency, 1},
                                           Case{CurrencyType::EventCurrency, 1}}) {
    CurrencyWallet::GetWalletInstance(currency)->AddCurrency(100);
    button.SetCurrencyType(currency);
    int bought = 0;
    button.Setup(10, [&] { ++bought; }, {"test"});
    button.Button().Click();
    Play(0.3);
    button.Button().Click();
    EXPECT_EQ(bought, expected);
    Play(0.3);
    // This tap comes 0.6 seconds after the first but only 0.3 after the second, so a tap that was
    // ignored must not start the wait afresh.
    button.Button().Click();
    EXPECT_EQ(bought, expected + 1) << "Who taps again after half a second means it.";
    Play(1);
  }
}

TEST_F(CurrencyWalletTest, WhatIsMissingIsToldToWhoCantPayAndNotToWhoHasJustBought) {
  auto& button = *Build(R"({ template: "ui/Canvas", children: [{ template: "ui/PriceButton" }] })")
                      .GetBelow<CurrencyDependentButton>();
  const auto tellsAfterTap = [&] {
    engine::InputFeed::Tap(engine::FindTapPoint("PriceButton"));
    Play(1);
    return std::ranges::any_of(button.Owner().AllBelow<engine::Label>(),
                               [](const engine::Label* label) { return label->Text().ends_with("30 short"); });
  };
  Coins().SetCurrency(10);
  // Paying the 10 empties the wallet and sets a price of 30 within the same tap, so the button is
  // out of reach the moment it has sold.
  button.Setup(10, [&] { button.Setup(30, {}, {"test"}); }, {"test"});
  EXPECT_FALSE(tellsAfterTap());
  EXPECT_EQ(Coins().CurrentAmount(), 0);
  EXPECT_TRUE(tellsAfterTap());
}

TEST_F(CurrencyWalletTest, APriceButtonShowsItsNewCurrencyAtTheNextRefresh) {
  auto& button = *Build(R"({ template: "ui/Canvas", children: [{ template: "ui/PriceButton" }] })")
                      .GetBelow<CurrencyDependentButton>();
  const engine::Label& caption = *button.Owner().GetBelow<engine::Label>();
  button.Setup(1250, {}, {"test"});
  Step();
  const std::string inCoins = caption.Text();

  button.SetCurrencyType(CurrencyType::HardCurrency);
  // The gain of a gem brings the refresh. One gem can't pay 1250 any more than no coins could, so
  // the text differs by its currency alone.
  Gems().AddCurrency(1);
  EXPECT_NE(caption.Text(), inCoins);
}

}  // namespace

}  // namespace Gameplay::Economy
