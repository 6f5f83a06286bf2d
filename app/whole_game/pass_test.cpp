// The pass, by taps: bought, kept, changed, lost and found again.
#include "app/whole_game/playing_fixture_test.h"
#include "engine/platform/billing.h"
#include "engine/platform/system_overlay.h"
#include "game/cosmetics/wardrobe/cosmetic_manager.h"
#include "game/framework/conditions/condition_manager.h"
#include "game/purchasing/purchasing_manager.h"
#include "game/save/save_manager.h"
#include "game/stages/player/player_level_manager.h"
#include "game/store/offers/data_offer.h"
#include "game/store/offers/offer_manager.h"
#include "game/store/store_requests.h"
#include "game/ui/screens/ui_screen_manager.h"
#include "services/store/billing_stand_in.h"

namespace app {
namespace {

using Data::OfferType;
using Gameplay::Offers::OfferManager;
using services::RemoteConfigTable;
using Zorv::Conditions::ConditionManager;
using Zorv::Purchasing::PurchasingManager;

// Drives the subscription through a running game. Each test enters at a stage, buys on the pass
// screen, in its timed offer or straight from the billing platform, and then reads conditions,
// gems and the texts on screen. Play moves the game on by seconds, while KillAndReturn and Leave
// let hours or days go by, so that renewals, lapses and the end of offers come about by the clock.
// Remote config values and assets are set before the game is entered.
constexpr double kDay = 24 * 3600;
constexpr char kMonthly[] = "com.quillworks.sub01";

class PassTest : public PlayingFixture {
 protected:
  PassTest() {
    RemoteConfigTable::Set("store_start_seconds_played", "0");
    // With the exit flow off, closing the pass does not lead on to further offers. The one test
    // about that flow turns it on again before it enters.
    RemoteConfigTable::Set("subscription_use_exit_flow", "false");
    // CosmeticsEnabled rests on a reached stage of 0 and the other three conditions on
    // CosmeticsEnabled alone, so entering at stage 1 is enough for all four.
    WriteAsset("conditions/cosmetics.asset", R"({ $type: "ConditionsData", conditions: [
      ["CosmeticsEnabled", "ALL", { CriterionStageReached: ["always", 0] }],
      ["CosmeticPurchasesEnabled", "ALL", "CosmeticsEnabled"],
      ["CosmeticsRepositionUpgradeAll", "ALL", "CosmeticsEnabled"], ["LeftHandEnabled", "ALL", "CosmeticsEnabled"]] })");
  }

  static void OpenPass() {
    Game::UI::StoreOpenRequestBehaviour::RequestOpenStore("pass");
    Play(2);
    Photograph("store_pass");
    Tap("OpenPass");
    Play(1);
  }
  // The plan is the name of its panel, so "OnlyPlan" taps "OnlyPlan/BuyPlan". A screen with that
  // panel must be open already. The celebration is tapped away at the end, so that the caller can
  // go on with the screen beneath.
  static void Subscribe(const std::string& plan) {
    Tap(plan + "/BuyPlan");
    Tap("Pay");
    Play(1);
    Tap("EndCelebration");
  }
  // Returns the pass condition alone, but fails the test if one of the three benefits differs from
  // it. EXPECT_FALSE(HasPass()) therefore also proves that the benefits have gone.
  static bool HasPass() {
    bool has = ConditionManager::IsConditionEnabled("DavizedePassActive");
    for (const char* benefit : {"AdvertsRemoved", "ShouldDoublePacks", "DavizedeEnabled"}) {
      EXPECT_EQ(ConditionManager::IsConditionEnabled(benefit), has) << benefit;
    }
    return has;
  }
  // Pays in the system's sheet without the game's own screens and plays no time afterwards. The
  // caller decides whether the game takes up the purchase after a restart or while it runs on.
  static void BuyAsTheGameDies(const char* product) {
    engine::Platform::Get<engine::Billing>().Buy(product, {});
    engine::SystemOverlay::Press("Pay");
  }
};

