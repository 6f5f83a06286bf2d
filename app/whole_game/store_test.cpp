// The store, by taps: its door, its gift, what gems buy, and what money does.
#include <set>

#include "app/whole_game/playing_fixture_test.h"
#include "engine/input/input_feed.h"
#include "engine/platform/system_overlay.h"
#include "engine/scene/scenes.h"
#include "engine/time/time.h"
#include "engine/types/enums.h"
#include "engine/ui/button.h"
#include "engine/ui/tap_point.h"
#include "game/challenges/artifacts/artifact_manager.h"
#include "game/cosmetics/season/cosmetic_delivery_manager.h"
#include "game/economy/current_level_properties_accessor.h"
#include "game/economy/upgrades/unlock_manager.h"
#include "game/economy/upgrades/upgrade_manager.h"
#include "game/economy/wallet/currency_dependent_button.h"
#include "game/economy/wallet/piggy_bank_handler.h"
#include "game/economy/wallet/piggy_bank_popup.h"
#include "game/floor/panels/global_unlock_display.h"
#include "game/floor/staff/general_staff_manager.h"
#include "game/framework/conditions/condition_manager.h"
#include "game/framework/text/currency_helper.h"
#include "game/purchasing/purchasing_manager.h"
#include "game/save/save_manager.h"
#include "game/store/items/daily_bundle_purchase_offer_handler.h"
#include "game/store/items/hard_currency_purchase_manager.h"
#include "game/store/items/timed_special_item_handler.h"
#include "game/store/offers/offer_manager.h"
#include "game/store/store_requests.h"
#include "game/ui/hud/hud_slots.h"
#include "game/ui/screens/on_demand.h"
#include "services/remote_config/remote_config_table.h"
#include "services/store/billing_stand_in.h"

namespace app {
namespace {

using namespace Gameplay::Offers;
using Data::OfferType;
using Game::UI::StoreOpenRequestBehaviour;
using Gameplay::Economy::UnlockManager;
using services::RemoteConfigTable;
using Zorv::Purchasing::PurchasingManager;

class StoreTest : public PlayingFixture {
 protected:
  // The settings are made in the constructor, so they stand before a test enters the game. They
  // are text, numbers and truth values included.
  StoreTest() {
    RemoteConfigTable::Set("store_start_seconds_played", "0");
    RemoteConfigTable::Set("offers_enabled", "true");
    RemoteConfigTable::Set("review_after_stage", "99");  // It would have its turn before any offer.
  }

  // The store is asked for by request and not by a tap on its door, so a test can go straight to a
  // section. The two seconds let it open before anything is tapped.
  static void OpenStore(const std::string& section = "") {
    StoreOpenRequestBehaviour::RequestOpenStore(section);
    Play(2);
  }
  // The conditions must be written before the game is entered. The first asks for stage 0, which
  // is always reached, and the other three ask for the first, so all four hold from the start.
  void EnterWithAWardrobe() {
    WriteAsset("conditions/cosmetics.asset", R"({ $type: "ConditionsData", conditions: [
      ["CosmeticsEnabled", "ALL", { CriterionStageReached: ["always", 0] }],
      ["CosmeticPurchasesEnabled", "ALL", "CosmeticsEnabled"],
      ["CosmeticsRepositionUpgradeAll", "ALL", "CosmeticsEnabled"], ["LeftHandEnabled", "ALL", "CosmeticsEnabled"]] })");
    EnterAt(1);
  }
  static services::BillingStandIn& Store() { return services::Get<services::BillingStandIn>(); }
  // The manager is looked up at each call, as the one found before a restart is gone after it.
  static int StaffCount() { return engine::Scenes::Get<Gameplay::Staff::GeneralStaffManager>()->StaffCount(); }

  // The pass has plans in the place of a price.
  static bool CanBuyTheOffer() { return CanTap("BuyOffer") || CanTap("LongPlan/BuyPlan"); }
};

