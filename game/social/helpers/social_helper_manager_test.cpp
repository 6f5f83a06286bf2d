// Tests of the friend for hire: who is on offer, and how long he stays.
#include "game/social/helpers/social_helper_manager.h"

#include <numeric>

#include "engine/storage/preferences.h"
#include "engine/time/time.h"
#include "game/cosmetics/data/cosmetics_data_accessor.h"
#include "game/cosmetics/wardrobe/cosmetic_manager.h"
#include "game/economy/place/stage_manager.h"
#include "game/economy/upgrades/upgrade_manager.h"
#include "game/social/helpers/social_helper_tables.h"
#include "game/social/names/social_data_accessor.h"
#include "services/remote_config/remote_config_table.h"
#include "testing/game_fixture.h"

namespace Game::Social {
namespace {

using enum SocialHelperState;
using enum SocialHelperPlayerTier;
using testing::Each;
using testing::ElementsAre;
using testing::EndsWith;
using testing::FloatNear;
using testing::MatchesRegex;

using Helpers = SocialHelperManager;

// Steps that the tests below share. The tests that hire call Start and Step first, because Hire
// takes its friend from the list on offer.
class FriendTest : public GameFixture {
 protected:
  static void Hire(SocialHelperPlayerTier tier = Good) {
    // The tier's number is used as the place in the list, so the list must keep a candidate of
    // each tier at that place; at() throws when the list is shorter.
    Helpers::SetActiveHelper(Helpers::AvailablePlayers().at(static_cast<int>(tier)), true);
  }
  // The names in list order, so that comparing two calls also shows a change of places.
  static std::vector<std::string> Names() {
    std::vector<std::string> names;
    for (const auto& player : Helpers::AvailablePlayers()) names.push_back(player.playerName);
    return names;
  }
  // Adds up the buffs from the item data at each item's own level, which gives the tests a sum to
  // hold against what CosmeticManager reports.
  static double ProfitOf(const DataSocialHelperPlayer& player) {
    double sum = 0;
    for (const auto& item : player.cosmetics) {
      for (const auto& buff :
           Gameplay::Cosmetics::CosmeticsDataAccessor::GetCosmeticBuffs(item.cosmeticId, item.cosmeticLevel))
        if (buff.BuffId == "buffAllProfit") sum += buff.BuffValue;
    }
    return sum;
  }
};

// Each slot uses up a point of the score before any level is given: 12 points on 5 slots leave 7,
// and 3 points on 5 slots leave 0, not a negative sum.
TEST_F(FriendTest, LevelsShareWhatTheScoreLeaves) {
  for (const auto& [score, slots, sum] : std::vector<std::array<int, 3>>{{12, 5, 7}, {3, 5, 0}, {5, 5, 0}, {6, 2, 4}}) {
    DataSocialHelperPlayerTemplate dress{.itemScoreLevel = score};
    const std::vector<int> levels = dress.GenerateLevels(slots);
    EXPECT_EQ(levels.size(), slots);
    EXPECT_EQ(std::accumulate(levels.begin(), levels.end(), 0), sum) << score;
  }
}

TEST_F(FriendTest, ANameMayEndInANumber) {
  ::Data::Social::DataSocialNameGenerator names{.prefixes = {"Dig"}, .suffixes = {"Ger"}, .numberProbability = 1};
  names.maxValue = 6;
  // Sixty draws, because a few could miss a wrong number; 6 to 9 must not turn up.
  for (int i = 0; i < 60; ++i)
    EXPECT_THAT(names.GenerateName(), MatchesRegex("DigGer([0-5]|10)")) << "Halves go to even.";
  names.numberProbability = -1;
  EXPECT_EQ(names.GenerateName(), "DigGer");
}

TEST_F(FriendTest, TheBetterHeIsTheMoreHeWears) {
  Start();
  Step(3);
  std::map<SocialHelperPlayerTier, double> profit;
  for (int i = 0; i < 40; ++i) {
    for (const auto tier : {Bad, Decent, Good}) {
      const DataSocialHelperPlayer player = Helpers::GeneratePlayer(tier);
      // Each player adds a fortieth, so the map ends up with the average of 40. The outfits are
      // drawn at random, and single players would be too uneven to compare.
      profit[tier] += ProfitOf(player) / 40;
      EXPECT_EQ(player.isPremium, tier == Good);
      EXPECT_EQ(player.ItemIn("Pet01"), nullptr);
      if (tier == Bad) EXPECT_EQ(player.ItemIn("LeftHand"), nullptr);
    }
  }
  EXPECT_GT(profit[Bad], 0.02);
  EXPECT_GT(profit[Decent], 2 * profit[Bad]);
  EXPECT_GT(profit[Good], 1.4 * profit[Decent]);
}

TEST_F(FriendTest, HeWorksThenRestsThenIsFreeAgainAlsoWhileTheGameIsClosed) {
  struct Return {
    double secondsAway;
    SocialHelperState state;
    float remaining;
  };
  // He works 300 seconds and rests 1800: after 100 there are 200 left, after 900 the rest has 2100
  // - 900 = 1200 to go, and after 3000 both are over.
  for (const auto& [away, state, remaining] : {Return{100, Active, 200}, {900, Cooldown, 1200}, {3000, Ready, 0}}) {
    Start();
    Step(3);
    Hire();
    Play(16);  // By then it is saved.
    // The 16 seconds played already count towards the time since the hire.
    KillAndReopen(away - 16);
    Start();
    Step(3);
    EXPECT_EQ(Helpers::HelperState(), state);
    EXPECT_THAT(Helpers::RemainingSeconds(), FloatNear(remaining, 4));
    // Twenty-five hours, far more than the 2100 seconds of work and rest, so that the next row
    // starts with nobody hired.
    KillAndReopen(90000);
  }
}

TEST_F(FriendTest, OnlyTimeThatIsRunningCanBeChanged) {
  Start();
  Step(3);
  int changes = 0;
  // Counts the status events: a call that doesn't apply must not even raise one.
  Helpers::OnUpdateHelperStatus() += [&](SocialHelperState, engine::DateTime) { ++changes; };
  Helpers::AddTime(60);
  Helpers::ExtendToMaxAdTime();
  Helpers::SkipCooldown();
  EXPECT_EQ(changes, 0);

  Hire();
  // 300 + 3600 = 3900: AddTime itself stops at no maximum.
  Helpers::AddTime(3600);
  EXPECT_THAT(Helpers::RemainingSeconds(), FloatNear(3900, 2));
  // Sets the time left to 600, which here takes 3300 seconds away.
  Helpers::ExtendToMaxAdTime();
  EXPECT_THAT(Helpers::RemainingSeconds(), FloatNear(600, 2));
  Play(601);
  EXPECT_EQ(Helpers::HelperState(), Cooldown);
  Helpers::SkipCooldown();
  EXPECT_EQ(Helpers::HelperState(), Ready);
}

TEST_F(FriendTest, HisTimeStandsStillUntilTheNewStagesFirstStationStands) {
  using Gameplay::Economy::UpgradeManager;
  using Gameplay::Stages::StageManager;
  Start();
  Step(3);
  Hire();
  Play(100);
  StageManager::ApplyStageComplete();
  StageManager::OnStageChanged().Raise();
  // The 400 seconds below test the wait only if the new stage has no station yet.
  ASSERT_TRUE(UpgradeManager::AwaitsFirstStation());
  Play(400);
  EXPECT_THAT(Helpers::RemainingSeconds(), FloatNear(200, 4));
  // Time can be added during the wait: 200 + 60 = 260, which must also outlast the 3000 seconds
  // closed.
  Helpers::AddTime(60);
  Play(16);  // By then it is saved.
  KillAndReopen(3000);
  Start();
  Step(3);
  EXPECT_EQ(Helpers::HelperState(), Active);
  EXPECT_THAT(Helpers::RemainingSeconds(), FloatNear(260, 4));

  // The first station sets his time running again: 260 - 100 leaves 160, and 161 more seconds end
  // it.
  UpgradeManager::AddProductLevels(0, 1);
  Play(100);
  EXPECT_THAT(Helpers::RemainingSeconds(), FloatNear(160, 4));
  Play(161);
  EXPECT_EQ(Helpers::HelperState(), Cooldown);
}

TEST_F(FriendTest, ASaveThatWasChangedByHandKeepsHimNoLongerThanAnybodyMay) {
  Start();
  Step(3);
  Hire();
  Play(16);
  KillAndReopen();
  // Written between closing and Start, so that loading meets it. The number stands for more than
  // thirty million years.
  engine::Preferences::SetString("SocialHelperSecondsThatWait", "1000000000000000");
  Start();
  Step(3);
  EXPECT_LE(Helpers::RemainingSeconds(), Helpers::HelperPurchaseMaxTime());
}

TEST_F(FriendTest, NeitherAJourneyNorSummerTimeChangesHisTime) {
  Start();
  Step(3);
  const auto changeZones = [] {
    const float left = Helpers::RemainingSeconds();
    // From -9 to 14 the local time leaps 23 hours. The 0 at the end lets the second round begin at
    // UTC.
    for (const int hoursFromUtc : {1, -9, 14, 0}) {
      SCOPED_TRACE(hoursFromUtc);
      engine::Clock::SetZone({.id = "Away", .standardOffset = engine::TimeSpan::FromHours(hoursFromUtc)});
      Play(2);
      // The time left was read once before the loop, and four rounds of 2 seconds take 8 of the 12
      // allowed.
      EXPECT_THAT(Helpers::RemainingSeconds(), FloatNear(left, 12));
    }
  };
  Hire();
  changeZones();
  EXPECT_EQ(Helpers::HelperState(), Active);
  // No time has passed since his end, so the rest begins at its full length.
  Helpers::ClearHelper({});
  changeZones();
  EXPECT_EQ(Helpers::HelperState(), Cooldown);
}

TEST_F(FriendTest, AWrongDateThatIsPutRightKeepsHimNoLongerThanAnyoneStays) {
  Start();
  Step(3);
  engine::Clock::SetUtc(engine::Time::TrustedUtcNow().AddYears(3));
  Hire();
  // With the date put right, the end set at the hire lies three years and 300 seconds ahead.
  engine::Clock::SetUtc(engine::Time::TrustedUtcNow().AddYears(-3));
  Play(2);
  // It is cut to the longest stay that can be bought, not to the 300 seconds of a plain hire.
  EXPECT_THAT(Helpers::RemainingSeconds(), FloatNear(Helpers::HelperPurchaseMaxTime(), 4));
  Play(Helpers::HelperPurchaseMaxTime() + 2);
  EXPECT_EQ(Helpers::HelperState(), Cooldown);
}

TEST_F(FriendTest, HisClothesCountWhileHeWorks) {
  Start();
  Step(3);
  const auto profit = [] { return Gameplay::Cosmetics::CosmeticManager::GetBuffValue("buffAllProfit", true); };
  const double before = profit();
  Hire();
  EXPECT_NEAR(profit() - before, ProfitOf(*Helpers::ActiveHelper()), 1e-6);
  Play(16);
  KillAndReopen(1);
  Start();
  // Nobody is hired anew here, so the profit can only come from the helper who was loaded.
  Step(3);
  EXPECT_GT(profit(), before);
}

TEST_F(FriendTest, WhileTheListIsOpenTimeBringsNobodyElse) {
  services::RemoteConfigTable::Set("social_helper_cycle", "60");
  Start();
  Play(5);
  const auto first = Names();
  Helpers::RequestLockHelpers(true);
  // Some 66 seconds have passed, so one change of the 60-second cycle fell within the lock.
  Play(61);
  EXPECT_EQ(Names(), first);
  Helpers::RequestLockHelpers(false);
  // This leads to about 116 seconds, just short of the next change at 120; the 12 seconds after it
  // go past that.
  Play(50);
  EXPECT_EQ(Names(), first) << "A cycle is left out, not put off.";
  Play(12);
  EXPECT_NE(Names(), first);
}

}  // namespace
}  // namespace Game::Social