TEST_F(PassTest, ItIsTriedKeptAndLost) {
  EnterAt(1);
  Play(16);
  KillAndReturn();
  OpenPass();
  Photograph("pass_trial");
  EXPECT_TRUE(Shows("1 week for FREE")) << Look().ToString();
  EXPECT_TRUE(Shows("then $4.99 / month"));
  Subscribe("OnlyPlan");
  EXPECT_TRUE(HasPass());
  PressBack();
  PressBack();
  SitOutTheQuietMinute();
  EXPECT_TRUE(CanTap("Ride")) << "The Davizede comes: " << Look().ToString();

  // Sixty days outlast the free week and a first paid month (7 + 31 = 38), so the pass can only
  // still be there if it was renewed.
  KillAndReturn(60 * kDay);
  EXPECT_TRUE(HasPass()) << "It goes on by itself.";
  OpenPass();
  Photograph("pass_active");
  EXPECT_TRUE(Shows("Next payment: March")) << Look().ToString();
  Tap("ManagePass");
  Tap("Unsubscribe");
  Play(61);
  Photograph("pass_cancelled");
  EXPECT_TRUE(Shows("you keep it until March")) << Look().ToString();
  EXPECT_TRUE(HasPass()) << "What is paid for stays.";

  // No month has more than 31 days, so after 32 the cancelled pass has run out, whatever day of
  // the month it was cancelled on.
  KillAndReturn(32 * kDay);
  EXPECT_FALSE(HasPass());
  OpenPass();
  Photograph("pass_lapsed");
  EXPECT_FALSE(Shows("FREE")) << "The trial is used up: " << Look().ToString();
  EXPECT_TRUE(Shows("$1.99"));
  EXPECT_TRUE(Shows("Your pass has ended"));
}

TEST_F(PassTest, TheDavizedeGrowsWithItsRider) {
  using Gameplay::Cosmetics::CosmeticManager;
  EnterAt(1);
  // Gives the rider experience, turns it into levels and returns the profit buff a second later.
  // The buff is a factor, so 1 means no gain.
  const auto rise = [](float xp) {
    Gameplay::Stages::PlayerLevelUpRewardCollection rewards;
    Gameplay::Stages::PlayerLevelManager::Instance().AddXp(xp);
    Gameplay::Stages::PlayerLevelManager::Instance().LevelUp(true, rewards);
    Play(1);
    return CosmeticManager::GetPlayerTotalProfitBuffValue();
  };
  EXPECT_EQ(rise(100), 1) << "Without the pass there is none.";
  BuyAsTheGameDies(kMonthly);
  KillAndReturn();
  const double unlocked = CosmeticManager::GetPlayerTotalProfitBuffValue();
  EXPECT_GT(unlocked, 1);
  double grown = unlocked;
  for (const float xp : {500.F, 1000.F, 1500.F}) {  // Each brings the rider two levels at least, which bring it one.
    // rise runs before the exchange, then grown takes the new buff and before gets the old one.
    // Each round is thus compared with the round before it, the first with the buff at unlocking.
    const double before = std::exchange(grown, rise(xp));
    EXPECT_GT(grown, before) << xp;
  }
  Play(16);
  KillAndReturn();
  // An exact match shows that the restart neither loses the growth nor adds it a second time.
  EXPECT_EQ(CosmeticManager::GetPlayerTotalProfitBuffValue(), grown);
}

TEST_F(PassTest, TheDavizedeAlsoGrowsOnTheMap) {
  EnterAt(1);
  BuyAsTheGameDies(kMonthly);
  KillAndReturn();
  Gameplay::Stages::StageManager::LoadCastle();
  Play(2);
  ASSERT_TRUE(HasPass());
  Gameplay::Stages::PlayerLevelUpRewardCollection rewards;
  Gameplay::Stages::PlayerLevelManager::Instance().AddXp(1000);
  Gameplay::Stages::PlayerLevelManager::Instance().LevelUp(true, rewards);
  // The levels are read from the stored preference and not from the running game, so they have to
  // be saved first.
  ASSERT_TRUE(Zorv::Save::SaveManager::CommitNow());
  EXPECT_GT(std::stoi(engine::Preferences::GetString("Davizede Rider Levels")), 1);
}

TEST_F(PassTest, ADavizedeThatHasGoneIsNoNews) {
  EnterAt(1);
  Play(16);
  OpenPass();
  Subscribe("OnlyPlan");
  ASSERT_TRUE(HasPass());
  // Cancelled in the system's own list of subscriptions, so the game gets no tap that would tell
  // it.
  engine::Platform::Get<engine::Billing>().ShowSubscriptions();
  engine::SystemOverlay::Press("Unsubscribe");
  Leave(32 * kDay);
  Play(2);
  ASSERT_FALSE(HasPass());
  // A notice could lie beneath another screen, so the screens are left one by one and the ride is
  // looked for after each.
  for (int screen = 0; screen < 4; ++screen) {
    PressBack();
    EXPECT_FALSE(CanTap("Ride"));
  }
}

