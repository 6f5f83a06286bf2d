// The ways to the earn hub, by taps: who may see them, and what they lead to.
#include "app/whole_game/playing_fixture_test.h"
#include "engine/platform/system_overlay.h"
#include "game/earnhub/earning_hub_manager.h"
#include "game/earnhub/identity/user_id_handler.h"
#include "game/earnhub/special/earnings_hub_special_offer_handler.h"
#include "game/sats/wallet/vuz_manager.h"
#include "game/ui/hud/doors.h"
#include "game/ui/services/ui_focus_handler.h"
#include "services/device/notification_center_stand_in.h"
#include "services/device/permissions_stand_in.h"
#include "services/offerwall/playtime_stand_in.h"

namespace app {
namespace {

using Game::UI::Door;
using Game::UI::Doors;
using services::RemoteConfigTable;
using Zorv::EarningHub::EarningHubManager;
using Zorv::EarningHub::SpecialOffer::EarningsHubSpecialOfferHandler;

// Leads a player by taps from the mine over the cash-out screen to the earn hub, and follows the
// special offer from its first tap to its reward. The constructor sets the remote values before a
// test enters the game; values changed later are followed by a Leave, from which the game returns
// with them. OpenCashOut goes back to the mine first, while LinkVuz needs the cash-out screen open
// with its LookOutside button. The reward takes 3600 seconds, so tests that want it ready stay
// away for 3700.
class HubDoorsTest : public PlayingFixture {
 protected:
  // With an offerwall in it, and a special offer.
  HubDoorsTest() {
    RemoteConfigTable::Set("earnings_hub_enabled", "true");
    // Tests that want the button play 60 seconds after entering the fourth stage, to get past
    // this.
    RemoteConfigTable::Set("earnings_hub_start_seconds_played", "60");
    RemoteConfigTable::Set("earnings_hub_offers", R"({"enabled": false})");
    RemoteConfigTable::Set("earnings_hub_platform_adjoe_enabled", "true");
    RemoteConfigTable::Set("adjoe_sdk_key", "key");
    ServeSpecialOffer("salt");
  }
  // The id is what tells one offer from the next; the reward and the wait stay the same. It goes
  // into the JSON as it is, so it must hold no quotes.
  static void ServeSpecialOffer(const std::string& id) {
    RemoteConfigTable::Set("earnings_hub_special_offer",
                           R"({"enabled": true, "offerId": ")" + id +
                               R"(", "satoshiReward": 25, "rewardTimerSeconds": 3600, )"
                               R"("urlWithParams": {"baseUrl": "https://pages.mine.example/salt_hall"}})");
  }

