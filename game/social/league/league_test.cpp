// Tests of the league's weeks: who joins, what counts, how the rivals play, and what is won.
#include <set>

#include "engine/storage/preferences.h"
#include "engine/time/clock.h"
#include "engine/time/time.h"
#include "game/economy/place/stage_star_handling.h"
#include "game/economy/wallet/currency_wallet.h"
#include "game/social/league/social_leaderboard_manager.h"
#include "testing/condition_fixture.h"
#include "testing/remote_table.h"

namespace Game::Social {
namespace {

using engine::DateTime;
using engine::Preferences;
using Gameplay::Castle::CastleReward;
using Gameplay::Castle::CastleRewardType;
using Gameplay::Stages::StageStarHandling;
using testing::SizeIs;
using League = SocialLeaderboardManager;

// Runs the league against a remote table that the test fills by hand and a clock that it sets. A
// typical test begins in the week of 6 to 13 January, joins, raises stars, moves the clock and
// looks at the state. The league is open to everybody here, while the system for sats depends on
// the lever "sats", which a test pulls when prizes are to be paid in them.
class LeagueTest : public Zorv::Conditions::ConditionFixture {
 protected:
  using enum SocialLeaderboardStatus;

  LeagueTest() {
    WriteConditions(R"(["LeaderboardEnabled", "ALL"], ["SatsSystemEnabled", "ALL", { CriterionLever: "sats" }])");
  }

  static constexpr int kMonday = 6;  // Of January 2025.

  // The day isn't carried over into the next month, so it must stay within January. The latest
  // week used here begins on the 20th and ends on the 27th.
  static std::string Date(int day) { return R"({"year":2025,"month":1,"day":)" + std::to_string(day) + "}"; }
  static std::string Row(const std::string& dates, const std::string& state = "Active") {
    return R"({"state":")" + state + R"(",)" + dates + "}";
  }
  // The end is the midnight after the seventh day: the week of the 6th ends as the 13th begins.
  static std::string Week(int firstDay, const std::string& state = "Active") {
    return Row(R"("startDate":)" + Date(firstDay) + R"(,"endDate":)" + Date(firstDay + 7), state);
  }

  void Begin() {
    remote = RemoteTable::Install();
    Start(R"([{ template: "rewards/Dispatcher" }])");
    Step(2);
  }
  void Deliver(const std::string& row) {
    remote->Deliver({{"leaderboard_status", row}});
    Play(1);
  }
  void BeginInTheWeek() {
    Begin();
    GoTo(kMonday + 1);
    Deliver(Week(kMonday));
  }
  // Days count from 1 and may have a fraction: 13.1 is 02:24 on 13 January, a little after the
  // first week's end.
  static void GoTo(double day) {
    engine::Clock::SetUtc(DateTime(2025, 1, 1).AddDays(day - 1));
    Play(1);
  }
  // Raises the event that the manager listens to, so no stage has to be played.
  static void Win(int stars) { StageStarHandling::OnStarsGained().Raise(stars); }

  // Rivals who don't move.
  void WriteRivals(const std::string& scores) {
    // A par of 0 makes each gain 0, whatever the rates and curves say, so the written scores stay
    // as they are.
    WriteAsset("data/social/LeagueConfig.asset",
               R"({ $type: "DataAssetSocialLeaderboardConfig", data: { parStarsPerDay: 0 } })");
    Preferences::SetString("SocialLeaderboardPlayers", scores);
    Preferences::SetString("SocialLeaderboardHasJoined", "true");
    // The saved league ended on the 6th. The week delivered later ends on the 13th, so it counts
    // as a later one and makes the manager rank the saved league.
    Preferences::SetString("SocialLeaderboardLastEnd", Date(kMonday));
  }

