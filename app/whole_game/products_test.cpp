// Everything that is sold for money, bought on its screen by taps: what that shows is what arrives.
#include <map>
#include <set>

#include "app/whole_game/playing_fixture_test.h"
#include "engine/platform/billing.h"
#include "engine/platform/system_overlay.h"
#include "engine/scene/scenes.h"
#include "engine/types/enums.h"
#include "game/castle/gated_content/gated_content_manager.h"
#include "game/cavern/cc_event_manager.h"
#include "game/cavern/cc_fuel_handler.h"
#include "game/cavern/menu/cc_event_popups.h"
#include "game/cosmetics/packs/cosmetic_pack_handler.h"
#include "game/economy/boosts/timed_boost_handler.h"
#include "game/economy/wallet/piggy_bank_handler.h"
#include "game/events/checklist/checklist_event_requests.h"
#include "game/framework/conditions/condition_manager.h"
#include "game/purchasing/purchasing_manager.h"
#include "game/rewards/castle_reward_info.h"
#include "game/rewards/effects/reward_effects.h"
#include "game/store/items/store_tables.h"
#include "game/store/offers/offer_manager.h"
#include "game/store/screen/bundle_display.h"
#include "game/store/store_requests.h"
#include "services/store/billing_stand_in.h"
#include "services/store/subscription_records.h"
#include "services/world_clock.h"
#include "testing/lacking_in.h"

namespace app {
namespace {

using Data::OfferType;
using engine::Billing;
using Gameplay::Cosmetics::CosmeticPackHandler;
using Gameplay::Offers::OfferManager;
using Zorv::Conditions::ConditionManager;
using Zorv::Purchasing::PurchasingManager;

// What a product's screen says, in figures.
struct Goods {
  // The order of these fields matters, as some rows are written by position: {400, 2, 120} means
  // 400 gems, 2 packs and 120 minutes of boost, and {600, 1, 0, true} adds coins to no boost at
  // all.
  int gems = 0;
  int packs = 0;
  int boostMinutes = 0;
  // No amount is given because it depends on the income of the mine. BuyAndCompare asks whether
  // more than ten minutes of income arrived.
  bool coins = false;
  int fuel = 0;
  // What the piggy bank holds is known only when the purchase is made, so BuyAndCompare reads it
  // then and adds it to the gems.
  bool withPiggyBank = false;
};

struct Product {
  // Written without the prefix of the full id, which BuyAndCompare and EachHasARow put before it.
  std::string id;
  // Called when the floor is clear, and has to leave the button below ready to be tapped.
  std::function<void()> open;
  std::string button;
  Goods goods;
};
using Products = std::vector<Product>;

// Each table lists products with the way to their screen, the button and the goods, and
// BuyAndCompare takes one row through the purchase. The rows of a table are bought one after the
// other in the same game, so each starts from what the earlier ones left behind, and their order
// is part of the test.
class ProductsTest : public PlayingFixture {
 protected:
  // The constructor of PlayingFixture runs first and turns the offers off. This one runs after it,
  // so its "true" is what holds.
  ProductsTest() {
    RemoteConfigTable::Set("store_start_seconds_played", "0");
    RemoteConfigTable::Set("offers_enabled", "true");
    RemoteConfigTable::Set("cosmetic_season", R"({"state": "Disabled"})");
  }

  using RemoteConfigTable = services::RemoteConfigTable;

