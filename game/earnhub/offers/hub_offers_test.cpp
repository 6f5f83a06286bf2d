// The hub's own offers: who sees which, their clocks, and that each pays once, whatever happens.
#include "engine/platform/system_overlay.h"
#include "engine/storage/preferences.h"
#include "engine/text/strings.h"
#include "engine/time/clock.h"
#include "game/data/remote_config/remote_config_manager.h"
#include "game/earnhub/earning_hub_manager.h"
#include "game/earnhub/offers/earn_hub_display_offer_list_version.h"
#include "game/earnhub/offers/earn_hub_remote_texture_handler.h"
#include "game/earnhub/offers/earn_hub_v3_data_accessor.h"
#include "game/earnhub/offers/earn_hub_v3_manager.h"
#include "game/earnhub/offers/earn_hub_v3_timer_manager.h"
#include "game/earnhub/offers/receipt_info_cache.h"
#include "game/framework/time/set_timer.h"
#include "game/sats/books_in_words_test.h"
#include "services/backend/backend_stand_in.h"
#include "services/outside.h"
#include "services/remote_config/remote_config_table.h"
#include "services/web/local_server.h"
#include "testing/condition_fixture.h"

namespace Zorv::EarningHub::V3 {
namespace {

using enum EarnHubOfferState;
using Accessor = EarnHubV3DataAccessor;
using Game::Vuz::Books;
using Manager = EarnHubV3Manager;
using services::LocalServer;
using services::RemoteConfigTable;
using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::Not;
using Uids = std::vector<std::string>;

// Each test calls Open itself, so that it can first change what remote configuration serves.
// Progress is then checked through the accessor, the timers and the player's balance.
class HubOffersTest : public Conditions::ConditionFixture {
 protected:
  // Both conditions hold for everyone, and are written before the game starts.
  HubOffersTest() { WriteConditions(R"(["SatsSystemEnabled", "ALL"], ["EarningHubCanInitialize", "ALL"])"); }

  void Open() {
    Start(R"([{ name: "Wallet", VuzManager: {} }])");
    Wait(8);
  }
  // Four steps of 0.25 s make a second, so Wait(8) is 32 steps. What is less than a quarter of a
  // second is cut off.
  static void Wait(double seconds) { Step(static_cast<int>(seconds * 4), 0.25); }
  // Takes the elements of the list without its brackets. Line breaks become spaces, so a test can
  // spread its offers over several lines.
  static void Serve(const std::string& offers) {
    RemoteConfigTable::Set("earnings_hub_offers",
                           R"({"enabled": true, "offers": [)" + engine::Replace(offers, "\n", " ") + "]}");
  }
  static void ServeAnew(const std::string& offers) {
    Serve(offers);
    // Changing the table alone doesn't reach a game that is running; the fetch does, and the wait
    // gives it time to arrive.
    RemoteConfig::RemoteConfigManager::FetchValues();
    Wait(3);
  }