TEST_F(StoreTest, TheGiftIsTakenOnceADay) {
  EnterAt(1);
  OpenStore();
  Photograph("store");
  // The gift's size isn't fixed here, so the test only asks for more gems than before.
  const double gems = Gems();
  Tap("ClaimGift");
  EXPECT_GT(Gems(), gems);
  EXPECT_FALSE(CanTap("ClaimGift"));
  Photograph("store_gift_taken");
  // 22 hours are less than a full day, so this fails if the gift waits for 24 hours from the
  // moment it was taken instead of for the next date.
  Leave(22 * 3600);  // The next evening, a little earlier.
  Play(5);
  PressBack();
  OpenStore();
  EXPECT_TRUE(CanTap("ClaimGift")) << Look().ToString();
}

TEST_F(StoreTest, TheGiftsCoinsGrowWithTheMineUntilItIsTaken) {
  // The value is stored before the game is entered, so it is there when the gift is first looked
  // up.
  engine::Preferences::SetString("Daily Reward IDGift", "3");
  EnterAt(1);
  // This leaves the store open behind it. Whoever wants to open it afresh has to press back first,
  // as between the first two readings.
  const auto shown = [] {
    OpenStore();
    return TextOf("Gift/Reward/Amount");
  };
  const std::string before = shown();
  PressBack();
  // Thirty levels make the first product earn more, and the gift's coins are reckoned from what
  // the mine earns. The text must differ though the gift itself is the same.
  Gameplay::Economy::UpgradeManager::AddProductLevels(0, 30);
  const std::string later = shown();
  EXPECT_NE(later, before);

  // Also while the store is open.
  OpenStore("lasting");
  // The doubled profit is bought while the gift is in view, so its amount has to change without
  // the store being opened again.
  Tap("DoubleProfit/BuyForGood");
  engine::SystemOverlay::Press("Pay");
  Play(2);
  EXPECT_NE(TextOf("Gift/Reward/Amount"), later);
}

TEST_F(StoreTest, WhoIsShortOfGemsIsLedToThem) {
  EnterAt(1);
  OpenStore("boosts");
  // The wallet is emptied with the store already open, so the button has to judge by the gems at
  // the moment of the tap.
  Wallet(CurrencyType::HardCurrency).SetCurrency(0);
  Tap("IncomeBoosterX2/Buy");
  EXPECT_TRUE(Shows(" short")) << "The first tap only says what is missing: " << Look().ToString();
  // The same button is tapped again. Only this second tap moves the store to its gems.
  Tap("IncomeBoosterX2/Buy");
  Play(1);
  EXPECT_TRUE(CanTap("GemPack1/BuyGems")) << Look().ToString();
  Photograph("store_gems");
  Tap("GemPack1/BuyGems");
  Tap("Pay");
  // The wallet stood at 0, so what it holds now is the pack and nothing else.
  EXPECT_EQ(Gems(), 80);
  Photograph("gem_celebration");
  Play(6);
  Tap("EndCelebration");
  EXPECT_TRUE(CanTap("GemPack1/BuyGems"));
}

TEST_F(StoreTest, TheExtraMinerWorksOnEveryFloorForGood) {
  EnterAt(1);
  // Counts are compared with this one throughout, so the test doesn't depend on how many work on
  // the floor at first.
  const int staff = StaffCount();
  Wallet(CurrencyType::HardCurrency).AddCurrency(1000);
  OpenStore("miner");
  Tap("HireMiner");
  EXPECT_EQ(StaffCount(), staff + 1);
  EXPECT_FALSE(CanTap("HireMiner"));
  Photograph("store_miner_hired");
  Play(6);  // What was bought is on the disk within five seconds.
  KillAndReturn();
  EXPECT_EQ(StaffCount(), staff + 1);
  EXPECT_TRUE(HardCurrencyPurchaseManager::HasPurchase("extraWorker01"));

  // The spell that he brings calls a ghost of his in the end.
  auto* spell = Gameplay::Artifacts::ArtifactManager::GetArtifact("norbert_booster");
  while (spell->CurrentLevel() < 5) spell->TryLevelUp();
  // One more for the hired miner and one for the ghost: with 3 at first, there are 5 now.
  EXPECT_EQ(StaffCount(), staff + 2);
  // Saving at once stands in for the wait of some seconds used above. Without it the levels just
  // gained could be lost with the kill.
  ASSERT_TRUE(Zorv::Save::SaveManager::CommitNow());
  KillAndReturn();
  EXPECT_EQ(StaffCount(), staff + 2);
}