  static Products OfTheStore() {
    using enum Data::BundleType;
    const auto gems = Section("gems");
    // The seven daily rows share one opener that merely moves on by a day, so they have to stand
    // in the order in which the game deals them out. The last two rows bring no goods that could
    // be counted: for them the ownership is checked, and the conditions at the end of
    // TheStoreGivesWhatItShows.
    return {
        {"gempack1", gems, "GemPack1/BuyGems", {.gems = 80}},
        {"gempack2", gems, "GemPack2/BuyGems", {.gems = 250}},
        {"gempack3", gems, "GemPack3/BuyGems", {.gems = 550}},
        {"gempack4", gems, "GemPack4/BuyGems", {.gems = 950}},
        {"cheapbundle01", Bundle(Cheap, "cheap1"), "CheapBundle/BuyBundle", {.gems = 100, .boostMinutes = 30}},
        {"cheapbundle02", Bundle(Cheap, "cheap2"), "CheapBundle/BuyBundle", {.gems = 60, .boostMinutes = 15}},
        {"cheapbundle03", Bundle(Cheap, "cheap3"), "CheapBundle/BuyBundle", {.gems = 100, .coins = true}},
        {"expensivebundle01", Bundle(Expensive, "expensive1"), "ExpensiveBundle/BuyBundle", {400, 2, 120}},
        {"expensivebundle02", Bundle(Expensive, "expensive2"), "ExpensiveBundle/BuyBundle", {300, 1, 60}},
        {"expensivebundle03", Bundle(Expensive, "expensive3"), "ExpensiveBundle/BuyBundle", {600, 1, 0, true}},
        {"dailybundle01", &NextDailyBundle, "BuyDailyBonus", {.gems = 50, .boostMinutes = 10}},
        {"dailybundle02", &NextDailyBundle, "BuyDailyBonus", {.gems = 50, .coins = true}},
        {"dailybundle03", &NextDailyBundle, "BuyDailyBonus", {.gems = 60, .boostMinutes = 5}},
        {"dailybundle04", &NextDailyBundle, "BuyDailyBonus", {.gems = 60, .boostMinutes = 20}},
        {"dailybundle05", &NextDailyBundle, "BuyDailyBonus", {.gems = 70, .coins = true}},
        {"dailybundle06", &NextDailyBundle, "BuyDailyBonus", {.gems = 70, .boostMinutes = 10}},
        {"dailybundle07", &NextDailyBundle, "BuyDailyBonus", {.gems = 150, .boostMinutes = 60}},
        {"piggyb", &OpenPiggyBank, "BuyPiggyBank", {.withPiggyBank = true}},
        {"profitboost", Section("lasting"), "DoubleProfit/BuyForGood", {}},
        {"removeads", Section("lasting"), "NoAdverts/BuyForGood", {}},
    };
  }

  // Whoever had the short plan begins only the long one for less, and is offered no other.
  static Products OfTheTimedOffers(bool areLastChances) {
    using enum OfferType;
    // Binds the flag once, so that the same rows serve for running offers and for last chances.
    const auto offer = [&](OfferType type) { return Offer(type, areLastChances); };
    return {
        {"starterpack", offer(StarterPack), "BuyOffer", {200, 1, 120}},
        {"gemoffer1", offer(GemOffer1), "BuyOffer", {.gems = 150}},
        {"gemoffer2", offer(GemOffer2), "BuyOffer", {.gems = 50, .withPiggyBank = true}},
        {"cosmeticpack", offer(CosmeticOffer), "BuyOffer", {300, 2}},
        {"profitsboostoffer", offer(PermanentSpeedUp), "BuyOffer", {.gems = 100}},
        {"startersub01", offer(SubscriptionStarterPack), "ShortPlan/BuyPlan", {200, 1, 120}},
        {"startersub01extended", offer(SubscriptionStarterPack), "OnlyPlan/BuyPlan", {200, 1, 120}},
        {"introoffersub01", offer(SubscriptionOffer), "ShortPlan/BuyPlan", {}},
        {"introsub01extended", offer(SubscriptionOffer), "OnlyPlan/BuyPlan", {}},
        {"resub01", offer(ReSubscriptionOffer), "ShortPlan/BuyPlan", {}},
        {"resub01extended", offer(ReSubscriptionOffer), "OnlyPlan/BuyPlan", {}},
    };
  }

  // Whoever has one may change to the other.
  static Products OfThePass() {
    // The three rows open the same screen and press the same button. What is offered there depends
    // on the plan bought in the row before, with the trial at the start.
    return {
        {"freetrialsub01", &OpenPass, "OnlyPlan/BuyPlan", {}},
        {"sub01extended", &OpenPass, "OnlyPlan/BuyPlan", {}},
        {"sub01", &OpenPass, "OnlyPlan/BuyPlan", {}},
    };
  }

  static Products OfTheWeeksEvents() {
    return {
        {"checklisteventoffer", &OpenChecklistOffer, "BuyGems", {.gems = 1000}},
        {"eventbundle01", &OpenCavernStore, "BuyBundle", {.gems = 280, .fuel = 10}},
    };
  }

  // Brings the mine to where the rows can be bought: the cosmetics are unlocked for the packs, and
  // some stations stand, without which no coins are for sale.
  void EnterTheStore(int stage = 1) {
    EnterAt(stage);
    Gameplay::Castle::GatedContentManager::Instance().UnlockContent(Gameplay::Castle::GatedContentType::Cosmetics);
    BuildSomeStations();
    Play(1);
  }

