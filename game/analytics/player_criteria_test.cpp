// The criteria on the player's country, sessions and time played.
#include "game/analytics/location/player_location_manager.h"
#include "game/analytics/stats/player_stat_time_played.h"
#include "game/framework/conditions/condition.h"
#include "testing/condition_fixture.h"
#include "testing/remote_table.h"

namespace Zorv::Conditions {
namespace {

using PlayerInfo::Location::PlayerLocationManager;

class PlayerCriteriaTest : public ConditionFixture {
 protected:
  void StartWith(const std::string& term) {
    WriteConditions(R"(["It", "ALL", )" + term + "]");
    Start();
  }
  static bool Holds() { return IsOn("It"); }
  static void MoveTo(const std::string& country) {
    PlayerLocationManager::OnRetrievedPlayerLocationInfo({country, ""});
  }
};

TEST_F(PlayerCriteriaTest, CountriesAreComparedInLowerCaseOnceTheLocationIsKnown) {
  WriteConditions(R"(["It", "ALL", { CriterionCountry: { enabledCountryCodes: ["GB", "fr"] } }],
                     ["Known", "ALL", "CriterionHasCountry"])");
  Start();
  PlayerLocationManager::PlayerLocationInfoRetrievalProcessCompleteAction().Raise();
  EXPECT_FALSE(IsOn("Known"));
  EXPECT_FALSE(ConditionManager::HaveAllCriteriaRefreshedState("It"));
  for (const auto& [country, holds] : {std::pair{"gb", true}, {"us", false}, {"FR", true}}) {
    MoveTo(country);
    EXPECT_EQ(Holds(), holds) << country;
  }
  EXPECT_TRUE(IsOn("Known"));
}

TEST_F(PlayerCriteriaTest, ARemoteListOfCountriesFollowsFetchesAndKeepsAnEmptyPiece) {
  const auto remote = RemoteTable::Install();
  StartWith(R"({ CriterionCountry: { useRemoteValue: true, remoteEnabledCountryCodes: ["countries", "de"] } })");
  Step();
  MoveTo("us");
  EXPECT_FALSE(Holds());
  remote->Deliver({{"countries", "GB , us,, fr"}});
  EXPECT_TRUE(Holds());
  for (const auto& [country, holds] : {std::pair{"gb", true}, {"de", false}, {"", true}}) {
    MoveTo(country);
    EXPECT_EQ(Holds(), holds) << country;
  }
}

TEST_F(PlayerCriteriaTest, ATimeThatTheRemoteTableRaisesAfterItWasPlayedHasToBePlayedToo) {
  const auto remote = RemoteTable::Install();
  StartWith(R"({ CriterionPlayerStatTotalTimePlayed: ["seconds", 1] })");
  Play(3);
  EXPECT_TRUE(Holds());
  remote->Deliver({{"seconds", "6"}});
  EXPECT_FALSE(Holds());
  Play(5);
  EXPECT_TRUE(Holds());
}

TEST_F(PlayerCriteriaTest, SessionsCountUpToTheTarget) {
  StartWith("{ CriterionPlayerStatTotalSessions: 2 }");
  Play(2);
  EXPECT_FALSE(Holds());
  Leave(3600);
  EXPECT_TRUE(Holds());
}

TEST_F(PlayerCriteriaTest, TimePlayedMustExceedTheTargetAndIsCheckedEachSecond) {
  StartWith(R"({ CriterionPlayerStatTotalTimePlayed: ["seconds", 600] })");
  const Criterion& criterion = *ConditionManager::TryGetCriterionFromCondition<Criterion>("It");
  Play(1.5);
  PlayerStats::PlayerStatTimePlayed::ManuallySetTimePlayed(600);
  EXPECT_FALSE(criterion.IsEnabled());
  PlayerStats::PlayerStatTimePlayed::ManuallySetTimePlayed(601);
  EXPECT_FALSE(Holds());
  Play(1);
  EXPECT_TRUE(Holds());

  int evaluations = 0;
  ConditionManager::SubscribeToConditionRefreshState("It", [&] { ++evaluations; });
  Play(3);
  EXPECT_EQ(evaluations, 0);
}

}  // namespace
}  // namespace Zorv::Conditions