  std::shared_ptr<RemoteTable> remote;
};

TEST_F(LeagueTest, AWeekIsJoinedPlayedRankedAndPaidOnce) {
  BeginInTheWeek();
  EXPECT_EQ(League::CurrentState(), Active);
  Win(7);
  League::JoinLeaderboard();
  EXPECT_EQ(League::CurrentState(), Joined);
  EXPECT_THAT(League::CurrentPlayers(), SizeIs(20));
  EXPECT_EQ(League::CurrentScore(), 0) << "What was won before doesn't count.";
  Win(5000);
  // Joining twice must not set the score back to 0; it does nothing unless the state is Active.
  League::JoinLeaderboard();
  EXPECT_EQ(League::CurrentScore(), 5000);

  GoTo(kMonday + 7.1);
  EXPECT_EQ(League::CurrentState(), Concluded);
  EXPECT_EQ(League::FinalPosition(), 0);
  // The league has been ranked by now, so these stars no longer count.
  Win(3);
  EXPECT_EQ(League::CurrentScore(), 5000);
  EXPECT_TRUE(League::ClaimPositionReward());
  EXPECT_FALSE(League::ClaimPositionReward());
  EXPECT_EQ(League::CurrentState(), Disabled);

  // A later end date clears the flags of the old league, and the player may join anew.
  Deliver(Week(kMonday + 7));
  EXPECT_EQ(League::CurrentState(), Active);
}

TEST_F(LeagueTest, AWeekThatWasOverOnlyByAWrongDateGoesOn) {
  BeginInTheWeek();
  League::JoinLeaderboard();
  Win(5);
  // This is in January 2028, so the league is ranked and its prize waits unclaimed.
  GoTo(1100);
  EXPECT_EQ(League::CurrentState(), Concluded);
  CloseAndReopen();
  // The date is put right while the game is closed. The unclaimed result is then dropped when the
  // row arrives, and the five stars are still there.
  engine::Clock::SetUtc(DateTime(2025, 1, kMonday + 2));
  Begin();
  Deliver(Week(kMonday));
  EXPECT_EQ(League::CurrentState(), Joined);
  Win(2);
  EXPECT_EQ(League::CurrentScore(), 7);
  GoTo(kMonday + 7.1);
  EXPECT_TRUE(League::ClaimPositionReward());
}

TEST_F(LeagueTest, ALeagueThatTheTableEndsIsThereOnlyForItsPlayers) {
  BeginInTheWeek();
  // Nobody has joined yet, so the end of the league leaves nothing to rank and no result to show.
  Deliver(Week(kMonday, "Concluded"));
  EXPECT_EQ(League::CurrentState(), Disabled);
  Deliver(Week(kMonday));
  League::JoinLeaderboard();
  Deliver(Week(kMonday, "Concluded"));
  EXPECT_EQ(League::CurrentState(), Concluded);
  EXPECT_TRUE(League::ClaimPositionReward());
  EXPECT_EQ(League::CurrentState(), Disabled);
}

TEST_F(LeagueTest, ALeagueThatTheTableEndsEarlyIsRankedByTheStarsSoFar) {
  // The first phone hears that this very league ended on the 7th; the other one finds the
  // following week in the table instead.
  const std::string earlyEnd = Row(R"("startDate":)" + Date(kMonday) + R"(,"endDate":)" + Date(kMonday + 1));
  std::set<std::string> claims;
  for (const std::string& table : {earlyEnd, Week(kMonday + 7)}) {
    BeginInTheWeek();
    Pull("sats", true);
    League::JoinLeaderboard();
    Win(5000);
    GoTo(kMonday + 2);
    Deliver(table);
    ASSERT_TRUE(League::ShouldShowFinalResult());
    // On the 8th the rivals must not have played on to the 13th, the end that was announced at
    // first.
    EXPECT_LE(League::LastUpdate(), engine::Time::UtcNow());
    // The claim carries the remembered end, the 13th, in both cases: an end that moves forward in
    // the table doesn't move the saved one back.
    claims.insert(League::FinalReward().GetHasMetaData("claim")->StringValue());
    // The second pass has to start without the first one's league.
    WipePhone();
  }
  EXPECT_THAT(claims, SizeIs(1)) << "Two phones of one player may hear of the end in different ways.";
}

TEST_F(LeagueTest, WhoeverSetsThePhonesDateMeetsTheRivalsOfAWholeWeek) {
  // Set ahead, the phone shows the 14th, and the week's end caps the rivals' time. Set back, it
  // shows about the 6th even after 6.5 days, and the trusted time has to supply the rest.
  for (const int days : {7, -7}) {
    BeginInTheWeek();
    League::JoinLeaderboard();
    engine::Clock::ShiftDeviceClock(engine::TimeSpan::FromDays(days));
    if (days < 0) engine::Clock::Pass(6.5 * 86400);
    Deliver(Week(kMonday + 7));
    ASSERT_TRUE(League::ShouldShowFinalResult());
    EXPECT_EQ(League::LastUpdate(), DateTime(2025, 1, kMonday + 7)) << days;
    WipePhone();
  }
}

TEST_F(LeagueTest, RivalsPlayNoDayTwiceWhenTheDateIsPutRight) {
  BeginInTheWeek();
  League::JoinLeaderboard();
  const auto stars = [] {
    League::RequestRefresh();
    double sum = 0;
    for (const auto& rival : League::CurrentPlayers()) sum += rival.currentScore;
    return sum;
  };
  GoTo(kMonday + 6);
  const double ofSixDays = stars();
  // On the 8th the rivals have already played until the 12th. That mark stays, so they gain
  // nothing on the 8th or the 11th and go on only after the 12th.
  GoTo(kMonday + 2);
  EXPECT_EQ(stars(), ofSixDays);
  GoTo(kMonday + 5);
  EXPECT_EQ(stars(), ofSixDays);
  GoTo(kMonday + 6.5);
  EXPECT_GT(stars(), ofSixDays);
}

TEST_F(LeagueTest, TheResultOfAnOldWeekWaitsForThePlayersReturn) {
  BeginInTheWeek();
  League::JoinLeaderboard();
  CloseAndReopen();
  Begin();
  GoTo(kMonday + 16);
  Deliver(Week(kMonday + 14));
  EXPECT_TRUE(League::ShouldShowFinalResult());
  // Positions count the rivals ahead, from 0. Without a star the player has all 20 of them before
  // him.
  EXPECT_EQ(League::FinalPosition(), 20);
  League::JoinLeaderboard();
  EXPECT_EQ(League::CurrentState(), Concluded) << "First comes the prize.";
  League::ClaimPositionReward();
  // The old league's flags were cleared when the later week arrived, so the claim opens the new
  // league at once.
  EXPECT_EQ(League::CurrentState(), Active);
}

TEST_F(LeagueTest, AnOldWeekIsRankedBeforeThePreviewOfTheNextHidesItsDates) {
  BeginInTheWeek();
  League::JoinLeaderboard();
  Win(5000);
  CloseAndReopen();
  Begin();
  GoTo(kMonday + 8);
  // A preview doesn't get as far as the ranking of a running league. The old one has to be closed
  // before the dates of the 20th to the 27th replace its own.
  Deliver(Week(kMonday + 14, "Preview"));
  EXPECT_EQ(League::FinalPosition(), 0);
  League::ClaimPositionReward();
  GoTo(kMonday + 15);
  Deliver(Week(kMonday + 14));
  EXPECT_EQ(League::CurrentState(), Active) << "Nobody is in the new league with the stars of the old one.";
}

TEST_F(LeagueTest, ThePlayerWinsTiesAndTheLastPrizeIsForAllWhoComeLater) {
  struct Case {
    int score;
    int position;
    CastleReward reward;
  };
  WriteAsset("data/social/LeaguePrizes.asset", R"({ $type: "DataAssetSocialLeaderboardRewards", data: [
      ["reward_hc", 30], ["reward_hc", 20], ["reward_hc", 10]] })");
  // With 60 stars nobody is ahead. With 40 only the rival with 50 is, because 40.9 counts as 40
  // and the tie goes to the player. With 5 all four are ahead, and position 4 gets the last of
  // three prizes.
  for (const Case& which :
       {Case{60, 0, {CastleRewardType::reward_hc, 30}}, Case{40, 1, {CastleRewardType::reward_hc, 20}},
        Case{5, 4, {CastleRewardType::reward_hc, 10}}}) {
    WriteRivals(R"([{"currentScore":30.5},{"currentScore":50},{"currentScore":40.9},{"currentScore":10}])");
    Preferences::SetString("SocialLeaderboardCurrentScore", std::to_string(which.score));
    Preferences::SetString("SocialLeaderboardHasConcludedLeaderboard", "false");
    BeginInTheWeek();
    EXPECT_EQ(League::FinalPosition(), which.position) << which.score;
    EXPECT_EQ(League::FinalReward(), which.reward) << which.score;
    CloseAndReopen();
  }
}