TEST_F(StoreTest, WhoHiresTheExtraMinerInTheStoreIsNotSoldHimAgain) {
  EnterAt(1);
  Wallet(CurrencyType::HardCurrency).AddCurrency(1000);
  // The popup is opened first and the store laid over it, so the hiring happens while the popup
  // still waits below with its own button to hire him.
  Tap("MinerForHire/Figure");
  ASSERT_TRUE(CanTap("HireExtraMiner")) << Look().ToString();
  OpenStore("miner");
  Tap("HireMiner");
  Tap("EndCelebration");
  PressBack();
  EXPECT_FALSE(CanTap("HireExtraMiner")) << "His popup lay beneath the store.";
}

TEST_F(StoreTest, AShelfOpensForWhoCanAffordNoUpgrade) {
  EnterAt(4);
  BuildSomeStations();
  // No coins means that no upgrade can be afforded, which opens the shelf, while the gems are
  // there to buy from it.
  Wallet(CurrencyType::SoftCurrency).SetCurrency(0);
  Wallet(CurrencyType::HardCurrency).SetCurrency(1000);
  Tap("OpenUnlocks");
  Play(1);
  Photograph("unlocks_with_shelf");
  Tap("Shelf/Coins/Double/Buy");
  EXPECT_TRUE(Shows("Twice the profit for 20 more minutes")) << Look().ToString();
  Photograph("purchase_celebration");
  // The price is asked for and not written out, so the test holds when prices change. It also
  // shows that the purchase was charged once.
  EXPECT_EQ(Gems(), 1000 - HardCurrencyPurchaseManager::GetPrice("incomeBooster_x2"));
}

TEST_F(StoreTest, TheShelfClosesWithTheStagesLastUpgrade) {
  EnterAt(4);
  BuildSomeStations();
  // Unlocks count from 0. With 12 of them the last is 11, and the loop grants 0 to 10, which
  // leaves exactly one to buy.
  const int last = Gameplay::Economy::CurrentLevelPropertiesAccessor::GetUnlockCount() - 1;
  for (int unlock = 0; unlock < last; ++unlock) UnlockManager::AddUnlock(unlock);
  Wallet(CurrencyType::SoftCurrency).SetCurrency(0);
  Tap("OpenUnlocks");
  Play(1);
  ASSERT_TRUE(Shows("More profit")) << Look().ToString();
  // The screen stays open while the last unlock is granted, so the shelf must notice by itself
  // that nothing is left to save for.
  UnlockManager::AddUnlock(last);
  Play(1);
  EXPECT_FALSE(Shows("More profit")) << Look().ToString();
}

TEST_F(StoreTest, TheShelfAboveTheStagesGoalChangesWithTheNeed) {
  EnterAt(4);
  // Without gems the shelf offers gems. Once the pouch is bought that need is met, and the same
  // shelf, on a screen that was never closed, turns to the pass.
  Wallet(CurrencyType::HardCurrency).ClearWallet();
  Tap("OpenStageProgress");
  Play(1);
  Photograph("goal_with_gems");
  Tap("Shelf/Gems/Pouch/BuyGems");
  Tap("Pay");
  Play(6);
  Tap("EndCelebration");
  Play(1);
  Photograph("goal_with_pass");
  EXPECT_FALSE(CanTap("Shelf/Gems/Pouch/BuyGems"));
  Tap("Shelf/Pass/PassOnShelf");
  Play(1);
  EXPECT_TRUE(CanTap("BuyPlan")) << Look().ToString();
}

TEST_F(StoreTest, TheShelfLiesOverItsScreenWhateverThatLiesOver) {
  EnterAt(4);
  Wallet(CurrencyType::HardCurrency).SetCurrency(1000);
  // The store is opened first and the boost screen displayed over it. The shelf belongs to the
  // upper screen and has to lie above both, or the tap would not reach it.
  OpenStore();
  engine::Scenes::ByName("UI_Mine").Find("AdBoostScreen")->Require<Zorv::UI::OnDemand>().Display();
  Play(1);
  Tap("Shelf/Boosts/Double/Buy");
  // Gems can only have gone down if the tap met the shelf's own button.
  EXPECT_LT(Gems(), 1000);
}