TEST_F(PassTest, ItEndsWhileThePlayerDigs) {
  EnterAt(1);
  BuyAsTheGameDies(kMonthly);
  engine::Platform::Get<engine::Billing>().ShowSubscriptions();
  engine::SystemOverlay::Press("Unsubscribe");
  // No restart follows the purchase here. The running game has to take up the pass within these
  // seconds, although its renewal is already cancelled.
  Play(61);
  EXPECT_TRUE(HasPass());
  Leave(32 * kDay);
  Play(2);
  EXPECT_FALSE(HasPass());
}

TEST_F(PassTest, WhoeverPaidHasItAfterAKillAndOnAnotherPhone) {
  EnterAt(1);
  BuyAsTheGameDies("com.quillworks.startersub01extended");
  // Read after the payment but before the restart, which has to bring the 200 gems of the gift.
  const double gems = Gems();
  KillAndReturn();
  EXPECT_TRUE(HasPass());
  EXPECT_EQ(Gems(), gems + 200) << "Both plans of the starter pack come with its gifts.";
  // A purchase that is granted but still unfinished would show up in this list.
  EXPECT_THAT(services::Get<services::BillingStandIn>().UnfinishedPurchases(), testing::IsEmpty());

  // Nothing is bought on the new phone, so the pass must be found through the earlier purchase.
  SwitchToPhone("new");
  EnterAt(1);
  Play(1);
  EXPECT_TRUE(HasPass());
}

TEST_F(PassTest, ARemoteTableNeedsNoGroups) {
  // The extended starter plan has no entry of its own in this table. It is named only among the
  // other products of the starter offer, and buying it must still bring the pack's 200 gems.
  RemoteConfigTable::Set(
      "subscriptions",
      R"({ "offerSettings": { "subscriptionOfferGroups": [{ "groupId": "DavizedePass", )"
      R"("baseOffer": { "subscriptionProductId": "com.quillworks.sub01" }, )"
      R"("subOffers": [{ "subscriptionProductId": "com.quillworks.freetrialsub01", "alwaysAvailable": true }, )"
      R"({ "subscriptionProductId": "com.quillworks.startersub01", "offerConditionId": "Subscription_StarterOffer", )"
      R"("otherOfferProductIds": ["com.quillworks.startersub01extended"] }] }] } })");
  EnterAt(1);
  OpenPass();
  Subscribe("OnlyPlan");
  EXPECT_TRUE(HasPass());
  BuyAsTheGameDies("com.quillworks.startersub01extended");
  const double gems = Gems();
  KillAndReturn();
  EXPECT_EQ(Gems(), gems + 200);
}

TEST_F(PassTest, WhoeverHasAPlanIsOnlySoldTheOther) {
  EnterAt(1);
  BuyAsTheGameDies(kMonthly);
  KillAndReturn();
  Play(3);
  // The monthly plan is celebrated after the restart, and that has to be tapped away before the
  // store is opened.
  Tap("EndCelebration");
  OpenPass();
  EXPECT_TRUE(Shows("1 year")) << Look().ToString();
  EXPECT_FALSE(Shows("1 month"));
  // The monthly plan is owned, so the only plan on show is the yearly one. Buying it has to end
  // the monthly plan, which is then for sale again.
  Subscribe("OnlyPlan");
  EXPECT_TRUE(HasPass());
  EXPECT_FALSE(PurchasingManager::Owns(kMonthly)) << "Nobody pays for two plans.";
  EXPECT_TRUE(Shows("1 month")) << Look().ToString();
}