  // Looks for the offer's own mark in the reminders' data, so that other reminders don't count.
  static bool IsReminderScheduled() {
    return std::ranges::any_of(services::NotificationCenterStandIn::Scheduled(), [](const auto& reminder) {
      return reminder.intentData.find("EarnHubSpecialOffer") != std::string::npos;
    });
  }
  // Past whatever the first sats bring.
  static void ReturnToTheMine() {
    // The second gives screens time to appear. Back is then pressed as often as it takes, be it
    // never or several times, until the counter can be tapped.
    Play(1);
    while (!CanTap("SatsCounter")) PressBack();
  }
  static void OpenCashOut() {
    ReturnToTheMine();
    Tap("SatsCounter");
    Play(1);
  }
  // From the hub's button, which leads whoever has no account to the wallet.
  static void LinkVuz() {
    Tap("LookOutside");
    Tap("Continue");
    // Each line has a time and a deed: two swipes to the left, then the log-in and the choice of
    // an account.
    Follow("0 drag 460,310 80,310\n1 drag 460,310 80,310\n3 tap LogIn\n5 tap digger");
    Play(4);
  }
};

TEST_F(HubDoorsTest, ItsButtonComesInTheFourthStageAndLeadsToAVuzAccountFirst) {
  EnterAt(3);
  Game::Vuz::VuzManager::Instance()->AddSats(5);
  OpenCashOut();
  // The stage is right, but hardly any of the 60 seconds have been played.
  EXPECT_FALSE(CanTap("LookOutside"));
  PressBack();
  Play(60);
  OpenCashOut();
  Tap("LookOutside");
  ASSERT_TRUE(Shows("Connect your VUZ wallet"));
  Tap("Cancel");
  EXPECT_FALSE(EarningHubManager::IsDisplayingEarnhub());

  LinkVuz();
  EXPECT_EQ(services::Get<services::PlaytimeStandIn>().LatestOptions().userId,
            Zorv::EarningHub::UserIdHandler::UserId());
  // The door to the sats shows one thing waiting until the hub has been opened once.
  EXPECT_EQ(Doors::Waiting(Door::Sats, "EarnHub"), 1);
  Tap("LookOutside");
  Play(1);
  EXPECT_EQ(Doors::Waiting(Door::Sats, "EarnHub"), 0);
  EXPECT_TRUE(EarningHubManager::IsDisplayingEarnhub());
  EXPECT_TRUE(CanTap("SpecialOffer"));
  EXPECT_FALSE(Shows("Our other games")) << "none is switched on";
  PressBack();
  Play(1);
  EXPECT_FALSE(EarningHubManager::IsDisplayingEarnhub());
  EXPECT_TRUE(CanTap("LookOutside")) << "it lay over the cash-out screen";
}

TEST_F(HubDoorsTest, WhoeverWaitsInTheHubGetsTheSpecialOffersRewardThere) {
  EnterAt(3);
  Play(60);
  Game::Vuz::VuzManager::Instance()->AddSats(5);
  OpenCashOut();
  LinkVuz();
  Tap("LookOutside");
  Play(1);
  Tap("SpecialOffer");
  Tap("Back");
  Leave(3700);
  Play(3);
  Photograph("earn_hub_reward");
  // Read just before the claim, so the 5 sats given earlier don't matter.
  const int before = Game::Vuz::VuzManager::Satoshis();
  Tap("ClaimSpecialOffer");
  Play(2);
  Photograph("earn_hub_after_reward");
  EXPECT_EQ(Game::Vuz::VuzManager::Satoshis(), before + 25);
  EXPECT_TRUE(EarningHubManager::IsDisplayingEarnhub());
  // A claimed offer is gone until one with another id is served.
  EXPECT_FALSE(CanTap("SpecialOffer"));

  // The next one needs no new start of the game.
  ServeSpecialOffer("gold");
  // A short absence is enough for the game to take up the new offer.
  Leave(70);
  PressBack();
  Play(1);
  Tap("LookOutside");
  Play(1);
  Tap("SpecialOffer");
  // Checked first, because the next line looks into the reward.
  ASSERT_TRUE(EarningsHubSpecialOfferHandler::PendingReward());
  EXPECT_EQ(EarningsHubSpecialOfferHandler::PendingReward()->OfferId(), "gold");
}

TEST_F(HubDoorsTest, NothingOpensBehindItsWebPage) {
  RemoteConfigTable::Set("earnings_hub_webview_enabled", "true");
  EnterAt(3);
  Play(60);
  ReturnToTheMine();
  ASSERT_TRUE(EarningHubManager::TryOpenEarningHub(/*showIdLinkIfNoUserId=*/true));
  Play(1);
  // While the web page is up the screen doesn't count as clear, which keeps other screens from
  // opening behind it.
  EXPECT_FALSE(Game::UI::UIFocusHandler::IsScreenClear());
  PressBack();
  Play(1);
  EXPECT_TRUE(Game::UI::UIFocusHandler::IsScreenClear());
}

TEST_F(HubDoorsTest, ABubbleShowsTheWayOnce) {
  const auto isHinted = [] { return Shows("New: the Earn Hub"); };
  EnterAt(3);
  // Looks once a second for up to 200 seconds and stops at the first sight, so what follows is
  // timed from the moment the bubble appears.
  for (int second = 0; second < 200 && !isHinted(); ++second) Play(1);
  EXPECT_TRUE(isHinted());
  Photograph("earn_hub_hint");
  Play(20);
  EXPECT_FALSE(isHinted());
  KillAndReturn();
  // A look each second catches a bubble that would come and go before the end.
  for (int second = 0; second < 30; ++second) {
    Play(1);
    EXPECT_FALSE(isHinted());
  }
}

TEST_F(HubDoorsTest, TheBubbleIsNotSaidAgainToWhoHasReadItAndLeft) {
  const auto isHinted = [] { return Shows("New: the Earn Hub"); };
  EnterAt(3);
  for (int second = 0; second < 200 && !isHinted(); ++second) Play(1);
  // Four seconds are enough to read it, and the bubble still stands when the game is closed.
  Play(4);
  EXPECT_TRUE(isHinted());
  CloseAndReopen();
  Boot();
  Play(4);
  for (int second = 0; second < 30; ++second) {
    Play(1);
    EXPECT_FALSE(isHinted());
  }
}

TEST_F(HubDoorsTest, TheMineHasItsButtonWhileARewardWaits) {
  EnterAt(3);
  Play(60);
  // Starts the offer's wait without the hub, so neither an account nor a visit is needed.
  EarningsHubSpecialOfferHandler::RaiseOfferButtonPressedEvt();
  ReturnToTheMine();
  EXPECT_FALSE(CanTap("LookOutside"));
  Leave(3700);
  ReturnToTheMine();
  ASSERT_TRUE(CanTap("LookOutside"));
  // The place is kept to compare it after the line has been lost and found again, by which the
  // button must not have moved.
  const engine::Vec2 place = engine::FindTapPoint("LookOutside");
  Follow("0 offline\n9 online\n18 look");
  EXPECT_EQ(engine::FindTapPoint("LookOutside"), place) << "after a lost line";
  EarningsHubSpecialOfferHandler::ClaimOfferReward();
  ReturnToTheMine();
  EXPECT_FALSE(CanTap("LookOutside"));
}

TEST_F(HubDoorsTest, WhoeverIsAwayIsCalledWhenTheSpecialOffersRewardIsReady) {
  services::PermissionsStandIn::AllowNotifications(true);
  EnterAt(3);
  Play(5);
  EarningsHubSpecialOfferHandler::RaiseOfferButtonPressedEvt();
  Play(1);
  EXPECT_FALSE(IsReminderScheduled());
  // The reminder is scheduled only now, at the moment the player goes away.
  engine::SystemOverlay::SetPlayerAway(true);
  EXPECT_TRUE(IsReminderScheduled());
}

TEST_F(HubDoorsTest, WhileSatsAreOffTheSpecialOffersRewardWaitsInSilence) {
  services::PermissionsStandIn::AllowNotifications(true);
  EnterAt(3);
  Play(60);
  EarningsHubSpecialOfferHandler::RaiseOfferButtonPressedEvt();
  // Switched off after the offer was begun, so a reward is already on its way.
  RemoteConfigTable::Set("sats_system_enabled", "false");
  Leave(70);
  Play(1);
  engine::SystemOverlay::SetPlayerAway(true);
  EXPECT_FALSE(IsReminderScheduled());
  engine::SystemOverlay::SetPlayerAway(false);
  Leave(3700);
  // The reward is ready by now, yet it must not show in any of the 100 seconds.
  for (int second = 0; second < 100; ++second) {
    Play(1);
    ASSERT_FALSE(CanTap("ClaimSpecialOffer"));
  }

  RemoteConfigTable::Set("sats_system_enabled", "true");
  Leave(70);
  // The reward was kept while sats were off, and can be claimed soon after they are back.
  for (int second = 0; second < 100 && !CanTap("ClaimSpecialOffer"); ++second) Play(1);
  Tap("ClaimSpecialOffer");
  EXPECT_FALSE(EarningsHubSpecialOfferHandler::PendingReward());
}

TEST_F(HubDoorsTest, StaysShutBeforeTheFourthStage) {
  EnterAt(2);
  // Longer than the 60 seconds asked for, so only the stage keeps the button away.
  Play(70);
  Game::Vuz::VuzManager::Instance()->AddSats(5);
  OpenCashOut();
  EXPECT_FALSE(CanTap("LookOutside"));
}

}  // namespace
}  // namespace app