TEST_F(StoreTest, ADoubleTapBuysOnce) {
  EnterAt(1);
  Wallet(CurrencyType::HardCurrency).SetCurrency(1000);
  OpenStore("boosts");
  // The spot is found once, before anything is bought. The later taps land on it whatever covers
  // it by then, as a hasty finger would.
  const engine::Vec2 spot = engine::FindTapPoint("IncomeBoosterX2/Buy");
  for (int tap = 0; tap < 3; ++tap) {
    engine::InputFeed::Tap(spot);
    Play(0.2);
  }
  // With a price of 100, one purchase leaves 900 gems and three would leave 700.
  EXPECT_EQ(Gems(), 1000 - HardCurrencyPurchaseManager::GetPrice("incomeBooster_x2"));
}

TEST_F(StoreTest, WhoIsShortOfCoinsPaysForWhatIsStillMissing) {
  EnterAt(4);
  Gameplay::Economy::UpgradeManager::AddProductLevels(0, 1);
  auto& coins = Wallet(CurrencyType::SoftCurrency);
  coins.SetCurrency(0);
  Wallet(CurrencyType::HardCurrency).SetCurrency(1000);
  Tap("OpenUnlocks");
  // Clicks the first row's button twice, as the first click only tells what is missing and the
  // second opens the trade. It returns the price, from which the callers work out how many coins
  // to give.
  const auto open = [] {
    const auto rows = engine::Scenes::All<Gameplay::Economy::GlobalUnlockDisplay>();
    auto& button = rows.front()->BuyButton();
    button.Button().Click();
    Play(1);
    EXPECT_FALSE(CanTap("TradeGems")) << "The first tap only says what is missing.";
    button.Button().Click();
    Play(1);
    return button.Price();
  };
  const double price = open();
  ASSERT_TRUE(CanTap("TradeGems")) << Look().ToString();
  // Brings the wallet to half the price whatever it holds. With a price of 80 and 10 coins it adds
  // 30, which makes 40.
  coins.AddCurrency(price / 2 - coins.CurrentAmount());
  Play(0.1);
  // The wallet is read again here, so coins that came in while the game played on are counted in
  // the amount expected on the screen.
  const std::string missing = Zorv::Helper::CurrencyHelper::CurrencyToString(price - coins.CurrentAmount());
  EXPECT_TRUE(Shows(missing + " coins are missing")) << Look().ToString();
  // Now there is more than enough. The trade has to withdraw by itself, and the gems must still be
  // untouched.
  coins.AddCurrency(price);
  Play(1);
  EXPECT_FALSE(CanTap("TradeGems")) << "Nothing is missing.";
  EXPECT_EQ(Gems(), 1000);

  coins.SetCurrency(price / 3);
  open();
  Tap("TradeGems");
  // The coins still cover the whole price, so the trade only fills the wallet up and leaves the
  // buying to the player.
  EXPECT_GE(coins.CurrentAmount(), price);
  EXPECT_LT(Gems(), 1000);
  EXPECT_FALSE(CanTap("TradeGems"));
}

TEST_F(StoreTest, WhateverWasPaidAsTheGameWasKilledComesOnce) {
  EnterAt(1);
  // Guards the loop below: with an empty or short list of products the test would pass while
  // proving little.
  ASSERT_GT(Store().Products().size(), 20);
  for (const engine::StoreProduct& product : Store().Products()) {
    // The payment is made at the store itself and not through a screen of the game. It is then
    // complete there, while the game has yet to hand over what was paid for.
    Store().Buy(product.id, {});
    engine::SystemOverlay::Press("Pay");
  }
  // Read after the payments and before the kill, so the gain measured below is what the restart
  // delivers.
  const double gems = Gems();
  KillAndReturn();
  // A purchase stays on this list until the game has finished it. An empty list means that none
  // will be delivered again.
  EXPECT_THAT(Store().UnfinishedPurchases(), testing::IsEmpty());
  EXPECT_GT(Gems(), gems + 4000);
  EXPECT_EQ(DailyBundlePurchaseOfferHandler::CurrentPurchaseCount(), 7);
  EXPECT_TRUE(PurchasingManager::Owns("com.quillworks.profitboost"));
  EXPECT_TRUE(Zorv::Conditions::ConditionManager::IsConditionEnabled("PermanentBoostPurchased"));
  EXPECT_TRUE(Zorv::Conditions::ConditionManager::IsConditionEnabled("AdvertsRemoved"));
  const double afterwards = Gems();
  // The second restart is the proof of "once": it finds nothing left to deliver, so the gems stay
  // as they are.
  KillAndReturn();
  EXPECT_EQ(Gems(), afterwards);
}

