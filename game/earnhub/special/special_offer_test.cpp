// The special offer, from the press on its banner to the sats in the wallet.
#include "engine/storage/preferences.h"
#include "engine/time/time.h"
#include "game/earnhub/special/earnings_hub_special_offer_handler.h"
#include "game/earnhub/special/special_offer_reward_time_handler.h"
#include "game/sats/requests/sats_fixture_test.h"
#include "services/remote_config/remote_config_table.h"

namespace Zorv::EarningHub::SpecialOffer {
namespace {

using Handler = EarningsHubSpecialOfferHandler;
using Clock = SpecialOfferRewardTimeHandler;
using testing::ElementsAre;
using testing::IsEmpty;

constexpr double kHour = 3600;

// Serves an offer through the remote config table before the game is opened, so each test begins
// with "salt" at 30 sats.
class SpecialOfferTest : public Security::SatsFixture {
 protected:
  SpecialOfferTest() { Offer("salt", 30); }

  // With isOn false the "enabled" key is left out altogether, and the field keeps its default of
  // false. The wait isn't named either, so it is the default of 14400 seconds, or four hours.
  static void Offer(const std::string& id, int sats, int limit = 500, bool isOn = true) {
    const std::string offer = std::string(isOn ? R"({"enabled": true, "offerId": ")" : R"({"offerId": ")") + id +
                              R"(", "satoshiReward": )" + std::to_string(sats) + R"(, "maxValidSatoshiReward": )" +
                              std::to_string(limit) + R"(,
                              "urlWithParams": {"baseUrl": "https://pages.mine.example/salt_hall"}})";
    std::string line = offer;
    // The raw string above runs over two lines, and the value is set as one.
    std::erase(line, '\n');
    services::RemoteConfigTable::Set("earnings_hub_special_offer", line);
    // The same offer stands under both keys, so it doesn't matter to a test which of them is read.
    services::RemoteConfigTable::Set("debug_earnings_hub_special_offer", line);
  }
};

// One hour passes in the background and one with the game killed, which leaves two of the four.
// After two more the reward is ready.
TEST_F(SpecialOfferTest, PaysOnceWhenItsFourHoursAreOverHoweverThePlayerSpendsThem) {
  Open();
  ASSERT_TRUE(Handler::HasOfferToShow());
  Handler::RaiseOfferButtonPressedEvt();
  EXPECT_TRUE(Clock::IsTimerActive());
  EXPECT_NEAR(Clock::TimeLeftDuration(), 4 * kHour, 2);
  Leave(kHour);
  KillAndReopen(kHour);
  Open();
  EXPECT_NEAR(Clock::TimeLeftDuration(), 2 * kHour, 60);
  EXPECT_FALSE(Handler::ShouldShowClaimPopup());

  Leave(2 * kHour);
  ASSERT_TRUE(Handler::ShouldShowClaimPopup());
  const int before = VuzManager::Satoshis();
  Handler::ClaimOfferReward();
  // The second claim finds nothing to pay, so the wallet grows by 30 and not by 60.
  Handler::ClaimOfferReward();
  EXPECT_EQ(VuzManager::Satoshis(), before + 30);
  EXPECT_THAT(Handler::ClaimedOfferUids(), ElementsAre("salt"));
  EXPECT_FALSE(Handler::HasOfferToShow());
  // A claimed offer may be pressed again, but no new wait begins.
  Handler::RaiseOfferButtonPressedEvt();
  EXPECT_FALSE(Handler::PendingReward());
}

// "gold" has a limit of 9, so the 30 sats paid at the end show that "salt" kept its own amount.
TEST_F(SpecialOfferTest, ARewardThatWaitsSurvivesTheNextOfferAndAFailedPayment) {
  Open();
  Handler::RaiseOfferButtonPressedEvt();
  Leave(1);
  Offer("gold", 9, 9);
  KillAndReopen(5 * kHour);
  services::RemoteConfigTable::Set("sats_system_enabled", "false");
  Open();
  // The payment throws, and the offer must not be in the claimed list afterwards, or the player
  // could not try again.
  EXPECT_THROW(Handler::ClaimOfferReward(), engine::Error);
  EXPECT_THAT(Handler::ClaimedOfferUids(), IsEmpty());
  services::RemoteConfigTable::Set("sats_system_enabled", "true");
  KillAndReopen();
  Open();

  // This press is on "gold", while "salt" still waits and must not be replaced.
  Handler::RaiseOfferButtonPressedEvt();
  EXPECT_EQ(Handler::PendingReward()->OfferId(), "salt");
  const int before = VuzManager::Satoshis();
  Handler::ClaimOfferReward();
  EXPECT_EQ(VuzManager::Satoshis(), before + 30);
  EXPECT_THAT(Handler::ClaimedOfferUids(), ElementsAre("salt"));
  EXPECT_TRUE(Handler::HasOfferToShow());
}