  // Opens nothing yet but returns the step that will. The name is captured by value because the
  // row is used long after this call has ended.
  static std::function<void()> Section(const std::string& section) {
    return [section] {
      Game::UI::StoreOpenRequestBehaviour::RequestOpenStore(section);
      Play(1);
    };
  }
  // The store has one at a time, and changes it every few days.
  static std::function<void()> Bundle(Data::BundleType type, const std::string& id) {
    return [type, id] {
      Section("bundles")();
      // The tile is named after the type: Cheap gives "CheapBundle", which is also the first part
      // of the button's path in the table.
      const std::string tile = engine::EnumName(type) + "Bundle";
      auto& display = *engine::Scenes::ByName("UI_Mine").Find(tile)->Get<Gameplay::Offers::BundleDisplay>();
      // The wanted bundle is put on the tile by hand, as waiting for the store's own change would
      // take days.
      display.DisplayBundle(*Data::DataAssetStoreBundles::Find(type, id));
      Play(0.5);
    };
  }
  static std::function<void()> Offer(OfferType type, bool isLastChance) {
    return [type, isLastChance] {
      // An earlier row may have just bought a plan. Each offer begins with none running and with
      // no last chance or other offer left over.
      EndThePass();
      OfferManager::NotifyClearLastChance();
      if (OfferManager::CurrentOffer() != OfferType::None) OfferManager::ForceClearOffer();
      OfferManager::TryActivateOffer(type);
      // Expiring the offer right after it began turns it into a last chance.
      if (isLastChance) OfferManager::ExpireOffer();
      // Clears away what may have opened by itself, so that the screen seen next is the one
      // requested below.
      CloseEverything();
      isLastChance ? OfferManager::RequestDisplayExpiredOffer() : OfferManager::RequestDisplayCurrentOffer();
      Play(1);
    };
  }
  static void EndThePass() {
    // The plan is both cancelled and paid up to this moment, so no time is left on it and no
    // renewal is due. Write then stores the change.
    for (services::SubscriptionRecord& plan : services::SubscriptionRecord::ReadAll()) {
      plan.isCancelled = true;
      plan.paidUntil = services::WorldClock::UtcNow();
      plan.Write();
    }
  }

  // One each day.
  static void NextDailyBundle() {
    // A full day, 86,400 seconds, brings the next bundle. Whatever greets the returning player is
    // closed before the store is asked for.
    Leave(24 * 3600);
    Play(3);
    CloseEverything();
    Section("bundles")();
    Tap("OpenDailyBonus");
  }
  static void OpenPiggyBank() {
    Section("gems")();
    Tap("ShowPiggyBank");
  }
  static void OpenPass() {
    Section("pass")();
    Tap("OpenPass");
  }
  static void OpenChecklistOffer() {
    using namespace Gameplay::Events::ChecklistEvent;
    ChecklistEventPopupRequestOpenBehaviour::RequestOpenPopup(ChecklistEventPopupType::Offer);
    Play(1);
  }
  static void OpenCavernStore() {
    using namespace Events::CrystalCavern;
    CCEventManager::OpenEventMenuScene();
    Play(6);
    CCEventPopupRequestBehaviour::RequestOpen(CCEventPopupId::Store, "bundle");
    Play(1);
  }

  static void CloseEverything() {
    // Takes one step at a time until the store's button is free: an open pack by its own button,
    // then a veil by a tap on it, and anything else by the back key. The limit of 50 turns a
    // screen that won't close into a failure that describes it.
    for (int step = 0; step < 50 && !CanTap("OpenStore"); ++step) {
      const bool isPackOpen = CanTap("ClosePack");
      isPackOpen || CanTap("Veil") ? Tap(isPackOpen ? "ClosePack" : "Veil") : PressBack();
    }
    ASSERT_TRUE(CanTap("OpenStore")) << Look().ToString();
  }

  // With the signs and units taken off: "+100", "30 min".
  static std::multiset<std::string> NumbersInSight() {
    std::multiset<std::string> numbers;
    for (std::string text : Look().texts) {
      // Just the digits stay, run together: "1,000" becomes "1000", but a text with two numbers,
      // such as "1 h 30", becomes "130" and matches neither. Texts without digits end up empty and
      // do no harm.
      std::erase_if(text, [](char letter) { return letter < '0' || letter > '9'; });
      numbers.insert(text);
    }
    return numbers;
  }

