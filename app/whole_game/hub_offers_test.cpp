// The hub's list of offers, by taps: in both its themes.
#include "app/whole_game/playing_fixture_test.h"
#include "engine/platform/system_overlay.h"
#include "engine/text/strings.h"
#include "game/earnhub/earning_hub_manager.h"
#include "game/earnhub/earning_hub_settings.h"
#include "game/earnhub/offers/earn_hub_display_offer_list_version.h"
#include "game/earnhub/offers/earn_hub_v3_manager.h"
#include "game/earnhub/offers/receipt_info_cache.h"
#include "game/framework/conditions/condition_manager.h"
#include "game/sats/wallet/vuz_manager.h"
#include "game/save/serialization/serializer.h"
#include "services/device/notification_center_stand_in.h"
#include "services/device/permissions_stand_in.h"
#include "services/outside.h"

namespace app {
namespace {

using Game::Vuz::VuzManager;
using services::RemoteConfigTable;
using testing::HasSubstr;
using testing::Not;
using Zorv::EarningHub::EarningHubManager;

// Plays the hub's offers from the player's side: a test sets the remote table, enters the game,
// opens the hub and taps rows by name. An offer goes from Available, through its page and a wait,
// to Claimable, and the wallet's satoshis show what collecting it paid. ReadThePage stands for the
// player coming back from the page, and Leave lets the wait run out. What a test serves before
// EnterAt is there from the start, while later changes are followed by a Leave.
class HubOffersScreenTest : public PlayingFixture {
 protected:
  // The fixture's constructor runs before the test's body, so the hub is switched on before
  // EnterAt starts the game.
  HubOffersScreenTest() { RemoteConfigTable::Set("earnings_hub_enabled", "true"); }