// An earlier version saved the amount without its limit.
TEST_F(SpecialOfferTest, NoMoreIsPromisedThanTheLimitOfItsOwnOffer) {
  Offer("salt", 900, 40);
  Open();
  Handler::RaiseOfferButtonPressedEvt();
  EXPECT_EQ(Handler::PendingReward()->RewardValue(), 40);

  // While "salt" is served, its own limit counts: 900 stays whole under 1000 and becomes 40 under
  // 40. Once "gold" is served instead, its limit of 20 says nothing about "salt", so the default
  // of 500 applies: 900 becomes 500, and 30 stays.
  const struct {
    const char* served;
    int limit;
    int saved;
    int promised;
  } cases[] = {{"salt", 1000, 900, 900}, {"salt", 40, 900, 40}, {"gold", 20, 900, 500}, {"gold", 20, 30, 30}};
  for (const auto& [served, limit, saved, promised] : cases) {
    Offer(served, 5, limit);
    KillAndOpen();
    CloseAndReopen();
    // The saved text has no isLimited, which makes it a reward whose amount is still to be limited
    // when the game opens.
    engine::Preferences::SetString(
        "earnHubSpecialOfferRewardData",
        R"({"offerId": "salt", "rewardTime": 1736182019, "rewardValue": )" + std::to_string(saved) + "}");
    Open();
    EXPECT_EQ(Handler::PendingReward()->RewardValue(), promised) << served << " " << limit;
  }
}

// Such as in the cavern.
TEST_F(SpecialOfferTest, WhatWasBegunIsPaidThoughTheOfferHasEndedAndNoWalletIsInTheScene) {
  Open();
  Handler::RaiseOfferButtonPressedEvt();
  Leave(1);
  // The id stays the same and only the offer is switched off. The banner goes, but the claim rests
  // on the saved reward.
  Offer("salt", 30, 500, /*isOn=*/false);
  KillAndReopen(5 * kHour);
  StartAndConsent();
  Wait(6);
  EXPECT_FALSE(Handler::HasOfferToShow());
  ASSERT_TRUE(Handler::ShouldShowClaimPopup());
  const int before = VuzManager::Satoshis();
  Handler::ClaimOfferReward();
  EXPECT_EQ(VuzManager::Satoshis(), before + 30);
}

TEST_F(SpecialOfferTest, AWrongDateThatIsPutRightMakesTheWaitNoLonger) {
  Open();
  // The due second is saved three years and four hours ahead. Once the date is right again, the
  // wait has to be cut to four hours from now.
  engine::Clock::SetUtc(engine::Clock::StartDate().AddYears(3));
  Handler::RaiseOfferButtonPressedEvt();
  engine::Clock::SetUtc(engine::Clock::StartDate());
  CloseAndReopen();
  Open();
  EXPECT_NEAR(Clock::TimeLeftDuration(), 4 * kHour, 60);
}

// The countdown and the saved second are two clocks: neither may leave the player without an answer.
TEST_F(SpecialOfferTest, TheCountdownTicksAndEndsWhenTheRewardIsReady) {
  Open();
  std::vector<int> seconds;
  int readyTimes = 0;
  Clock::RewardTimerTickedAction() += [&](int left) { seconds.push_back(left); };
  // Adds one only if the popup may show at that moment, so an announcement that comes too early
  // isn't counted.
  Clock::RewardTimerCompletedAction() += [&] { readyTimes += Handler::ShouldShowClaimPopup(); };
  Handler::RaiseOfferButtonPressedEvt();
  Play(2);
  EXPECT_GE(seconds.size(), 2u);
  // Together with the two seconds played, this leaves two of the four hours' seconds. The next
  // five cover them and the extra second of the countdown.
  Leave(4 * kHour - 4);
  EXPECT_EQ(readyTimes, 0);
  Play(5);
  EXPECT_EQ(readyTimes, 1);
}

}  // namespace
}  // namespace Zorv::EarningHub::SpecialOffer