TEST_F(StoreTest, PaymentsOfAnEarlierRunAreCelebratedOneByOne) {
  EnterAt(1);
  for (const char* product : {"com.quillworks.cheapbundle01", "com.quillworks.expensivebundle01"}) {
    Store().Buy(product, {});
    engine::SystemOverlay::Press("Pay");
  }
  KillAndReturn();
  // The order of the celebrations isn't laid down. Each round notes whichever name is shown, and
  // as a set keeps no duplicates, the same one shown twice would give 1 and fail.
  std::set<std::string> told;
  for (int payment = 0; payment < 2; ++payment) {
    for (const char* name : {"Miner's lunchbox", "Foreman's chest"}) {
      if (Shows(name)) told.insert(name);
    }
    Tap("EndCelebration");
  }
  EXPECT_EQ(told.size(), 2);
}

TEST_F(StoreTest, WhatTheAppStoreDoesNotSellHasNoTile) {
  // This list replaces what is for sale outside and has to be written before the game asks for it.
  // Only the product on it may have a tile.
  WriteAsset("outside/store_products.txt", "com.quillworks.gempack2 = 2.99");
  EnterAt(1);
  OpenStore("gems");
  EXPECT_TRUE(Shows("A pouch")) << Look().ToString();
  EXPECT_FALSE(Shows("A handful"));
}

TEST_F(StoreTest, CoinsAreForSaleOnceTheStageEarnsSomeAndWhileItHasUseForThem) {
  // With a single product for sale, the section's heading depends on that one tile alone.
  WriteAsset("outside/store_products.txt", "com.quillworks.dailybundle02 = 0.99");
  EnterAt(1);
  // A purchase dated yesterday makes the second bundle today's. Dated today, it would mean that
  // today's is already bought.
  DailyBundlePurchaseOfferHandler::OnPurchase(engine::Time::LocalNow().AddDays(-1));  // The second one has coins.
  OpenStore("bundles");
  EXPECT_FALSE(Shows("Bundles")) << "Nothing stands below it.";
  // The stations give the stage earnings, from which an amount of coins can be reckoned. Before
  // them there is none to sell, so the tile was missing above.
  BuildSomeStations();
  OpenStore("bundles");
  EXPECT_TRUE(Shows("Bundles")) << Look().ToString();
  EXPECT_TRUE(CanTap("OpenDailyBonus"));
  Wallet(CurrencyType::SoftCurrency).SetCurrency(1e12);  // It buys all that is left.
  Play(1.5);
  Wallet(CurrencyType::SoftCurrency).AddCurrency(1);  // The next sale.
  EXPECT_FALSE(Shows("Bundles"));
}

