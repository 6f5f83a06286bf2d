// What the app store says of subscriptions, and how it is put into words.
#include "engine/platform/billing.h"
#include "engine/platform/system_overlay.h"
#include "engine/text/culture.h"
#include "engine/ui/label.h"
#include "game/purchasing/purchasing_manager.h"
#include "game/purchasing/subscriptions/subscription_catalogue.h"
#include "game/purchasing/subscriptions/subscription_text_helper.h"
#include "ids/product_id.h"
#include "services/store/subscription_records.h"
#include "testing/game_fixture.h"

namespace Zorv::Purchasing {
namespace {

using engine::TimeSpan;
using testing::ElementsAre;
using Phase = SubscriptionPricePhase;

// Runs the game against a store with four products, among them two that are the same subscription:
// "club" at 9 with a week's trial, and "club.new" at 12 with two weeks'.
class SubscriptionsTest : public GameFixture {
 protected:
  void Open() {
    WriteAsset("outside/store_products.txt",
               "lamp = 1.99\nclub = 9 every P1M free P1W\nclub.new = 12 every P1M free P2W of club\n"
               "yearly = 60 every P1Y first 30 P1Y 1");
    Start();
    Play(1);
  }
  // Buys at the store itself, not through PurchasingManager::Purchase, so goods reach the game
  // only through a receiver added beforehand.
  static void Pay(const char* product) {
    engine::Platform::Get<engine::Billing>().Buy(product, {});
    engine::SystemOverlay::Press("Pay");
  }
};

// Asking for "club" must give the terms of "club.new", the later in the list: a price of 12 and a
// trial of P2W, which is 14 days.
TEST_F(SubscriptionsTest, TheGameKnowsOneIdAndSellsTodays) {
  Open();
  EXPECT_EQ(SubscriptionCatalogue::BaseIdOf("club.new"), "club");
  EXPECT_EQ(SubscriptionCatalogue::BaseIdOf("lamp"), "lamp");
  EXPECT_THAT(SubscriptionCatalogue::IdsDefinedWith("club"), ElementsAre("club", "club.new"));
  EXPECT_FALSE(SubscriptionCatalogue::TryGetInfo("lamp"));
  const SubscriptionDetailedInfo info = SubscriptionCatalogue::TryGetInfo("club").value();
  EXPECT_EQ(info.ProductId, "club.new");
  EXPECT_EQ(info.PriceInfo.regularPriceValue, 12);
  EXPECT_EQ(info.TryGetAvailableFreeTrialInfo()->TrialPeriod.TotalDays(), 14);

  int granted = 0;
  // The receiver is added under the base id while the payment is for "club.new", so this also
  // checks that a purchase finds its way back to the base.
  PurchasingManager::AddReceiver("club", [&] { ++granted; });
  Pay("club.new");
  Play(61);
  EXPECT_EQ(granted, 1);
  EXPECT_TRUE(PurchasingManager::Owns("club"));
}

// One payment ends the introductions of both subscriptions: "club" loses its trial too, though
// only "yearly" was bought.
TEST_F(SubscriptionsTest, WhatIsUsedUpIsNotPromised) {
  Open();
  // Before the payment the discount's phase holds, so the price is the first year's 30 and not the
  // regular 60.
  EXPECT_EQ(SubscriptionCatalogue::TryGetInfo("yearly")->GetCurrentLocalizedPrice(), "$30");
  Pay("yearly");
  for (const char* product : {"yearly", "club"}) {
    const auto info = SubscriptionCatalogue::TryGetInfo(product);
    EXPECT_FALSE(info->PriceInfo.HasFreeOrIntroPeriod()) << product;
    EXPECT_EQ(info->PricePhase, Phase::Regular) << product;
  }
}

// The number is left out only for a single unit, and only if the caller doesn't want it: 14 days
// read "2 weeks" even with false.
TEST_F(SubscriptionsTest, APeriodIsCountedInTheLargestUnitThatFits) {
  Open();
  const struct {
    int days;
    bool withOne;
    const char* text;
  } cases[] = {
      {3, false, "3 days"}, {7, false, "week"}, {7, true, "1 week"}, {14, false, "2 weeks"}, {1, false, "day"}};
  for (const auto& [days, withOne, text] : cases) {
    const SubscriptionPriceInfo info("$5", 5, TimeSpan::FromDays(days));
    EXPECT_EQ(SubscriptionTextHelper::GetReadableSubscriptionPricePhaseDuration(info, Phase::Regular, withOne), text);
  }
  // The catalogue made this span from P1M, counted from now. Counting it back from now must give
  // one month again, however many days that month has.
  const SubscriptionPriceInfo monthly = SubscriptionCatalogue::TryGetInfo("club")->PriceInfo;
  EXPECT_EQ(SubscriptionTextHelper::GetReadableSubscriptionPricePhaseDuration(monthly, Phase::Regular, false), "month");
}

// The labels are built from data, and the step after it lets them fill in their text. A multiplied
// price keeps the store's currency sign, 2 times $1.99 giving "$3.98", and an unknown product
// shows "####" in place of a price.
TEST_F(SubscriptionsTest, PriceLabelsFollowTheStoreAndTheLanguage) {
  Open();
  const auto textOf = [](std::string_view label) {
    engine::Object& object = Build(label);
    Step();
    return object.Require<engine::Label>().Text();
  };
  EXPECT_EQ(textOf(R"({ name: "A", Label: {}, LocalisePrice: "lamp" })"), "$1.99");
  EXPECT_EQ(textOf(R"({ name: "B", Label: {}, IAPMultipliedPriceLabel: { iapProduct: "lamp", multiplier: 2 } })"),
            "$3.98");
  EXPECT_EQ(textOf(R"({ name: "C", Label: {}, IAPMultipliedPriceLabel: { iapProduct: "none", multiplier: 2 } })"),
            "####");
  EXPECT_EQ(textOf(R"({ name: "D", Label: {}, FormattedLocalisePrice: {
    keyLookup: { locId: "quickbuy_davizedepass_split_button_from" }, productID: "lamp" } })"),
            "from $1.99");
  EXPECT_EQ(textOf(R"({ name: "E", Label: {}, LocalisePrice: "club" })"), "$12") << "It is sold under another id.";
}

// Code names the product by a constant, spelt as its id with the dots taken out.
TEST(ProductIdTest, AConstantIsTheIdWithoutItsDots) {
  EXPECT_STREQ(ProductId::comquillworksremoveads, "com.quillworks.removeads");
}

TEST(SubscriptionRecordTest, WhoeverCancelsKeepsWhatIsPaid) {
  using services::SubscriptionRecord;
  // The last day of January shows what happens when the next month is shorter: February 2027 has
  // 28 days, so P1M ends on the 28th and doesn't run over into March. P2W is 14 days whatever the
  // month.
  const engine::DateTime day = engine::DateTime::Parse("2027-01-31T12:00:00Z");
  EXPECT_EQ(SubscriptionRecord::After(day, "P1M"), engine::DateTime::Parse("2027-02-28T12:00:00Z"));
  EXPECT_EQ(SubscriptionRecord::After(day, "P2W"), engine::DateTime::Parse("2027-02-14T12:00:00Z"));
}

}  // namespace
}  // namespace Zorv::Purchasing