TEST_F(LeagueTest, WhoMayEarnNoSatsIsPromisedAndPaidGems) {
  BeginInTheWeek();
  League::JoinLeaderboard();
  Win(5000);
  GoTo(kMonday + 7.1);
  // The table is read anew in each call, so the promise follows the lever.
  const auto promised = [] { return SocialLeaderboardDataAccessor::LeaderboardRewards().front().RewardType(); };
  EXPECT_EQ(promised(), CastleRewardType::reward_hc);
  EXPECT_EQ(League::FinalReward().RewardType(), CastleRewardType::reward_hc);
  Pull("sats", true);
  EXPECT_EQ(promised(), CastleRewardType::reward_sats);
}

TEST_F(LeagueTest, ThePrizeInSatsBringsItsGemsAlong) {
  BeginInTheWeek();
  Pull("sats", true);
  League::JoinLeaderboard();
  Win(5000);
  GoTo(kMonday + 7.1);
  const auto gems = [] { return Gameplay::Economy::CurrencyWallet::Gems().CurrentAmount(); };
  const double before = gems();
  const std::optional<CastleReward> beside = SocialLeaderboardDataAccessor::GemsBeside(League::FinalReward());
  // Without gems beside the prize there would be nothing to compare below, and the value is read
  // without another check.
  ASSERT_TRUE(beside);
  League::ClaimPositionReward();
  EXPECT_EQ(gems() - before, beside->RewardMagnitude());
}