TEST_F(StoreTest, EachOfferHasItsScreenAndItsLastChance) {
  EnterAt(4);
  EXPECT_THAT(OfferManager::ActiveOffers(), testing::SizeIs(8));
  // Each offer goes through its whole life in one round: it runs, has its tile in the store,
  // expires and shows its last chance. It has to be gone at the end, for the next round starts
  // another.
  for (const OfferType type : OfferManager::ActiveOffers()) {
    SCOPED_TRACE(engine::EnumName(type));
    OfferManager::TryActivateOffer(type);
    Play(1);
    // An offer may come up by itself when it starts. It is asked for only if it didn't, so both
    // ways end on the same screen. The last chance below is handled likewise.
    if (!CanBuyTheOffer()) OfferManager::RequestDisplayCurrentOffer();
    Play(1);
    EXPECT_TRUE(CanBuyTheOffer()) << Look().ToString();
    Photograph("offer_" + engine::EnumName(type));
    PressBack();
    OpenStore();
    Photograph("offer_tile_" + engine::EnumName(type));
    PressBack();
    Play(1);
    OfferManager::ExpireOffer();
    Play(1);
    if (!CanBuyTheOffer()) OfferManager::RequestDisplayExpiredOffer();
    Play(1);
    EXPECT_TRUE(Shows("Last chance")) << Look().ToString();
    // A last chance is no longer a running offer, though it can still be bought.
    EXPECT_FALSE(OfferManager::AnyOfferActive());
    Photograph("offer_last_chance");
    PressBack();
    Play(1);
  }
}

TEST_F(StoreTest, AnOfferComesByItselfOnTheFifthStage) {
  EnterAt(4);
  // Nothing here starts an offer. The time played is enough for one to start and show itself.
  Play(140);
  EXPECT_TRUE(Shows("Out of gems?")) << Look().ToString();
}

TEST_F(StoreTest, ALastChanceThatHasNoTurnTodayWaitsInTheStore) {
  EnterAt(4);
  Play(140);
  ASSERT_TRUE(Shows("Out of gems?")) << Look().ToString();
  PressBack();
  OfferManager::ExpireOffer();
  // More than a minute passes without the last chance coming up by itself. It must not be lost,
  // though, so the store is searched for it next.
  Play(70);
  EXPECT_FALSE(Shows("Last chance")) << Look().ToString();
  OpenStore();
  Photograph("store_last_chance");
  Tap("LastChance");
  EXPECT_TRUE(Shows("Last chance")) << Look().ToString();
  PressBack();
  Play(1);
  // Looking at it once uses it up, even if nothing was bought.
  EXPECT_FALSE(CanTap("LastChance"));
  EXPECT_FALSE(OfferManager::AnyOfferActive());
}

TEST_F(StoreTest, ARunningOfferIsTheFirstTileAndEndsWhenItIsBought) {
  EnterAt(4);
  OfferManager::TryActivateOffer(OfferType::GemOffer1);
  Play(1);
  EXPECT_TRUE(Shows("Look"));
  OpenStore();
  EXPECT_FALSE(Shows("4h 0m")) << "Its time begins once it is opened.";
  Photograph("store_with_offer");
  Tap("RunningOffer");
  // Opening the offer has started its four hours. A second or so later 3 hours, 59 minutes and
  // some seconds are left, which is shown without the seconds.
  PressBack();
  Play(1);
  EXPECT_TRUE(Shows("3h 59m"));
  Tap("RunningOffer");
  const double gems = Gems();
  Tap("BuyOffer");
  Tap("Pay");
  EXPECT_EQ(Gems(), gems + 150);
  EXPECT_FALSE(OfferManager::AnyOfferActive());
  EXPECT_FALSE(CanTap("RunningOffer"));
}