  // value() throws for a uid that isn't in the catalogue, so a test can't go on with an offer that
  // was never listed.
  static EarnHubOfferData Offer(const std::string& uid) { return Accessor::GetOfferByUid(uid).value(); }
  // Opens it, reads its page and comes back.
  static void Visit(const std::string& uid) {
    Manager::OpenOfferTarget(Offer(uid), /*startTimer=*/true);
    Step(2);
    EXPECT_TRUE(engine::SystemOverlay::Current());
    engine::SystemOverlay::Press("Back");
    Step(2);
  }
  static void Claim(const std::string& uid) {
    Manager::ClaimOffer(Offer(uid), {});
    Wait(1);
  }
  static services::BackendStandIn& Backend() { return services::Get<services::BackendStandIn>(); }
  // The next calls that register a claim are answered, and the answers get lost.
  static void LoseTheYes() {
    // Narrows the trouble to this one call first, so that the backend's other calls go on working.
    Backend().MisbehaveOnlyIn("earnHub_tryRegisterOfferRedeem");
    Backend().LoseAnswers();
  }
  static void CloseDialog() {
    ASSERT_TRUE(engine::SystemOverlay::Current());
    // 801 is what tells the failed claim's dialog from another one that may be open.
    EXPECT_THAT(engine::SystemOverlay::Current()->message, HasSubstr("801"));
    engine::SystemOverlay::Press(0);
    Step(2);
  }
  // The claim is told to have failed, and the backend's yes is still on its way.
  void ClaimWithoutAnAnswerInTime() {
    Open();
    Visit("first_sat");
    // The offer waits 60 s; the two more make sure that it can be claimed.
    Wait(62);
    Backend().MisbehaveOnlyIn("earnHub_tryRegisterOfferRedeem");
    // The answer is timed to come five seconds after the claim has given up.
    Backend().AnswerLate(Manager::kClaimSeconds + 5);
    Claim("first_sat");
    // Claim has already waited one second, so the dialog is up by now and the late answer is still
    // about four seconds away.
    Wait(Manager::kClaimSeconds);
    CloseDialog();
  }
};

TEST_F(HubOffersTest, OurOwnOffersPayAHundredAndEightySatsInAll) {
  Open();
  EXPECT_TRUE(EarningHubManager::IsInitialized());
  const auto listed = [](const Uids& paid) {
    Uids uids;
    for (const auto& offer : UI::EarnHubDisplayOfferListVersion::GetOffersToDisplay(paid)) uids.push_back(offer.uid);
    return uids;
  };
  // Offers that were paid make room for those behind them: without first_sat and canary, safe_lamp
  // and deep_down move up behind salt_hall.
  EXPECT_THAT(listed({}), ElementsAre("salt_hall", "first_sat", "canary"));
  EXPECT_THAT(listed({"first_sat", "canary"}), ElementsAre("salt_hall", "safe_lamp", "deep_down"));
  EXPECT_THAT(listed({"salt_hall", "first_sat", "canary", "safe_lamp", "deep_down", "own_keys"}),
              ElementsAre("star_gold"));

  int sats = 10;  // Of the one for other phones.
  for (const EarnHubOfferData& offer : Accessor::GetAllOfferData()) {
    sats += offer.rewardAmount;
    for (const std::string& copy : {offer.titleCopy, offer.bodyCopy, offer.TimerBodyCopy(), offer.ClaimBodyCopy()}) {
      // A text that equals its key would mean that the key has no copy.
      EXPECT_NE(CopyText(copy), copy);
    }
    // Every offer listed here must have a target, as it is read without a check. The page has to
    // show the same title as the row that leads to it.
    const auto page = services::Get<LocalServer>().Browse(offer.targetUrl->BaseUrl());
    EXPECT_THAT(page->body, HasSubstr(CopyText(offer.titleCopy)));
    EXPECT_EQ(services::Get<LocalServer>().Browse(offer.iconUrl)->status, 200) << offer.iconUrl;
  }
  // The offers listed on this phone have to make up 170 of these, as the count began at 10.
  EXPECT_EQ(sats, 180);
}

// Follows one offer from its visit to its payment, then checks that the receipt outlives both the
// run and the phone.
TEST_F(HubOffersTest, AnOfferPaysOnceAfterItsWait) {
  Open();
  Visit("first_sat");
  EXPECT_EQ(Accessor::GetOfferState("first_sat"), Waiting);
  Wait(30);
  const auto timer = EarnHubV3TimerManager::TryGetTimer("first_sat");
  // Half of the 60 s has gone; the tolerance covers the steps that the visit itself takes.
  EXPECT_NEAR(timer->TimeRemaining(), 30, 1.5);
  Visit("first_sat");
  // A second visit must not start the wait again, or this would be near 60.
  EXPECT_NEAR(timer->TimeRemaining(), 30, 2);

  int announced = 0;
  EarnHubV3TimerManager::AnyTimerCompletedAction() += [&] { ++announced; };
  // Together with the 30 s above this makes 62, just past the end of the wait.
  Wait(32);
  EXPECT_EQ(announced, 1);
  EXPECT_TRUE(Accessor::AnyOffersClaimable());
  Claim("first_sat");
  EXPECT_EQ(Books(), "10 = 0 + 10, paid 0");
  // Being paid doesn't take the offer out of the running game's catalogue; the receipt is what
  // marks it as done.
  EXPECT_THAT(Accessor::GetOfferUids(), Contains("first_sat"));
  EXPECT_TRUE(ReceiptInfoCache::HasClaimedOffer("first_sat"));

  // Nor is it there again after a restart, or on a phone that has only the account.
  KillAndReopen();
  Open();
  EXPECT_TRUE(ReceiptInfoCache::HasClaimedOffer("first_sat"));
  // The progress is gone after the restart, so the receipt alone keeps the offer from being paid
  // again.
  EXPECT_EQ(Accessor::GetOfferStateData("first_sat"), nullptr);
  WipePhone();
  Open();
  EXPECT_TRUE(ReceiptInfoCache::HasClaimedOffer("first_sat"));
}

// The wait begins under a clock that is three years ahead, so the saved claim time lies three
// years and a minute after the true date. Loading the timers after the restart must bring it back
// to the offer's own 60 s, which the last wait of 62 s then covers.
TEST_F(HubOffersTest, AWrongDateThatIsPutRightMakesNoWaitLonger) {
  Open();
  engine::Clock::SetUtc(engine::Clock::StartDate().AddYears(3));
  Visit("first_sat");
  engine::Clock::SetUtc(engine::Clock::StartDate());
  CloseAndReopen();
  Open();
  EXPECT_EQ(Accessor::GetOfferState("first_sat"), Waiting);
  Wait(62);
  EXPECT_EQ(Accessor::GetOfferState("first_sat"), Claimable);
}

TEST_F(HubOffersTest, TheClockRunsOnWhileThePlayerIsAwayOrTheGameClosed) {
  Open();
  Visit("canary");
  Visit("salt_hall");
  // The time away and the three seconds after it make 602 s, which is enough for canary.
  Leave(599);
  Wait(3);
  EXPECT_EQ(Accessor::GetOfferState("canary"), Claimable);
  // Read from the saved claim time on return. A timer that had stood still would show about 600 s
  // more.
  EXPECT_NEAR(EarnHubV3TimerManager::TryGetTimer("salt_hall")->TimeRemaining(), 3000, 5);

  // About 2998 s are left here. 2980 pass while the game is closed and 8 in Open, so some 10
  // remain: still waiting at first, and over after the 20 s below.
  KillAndReopen(2980);
  Open();
  // canary can be claimed by now, and loading makes timers just for offers that still wait.
  EXPECT_FALSE(EarnHubV3TimerManager::TryGetTimer("canary"));
  EXPECT_EQ(Accessor::GetOfferState("salt_hall"), Waiting);
  Wait(20);
  EXPECT_EQ(Accessor::GetOfferState("salt_hall"), Claimable);
}

// The backend registers the claim but its yes never arrives. The player sees a failure and gets
// nothing at first, and a later claim must pay the 10 without the backend taking it for a second
// one.
TEST_F(HubOffersTest, AClaimWhoseAnswerIsLostIsPaidOnce) {
  Open();
  Visit("first_sat");
  Wait(62);

  LoseTheYes();
  Claim("first_sat");
  Wait(Manager::kClaimSeconds);
  CloseDialog();
  EXPECT_EQ(Books(), "0 = 0 + 0, paid 0");
  // Another save or run still owes it.
  KillAndReopen();
  Open();
  // The lost claim left the offer claimable, so that the player can press again.
  EXPECT_EQ(Accessor::GetOfferState("first_sat"), Claimable);
  Claim("first_sat");
  EXPECT_EQ(Books(), "10 = 0 + 10, paid 0");
  // Once paid, a further claim is refused with the dialog and leaves the books as they were.
  Manager::ClaimOffer(Offer("first_sat"), {});
  Wait(1);
  CloseDialog();
  EXPECT_EQ(Books(), "10 = 0 + 10, paid 0");
}

TEST_F(HubOffersTest, AnAnswerThatComesAfterTheSecondPressPaysOnceToo) {
  ClaimWithoutAnAnswerInTime();
  // Applies to the second claim's call; the answer to the first is still under way.
  Backend().AnswerNormally();
  Claim("first_sat");
  // Long enough for both answers to arrive, of which one may pay.
  Wait(20);
  EXPECT_EQ(Books(), "10 = 0 + 10, paid 0");
}

TEST_F(HubOffersTest, ASecondPressDoesNotFailWhenTheFirstIsPaidMeanwhile) {
  ClaimWithoutAnAnswerInTime();
  // The backend is still late, so this claim's own answer misses its time limit too. The first
  // claim's answer comes about four seconds after the dialog and pays; the second must then end
  // without a dialog of its own.
  Claim("first_sat");
  Wait(2 * Manager::kClaimSeconds);
  EXPECT_EQ(Books(), "10 = 0 + 10, paid 0");
  EXPECT_FALSE(engine::SystemOverlay::Current());
}

TEST_F(HubOffersTest, AKillWhileTheBackendDecidesLosesNothing) {
  int due = 0;
  // Kills the game at different points between the press and the payment, so that both sides of
  // the backend's decision are covered.
  for (const int frames : {1, 5, 7, 8, 20}) {
    // A new uid for each round, so that a receipt from an earlier round can't decide this one.
    const std::string uid = "killed_after_" + std::to_string(frames);
    // With no seconds to wait, the offer can be claimed without a visit.
    Serve(R"({"uid": ")" + uid + R"(", "rewardAmount": 7, "secondsToClaim": 0})");
    Open();
    Manager::ClaimOffer(Offer(uid), {});
    Step(frames);
    KillAndReopen();
    Open();
    // An unchanged balance means that the reward hasn't come by itself after the restart, so it is
    // claimed again. Otherwise a second claim would be one too many.
    if (Game::Vuz::VuzManager::Satoshis() == due) Claim(uid);
    // The sum due grows inside the check: 7 after the first round, 14 after the second and 35
    // after the last.
    EXPECT_EQ(Game::Vuz::VuzManager::Satoshis(), due += 7) << uid;
    // Ends this run, so that the next round's Open starts a game that reads the newly served
    // offer.
    KillAndReopen();
  }
}

TEST_F(HubOffersTest, AnotherSaveReadsReceiptsAndClocksAnew) {
  Open();
  Visit("canary");
  EXPECT_TRUE(EarnHubV3TimerManager::TryGetTimer("canary"));
  StartOver();
  // The old list must be gone at once, before an answer for the new save can have come.
  EXPECT_FALSE(ReceiptInfoCache::HasCache());
  Wait(3);
  EXPECT_TRUE(ReceiptInfoCache::HasCache());
  EXPECT_FALSE(EarnHubV3TimerManager::TryGetTimer("canary"));
  EXPECT_EQ(Accessor::GetOfferState("canary"), Available);
}

TEST_F(HubOffersTest, TheCatalogueHoldsWhatThisPlayerMayTake) {
  // Each offer tries one rule. " ANDROID " passes although it has spaces and capitals, while the
  // country "US" doesn't pass where "us" does. Offers without a uid, with a reward of 0 or with a
  // negative wait are dropped. "lacks" stays because the app it names is absent, as it demands,
  // and "needs" goes for the same reason.
  Serve(R"({"uid": "Android", "platforms": [" ANDROID "]}, {"uid": "ios", "platforms": ["ios"]},
           {"uid": "windows", "platforms": ["windows"]}, {"uid": "us", "countries": ["us"]}, {"uid": "US", "countries": ["US"]},
           {"uid": ""}, {"uid": null}, {"titleCopy": "No uid"}, {"uid": "free", "rewardAmount": 0}, {"uid": "past", "secondsToClaim": -1},
           {"uid": "needs", "nativeApps": [{"appUid": "zorv_marrowfen", "checkInitial": true, "targetState": true}]},
           {"uid": "lacks", "nativeApps": [{"appUid": "zorv_marrowfen", "checkInitial": true, "targetState": false}]})");
  Open();
  EXPECT_THAT(Accessor::GetOfferUids(), ElementsAre("Android", "us", "lacks"));
}

// Withdrawing offers from remote configuration removes just those that the player hasn't opened:
// "untouched" disappears and "old" stays.
TEST_F(HubOffersTest, WhatIsBegunStaysAndWhatIsNewCanBeOpened) {
  Serve(R"({"uid": "old", "targetUrl": {"baseUrl": "https://pages.mine.example/canary"}}, {"uid": "untouched"})");
  Open();
  Visit("old");
  ServeAnew(R"({"uid": "new", "targetUrl": {"baseUrl": "https://pages.mine.example/canary"}})");
  // What is served now comes first, and what is merely kept because it was begun follows.
  EXPECT_THAT(Accessor::GetOfferUids(), ElementsAre("new", "old"));
  EXPECT_EQ(Accessor::GetOfferState("new"), Available);
  Visit("new");
  EXPECT_EQ(Accessor::GetOfferState("new"), Waiting);

  Serve("");
  KillAndReopen();
  Open();
  // Both have been opened, so both outlast the restart, in the order in which they were opened.
  EXPECT_THAT(Accessor::GetOfferUids(), ElementsAre("old", "new"));
}

// The copy of an offer stays on the phone, and its progress travels with the save.
TEST_F(HubOffersTest, WhatWasBegunOnAnotherPhoneAndWithdrawnSincePaysHere) {
  Serve(R"({"uid": "old", "rewardAmount": 70, "targetUrl": {"baseUrl": "https://pages.mine.example/canary"}})");
  Open();
  Visit("old");
  Serve("");
  // A day is far more than the wait, so the offer can be claimed as soon as the game opens.
  KillAndReopen(24 * 3600);
  // Takes the phone's own copy away, so that the progress in the save has to be enough to bring
  // the offer back.
  engine::Preferences::SetString("saveEarnHubOfferLocalData", "");
  Open();
  EXPECT_TRUE(Accessor::AnyOffersClaimable());
  ASSERT_THAT(Accessor::GetOfferUids(), ElementsAre("old"));
  const int sats = Game::Vuz::VuzManager::Satoshis();
  Claim("old");
  EXPECT_EQ(Game::Vuz::VuzManager::Satoshis(), sats + 70);
  // Nothing serves this offer any longer, so it leaves the catalogue once it is paid, unlike
  // first_sat above.
  EXPECT_THAT(Accessor::GetOfferUids(), testing::IsEmpty());
}

TEST_F(HubOffersTest, ASilentOfferwallHidesNoOffersOfOurOwn) {
  // Without a key the AdJoe platform calls neither of its callbacks at the start, which must not
  // hold up the hub.
  RemoteConfigTable::Remove("adjoe_sdk_key");
  RemoteConfigTable::Set(
      "earnings_hub_offerwall",
      R"({"enabled": true, "targetOfferwall": {"value": "Zorv.EarningHub.AdJoe.EarningHubPlatformAdJoe"}})");
  Open();
  EXPECT_TRUE(EarningHubManager::IsInitialized());
  EXPECT_TRUE(UI::EarnHubDisplayOfferListVersion::HasAnythingToShow());
  EXPECT_FALSE(UI::EarnHubDisplayOfferListVersion::CanShowOfferwallOption());
}

TEST_F(HubOffersTest, APictureIsDownloadedOnceAndTriedAgainAfterAFailure) {
  Open();
  using Pictures = EarnHubRemoteTextureHandler;
  const std::string address = "https://pages.mine.example/canary.png";
  std::vector<std::string> told;
  const auto tell = [&](const EarnHubTextureDownloadResult& result) {
    told.push_back(result.WasSuccessful() ? "picture" : result.ErrorMessage);
  };
  // The server may have been asked for this picture before, so the count is taken as a difference.
  const int before = services::Get<LocalServer>().TimesAsked(address);
  services::Get<LocalServer>().FailWith(500);
  Pictures::GetTextureFromUrl("a", address, tell);
  Wait(1);
  // Emptying the list here lets the second check start from nothing.
  EXPECT_THAT(std::exchange(told, {}), ElementsAre(Not("picture")));
  services::Get<LocalServer>().AnswerNormally();
  // Three requests are made before the first can be answered. They share one download, and each is
  // still told.
  for (int i = 0; i < 3; ++i) Pictures::GetTextureFromUrl("a", address, tell);
  Wait(1);
  // Answered without a wait and with the picture that is kept for "a", although the address
  // differs: the key decides, and not the address.
  Pictures::GetTextureFromUrl("a", "https://pages.mine.example/other.png", tell);
  Pictures::GetTextureFromUrl("a", "", tell);
  EXPECT_THAT(told, ElementsAre("picture", "picture", "picture", "picture", "Icon URL invalid!"));
  // One failed download and one that served the three requests; the last two calls didn't ask for
  // this address.
  EXPECT_EQ(services::Get<LocalServer>().TimesAsked(address), before + 2);
}

}  // namespace
}  // namespace Zorv::EarningHub::V3
