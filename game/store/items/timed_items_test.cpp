// Whatever the store renews by the clock.
#include "engine/scene/object.h"
#include "engine/scene/scenes.h"
#include "engine/storage/preferences.h"
#include "engine/time/clock.h"
#include "engine/time/time.h"
#include "game/economy/wallet/currency_wallet.h"
#include "game/store/items/daily_bundle_purchase_offer_handler.h"
#include "game/store/items/timed_bundle_offer_handler.h"
#include "game/store/items/timed_free_rotation_handler.h"
#include "game/store/items/timed_special_item_handler.h"
#include "testing/game_fixture.h"

namespace Gameplay::Offers {
namespace {

constexpr double kHour = 3600;

class TimedItemsTest : public GameFixture {
 protected:
  // Each run builds the same, as a scene does.
  template <class T>
  T& Begin(const std::string& fields) {
    // The component's name in the scene text is taken from its type, so a single helper can build
    // any of the handlers.
    const std::string name = engine::SimpleName(typeid(T));
    Start("[{ template: \"rewards/Dispatcher\" }, { name: \"Item\", " + name + ": " + fields + " }]");
    Step(2);
    return *engine::Scenes::Get<T>();
  }
  static double HoursLeft(const TimedResettableHandler& item) { return item.TimeRemaining().TotalSeconds() / kHour; }
};

// A period of 24 hours with an offset of one. The tests therefore expect the first reset 24 - 1 =
// 23 hours after the start.
const std::string kGift =
    "{ refreshRate: 86400, refreshOffset: 3600, validRewards: [['reward_hc', 5], ['reward_hc', 7], ['reward_hc', 9]] }";

// Lets the scene texts above use single quotes, which need no escaping in a C++ string.
std::string Quoted(std::string text) {
  std::ranges::replace(text, '\'', '"');
  return text;
}

TEST_F(TimedItemsTest, ResetsStayOnTheGridOfTheFirst) {
  // A pointer, as reopening builds a new handler and the old one must not be used after that.
  auto* gift = &Begin<TimedFreeRotationHandler>(Quoted(kGift));
  EXPECT_NEAR(HoursLeft(*gift), 23, 0.01);
  EXPECT_EQ(gift->Reward().RewardMagnitude(), 5);

  // Resets are due 23, 47 and 71 hours after the start. At 50 hours two have passed, and 71 - 50 =
  // 21 are left.
  KillAndReopen(50 * kHour);
  gift = &Begin<TimedFreeRotationHandler>(Quoted(kGift));
  Play(1);
  EXPECT_NEAR(HoursLeft(*gift), 21, 0.01) << "50 hours later the third reset is 21 hours away.";
  EXPECT_EQ(gift->Reward().RewardMagnitude(), 7) << "However long it was, the gift goes one step on.";
}

TEST_F(TimedItemsTest, NoJourneyMovesTheNextReset) {
  auto* gift = &Begin<TimedFreeRotationHandler>(Quoted(kGift));
  gift->Claim();
  // One zone lies 9 hours behind UTC and the other 14 ahead. If resets went by local time, either
  // change could move the next one or bring back a gift that was already claimed.
  for (const int hoursFromUtc : {-9, 14}) {
    engine::Clock::SetZone({.id = "Away", .standardOffset = engine::TimeSpan::FromHours(hoursFromUtc)});
    Play(1);
    EXPECT_NEAR(HoursLeft(*gift), 23, 0.01);
    EXPECT_TRUE(gift->Claimed());
  }
  CloseAndReopen();
  gift = &Begin<TimedFreeRotationHandler>(Quoted(kGift));
  EXPECT_NEAR(HoursLeft(*gift), 23, 0.01);
}

TEST_F(TimedItemsTest, AWrongDateThatIsPutRightKeepsNothingAwayForLonger) {
  Begin<TimedFreeRotationHandler>(Quoted(kGift));
  // The saved reset now lies about three years ahead. The handler has to start a fresh period of
  // 23 hours rather than wait for it.
  engine::Clock::SetUtc(engine::Clock::StartDate().AddYears(-3));
  Play(1);
  EXPECT_NEAR(HoursLeft(*engine::Scenes::Get<TimedFreeRotationHandler>()), 23, 0.01);
}

TEST_F(TimedItemsTest, TheGiftIsClaimedOnceAPeriodAndComesRound) {
  auto& gift = Begin<TimedFreeRotationHandler>(Quoted(kGift));
  const auto& gems = Economy::CurrencyWallet::Gems();
  const double before = gems.CurrentAmount();
  gift.Claim();
  // The second claim falls into the same period, so the balance may rise by 5 and not by 10.
  gift.Claim();
  EXPECT_EQ(gems.CurrentAmount(), before + 5);
  // The gift of 5 is already claimed. Three resets lead through 7 and 9 and back to 5, which shows
  // that the list wraps round.
  for (const float next : {7.f, 9.f, 5.f}) {
    Leave(24 * kHour);
    Play(1);
    EXPECT_FALSE(gift.Claimed());
    EXPECT_EQ(gift.Reward().RewardMagnitude(), next);
  }
}

TEST_F(TimedItemsTest, ABundleIsThereFromTheStartAndChangesAtEachReset) {
  auto* handler = &Begin<TimedBundleOfferHandler>("{ typeToOffer: \"Cheap\", refreshRate: 3600 }");
  // The draw is random, so one reset would prove little. Each of the five must bring another
  // bundle than the one before, which needs at least two of kind Cheap in the table.
  for (int reset = 0; reset < 5; ++reset) {
    ASSERT_NE(handler->CurrentBundle(), nullptr);
    const std::string before = handler->CurrentBundle()->bundleId;
    Leave(kHour);
    Play(1);
    EXPECT_NE(handler->CurrentBundle()->bundleId, before);
  }
  KillAndReopen();
  // The key is the field's "CurrentBundleId" followed by the variant "Cheap", and the value is a
  // quoted JSON string. It has to be written before Begin, since the handler reads it when it
  // starts.
  engine::Preferences::SetString("CurrentBundleIdCheap", R"("gone")");
  handler = &Begin<TimedBundleOfferHandler>("{ typeToOffer: \"Cheap\", refreshRate: 3600 }");
  EXPECT_NE(handler->CurrentBundle(), nullptr) << "Its bundle has left the table.";
}

TEST_F(TimedItemsTest, ASpecialItemIsThereFromTheStartAndRunsOut) {
  // In the list of cosmetics, 80 is the cost and 2 is how often the item can be bought in a
  // period.
  auto& item = Begin<TimedSpecialItemHandler>(
      R"({ refreshRate: 3600, specialItemInstanceId: "hats", possibleCosmetics: [["cosmetic_head_crown", 80, 2]] })");
  EXPECT_EQ(item.ItemId(), "cosmetic_head_crown");
  EXPECT_EQ(item.Cost(), 80);
  item.OnPurchase();
  EXPECT_TRUE(item.CanPurchase());
  item.OnPurchase();
  EXPECT_FALSE(item.CanPurchase());
  Leave(kHour);
  Play(1);
  // The hour that has passed is a whole period, so the reset has made the item available again.
  EXPECT_TRUE(item.CanPurchase());
}

TEST_F(TimedItemsTest, TheNextDailyBundleComesTheDayAfterThisOneIsBought) {
  using Daily = DailyBundlePurchaseOfferHandler;
  Begin<Daily>("{}");
  const std::string first = Daily::CurrentActiveBundle().bundleId;
  EXPECT_TRUE(Daily::CanPurchase());
  // Two days go by without a purchase. The bundle is picked by the count of purchases and not by
  // the date, so it stays the same.
  Leave(48 * kHour);
  EXPECT_EQ(Daily::CurrentActiveBundle().bundleId, first) << "It waits to be bought.";
  Daily::OnPurchase(engine::Time::LocalNow());
  EXPECT_FALSE(Daily::CanPurchase());
  // The count went from 0 to 1 and picks the next row at once, although that one can't be bought
  // until tomorrow. This needs at least two daily bundles.
  EXPECT_NE(Daily::CurrentActiveBundle().bundleId, first);
  Leave(24 * kHour);
  EXPECT_TRUE(Daily::CanPurchase());
  // Saves yesterday as the last day of purchase, which differs from today. The count still goes
  // up, so the bundle on sale is the one after.
  Daily::OnPurchase(engine::Time::LocalNow().AddDays(-1));
  EXPECT_TRUE(Daily::CanPurchase()) << "What was paid for yesterday leaves today's for sale.";
}

}  // namespace
}  // namespace Gameplay::Offers