TEST_F(StoreTest, WhoeverSellsTheSameAsATimedOfferLeadsThere) {
  // One row for each button of the store that sells the same thing as an offer, with the section
  // it stands in and its price when no offer is on.
  struct Door {
    OfferType offer;
    const char* section;
    const char* button;
    const char* ownPrice;  // None: it leads to a screen with the price.
  };
  int looksIntoTheBank = 0;
  EnterAt(4);
  Gameplay::Economy::PiggyBankPopup::OnOpenedPopup() += [&] { ++looksIntoTheBank; };
  // Three doors, each with a running offer and with one that has just expired, make six cases.
  for (const bool isLastChance : {false, true}) {
    for (const Door& door : {Door{OfferType::GemOffer1, "gems", "GemPack1/BuyGems", "$0.99"},
                             Door{OfferType::PermanentSpeedUp, "lasting", "DoubleProfit/BuyForGood", "$9.99"},
                             Door{OfferType::GemOffer2, "gems", "ShowPiggyBank", nullptr}}) {
      SCOPED_TRACE(door.button);
      OfferManager::TryActivateOffer(door.offer);
      if (isLastChance) OfferManager::ExpireOffer();
      Play(1);
      // The offer may have come up by itself. It is closed, so that the tap on the store's button
      // is what brings it back.
      if (CanBuyTheOffer()) PressBack();
      OpenStore(door.section);
      // Set back after the store has opened, so only what the coming tap causes is counted.
      looksIntoTheBank = 0;
      // Read while the offer is on: the button in the store must already show the price that the
      // offer's screen will ask.
      const std::string price = TextOf(std::string(door.button) + "/Caption");
      Tap(door.button);
      EXPECT_TRUE(CanTap("BuyOffer")) << Look().ToString();
      if (door.ownPrice) EXPECT_EQ(TextOf("BuyOffer/Caption"), price);
      // The right side is a truth value, which counts as 1 or 0: one look for the second gem
      // offer, none for the other two.
      EXPECT_EQ(looksIntoTheBank, door.offer == OfferType::GemOffer2) << "The first week asks for a look into it.";
      PressBack();
      // An expired offer is over once its screen was seen, but a running one has to be cleared, or
      // the second tap would lead to it again.
      if (OfferManager::AnyOfferActive()) OfferManager::ForceClearOffer();

      Tap(door.button);
      EXPECT_FALSE(CanTap("BuyOffer"));
      // Without an offer, a button with a price of its own brings up the system's payment sheet at
      // once. The piggy bank's only opens a screen, so no sheet may be there.
      EXPECT_EQ(engine::SystemOverlay::Current() != nullptr, door.ownPrice != nullptr);
      if (door.ownPrice) {
        EXPECT_THAT(engine::SystemOverlay::Current()->message, testing::HasSubstr(door.ownPrice));
        Tap("Cancel");
      }
      while (!CanTap("OpenStore")) PressBack();
    }
  }
}

TEST_F(StoreTest, WhatHasJustTakenAnothersPlaceIsNotBought) {
  using Gameplay::Cosmetics::CosmeticDeliveryManager;
  EnterWithAWardrobe();
  Wallet(CurrencyType::HardCurrency).SetCurrency(1000);
  // The change and the first tap follow each other directly, so that tap was meant for what stood
  // there before and must cost nothing. The second shows that the button works again and wasn't
  // simply dead.
  const auto expectAPause = [](const std::string& price, const std::function<void()>& change) {
    const double gems = Gems();
    change();
    Tap(price);
    EXPECT_EQ(Gems(), gems) << price;
    Tap(price);
    EXPECT_LT(Gems(), gems) << price;
  };
  OpenStore("packs");
  // The event is raised by hand, as if the item had just been exchanged, so the test needn't wait
  // for its time to run out.
  expectAPause("SpecialItem/BuyItem",
               [] { engine::Scenes::Get<TimedSpecialItemHandler>()->OnSpecialItemRefreshed.Raise(); });
  Tap("EndCelebration");
  Tap("LookAtSeason");
  expectAPause("BuySeasonPack", [] {
    using enum Gameplay::Cosmetics::CosmeticPackSet;
    // The set announced has to differ from the current one to count as a change: travel gives way
    // to hobbies, and anything else to travel.
    CosmeticDeliveryManager::OnSetCurrentSet().Raise(CosmeticDeliveryManager::CurrentSet() == travel ? hobbies
                                                                                                     : travel);
  });
}

