// The piggy bank, and with it the road of a purchase for real money.
#include <algorithm>

#include "app/whole_game/playing_fixture_test.h"
#include "engine/platform/system_overlay.h"
#include "engine/scene/scenes.h"
#include "game/economy/wallet/piggy_bank_handler.h"
#include "game/framework/lifecycle/reset_game_handler.h"
#include "game/store/items/store_tables.h"
#include "game/ui/screens/ui_screen.h"
#include "services/outside.h"
#include "services/remote_config/remote_config_table.h"
#include "services/store/billing_stand_in.h"

namespace app {
namespace {

using Bank = Gameplay::Economy::PiggyBankHandler;

// Follows a purchase for real money from the button to the gems, with the piggy bank as the goods.
// EnterAndOpen notes gems, content and capacity, and ExpectGrantedOnce compares with them after
// the store has answered, failed or kept silent, or the game was killed in between. BillingStandIn
// lets a test choose how the store behaves. Other tests cover the filling, the value for money and
// a reset.
class PiggyBankTest : public PlayingFixture {
 protected:
  void EnterAndOpen() {
    Enter();
    SkipTutorial();
    OpenBank();
    // Read last, so that gems gained on the way in don't pass for bought ones.
    gems = Gems();
    content = Bank::CurrentStoredValue();
    capacity = Bank::Capacity();
  }
  // It stands in the store, which opens later.
  static void OpenBank() {
    engine::Scenes::ByName("UI_Mine").Find("PiggyBank")->Require<Zorv::UI::UiScreen>().Display(false);
    Play(1);
  }
  static services::BillingStandIn& Store() { return services::Get<services::BillingStandIn>(); }

  // A second grant would show twice, in the gems and in a capacity that has grown once too often.
  // With 100 gems and 50 in the bank the result must be 150, not 200.
  void ExpectGrantedOnce() const {
    EXPECT_EQ(Gems(), gems + content);
    EXPECT_EQ(Bank::Capacity(), capacity * Bank::CapGrowthMultiplier());
    EXPECT_THAT(Store().UnfinishedPurchases(), testing::IsEmpty());
  }