  static Goods Owned() {
    Goods owned{.gems = static_cast<int>(Gems()),
                .packs = static_cast<int>(CosmeticPackHandler::AllPendingIds().size()),
                .fuel = Events::CrystalCavern::CCFuelHandler::CurrentFuel()};
    // Several handlers may carry the same boost. Keyed by its id, each boost counts once, however
    // many show it.
    std::map<std::string, int> seconds;
    for (auto* boost : engine::Scenes::All<Gameplay::Economy::TimedBoostHandler>()) {
      if (boost->BoostID().starts_with("IncomeBoost")) seconds[boost->BoostID()] = boost->CachedSecondsRemaining();
    }
    // Rounds to the nearest minute: 1,790 seconds give (1790 + 30) / 60 = 30, and 1,765 give 29.
    for (const auto& [id, left] : seconds) owned.boostMinutes += (left + 30) / 60;
    return owned;
  }

  static int Flights() {
    using Flying = Gameplay::Castle::RewardEffectHolder;
    using enum Gameplay::Castle::CastleRewardType;
    return Flying::GetActiveEffectCount(reward_hc) + Flying::GetActiveEffectCount(reward_sc);
  }

  // Reads the screen, refuses the payment once, then pays, and compares what the player owns
  // before and after. Only differences are compared, since earlier rows have already left their
  // goods.
  static void BuyAndCompare(const Product& product) {
    SCOPED_TRACE(product.id);
    CloseEverything();
    product.open();
    const auto numbers = NumbersInSight();
    // A copy, because the piggy bank's content is added to what should arrive but not to what the
    // screen should say.
    Goods goods = product.goods;
    if (goods.withPiggyBank) {
      const int inside = static_cast<int>(Gameplay::Economy::PiggyBankHandler::CurrentStoredValue());
      EXPECT_TRUE(numbers.contains(std::to_string(inside))) << inside << "\n" << Look().ToString();
      goods.gems += inside;
    }
    // The gems are taken from the row and not from the copy. With 50 gems and 120 in the piggy
    // bank the screen has to show 50 and 120, while 170 have to arrive.
    for (const int shown : {product.goods.gems, goods.packs, goods.boostMinutes, goods.fuel}) {
      EXPECT_TRUE(shown == 0 || numbers.contains(std::to_string(shown))) << shown << "\n" << Look().ToString();
    }
    const std::string fullId = "com.quillworks." + product.id;
    EXPECT_TRUE(Shows(engine::Platform::Get<Billing>().FindProduct(fullId)->priceText)) << Look().ToString();

    const Goods before = Owned();
    const double coins = Coins();
    Tap(product.button);
    ASSERT_TRUE(engine::SystemOverlay::Current()) << Look().ToString();
    // The line break belongs to the comparison: without it "startersub01" would also accept the
    // payment for "startersub01extended".
    EXPECT_TRUE(engine::SystemOverlay::Current()->message.starts_with(fullId + "\n"));
    Tap("Cancel");
    EXPECT_EQ(Owned().gems, before.gems) << "Refused.";
    Tap(product.button);
    Tap("Pay");
    EXPECT_EQ(Flights(), 0) << "The celebration shows what came.";
    const Goods after = Owned();
    EXPECT_EQ(after.gems - before.gems, goods.gems);
    // Asked after the purchase, so a plan that comes with a pack already counts for that pack: one
    // pack in the row then means two that arrive.
    const bool isDoubled = ConditionManager::IsConditionEnabled("ShouldDoublePacks");
    EXPECT_EQ(after.packs - before.packs, goods.packs * (isDoubled ? 2 : 1)) << "The pass brings each pack twice.";
    // One minute of tolerance, because the boosts run on between the two readings and both are
    // rounded.
    EXPECT_NEAR(after.boostMinutes - before.boostMinutes, goods.boostMinutes, 1);
    EXPECT_EQ(after.fuel - before.fuel, goods.fuel);
    const double minuteOfIncome = 60 * Gameplay::Castle::CastleRewardInfo::IncomePerSecond();
    // Checked both ways. At an income of 5 a second the bound is 10 * 300 = 3,000 coins: a product
    // with coins has to bring more, and one without must not.
    EXPECT_EQ(Coins() > coins + 10 * minuteOfIncome, goods.coins);
    // Lasting products and subscriptions stay owned, while gems and bundles must not, or they
    // couldn't be bought again.
    EXPECT_EQ(PurchasingManager::Owns(fullId), IsToKeep(fullId));
    for (int second = 0; second < 5 && !CanTap("EndCelebration"); ++second) Play(1);
    EXPECT_TRUE(CanTap("EndCelebration")) << "It is celebrated: " << Look().ToString();
  }