TEST_F(StoreTest, PacksAndTheItemOfTheWeekAreForGemsAndOnePackIsFree) {
  EnterWithAWardrobe();
  Wallet(CurrencyType::HardCurrency).SetCurrency(500);
  OpenStore("packs");
  Photograph("store_packs");
  Tap("SpecialItem/Item");
  EXPECT_FALSE(Shows("???")) << "What is for sale can be looked at: " << Look().ToString();
  Photograph("item_for_sale");
  PressBack();
  Tap("SpecialItem/BuyItem");
  EXPECT_TRUE(Shows("profit for owning it")) << Look().ToString();
  Photograph("item_bought");
  Tap("EndCelebration");
  EXPECT_LT(Gems(), 500);
  EXPECT_TRUE(Shows("2 left") || Shows("1 left")) << Look().ToString();
  const double gems = Gems();
  Tap("ClaimPack");
  EXPECT_EQ(Gems(), gems);
  // The free pack is opened tap by tap until it can be closed. The limit of ten keeps the test
  // from hanging if that never comes.
  for (int tap = 0; tap < 10 && !CanTap("ClosePack"); ++tap) Tap("Veil");
  PressBack();
  EXPECT_TRUE(CanTap("MediumPack/BuyPack")) << "The back key is for the pack, not for the store behind it.";
  // Gives the save time to reach the disk before the kill, so the free pack must still count as
  // taken afterwards.
  Play(5);
  KillAndReturn();
  OpenStore("packs");
  EXPECT_FALSE(CanTap("ClaimPack"));
  Tap("MediumPack/BuyPack");
  // The gems were noted before the free pack, so this shows both that it cost nothing and that the
  // medium one cost 75.
  EXPECT_EQ(Gems(), gems - 75);
}

TEST_F(StoreTest, TheDoorsDotStandsForWhatIsFreeOrNewAndLeadsThere) {
  WriteAsset("conditions/cosmetics.asset", R"({ $type: "ConditionsData", conditions: [
    ["CosmeticsEnabled", "ALL", { CriterionStageReached: ["always", 0] }],
    ["CosmeticPurchasesEnabled", "ALL", "CosmeticsEnabled"],
    ["CosmeticsRepositionUpgradeAll", "ALL", "CosmeticsEnabled"], ["LeftHandEnabled", "ALL", "CosmeticsEnabled"]] })");
  EnterAt(1);
  using namespace Game::UI;
  using Bank = Gameplay::Economy::PiggyBankHandler;
  // Filled to the brim, the piggy bank is the third thing that waits behind the door.
  Bank::AddCurrency(Bank::Capacity());
  // Weightier matters keep the piggy bank out of the slots.
  for (const char* name : {"News1", "News2"}) {
    engine::Object& layer = *engine::Scenes::ByName("UI_Mine").Find("Windfalls");
    HudSlot::Ask(engine::Object::Create(name, &layer), Weight::Reward, Door::Profile);
  }
  Play(1);
  // The order is part of the test. No section is named, so each visit must open where the next
  // waiting thing can be tapped, and that tap settles it. The door's count reaches 0 only after
  // the third.
  for (const char* button : {"ClaimGift", "ClaimPack", "FullPiggyBank"}) {
    EXPECT_GT(Doors::Waiting(Door::Store), 0) << button;
    Tap("OpenStore");
    Play(2);
    Photograph(std::string("store_dot_") + button);
    Tap(button);
    // A tap may leave a celebration or a further screen over the store, so back is pressed until
    // the door can be reached again.
    while (!CanTap("OpenStore")) {
      PressBack();
      Play(1);
    }
  }
  EXPECT_EQ(Doors::Waiting(Door::Store), 0);
}

TEST_F(StoreTest, TheDailyBundleIsSoldDayByDay) {
  EnterAt(1);
  BuildSomeStations();
  OpenStore("bundles");
  Photograph("store_bundles");
  Tap("OpenDailyBonus");
  Photograph("daily_bonus");
  const double gems = Gems();
  Tap("BuyDailyBonus");
  Tap("Pay");
  EXPECT_EQ(Gems(), gems + 50);
  EXPECT_FALSE(CanTap("BuyDailyBonus"));
  Leave(24 * 3600);
  Play(3);
  OpenStore("bundles");
  Tap("OpenDailyBonus");
  Photograph("daily_bonus_second");
  // The mark of today has moved on to the second day, though nothing but time has passed since the
  // first purchase.
  EXPECT_TRUE(engine::Scenes::ByName("UI_Mine").Find("Day2")->FindBelow("Today")->IsActiveSelf());
  Tap("BuyDailyBonus");
  Tap("Pay");
  // Yesterday's purchase still counts, so the row of days goes on and doesn't begin anew.
  EXPECT_EQ(DailyBundlePurchaseOfferHandler::CurrentPurchaseCount(), 2);
}

}  // namespace
}  // namespace app