TEST_F(LeagueTest, NoPlaceWinsFewerGemsThanTheNext) {
  BeginInTheWeek();
  for (const bool earnsSats : {false, true}) {
    Pull("sats", earnsSats);
    float previous = 1e9F;
    for (const CastleReward& prize : SocialLeaderboardDataAccessor::LeaderboardRewards()) {
      // A prize in sats is compared by the gems that come with it, a prize in gems by itself.
      // Equal amounts fail too, for each place must win strictly more than the next.
      const float gems = SocialLeaderboardDataAccessor::GemsBeside(prize).value_or(prize).RewardMagnitude();
      EXPECT_LT(gems, previous);
      previous = gems;
    }
  }
}

TEST_F(LeagueTest, NobodyJoinsALeagueThatIsOverOrThatNoWeekHolds) {
  Begin();
  GoTo(kMonday + 8);
  // The first row is a sound week, but it ended on the 13th and it is the 14th now. The others
  // lack a start or an end, or name a 31st of February.
  for (const std::string& row :
       {Week(kMonday), Row(R"("endDate":)" + Date(kMonday + 14)), Row(R"("startDate":)" + Date(kMonday)),
        Row(R"("startDate":{"year":2025,"month":2,"day":31},"endDate":)" + Date(20)), std::string("{}")}) {
    Deliver(row);
    EXPECT_EQ(League::CurrentState(), Disabled) << row;
    League::JoinLeaderboard();
    EXPECT_THAT(League::CurrentPlayers(), SizeIs(0)) << row;
  }
  EXPECT_THAT(TakeErrors(), SizeIs(4)) << "Of the last two rows.";
}