  double gems = 0;
  double content = 0;
  double capacity = 0;
};

TEST_F(PiggyBankTest, GemsAndAdvertsFillItToTheBrim) {
  EnterAndOpen();
  Photograph("piggy_bank");
  WatchAdvert("TopUpForAdvert");
  EXPECT_EQ(Bank::CurrentStoredValue(), content + Bank::AdFillValue());

  // Gems that are earned also fill the bank, one for one. With a capacity of 500 and 300 stored
  // this adds 195 and leaves room for 5, so the next advert can bring only those.
  Wallet(CurrencyType::HardCurrency).AddCurrency(capacity - Bank::CurrentStoredValue() - 5);
  Play(2);
  EXPECT_THAT(Look().texts, testing::Contains(testing::StartsWith("Fill +5")));
  WatchAdvert("TopUpForAdvert");
  EXPECT_EQ(Bank::CurrentStoredValue(), capacity);
  EXPECT_FALSE(CanTap("TopUpForAdvert"));
  Photograph("piggy_bank_full");
}

TEST_F(PiggyBankTest, ItsGemsAreNeverDearerThanThoseBesideIt) {
  EnterAndOpen();
  const auto gemsForMoney = [](double gems, std::string_view product) {
    return gems / Store().FindProduct(product)->price;
  };
  double best = 0;
  for (const auto& pack : Data::DataAssetStoreBundles::BundlesOf(Data::BundleType::Gem)) {
    best = std::max(best, gemsForMoney(pack.Items().front().RewardMagnitude(), pack.PurchaseId()));
  }
  EXPECT_GE(gemsForMoney(content, "com.quillworks.piggyb"), best);
  Tap("BuyPiggyBank");
  Tap("Pay");
  // Paying starts a new filling, and what it begins with must be worth the price as well.
  EXPECT_GE(gemsForMoney(Bank::CurrentStoredValue(), "com.quillworks.piggyb"), best);
}

TEST_F(PiggyBankTest, AfterAResetAGemStillCountsOnce) {
  EnterAndOpen();
  Zorv::Lifecycle::ResetGameHandler::ResetGame();
  Play(4);
  // A listener left over from before the reset would count this gem again and give content + 2.
  Wallet(CurrencyType::HardCurrency).AddCurrency(1);
  EXPECT_EQ(Bank::CurrentStoredValue(), content + 1);
}

TEST_F(PiggyBankTest, WithoutAdvertsEachFillingHasOneFreeTopUp) {
  services::RemoteConfigTable::Set("adverts_removed", "true");
  EnterAndOpen();
  Tap("TopUpForFree");
  EXPECT_EQ(Bank::CurrentStoredValue(), content + Bank::AdFillValue());
  EXPECT_FALSE(CanTap("TopUpForFree"));
  Photograph("piggy_bank_topped_up");
  // Buying the bank begins a new filling, which brings a free top-up of its own.
  Tap("BuyPiggyBank");
  Tap("Pay");
  OpenBank();
  EXPECT_TRUE(CanTap("TopUpForFree"));
}

TEST_F(PiggyBankTest, APurchasePaysOutOnceAndOutlastsAKill) {
  EnterAndOpen();
  Tap("BuyPiggyBank");
  Tap("Pay");
  ExpectGrantedOnce();
  EXPECT_FALSE(CanTap("BuyPiggyBank"));
  // What the new bank starts with is noted, since a restart must not fill it again.
  const double prefill = Bank::CurrentStoredValue();
  KillAndReturn();
  ExpectGrantedOnce();
  EXPECT_EQ(Bank::CurrentStoredValue(), prefill);
}

TEST_F(PiggyBankTest, ACancelledOrFailedPaymentGrantsNothingAndCanBeTriedAgain) {
  EnterAndOpen();
  Tap("BuyPiggyBank");
  Tap("Cancel");
  EXPECT_EQ(engine::SystemOverlay::Current(), nullptr);

  services::Outside::SetOnline(false);
  Tap("BuyPiggyBank");
  EXPECT_THAT(Look().texts, testing::Contains("Purchase failed"));
  Tap("OK");
  // Covers both attempts, the cancelled one and the one that failed offline.
  EXPECT_EQ(Gems(), gems);

  services::Outside::SetOnline(true);
  Tap("BuyPiggyBank");
  Tap("Pay");
  ExpectGrantedOnce();
}

TEST_F(PiggyBankTest, WhileTheStoreTakesItsTimeNothingIsBoughtAgain) {
  EnterAndOpen();
  Store().AnswerLate(4);
  Tap("BuyPiggyBank");
  Tap("Pay");
  EXPECT_THAT(Look().disabled, testing::Contains("BuyPiggyBank"));
  Photograph("piggy_bank_waiting");
  // Leaving the screen while the store is still busy must not lose the purchase.
  PressBack();
  Play(4);
  ExpectGrantedOnce();
}

TEST_F(PiggyBankTest, APaymentThatTheStoreNeverReportsIsFoundAllTheSame) {
  EnterAndOpen();
  Store().StaySilent();
  Tap("BuyPiggyBank");
  Tap("Pay");
  // No report ever comes, so the game has to find the payment by itself within this time.
  Play(12);
  ExpectGrantedOnce();
}

TEST_F(PiggyBankTest, WhatWasPaidAsTheGameWasKilledComesAtTheNextStart) {
  EnterAndOpen();
  Tap("BuyPiggyBank");
  engine::SystemOverlay::Press("Pay");
  KillAndReturn();
  ExpectGrantedOnce();
}

TEST_F(PiggyBankTest, AGrantThatTheStoreWasNotToldOfIsNotRepeated) {
  EnterAndOpen();
  Tap("BuyPiggyBank");
  engine::SystemOverlay::Press("Pay");
  // The failure begins after the payment, so the gems are granted but the store can't be told. The
  // purchase stays unfinished and meets the game again at the next start, where it must be
  // finished without a second grant.
  Store().FailWith(1);
  Step(3);
  ASSERT_EQ(Gems(), gems + content);
  ASSERT_THAT(Store().UnfinishedPurchases(), testing::SizeIs(1));
  KillAndReturn();
  ExpectGrantedOnce();
}

TEST_F(PiggyBankTest, WithoutAPriceItIsNotForSale) {
  // Silenced before entering, so that no price arrives. Later the catalogue has to be loaded again
  // once the store answers.
  Store().StaySilent();
  EnterAndOpen();
  EXPECT_THAT(Look().disabled, testing::Contains("BuyPiggyBank"));
  Photograph("piggy_bank_not_for_sale");
  Store().AnswerNormally();
  Store().LoadCatalogue();
  Play(1);
  EXPECT_TRUE(CanTap("BuyPiggyBank"));
}

}  // namespace
}  // namespace app