TEST_F(PassTest, TheFirstTimeLeavingLeadsPastTheTermsAndALowerPrice) {
  RemoteConfigTable::Set("subscription_use_exit_flow", "true");
  EnterAt(1);
  OpenPass();
  Tap("DavizedePassScreen/Panel/Close");
  Photograph("pass_trial_terms");
  EXPECT_TRUE(Shows("In 7 days")) << Look().ToString();
  // The same button is tapped a second time because the first tap only turned the screen to the
  // terms. The second leads on to the lower price.
  Tap("DavizedePassScreen/Panel/Close");
  Photograph("pass_for_less");
  EXPECT_TRUE(Shows("$2.49")) << Look().ToString();
  EXPECT_TRUE(Shows("8h 0m")) << Look().ToString();
  Tap("PassForLessScreen/Panel/Close");

  // For eight hours, and then there is the trial again.
  KillAndReturn(3600);
  OpenPass();
  EXPECT_TRUE(Shows("$2.49")) << Look().ToString();
  PressBack();
  // With the hour before, nine hours have passed, one more than the offer lasts.
  KillAndReturn(8 * 3600);
  OpenPass();
  EXPECT_TRUE(Shows("1 week for FREE")) << Look().ToString();
  Tap("DavizedePassScreen/Panel/Close");
  EXPECT_FALSE(CanTap("OnlyPlan/BuyPlan")) << "Only once.";
}

TEST_F(PassTest, WithoutTheAppStoreItSaysSo) {
  // Set before entering, so that the store already fails when the game first turns to it.
  services::Get<services::BillingStandIn>().FailWith(1);
  EnterAt(1);
  OpenPass();
  Photograph("pass_unavailable");
  EXPECT_TRUE(Shows("doesn't answer")) << Look().ToString();
}

TEST_F(PassTest, TheSwitchesTakeTheTimedOffersAway) {
  // Only the starter offer is listed as active, so the offer for returning subscribers must stay
  // away although subscription offers as such are enabled.
  RemoteConfigTable::Set(
      "subscription_offers",
      R"({"subscriptionOffersEnabled": true, "activeOffers": [{"Key": "starter_offer", "Value": true}]})");
  EnterAt(1);
  const auto isOffered = [](OfferType type) { return std::ranges::count(OfferManager::ActiveOffers(), type) > 0; };
  EXPECT_TRUE(isOffered(OfferType::SubscriptionOffer));
  EXPECT_FALSE(isOffered(OfferType::ReSubscriptionOffer));
}

TEST_F(PassTest, WhoeverLetItLapseIsWonBackAsLongAsItCostsThemLess) {
  const auto haveAndLose = [this](const char* plan) {
    BuyAsTheGameDies(plan);
    engine::Platform::Get<engine::Billing>().ShowSubscriptions();
    engine::SystemOverlay::Press("Unsubscribe");
    // 370 days are longer than a yearly plan, so a monthly and a yearly one have both lapsed by
    // then.
    KillAndReturn(370 * kDay);
  };
  const auto isOfUse = [] { return OfferManager::TryGetOfferData(OfferType::ReSubscriptionOffer)->IsOfUse(); };
  RemoteConfigTable::Set("offers_enabled", "true");
  EnterAt(4);
  haveAndLose("com.quillworks.freetrialsub01");
  OpenPass();
  KillAndReturn(kDay);
  EXPECT_TRUE(ConditionManager::IsConditionEnabled("OfferReSubscription")) << "Also long after a look at the pass.";
  EXPECT_TRUE(isOfUse());
  // Once both win-back plans have been had and lost as well, the offer no longer undercuts what
  // this player has paid, and IsOfUse turns false.
  for (const char* plan : {"com.quillworks.resub01", "com.quillworks.resub01extended"}) haveAndLose(plan);
  EXPECT_FALSE(isOfUse());
}

TEST_F(PassTest, BothPlansStandSideBySideInItsTimedOffer) {
  RemoteConfigTable::Set("offers_enabled", "true");
  RemoteConfigTable::Set("cosmetic_season", R"({"state": "Disabled"})");
  EnterAt(4);
  OfferManager::TryActivateOffer(OfferType::SubscriptionOffer);
  Play(1);
  // The offer may already have opened by itself when it was activated. It is asked for only if its
  // short plan can't be tapped.
  if (!CanTap("ShortPlan/BuyPlan")) OfferManager::RequestDisplayCurrentOffer();
  Play(1);
  Photograph("pass_offer");
  EXPECT_TRUE(CanTap("LongPlan/BuyPlan")) << Look().ToString();
  Subscribe("LongPlan");
  EXPECT_TRUE(HasPass());
  // Buying from the offer also has to end it, or it would go on selling a pass that the player
  // owns.
  EXPECT_EQ(OfferManager::CurrentOffer(), OfferType::None);
}

}  // namespace
}  // namespace app