TEST_F(LeagueTest, AStarThatCameWhileThePlayerWasAwayCountsBeforeTheTableHasAnswered) {
  BeginInTheWeek();
  League::JoinLeaderboard();
  CloseAndReopen();
  Begin();
  GoTo(kMonday + 2);
  // No row has arrived since the restart. The saved flags and the saved end, the 13th, decide
  // alone that these stars count.
  Win(2);
  EXPECT_EQ(League::CurrentScore(), 2);
  GoTo(kMonday + 7.5);
  // The saved end has passed by half a day. The stars are refused although the league hasn't been
  // ranked yet.
  Win(2);
  EXPECT_EQ(League::CurrentScore(), 2);
}

TEST_F(LeagueTest, AfterAResetThereIsALeagueToJoinAgain) {
  BeginInTheWeek();
  League::JoinLeaderboard();
  // The row is still in the table, so the fresh game finds the same week open.
  StartOver();
  EXPECT_EQ(League::CurrentState(), Active);
}

TEST_F(LeagueTest, TheNextLeagueKeepsPaceWithWhoWasFast) {
  WriteAsset("data/social/LeagueConfig.asset",
             R"({ $type: "DataAssetSocialLeaderboardConfig", data: { parStarsPerDay: 90 } })");
  BeginInTheWeek();
  EXPECT_EQ(League::ParStarsPerDay(), 90);
  League::JoinLeaderboard();
  Win(1400);
  GoTo(kMonday + 7.1);
  // 1400 stars in 7 days are 200 a day; twice that plus the par of 90, divided by 3, is 163.3,
  // rounded to 163.
  EXPECT_EQ(League::ParStarsPerDay(), 163);
}

TEST_F(LeagueTest, ARivalOfTheParGainsItInEachDayOfHisOwn) {
  // With both chances at 0 the rivals keep their rate and their curve, so the gain can be
  // foretold.
  WriteAsset("data/social/LeagueConfig.asset",
             R"({ $type: "DataAssetSocialLeaderboardConfig", data: { mutationChance: 0, chartChangeChance: 0 } })");
  Begin();
  const DateTime noon(2025, 1, kMonday, 12, 0, 0);
  // Three whole days hold three whole curves wherever a rival's own midnight lies, so each clock
  // and each of the five curves must give 3 * 90 stars.
  for (int clock = -12; clock <= 12; clock += 3) {
    Rivals rivals(5);
    for (int i = 0; i < 5; ++i)
      rivals[i] = {.progressionRate = 1, .timeFactor = float(clock), .progressionCurveIndex = i};
    AdvanceRivals(rivals, noon, noon.AddDays(3), 90);
    for (const auto& rival : rivals) EXPECT_NEAR(rival.currentScore, 270, 0.01) << clock;
    // The end lies before the start here, which must leave the scores alone.
    AdvanceRivals(rivals, noon.AddDays(4), noon.AddDays(3), 90);
    for (const auto& rival : rivals) EXPECT_NEAR(rival.currentScore, 270, 0.01) << "Nobody loses stars.";
  }
}

// By the tables as they are authored.
TEST_F(LeagueTest, AnHourADayEndsInTheMiddleAndThreeHoursWin) {
  Begin();
  const auto placeOf = [](float starsADay) {
    constexpr int kLeagues = 60;
    const DateTime start(2025, 1, kMonday);
    double places = 0;
    for (int league = 0; league < kLeagues; ++league) {
      Rivals rivals = MakeRivals();
      AdvanceRivals(rivals, start, start.AddDays(7), League::ParStarsPerDay());
      // The place from 1: one more than the number of rivals who beat seven days at this pace.
      places += 1 + std::ranges::count_if(rivals, [&](auto& rival) { return rival.currentScore > 7 * starsADay; });
    }
    return places / kLeagues;
  };
  const float hour = League::ParStarsPerDay();
  const double middle = placeOf(hour);
  EXPECT_GT(middle, 8);
  EXPECT_LT(middle, 13);
  // Over 60 leagues this leaves room for at most 11 rivals ahead of the player, taken together.
  EXPECT_LT(placeOf(3 * hour), 1.2);
}

}  // namespace
}  // namespace Game::Social
