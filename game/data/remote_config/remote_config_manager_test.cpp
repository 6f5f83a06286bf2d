/*
 * Plays runs of the game against a RemoteTable, on which each test decides when a fetch is
 * answered and how. The first fetch comes with the Step after Start, so most tests open with those
 * two and a Deliver. Callbacks and events add their names to heard through Note, which lets a test
 * check their order as well as their number.
 */
#include "game/data/remote_config/remote_config_manager.h"

#include "engine/time/time.h"
#include "game/data/remote_config/remote_dates.h"
#include "game/data/remote_config/remote_values.h"
#include "testing/game_fixture.h"
#include "testing/remote_table.h"

namespace Zorv::RemoteConfig {
namespace {

using testing::ElementsAre;

class RemoteConfigManagerTest : public GameFixture {
 protected:
  engine::Action<> Note(std::string what) {
    return [this, what] { heard.push_back(what); };
  }

  const std::shared_ptr<RemoteTable> remote = RemoteTable::Install();
  std::vector<std::string> heard;
};

TEST_F(RemoteConfigManagerTest, TheFirstFetchStartsWithTheFirstSceneAndIsRetriedUntilItSucceeds) {
  RemoteConfigManager::FetchValuesStartAction() += Note("start");
  RemoteConfigManager::EnsureInitialized(Note("initialized"));
  RemoteConfigManager::FetchValuesFailAction() += Note("fail");
  RemoteConfigManager::FetchInitialValuesCompleteAction() += Note("initial");
  RemoteConfigManager::FetchValuesCompleteAction() += Note("complete");
  Start();
  EXPECT_EQ(remote->fetches, 0);
  Step();
  remote->Fail();
  // Just short of the three seconds between attempts; the 0.2 played below goes past them, to 3.1.
  Play(2.9);
  EXPECT_EQ(remote->fetches, 1);
  EXPECT_FALSE(RemoteConfigManager::HasFetchedValues());
  Play(0.2);
  remote->Deliver({{"a", "1"}});
  remote->Deliver({{"b", "2"}});

  EXPECT_THAT(heard, ElementsAre("start", "initialized", "fail", "start", "initial", "complete", "start", "complete"));
  EXPECT_TRUE(RemoteConfigManager::HasFetchedValues());
  // The second table replaced the first one whole.
  EXPECT_EQ(RemoteConfigManager::TryGetValue("a"), std::nullopt);
  EXPECT_EQ(RemoteConfigManager::TryGetValue("b"), "2");
}

TEST_F(RemoteConfigManagerTest, TheLastRunsTableHoldsUntilANewOneArrives) {
  Start();
  Step();
  remote->Deliver({{"a", "1"}, {"b", "1"}});
  CloseAndReopen();

  const auto later = RemoteTable::Install();
  Start();
  Step();
  const RemoteInt value("a", 0);
  // Read from the saved table, as the default would give 0.
  EXPECT_EQ(value.Value(), 1);
  EXPECT_FALSE(RemoteConfigManager::HasFetchedValues());
  later->Deliver({{"a", "2"}});
  EXPECT_EQ(value.Value(), 2);
  EXPECT_EQ(RemoteConfigManager::TryGetValue("b"), std::nullopt);
}

TEST_F(RemoteConfigManagerTest, ARequestJoinsTheFetchToComeAndHearsOneOutcome) {
  RemoteConfigManager::FetchValues(Note("early done"), Note("early failed"));
  Start();
  Step();
  remote->Deliver({{"a", "1"}});
  RemoteConfigManager::FetchValues(Note("own done"), Note("own failed"));
  RemoteConfigManager::FetchValues(Note("joined done"), Note("joined failed"));
  // The first fetch and the "own" one; the joined request adds none.
  EXPECT_EQ(remote->fetches, 2);
  remote->Fail();
  EXPECT_EQ(RemoteConfigManager::TryGetValue("a"), "1");
  remote->Deliver({});
  // The "own" callback is called directly and the joined one by the event after it, hence the
  // order. The last table reaches neither, as both were answered by the failure.
  EXPECT_THAT(heard, ElementsAre("early done", "own failed", "joined failed"));
}

TEST_F(RemoteConfigManagerTest, EachDateThatPassesIsAskedAboutAtOnceAndThenNowAndThen) {
  Start();
  Step();
  remote->Deliver({});
  const engine::DateTime now = engine::Time::UtcNow();
  RemoteDates::Await("League", now.AddDays(-7), now.AddSeconds(10));
  RemoteDates::Await("Dig", now.AddDays(-7), now.AddSeconds(100));
  std::vector<int> fetches;
  for (const double seconds : {12, 10, 70, 20, 100, 200}) {
    remote->fetches = 0;
    Play(seconds);
    fetches.push_back(remote->fetches);
    remote->Deliver({});
  }
  // The plays end at seconds 12, 22, 92, 112, 212 and 412. A date counts as passed five seconds
  // late, so League is asked about at 15 and Dig at 105. The next fetch is due 300 seconds after
  // that, at 405, in the last play.
  EXPECT_THAT(fetches, ElementsAre(0, 1, 0, 1, 0, 1));
}

TEST_F(RemoteConfigManagerTest, AnErrorOfACallerEndsNoFetchAndBlocksNoLaterOne) {
  Start();
  Step();
  remote->Deliver({});
  const auto stumble = [] { throw engine::Error("Stumbled."); };
  RemoteConfigManager::FetchValuesStartAction() += stumble;
  RemoteConfigManager::FetchValuesCompleteAction() += Note("complete");
  RemoteConfigManager::FetchValuesFailAction() += Note("fail");
  RemoteConfigManager::FetchValues(stumble, stumble);
  remote->Deliver({});
  RemoteConfigManager::FetchValues(stumble, stumble);
  remote->Fail();
  EXPECT_THAT(heard, ElementsAre("complete", "fail"));
  EXPECT_FALSE(RemoteConfigManager::IsFetchingValues());
  // Each of the two fetches logs one error from the start event and one from its own callback.
  EXPECT_EQ(TakeErrors().size(), 4);
}

}  // namespace
}  // namespace Zorv::RemoteConfig