  static bool IsToKeep(const std::string& id) {
    const engine::StoreProduct* product = engine::Platform::Get<Billing>().FindProduct(id);
    return product->isLasting || product->subscription;
  }
};

TEST_F(ProductsTest, EachHasARow) {
  std::set<std::string> rows;
  // Last chances sell the same ids as running offers, so one of the two tables is enough.
  for (const Products& table : {OfTheStore(), OfTheTimedOffers(false), OfThePass(), OfTheWeeksEvents()}) {
    for (const Product& product : table) rows.insert("com.quillworks." + product.id);
  }
  Enter();
  std::set<std::string> sold;
  for (const engine::StoreProduct& product : engine::Platform::Get<Billing>().Products()) sold.insert(product.id);
  // Compared in both directions, so a product without a row fails as well as a row whose product
  // is no longer sold.
  EXPECT_THAT(LackingIn(rows, sold), testing::IsEmpty()) << "A product has a row in one of the tables above.";
  EXPECT_THAT(LackingIn(sold, rows), testing::IsEmpty()) << "store_products.txt lists what the tables above buy.";
}

TEST_F(ProductsTest, TheStoreGivesWhatItShows) {
  EnterTheStore();
  for (const Product& product : OfTheStore()) BuyAndCompare(product);
  EXPECT_TRUE(ConditionManager::IsConditionEnabled("PermanentBoostPurchased"));
  EXPECT_TRUE(ConditionManager::IsConditionEnabled("AdvertsRemoved"));
}

TEST_F(ProductsTest, CoinsThatArePaidForOnTheMapWaitForTheMine) {
  EnterTheStore();
  Bundle(Data::BundleType::Cheap, "cheap3")();
  // The answer takes 20 seconds, which leaves time to pay in the mine and to be on the map when it
  // comes.
  services::Get<services::BillingStandIn>().AnswerLate(20);
  Tap("CheapBundle/BuyBundle");
  Tap("Pay");
  CloseEverything();
  const double gems = Gems();
  Tap("OpenMap");
  Play(30);
  // The 30 seconds on the map reach past the answer, and still nothing is credited there.
  EXPECT_EQ(Gems(), gems);
  // Read again just before the return, so that what was earned until then isn't taken for the
  // bundle's coins.
  const double coins = Coins();
  PressBack();
  Play(5);
  EXPECT_EQ(Gems(), gems + 100);
  EXPECT_GT(Coins(), coins + 1000);
}

TEST_F(ProductsTest, WhatABundleHoldsFliesToItsCountersWhenItWasCelebrated) {
  EnterTheStore();
  Bundle(Data::BundleType::Cheap, "cheap3")();
  Tap("CheapBundle/BuyBundle");
  Tap("Pay");
  Tap("EndCelebration");
  EXPECT_EQ(Flights(), 2) << "Gems and coins.";
}

TEST_F(ProductsTest, WhatGemsBuyBringsNoneOfThem) {
  EnterTheStore();
  Section("gems")();
  Tap("GemPack2/BuyGems");
  Tap("Pay");
  for (int second = 0; second < 8 && !CanTap("EndCelebration"); ++second) Play(1);
  Tap("EndCelebration");
  Section("miner")();
  // The miner is paid for with the gems bought above. Its celebration must send neither gems nor
  // coins flying, as it brings none.
  Tap("HireMiner");
  Tap("EndCelebration");
  EXPECT_EQ(Flights(), 0);
}

TEST_F(ProductsTest, AnOfferGivesWhatItShowsWhileItRuns) {
  EnterTheStore();
  for (const Product& product : OfTheTimedOffers(/*areLastChances=*/false)) BuyAndCompare(product);
}

TEST_F(ProductsTest, AnOfferGivesWhatItShowsAtItsLastChance) {
  EnterTheStore();
  for (const Product& product : OfTheTimedOffers(/*areLastChances=*/true)) BuyAndCompare(product);
}

TEST_F(ProductsTest, ThePassIsTriedAndThenChangedFromPlanToPlan) {
  EnterTheStore();
  for (const Product& product : OfThePass()) BuyAndCompare(product);
  EXPECT_TRUE(ConditionManager::IsConditionEnabled("DavizedePassActive"));
}

TEST_F(ProductsTest, TheWeeksEventsGiveWhatTheyShow) {
  OpenTheCavern();
  // RemindersTest shows that the checklist has its reminders at stage 8 and not at 7, so this test
  // enters there as well. The cavern has to be configured before that.
  EnterTheStore(8);
  for (const Product& product : OfTheWeeksEvents()) BuyAndCompare(product);
}

}  // namespace
}  // namespace app