  // A failed ASSERT ends only this helper, not the test that called it, so the taps after it would
  // fail too.
  static void OpenHub() {
    Play(5);
    ASSERT_TRUE(EarningHubManager::TryOpenEarningHub(false));
    Play(2);
  }
  // Needs a dialog to be up already. Callers that open an offer without a tap have to play a
  // moment first.
  static void ReadThePage() {
    ASSERT_TRUE(engine::SystemOverlay::Current());
    Follow("0 tap Back");
    Play(1);
  }
  // As theme 1 of the same list.
  static void ServeSecondTheme() {
    // This is a copy, so the list stays as it was but for its theme, and only the remote table
    // sees the change. It has to be served before EnterAt.
    auto settings = *EarningHubManager::Settings().V3Settings();
    settings.themeOption = 1;
    RemoteConfigTable::Set("earnings_hub_offers", Zorv::Serialization::Serializer::Serialize(settings));
  }
};

TEST_F(HubOffersScreenTest, AnOfferIsOpenedWaitedForAndCollected) {
  EnterAt(3);
  OpenHub();
  Photograph("hub_offers");
  Tap("Offer1/Available/OpenOffer");
  Photograph("hub_offer_page");
  ReadThePage();
  Photograph("hub_offer_waiting");
  // A minute is enough for the first offer; the featured one in the second theme is given an hour.
  Leave(60);
  Play(2);
  Photograph("hub_offer_ready");
  // Read only now, just before the tap, so that the difference of 10 is this offer's pay and
  // nothing earned earlier.
  const int sats = VuzManager::Satoshis();
  Tap("Offer1/Claimable/CollectOffer");
  Photograph("hub_offer_collected");
  EXPECT_EQ(VuzManager::Satoshis(), sats + 10);
  Play(3);
  Photograph("hub_offers_left");
  // These words belong to the second theme, whose test expects them.
  EXPECT_THAT(Look().ToString(), Not(HasSubstr("What is a sat?")));
  PressBack();
  Play(1);
  EXPECT_FALSE(EarningHubManager::IsDisplayingEarnhub());
}

TEST_F(HubOffersScreenTest, ACollectedRowLeavesNoGapBesideAClaimThatFails) {
  RemoteConfigTable::Set(
      "earnings_hub_offers",
      R"({"enabled": true, "offers": [{"uid": "a", "secondsToClaim": 0}, {"uid": "b", "secondsToClaim": 0}]})");
  EnterAt(3);
  // With a claim time already set, both rows start as Claimable and neither has to be opened
  // first.
  for (const char* uid : {"a", "b"}) Zorv::EarningHub::V3::EarnHubV3Manager::SetClaimTime(uid, 1);
  OpenHub();
  Tap("Offer1/Claimable/CollectOffer");
  // From here the second claim gets no answer. After 16 seconds a dialog has to tell of it, and
  // the row must still be there to be tapped again.
  Backend().StaySilent();
  Tap("Offer2/Claimable/CollectOffer");
  Play(16);
  ASSERT_TRUE(engine::SystemOverlay::Current());
  engine::SystemOverlay::Press(0);
  Play(1);
  Backend().AnswerNormally();
  // It has moved up.
  Tap("Offer1/Claimable/CollectOffer");
  Play(1);
  EXPECT_EQ(VuzManager::Satoshis(), 1000);
}

TEST_F(HubOffersScreenTest, ItsDoorIsThereWhileThereIsAnythingBehindIt) {
  using namespace Zorv::EarningHub;
  RemoteConfigTable::Set("earnings_hub_start_seconds_played", "0");
  EnterAt(3);
  Play(8);
  // Asked anew at each call, because claims and waits change the list. It returns by value, and a
  // range-for keeps that result alive until its loop ends.
  const auto offers = [] {
    return UI::EarnHubDisplayOfferListVersion::GetOffersToDisplay(V3::ReceiptInfoCache::ClaimedOffers());
  };
  const int sats = VuzManager::Satoshis();
  // The limit of five days keeps a list that never empties from looping for good; the checks after
  // the loop would then fail.
  for (int day = 0; day < 5 && !offers().empty(); ++day) {
    EXPECT_TRUE(Zorv::Conditions::ConditionManager::IsConditionEnabled("EarnHubHasMore"));
    for (const auto& offer : offers()) {
      V3::EarnHubV3Manager::OpenOfferTarget(offer, /*startTimer=*/true);
      // Gives the page's dialog time to come up, which ReadThePage asserts.
      Play(0.1);
      ReadThePage();
    }
    Leave(24 * 3600);
    Play(2);
    for (const auto& offer : offers()) V3::EarnHubV3Manager::ClaimOffer(offer, {});
    Play(2);
  }
  EXPECT_EQ(VuzManager::Satoshis(), sats + 170);
  EXPECT_FALSE(Zorv::Conditions::ConditionManager::IsConditionEnabled("EarnHubHasMore"));
  // A uid that was never claimed is enough to bring the door back once the player returns.
  RemoteConfigTable::Set("earnings_hub_offers", R"({"enabled": true, "offers": [{"uid": "brand_new"}]})");
  Leave(120);
  Play(5);
  EXPECT_TRUE(Zorv::Conditions::ConditionManager::IsConditionEnabled("EarnHubHasMore"));
}

TEST_F(HubOffersScreenTest, AReminderCallsWhoeverIsAway) {
  services::PermissionsStandIn::AllowNotifications(true);
  EnterAt(3);
  OpenHub();
  // Looks for the hub's own mark in the intent data, so reminders from elsewhere don't count.
  const auto isScheduled = [] {
    return std::ranges::any_of(services::NotificationCenterStandIn::Scheduled(), [](const auto& reminder) {
      return reminder.intentData.find("EarnHubV3OfferRewardReady") != std::string::npos;
    });
  };
  // Not for a wait of a minute.
  Tap("Offer1/Available/OpenOffer");
  EXPECT_FALSE(isScheduled());
  ReadThePage();
  Tap("Offer2/Available/OpenOffer");
  // The longer wait has its reminder while the player is on the page, and coming back takes it
  // away again.
  EXPECT_TRUE(isScheduled());
  ReadThePage();
  EXPECT_FALSE(isScheduled());
}

TEST_F(HubOffersScreenTest, NothingBeginsOfflineOrWithoutAPage) {
  RemoteConfigTable::Set(
      "earnings_hub_offers",
      R"({"enabled": true, "offers": [{"uid": "a", "titleCopy": "Nowhere", "iconUrl": "https://pages.mine.example/canary"}]})");
  EnterAt(3);
  OpenHub();
  // The message is copied before the dialog is closed. "none" stands for no dialog, so a silent
  // tap fails the check with a readable word.
  const auto dialogAfterTap = [] {
    Tap("Offer1/Available/OpenOffer");
    const std::string message = engine::SystemOverlay::Current() ? engine::SystemOverlay::Current()->message : "none";
    engine::SystemOverlay::Press(0);
    Play(1);
    return message;
  };
  EXPECT_THAT(dialogAfterTap(), HasSubstr("800"));
  services::Outside::SetOnline(false);
  EXPECT_THAT(dialogAfterTap(), HasSubstr("connection"));
  // Neither tap has begun the wait: the row still offers to be opened.
  EXPECT_TRUE(CanTap("OpenOffer"));
  // Its picture is none, so it shows what it pays.
  Photograph("hub_offer_without_picture");
}

TEST_F(HubOffersScreenTest, WhoeverHasNoSatsToCashOutCanStillEarnSome) {
  RemoteConfigTable::Set("earnings_hub_start_seconds_played", "0");
  EnterAt(3);
  Play(8);
  Tap("SatsCounter");
  while (CanTap("NextPage")) Tap("NextPage");
  Tap("Redeem");
  EXPECT_TRUE(engine::SystemOverlay::Current());
  engine::SystemOverlay::Press(0);
  Play(1);
  Tap("LookOutside");
  // The dialog over the failed redemption leads on to the hub, where an offer can be opened at
  // once.
  EXPECT_TRUE(CanTap("FeaturedOffer/Available/OpenOffer"));
}

TEST_F(HubOffersScreenTest, NothingIsLeftWhenAllIsCollected) {
  // An empty list that is enabled still lets the hub open, as OpenHub asserts, and it then says
  // that nothing is left.
  RemoteConfigTable::Set("earnings_hub_offers", R"({"enabled": true, "offers": []})");
  EnterAt(3);
  OpenHub();
  EXPECT_TRUE(Shows("That's all for now"));
  Photograph("hub_empty");
}

TEST_F(HubOffersScreenTest, TheSecondThemeHasTheSameOffers) {
  // Comes before EnterAt, so the hub is built in the second theme from the start.
  ServeSecondTheme();
  EnterAt(3);
  OpenHub();
  Photograph("hub_offers_night");
  EXPECT_THAT(Look().ToString(), HasSubstr("What is a sat?"));
  Tap("FeaturedOffer/Available/OpenOffer");
  ReadThePage();
  Leave(3600);
  Play(2);
  Photograph("hub_offers_night_ready");
  EXPECT_TRUE(CanTap("CollectOffer"));
}

}  // namespace
}  // namespace app
